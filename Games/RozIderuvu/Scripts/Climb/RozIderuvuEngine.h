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
// Loads the levels and runs each climb: placement, water, the revive, the result and its rewards. Talks to the game's
// screen only by the queries in ClimbQueries.h.
class RozIderuvuEngine final : public Component,
                               public IRozIderuvuEngine,
                               public ICheckedAsset,
                               public Application::ICharacterVisualsHandle::IVisualChangeListener
{
public:
    void Fields(FieldVisitor& visit) override;
    void Check() const override;
    void OnDestroyed() override { _starSourceRegistration.End(); }

    // Must be called once, before anything but `IsInFocusMode`. Loads the level that the player has reached.
    void Setup(const ClimbServices& services);

    void StartGame() override;
    void ContinueFromGameOverScreen() override;
    void BoostAPressed() override { UseBoostToken().Forget(); }
    void Revive() override;
    void FailLevel() override;
    int WonMatchesCount() const override;

    // True from when the player leaves a result until the next climb starts.
    bool IsGameOver() const { return _gameOver; }
    // True from the start of a climb until the player leaves its result.
    const ReadOnlyProperty<bool>& IsInFocusMode() const { return _focusmode; }
    // True once the climb has been won or lost.
    bool HasResult() const { return _hasResult; }
    // The player's climber. Each new level and each revive create a new one.
    RozIderuvuCharacter& PlayerClimber() const { return *_player; }
    const std::vector<Ref<RozIderuvuCharacter>>& Opponents() const { return _opponents; }
    RozIderuvuLevel& CurrentLevel() const { return *_level; }

    // The following methods are called by the climbers. Heights are those of the climber's last strike, except for
    // `MoveCamera`.
    void ReportPlayerHeight(float height, bool isStartHeight);
    // Called after each grip. Returns true if the climber has reached the goal. It must not be called again for that
    // climber.
    bool CheckLevelWin(RozIderuvuCharacter& climber);
    void TryShowRevive(float lastHeight);
    void GiveStarFromLevel(Vector3 position);
    void MoveCamera(float bodyHeight) { _cameraRig->MoveToHeight(bodyHeight); }
    void LightHapticsFeedback() const;
    Node& EffectParent() const { return _level ? _level->GetNode() : GetNode(); }
    // Plays a sound of the climber `source`. Sounds of rivals are quieter, and fade with the distance from the camera.
    void PlaySound(const Asset<AudioClip>& clip, const RozIderuvuCharacter& source, float pitch = 1) const;

    // Slows the water down until `RaiseWater` is called again.
    void SlowWaterRiseSpeed();

private:
    // Writes a line to the log. The engine listens to the player's visuals for nothing else.
    void OnAllAccessoriesChanged(Application::IAvatarBehaviour* avatar) override;

    void LoadNewLevel();
    const Template<RozIderuvuLevel>& ChooseLevel(int level) const;
    Task<> LoadCharacter();

    Task<> StartClimb(CancellationToken ct);
    Task<> CheckRace(CancellationToken ct);
    // If the water is rising already, this only undoes `SlowWaterRiseSpeed`.
    Task<> RaiseWater(CancellationToken ct);
    Task<> RunRevive(CancellationToken ct);
    Task<> PutPlayerBack();
    Task<> UseBoostToken();

    void WinLevel(int placement);
    // Sets the result of the climb, counts the attempt, and sends the analytics event.
    void EndClimb(bool hasFinished, int rank);

    bool _riseWater = false;
    // Speeds are in units per second. The increase is that of one second.
    float _maxWaterRiseSpeed = 1;
    float _waterStartRiseSpeed = 0.1f;
    float _waterRiseSpeedIncrease = 0.1f;
    // Less than 1 after `SlowWaterRiseSpeed`. An authored value has no effect, because `RaiseWater` begins with 1.
    float _riseSpeedMultiplier = 1;
    float _waterStopOffset = 0; // the water stops at this height above the camera's rig
    Ref<ClimbCamera> _cameraRig;
    std::vector<Template<RozIderuvuLevel>> _startingLevels;
    std::vector<Template<RozIderuvuLevel>> _loopingLevels;
    Template<RozIderuvuCharacter> _playerTemplate;
    Template<RozIderuvuStar> _starTemplate;
    Ref<Shared::WorldIconSource> _starsTweenedIconsSource;

    std::optional<ClimbServices> _services;
    Utils::Scope _starSourceRegistration;
    Property<bool> _focusmode;
    CancellationSource _cts; // ends the tasks of the climb when the player leaves its result
    Ref<RozIderuvuLevel> _level;
    Ref<RozIderuvuCharacter> _player;
    std::vector<Ref<RozIderuvuCharacter>> _opponents;
    ClimbedMeters _meters;
    int _finishedClimbers = 0;
    int _playerPlacement = 0;
    float _reachedHeight = 0; // height of the last strike before the death for which a revive was offered
    bool _gameOver = false;
    bool _playing = false;
    bool _hasResult = false;
    bool _reviveUsed = false; // true once a revive has been offered, whether it was accepted or not
    bool _isReviving = false; // from the start of the advertisement until the new climber is in place
    bool _rising = false;
};
}
