#pragma once

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Engine/Content/ICheckedAsset.h"
#include "Engine/Content/Template.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Games/RozIderuvu/Scripts/Climb/ClimbCamera.h"
#include "Games/RozIderuvu/Scripts/Climb/ClimbServices.h"
#include "Games/RozIderuvu/Scripts/Climb/ClimbedMeters.h"
#include "Games/RozIderuvu/Scripts/Climb/IRozIderuvuEngine.h"
#include "Games/RozIderuvu/Scripts/Climber/RozIderuvuCharacter.h"
#include "Games/RozIderuvu/Scripts/Level/RozIderuvuLevel.h"
#include "Shared/Scripts/Matches/WorldIconSource.h"
#include "Utils/Scope.h"

#include <optional>
#include <vector>

namespace Corvalenta::RozIderuvu
{
// Loads the levels and referees each climb: placement, water, the one revive, the result and what it earns. It drives
// the game's screen by queries alone.
class RozIderuvuEngine final : public Component,
                               public IRozIderuvuEngine,
                               public ICheckedAsset,
                               public Application::ICharacterVisualsHandle::IVisualChangeListener
{
public:
    void Fields(FieldVisitor& visit) override;
    void Check() const override;
    void OnDestroyed() override { _starSourceRegistration.End(); }

    // Once, before all else. Loads the first level.
    void Setup(const ClimbServices& services);

    void StartGame() override;
    void ContinueFromGameOverScreen() override;
    void BoostAPressed() override { UseBoostToken().Forget(); }
    void Revive() override;
    void FailLevel() override;
    int WonMatchesCount() const override;

    // From leaving a result until the next climb starts.
    bool IsGameOver() const { return _gameOver; }
    // From the start of a climb until its result is left.
    const ReadOnlyProperty<bool>& IsInFocusMode() const { return _focusmode; }
    // The climb is won or lost, and nothing changes that any more.
    bool HasResult() const { return _hasResult; }
    // A revive and each new level replace him.
    RozIderuvuCharacter& PlayerClimber() const { return *_player; }
    const std::vector<Ref<RozIderuvuCharacter>>& Opponents() const { return _opponents; }
    RozIderuvuLevel& CurrentLevel() const { return *_level; }

    // For the climbers. Heights are those of their grips.
    void ReportPlayerHeight(float height, bool isStartHeight);
    // After each grip. True if he has finished, and then he must not ask again.
    bool CheckLevelWin(RozIderuvuCharacter& climber);
    void TryShowRevive(float lastHeight);
    void GiveStarFromLevel(Vector3 position);
    void MoveCamera(float newY) { _cameraRig->MoveToHeight(newY); }
    void LightHapticsFeedback() const;
    Node& EffectParent() const { return _level ? _level->GetNode() : GetNode(); }
    // The player's are loud; those of a rival are faint, and fade with his distance from the picture.
    void PlaySound(const Asset<AudioClip>& clip, const RozIderuvuCharacter& source, float pitch = 1) const;

    // Until the next rise is started.
    void SlowWaterRiseSpeed();

private:
    void OnAllAccessoriesChanged(Application::IAvatarBehaviour* avatar) override;

    void LoadNewLevel();
    const Template<RozIderuvuLevel>& ChooseLevel(int level) const;
    Task<> LoadCharacter();

    Task<> StartClimb(CancellationToken ct);
    Task<> CheckRace(CancellationToken ct);
    Task<> RaiseWater(CancellationToken ct);
    Task<> RunRevive(CancellationToken ct);
    Task<> PutPlayerBack();
    Task<> UseBoostToken();

    void WinLevel(int placement);
    // Gives the climb its one result, counts the attempt and reports it.
    void EndClimb(bool hasFinished, int rank);

    bool _riseWater = false;
    float _maxWaterRiseSpeed = 1; // units per second
    float _waterStartRiseSpeed = 0.1f;
    float _waterRiseSpeedIncrease = 0.1f;
    float _riseSpeedMultiplier = 1;
    float _waterStopOffset = 0; // above the camera's rig
    Ref<ClimbCamera> _cameraRig;
    std::vector<Template<RozIderuvuLevel>> _startingLevels;
    std::vector<Template<RozIderuvuLevel>> _loopingLevels;
    Template<RozIderuvuCharacter> _playerTemplate;
    Template<RozIderuvuStar> _starTemplate;
    Ref<Shared::WorldIconSource> _starsTweenedIconsSource;

    std::optional<ClimbServices> _services;
    Utils::Scope _starSourceRegistration;
    Property<bool> _focusmode;
    CancellationSource _cts; // of the climb
    Ref<RozIderuvuLevel> _level;
    Ref<RozIderuvuCharacter> _player;
    std::vector<Ref<RozIderuvuCharacter>> _opponents;
    ClimbedMeters _meters;
    int _finishedClimbers = 0;
    int _playerPlacement = 0;
    float _reachedHeight = 0; // at the death that opened the offer
    bool _gameOver = false;
    bool _playing = false;
    bool _hasResult = false;
    bool _reviveUsed = false; // the offer has been shown, taken or not
    bool _isReviving = false; // from asking for the advertisement until he hangs there again
    bool _rising = false;
};
}
