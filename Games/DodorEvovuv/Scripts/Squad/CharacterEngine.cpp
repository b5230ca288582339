/*
 * Runs the squad from its first runner to the end of the level. Runners enter through `Join`, and
 * the contacts subscribed there drive the rest: runners join, gates change the row, blocks cost a
 * runner, and the final trigger folds the row into one runner. `_row` and `_finalRunCharacter` are
 * shared by all of this: cameras prefer the latter, and the squad has crashed once both are empty.
 * `KeepRunning` moves the row in fixed steps, while merges run beside it as separate tasks. Load
 * the hat, then create the first runner, then start moving.
 */
#include "Games/DodorEvovuv/Scripts/Squad/CharacterEngine.h"

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionConfig.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/DodorEvovuv/Scripts/Effects/FlyingParticles.h"
#include "Games/DodorEvovuv/Scripts/FinalRun/FinalRun.h"
#include "Games/DodorEvovuv/Scripts/Gameplay/Configs.h"
#include "Games/DodorEvovuv/Scripts/Levels/Block.h"
#include "Games/DodorEvovuv/Scripts/Levels/Gates.h"
#include "Games/DodorEvovuv/Scripts/SaveState/DodorEvovuvSaveState.h"
#include "Games/DodorEvovuv/Scripts/Shooting/PrefabPool.h"
#include "Games/DodorEvovuv/Scripts/Squad/RunnerCharacter.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Utils/Scope.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>
#include <ranges>

namespace Corvalenta::DodorEvovuv
{
namespace
{
constexpr float RunSpeed = 5;       // units per second
constexpr float FinalRunSpeed = 13; // units per second
// In the world, at the feet of the first runner: upgrades are sold only before he sets off.
constexpr Vector3 UpgradeEffectPosition{0, 0.1f, 0.5f};

// Where the coins of a won level appear, seen from the winner.
constexpr Vector3 FinalCoinsOffset{0, 0, 10};
// The coins of a won level are only for show, so even a small reward may look rich.
constexpr int FewestFinalCoins = 50;
// The most coins that fly in one swarm. Rewards have no upper limit, but nobody could see a difference.
constexpr int MostFlyingCoins = 1000;
// At `FinalCoinSoundInterval` they take about 10 * 0.075 = 0.75 seconds.
constexpr int FinalCoinSounds = 10;

// All durations are in seconds.
constexpr double FirstMergeDelay = 0.8; // after a runner has joined
constexpr double NextMergeDelay = 0.1;  // after another merge
constexpr double JumpSoundDelay = 0.2;
constexpr double CenteringDuration = 0.7;
constexpr double FinalCoinSoundInterval = 0.075;
constexpr double VanishDuration = 0.1;
constexpr double FallWatchDuration = 0.35;
}

COMPONENT(CharacterEngine, Component, _characterPrefab, _followingCamera, _finalRunCamera, _endCamera,
          _prefabPoolProvider, _upgradesDataConfig, _rewardsDataConfig, _coinEffectPrefab, _blockCoinEffectPrefab,
          _finalMergeDuration, _statsUpgradeEffect, _projectilePop, _collectCharacter, _merge, _impactHit,
          _positiveGate, _negativeGate, _finalCoins, _flyHomeWoosh, _coinDing, _startFinalRun)

Task<> CharacterEngine::LoadHatAsset(Asset<Application::IAvatarExtensionConfig> hatConfig, CancellationToken ct)
{
    const Asset<Node> hat = co_await hatConfig->Prefab().Load();
    // If no node was loaded, the template is emptied, and `ApplyHat` then leaves the runners
    // bareheaded.
    _loadedHatAsset = hat ? Template<Node>{hat} : Template<Node>{};
}

void CharacterEngine::ApplyHat(const RunnerCharacter& runner) const
{
    // The slot is found by its name in the runner's prefab. If the node is renamed there, runners
    // go without hats and no error is raised.
    Node* const slot = runner.GetNode().FindBelow("Prop Slot");
    // The first runner gets his hat before the run, and must not get a second one when he joins the row.
    if (_loadedHatAsset && slot && slot->ChildCount() == 0)
    {
        _loadedHatAsset.Instantiate(slot);
    }
}

void CharacterEngine::InstantiateFirstCharacter()
{
    // Not in the row yet, so he neither runs nor shoots until `StartMovingForward` lets him join.
    _firstCharacter = _characterPrefab.Instantiate(GetNode());
    _firstCharacter->HidePowerText();
    ApplyHat(*_firstCharacter);
}

void CharacterEngine::StartMovingForward(const Attributes& upgrades)
{
    if (_firstCharacter)
    {
        // The order matters. `Join` reads the additional damage back from the first runner, so it
        // has to be set before, and `KeepRunning` leaves its loop at once if the row is still
        // empty.
        _firstCharacter->SetFireRate(_upgradesDataConfig->FireRate.ValueAt(upgrades.FireRateLevel));
        _firstCharacter->SetAdditionalDamage(_upgradesDataConfig->CalculateAdditionalDamage(upgrades.DamageLevel));
        Join(*_firstCharacter);
        _firstCharacter->ShowPowerText();
        KeepRunning().Forget();
    }
}

Task<> CharacterEngine::KeepRunning()
{
    while (!_row.IsEmpty())
    {
        // Backwards: if all fall at once, the cameras stay with the runner who joined first.
        for (RunnerCharacter* runner : _row.Members() | std::views::reverse)
        {
            // The speed is chosen in each step, so the row goes from 5 to 13 as soon as the final
            // run begins, even before the others have leapt.
            runner->MoveForward(_isFinalRun ? FinalRunSpeed : RunSpeed);
            if (runner->IsOutOfBounds() && _finalRunCharacter == runner)
            {
                // Nobody can steer in the final run, so its runner is put back on the track instead of being lost.
                runner->GetNode().SetPosition({0, 0, runner->GetNode().Position().z});
            }
            else if (runner->IsOutOfBounds())
            {
                Lose(*runner, Mishap::FellOff);
            }
        }
        co_await NextFixedStep();
    }
    // The cameras stop following a little after the last runner has fallen, so that they do not sink into the haze with
    // him.
    co_await Delay(FallWatchDuration);
    // The row is also empty after `StopRunning`. In a won level the cameras then stay with the
    // winner.
    if (!_finalRunCharacter)
    {
        PointCamerasAt(nullptr);
    }
}

void CharacterEngine::Move(float normalizedDelta)
{
    for (RunnerCharacter* runner : _row.Members())
    {
        runner->MoveSideways(normalizedDelta);
    }
}

void CharacterEngine::StopRunning()
{
    for (RunnerCharacter* runner : _row.Members())
    {
        runner->StopMoveAnimation();
        runner->KillVelocity();
    }
    // Nobody is lost here: the runners stay in the scene. `_finalRunCharacter` is kept too, so in
    // a won level the empty row does not count as a crash. `KeepRunning` ends its loop at the next
    // check.
    _row.ForgetAll();
}

Task<> CharacterEngine::WaitUntilReachedFinishLine(CancellationToken ct)
{
    // Nothing here lowers the flag again, so a wait that begins after the finish line ends at
    // once.
    co_await WaitUntil([this] { return _isFinalRun; });
}

Task<> CharacterEngine::WaitUntilReachedLevelEnd(CancellationToken ct)
{
    co_await WaitUntil([this] { return _isLevelEnd; });
}

Task<> CharacterEngine::WaitUntilCrashed(CancellationToken ct)
{
    // The row is empty before the run as well, so wait for this only after `StartMovingForward`,
    // or it is fulfilled immediately.
    co_await WaitUntil([this] { return _row.IsEmpty() && !_finalRunCharacter; });
}

void CharacterEngine::OnTriggerMet(Collider& other)
{
    if (auto* const runner = other.Get<RunnerCharacter>(); runner && !runner->HasDied())
    {
        Join(*runner);
    }
    else if (other.Get<FinalRunStartTrigger>())
    {
        RunFinalMerge().Forget();
    }
    else if (auto* const end = other.Get<LevelEndTrigger>())
    {
        end->ShowEffects();
        _isLevelEnd = true;
    }
    else if (auto* const rateGate = other.Get<FireRateGate>(); rateGate && rateGate->GateHit())
    {
        // The change applies to the whole row, not just to the runner who touched the gate.
        PassFireRateGate(*rateGate);
    }
    else if (auto* const levelGate = other.Get<LevelUpGate>(); levelGate && levelGate->GateHit())
    {
        PassLevelUpGate();
    }
}

void CharacterEngine::OnCollision(RunnerCharacter& runner, Collider& other)
{
    auto* const block = other.Get<Block>();
    if (!block)
    {
        return;
    }
    // Equal power is enough: a runner with 30 smashes a wall of 30 and goes on with 0. The next
    // wall with any health then stops him.
    if (_finalRunCharacter == &runner && runner.GetPower() >= block->health)
    {
        Smash(*block);
        return;
    }
    if (const auto* const finalRun = _isFinalRun ? FindInScenes<FinalRun>(Search::Active) : nullptr)
    {
        // How much more power he would have needed at the start of the final run. With a total of
        // 100, he enters with 50, smashes 30 and is stopped with 20 left: 100 - 30 - 20 = 50 are
        // missing.
        _missingPower = finalRun->TotalHealth() - _smashedHealth - runner.GetPower();
    }
    // Cleared before `Lose`, because `RecenterCameras` would otherwise keep choosing him, and
    // `WaitUntilCrashed` would never be fulfilled.
    _finalRunCharacter = nullptr;
    runner.StopMoveAnimation();
    Lose(runner, _isFinalRun ? Mishap::WasTooWeak : Mishap::RanIntoBlock);
}

void CharacterEngine::Join(RunnerCharacter& runner)
{
    // Without this check, a member met by another one would fall back to a power of 1 and get a
    // second set of contacts.
    if (_row.Contains(runner))
    {
        return;
    }
    runner.GetNode().SetParent(&GetNode());
    runner.SetPower(1);
    // The first runner may have been absorbed by another one. Then `Row::Add` copies the additional damage from a
    // neighbour.
    runner.SetAdditionalDamage(_firstCharacter ? _firstCharacter->GetAdditionalDamage() : 0);
    runner.Setup(*_prefabPoolProvider, *this, *this);
    runner.StartShooting();
    runner.StartMoveAnimation();
    runner.SetFrictionless();
    ApplyHat(runner);

    // The second handler refers to the runner himself and must not outlive him, so the contacts
    // are moved into the row along with him.
    std::vector<Subscription> contacts;
    contacts.push_back(
        runner.GetTrigger().Contacts().Enter.Subscribe([this](Collider* other) { OnTriggerMet(*other); }));
    contacts.push_back(runner.GetCollider().Contacts().Begin.Subscribe([this, &runner](const Contact& contact)
                                                                       { OnCollision(runner, contact.Other); }));
    // Asked before the runner is added: the row is still empty for the first runner, so he starts
    // without the feedback for a recruit.
    if (!_row.IsEmpty())
    {
        _playHaptics.Raise(HapticStrength::Light);
        _playSound.Raise(_collectCharacter);
    }
    _row.Add(runner, std::move(contacts));
    RecenterCameras();
    MergeNeighbors().Forget();
}

void CharacterEngine::RemoveFromSquad(RunnerCharacter& runner)
{
    // For a runner who is not in the row, nothing happens. The cameras come last, since the middle
    // has to be that of the remaining runners.
    if (_row.Remove(runner))
    {
        runner.StopShooting();
        RecenterCameras();
    }
}

void CharacterEngine::Lose(RunnerCharacter& runner, Mishap mishap)
{
    // Each loss overwrites the one before, so after a crash this tells how the last runner was
    // lost.
    _lastMishap = mishap;
    RemoveFromSquad(runner);
    runner.TakeDamageAndDie();
}

// Merges neighbours of equal power until there are none left. If another call is merging already, this one ends and
// leaves the rest to it.
Task<> CharacterEngine::MergeNeighbors()
{
    co_await Delay(FirstMergeDelay);
    // Asked again after each pause. Once the final run has begun there is no pair any more, as
    // `RunFinalMerge` then gathers the row in its own way.
    while (const auto pair = _isMerging || _isFinalRun ? std::nullopt : _row.FindMerge())
    {
        _isMerging = true;
        // Lowers the flag even if the task ends while the runner is still growing. A flag left up
        // would stop all later merges.
        Utils::Scope merging{[this] { _isMerging = false; }};
        _playHaptics.Raise(HapticStrength::Light);
        _playSound.Raise(_merge);
        // Taken out before the animation, so that he stops shooting and cannot be chosen for
        // another pair meanwhile.
        RemoveFromSquad(*pair->Absorbed);
        co_await pair->Grower->AbsorbAndGrow(pair->Absorbed, DestructionToken());
        RecenterCameras();
        // Ended before the pause, so that another call may merge in the meantime. If that merge is
        // still going on afterwards, this call ends.
        merging.End();
        co_await Delay(NextMergeDelay);
    }
}

void CharacterEngine::PassFireRateGate(const FireRateGate& gate)
{
    _playHaptics.Raise(HapticStrength::Light);
    for (RunnerCharacter* runner : _row.Members())
    {
        const float before = runner->GetFireRate();
        runner->SetFireRate(gate.Apply(before));
        // The rate is read back from the runner, so the sound follows what he really got. If it
        // has not changed, there is no sound.
        if (runner->GetFireRate() != before)
        {
            _playSound.Raise(runner->GetFireRate() > before ? _positiveGate : _negativeGate);
        }
    }
}

void CharacterEngine::PassLevelUpGate()
{
    _playHaptics.Raise(HapticStrength::Light);
    for (RunnerCharacter* runner : _row.Members())
    {
        // Doubles the power, say from 4 to 8. A plain sum would overflow from 1,073,741,824 on.
        // The tasks are not awaited, so the whole row grows at the same time.
        runner->Grow(Utils::AddSaturated(runner->GetPower(), runner->GetPower()), DestructionToken()).Forget();
    }
    _playSound.Raise(_positiveGate);
}

Task<> CharacterEngine::RunFinalMerge()
{
    // Each runner who reaches the trigger calls this, but only the first call gets past here.
    if (std::exchange(_isFinalRun, true))
    {
        co_return;
    }
    _playSound.Raise(_startFinalRun);
    // Set before the first pause, so that he can smash walls and hold the cameras while the others
    // are still leaping.
    const Ref<RunnerCharacter> center = _finalRunCharacter = _row.Middle();
    std::vector<Ref<RunnerCharacter>> others;
    for (RunnerCharacter* runner : _row.Members())
    {
        runner->StopShooting();
        if (center != runner)
        {
            // Gathered in a list of their own, because the row shrinks while they leap.
            others.emplace_back(runner);
        }
    }
    // The farthest leaps first.
    std::ranges::stable_sort(others, std::greater{}, [&](const Ref<RunnerCharacter>& runner)
                             { return glm::distance(runner->GetNode().Position(), center->GetNode().Position()); });
    center->ActivateFinalRunVisuals();

    for (const Ref<RunnerCharacter>& runner : others)
    {
        // The leaps share the whole duration: with 4 others and 1 second, one leaps every 0.25
        // seconds. With no others, the loop and its division are skipped.
        co_await Delay(_finalMergeDuration / static_cast<float>(others.size()));
        // He may have fallen or hit a block while waiting for his turn.
        if (!runner->HasDied())
        {
            _row.Forget(*runner);
            runner->FinalJumpInto(*center);
            RecenterCameras();
            _playHaptics.Raise(HapticStrength::Light);
            // Not awaited, so the sound comes 0.2 seconds after the leap without holding up the
            // next one.
            Repeat(*this, JumpSoundDelay, /*count=*/1, [this] { _playSound.Raise(_merge); });
        }
    }
    // Runs on fixed time because `KeepRunning` moves him in fixed steps too.
    co_await MoveXTo(center->GetNode(), 0, CenteringDuration).On(TimeBase::Fixed);
}

void CharacterEngine::Smash(Block& wall)
{
    // The wall's health is used for the sum and the power before `TakeDamage` can change it.
    // `OnCollision` has checked that the power suffices, so it does not fall below 0.
    _smashedHealth += wall.health;
    _finalRunCharacter->SetPower(_finalRunCharacter->GetPower() - wall.health);
    _finalRunCharacter->UpdateFinalRunSize();
    if (const auto fallen = wall.TakeDamage(wall.health))
    {
        OnKilledBlock(*fallen);
    }
}

void CharacterEngine::OnKilledBlock(const FallenBlock& block)
{
    const int reward = AnnounceReward(block);
    // After `StopRunning` the row is empty although a winner is left, and pellets may still fell
    // blocks. The coins then go to him.
    const RunnerCharacter* const collector = _row.IsEmpty() ? _finalRunCharacter.Get() : _row.Middle();
    if (!collector)
    {
        // The pellet was still flying when the last runner was lost. Nobody is left to get the coins.
        return;
    }
    FlyingParticles& coins = _blockCoinEffectPrefab.Instantiate(nullptr, {block.Position});
    // The reward is granted in full when the swarm completes, not when the block falls.
    coins.SetOnCompleteCallback(*this, [this, reward] { _grantGameResource.Raise(reward); });
    // Only the number of visible coins is capped: a reward of 5000 shows 1000 coins and still pays
    // 5000.
    coins.Play(collector->GetNode(), std::min(reward, MostFlyingCoins));
    // Swarms that no longer exist leave empty references, which would otherwise pile up over the
    // level.
    std::erase_if(_coinsInFlight, [](const Ref<FlyingParticles>& swarm) { return !swarm; });
    _coinsInFlight.emplace_back(coins);
}

int CharacterEngine::AnnounceReward(const FallenBlock& block)
{
    switch (block.Type)
    {
    case BlockType::Basic:
        return _rewardsDataConfig->BlockKillReward;
    case BlockType::MidlevelEnemy:
        _playHaptics.Raise(HapticStrength::Light);
        _playSound.Raise(_finalCoins);
        return _rewardsDataConfig->MidGameEnemyReward;
    case BlockType::FinalRunEnemy:
        _playHaptics.Raise(HapticStrength::Medium);
        _playSound.Raise(_impactHit);
        _playSound.Raise(_coinDing);
        // Uses the full health the block began with, not what is left of it: a multiplier of 2 and
        // 50 health give 100. The product is a double, since large values would overflow an int.
        return ToInt(static_cast<double>(_rewardsDataConfig->EndOfRunEnemyMultiplier) * block.MaxHealth);
    }
    return 0;
}

void CharacterEngine::PayCoinsInFlight()
{
    // The list is emptied before the loop, so nothing that `Finish` sets off can change it on the
    // way, and a second call finds no swarm to pay again.
    for (const Ref<FlyingParticles>& swarm : std::exchange(_coinsInFlight, {}))
    {
        if (swarm)
        {
            swarm->Finish();
        }
    }
}

Task<> CharacterEngine::PlayFinalRewardCoinEffect(int amount, CancellationToken ct)
{
    if (amount <= 0 || !_finalRunCharacter)
    {
        co_return;
    }
    Repeat(*this, FinalCoinSoundInterval, FinalCoinSounds, [this] { _playSound.Raise(_finalCoins); });
    Node& winner = _finalRunCharacter->GetNode();
    const Ref<FlyingParticles> coins = _coinEffectPrefab.Instantiate(nullptr, {winner.Position() + FinalCoinsOffset});
    // A reward of 10 shows 50 coins, one of 5000 shows 1000. No callback is set, so this swarm
    // grants nothing.
    coins->Play(winner, std::clamp(amount, FewestFinalCoins, MostFlyingCoins));
    // Also ends if the swarm has been destroyed, not just when it has come to rest.
    co_await WaitUntil([coins] { return !coins || !coins->Active(); });
}

void CharacterEngine::RevertFinalRunCharacterToNormal()
{
    if (_finalRunCharacter)
    {
        _finalRunCharacter->RevertBackToNormal();
    }
}

void CharacterEngine::PlayUpgradeEffect()
{
    if (_firstCharacter)
    {
        _statsUpgradeEffect.Instantiate(_firstCharacter->GetNode(), {UpgradeEffectPosition});
    }
}

void CharacterEngine::ScaleFinalRunCharacterToZero()
{
    if (_finalRunCharacter)
    {
        // Not awaited: the caller goes on while he shrinks.
        ScaleTo(_finalRunCharacter->GetNode(), 0, VanishDuration);
    }
}

void CharacterEngine::ActivateFollowingCamera(Shared::ICameraController& cameraController)
{
    cameraController.ApplyCamera(*_followingCamera);
}

void CharacterEngine::ActivateFinalRunCamera(Shared::ICameraController& cameraController)
{
    cameraController.ApplyCamera(*_finalRunCamera);
}

void CharacterEngine::ActivateEndCamera(Shared::ICameraController& cameraController)
{
    cameraController.ApplyCamera(*_endCamera);
}

void CharacterEngine::RecenterCameras()
{
    // With no runner left, the cameras keep their last target until `KeepRunning` lets go of it
    // after `FallWatchDuration`.
    if (const RunnerCharacter* const target = _finalRunCharacter ? _finalRunCharacter.Get() : _row.Middle())
    {
        PointCamerasAt(&target->GetNode());
    }
}

void CharacterEngine::PointCamerasAt(Node* target)
{
    // All three are set, not just the one in use, so that a switch between them finds the right
    // runner. Null makes them stop following.
    for (const Ref<VirtualCamera>& camera : {_followingCamera, _finalRunCamera, _endCamera})
    {
        camera->SetFollow(target);
    }
}
}
