/*
 * Declares the hub between a round and its squad: the round calls the `ICharacterEngine` methods,
 * awaits the waits, and then reads the outcome from plain getters such as `LastMishap` and
 * `MissingPower`. The runners of the row are held in a `Row`, while the first runner and the one
 * of the final run have references of their own. The class also implements both projectile
 * callback interfaces, the types that `RunnerCharacter::Setup` takes, so shots and fallen blocks
 * can be reported straight to the engine. Several private steps are tasks that last over many
 * frames, and the flags at the end of the class hold the state they share.
 */
#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Games/DodorEvovuv/Scripts/Shooting/Shooter.h"
#include "Games/DodorEvovuv/Scripts/Squad/ICharacterEngine.h"
#include "Games/DodorEvovuv/Scripts/Squad/Row.h"

namespace Corvalenta
{
class VirtualCamera;
}

namespace Corvalenta::DodorEvovuv
{
// These types appear below only as references or as arguments of `Ref`, `Asset` and `Template`, so
// a declaration is enough here.
class Block;
class FireRateGate;
class FlyingParticles;
struct RewardsDataConfig;
struct UpgradesDataConfig;

// Moves the squad, and decides what happens when its runners touch something.
class CharacterEngine final : public Component,
                              public ICharacterEngine,
                              public IProjectileShotCallbacks,
                              public IProjectileHitCallbacks
{
public:
    void Fields(FieldVisitor& visit) override;

    // The three getters return references to events that this component owns, so nobody may use
    // them after it is gone.
    const Event<int>& GrantGameResource() const override { return _grantGameResource; }
    const Event<HapticStrength>& PlayHapticsEvent() const override { return _playHaptics; }
    const Event<Asset<AudioClip>>& PlaySoundEvent() const override { return _playSound; }

    Task<> LoadHatAsset(Asset<Application::IAvatarExtensionConfig> hatConfig, CancellationToken ct) override;
    void InstantiateFirstCharacter() override;
    void StartMovingForward(const Attributes& upgrades) override;
    void Move(float normalizedDelta) override;
    void StopRunning() override;

    void ActivateFollowingCamera(Shared::ICameraController& cameraController) override;
    void ActivateFinalRunCamera(Shared::ICameraController& cameraController) override;
    void ActivateEndCamera(Shared::ICameraController& cameraController) override;

    bool IsFinalRun() const override { return _isFinalRun; }
    Task<> WaitUntilReachedFinishLine(CancellationToken ct) override;
    Task<> WaitUntilReachedLevelEnd(CancellationToken ct) override;
    Task<> WaitUntilCrashed(CancellationToken ct) override;
    // Starts as `FellOff`, so the value means something only after a runner has been lost.
    Mishap LastMishap() const override { return _lastMishap; }
    // As a wall costs as much power as it has health, walls of 10, 20 and 30 against a power of 45
    // leave 15 missing.
    int MissingPower() const override { return _missingPower; }

    void PayCoinsInFlight() override;
    Task<> PlayFinalRewardCoinEffect(int amount, CancellationToken ct) override;
    void RevertFinalRunCharacterToNormal() override;
    void PlayUpgradeEffect() override;
    void ScaleFinalRunCharacterToZero() override;
    void PlaySendHomeSound() override { _playSound.Raise(_flyHomeWoosh); }

    // Requests the sound at every call, without a limit of its own, so whoever plays it must cope
    // with a whole squad that shoots fast.
    void OnShot() override { _playSound.Raise(_projectilePop); }
    void OnKilledBlock(const FallenBlock& block) override;

    // Nothing in the game calls these three.
    void PlayPositiveGateSound() { _playSound.Raise(_positiveGate); }
    void PlayNegativeGateSound() { _playSound.Raise(_negativeGate); }
    void StopFinalRun() { _isLevelEnd = true; }

    // This is the live row and not a snapshot: runners may join or leave while a caller holds the
    // reference. `Row::Members` gives a copy of the list for iterating.
    const Row& Squad() const { return _row; }

private:
    // Like `MergeNeighbors` and `RunFinalMerge`, this task takes no cancellation token, so
    // cancelling one of the public waits does not reach it.
    Task<> KeepRunning();
    // Gets no runner, so the arguments do not tell which member of the squad met the trigger.
    // `OnCollision` receives the runner as well.
    void OnTriggerMet(Collider& other);
    void OnCollision(RunnerCharacter& runner, Collider& other);

    void Join(RunnerCharacter& runner);
    void ApplyHat(const RunnerCharacter& runner) const;
    void RemoveFromSquad(RunnerCharacter& runner);
    void Lose(RunnerCharacter& runner, Mishap mishap);
    Task<> MergeNeighbors();
    // Linking copies the fire rate to a newcomer once, so a later change has to be set on each
    // member of the row.
    void PassFireRateGate(const FireRateGate& gate);
    void PassLevelUpGate();

    Task<> RunFinalMerge();
    void Smash(Block& wall);
    // Plays the sounds and vibration for the block, and returns its reward in coins.
    int AnnounceReward(const FallenBlock& block);

    void RecenterCameras();
    void PointCamerasAt(Node* target);

    Template<RunnerCharacter> _characterPrefab;
    Ref<VirtualCamera> _followingCamera;
    Ref<VirtualCamera> _finalRunCamera;
    Ref<VirtualCamera> _endCamera;
    Ref<PrefabPoolProvider> _prefabPoolProvider;
    Asset<UpgradesDataConfig> _upgradesDataConfig;
    Asset<RewardsDataConfig> _rewardsDataConfig;
    Template<FlyingParticles> _coinEffectPrefab;      // for the reward of a won level
    Template<FlyingParticles> _blockCoinEffectPrefab; // for a fallen block
    // A leap itself takes another 0.4 seconds, so at 0.8 the last runner's power arrives about 1.2
    // seconds after the finish line.
    float _finalMergeDuration = 0.8f;                 // seconds from the finish line to the last runner's leap
    Template<Node> _statsUpgradeEffect;
    Asset<AudioClip> _projectilePop;
    Asset<AudioClip> _collectCharacter;
    Asset<AudioClip> _merge;
    Asset<AudioClip> _impactHit;
    Asset<AudioClip> _positiveGate;
    Asset<AudioClip> _negativeGate;
    Asset<AudioClip> _finalCoins;
    Asset<AudioClip> _flyHomeWoosh;
    Asset<AudioClip> _coinDing;
    Asset<AudioClip> _startFinalRun;

    Row _row;
    Ref<RunnerCharacter> _firstCharacter;
    // The only runner who can break walls. Empty before the final run, and once a wall has stopped a runner.
    Ref<RunnerCharacter> _finalRunCharacter;
    Template<Node> _loadedHatAsset;
    std::vector<Ref<FlyingParticles>> _coinsInFlight;
    Mishap _lastMishap = Mishap::FellOff;
    int _missingPower = 0;
    int _smashedHealth = 0; // of the final run's walls that have fallen
    // `RunnerCharacter::AbsorbAndGrow` slides for 0.3 seconds and then punches for 0.3 more, so
    // contacts and the finish line can come in the middle of a merge.
    bool _isMerging = false;
    bool _isFinalRun = false;
    bool _isLevelEnd = false;

    Event<int> _grantGameResource;
    Event<HapticStrength> _playHaptics;
    Event<Asset<AudioClip>> _playSound;
};
}
