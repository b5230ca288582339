/*
 * Runs the game as an endless round of level and town, driven by the phase in the save. Run hands
 * the flow to the meta controller, which returns the id of the next game. Each round plays the
 * level if the phase still asks for it, visits the town and then completes the level in the save.
 * Because the phase is saved, a restarted game resumes in the town when the level was already
 * booked. Two properties, shared with the screens, tell them when to hide.
 */
#include "Games/RaraDuvavad/Scripts/RaraDuvavadController.h"

#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/MissionSystem/Mission.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Tasks/Flows.h"
#include "Games/RaraDuvavad/Scripts/Analytics/IRaraDuvavadAnalyticsController.h"
#include "Games/RaraDuvavad/Scripts/Boosters/BoostersController.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/IBuilderModeController.h"
#include "Games/RaraDuvavad/Scripts/Level/ILevelController.h"
#include "Games/RaraDuvavad/Scripts/Level/LevelRunController.h"
#include "Games/RaraDuvavad/Scripts/Level/LevelSetupController.h"
#include "Games/RaraDuvavad/Scripts/LevelTransition/ILevelTransitionController.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/IPremiumCurrencyConversionController.h"
#include "Games/RaraDuvavad/Scripts/RaraDuvavadConstants.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadCommands.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"
#include "Games/RaraDuvavad/Scripts/UI/OverlayController.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Scene/ScopedValue.h"
#include "Utils/Scope.h"

#include <utility>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

// Services holds references, so copying it copies no service. The record is read again in every
// round, so it has to show the changes made through ModifyState.
RaraDuvavadController::RaraDuvavadController(Services services)
    : _services(services), _record(GetRaraDuvavadSaveState(services.SaveState))
{
}

// The lambda captures this, so the controller has to live until the task has ended.
Task<GameId> RaraDuvavadController::Run(CancellationToken ct)
{
    return _services.Meta.RunUntilNextGame([this](CancellationToken run) { return GameFlow(std::move(run)); },
                                           std::move(ct));
}

Task<> RaraDuvavadController::GameFlow(CancellationToken ct)
{
    // Input is blocked for the whole game. `LevelRun` and the town lift the block while the player can act.
    const auto block = _services.UIBlocker.AddUIBlock(UIBlockType::Blocked);
    // Comes before OpenScreens, which asks the level controller for the current index.
    co_await _services.Level.Setup(ct);
    co_await OpenScreens(ct);
    while (!ct.IsCancelled())
    {
        // Read before the level is played, because BookLevel moves the phase on. Read afterwards,
        // it would tell the town that no level had just been played.
        const bool isToBePlayed = _record.CurrentLevelPhase == RaraDuvavadSaveState::ChoppingPhase;
        if (isToBePlayed)
        {
            co_await PlayLevel(ct);
        }
        co_await VisitTown(isToBePlayed, ct);
        // Both questions are answered before the command runs, while the finished level is still
        // the current one. The command sets the chopping phase again, so the next round plays a
        // level.
        _services.SaveState.ModifyState(
            CompleteRaraDuvavadLevelCommand{_services.Level.IsCurrentLevelLastInSeason(),
                                            _services.Level.IsCurrentLevelLastBeforeReferenceStrengthUpdate()});
    }
}

Task<> RaraDuvavadController::OpenScreens(CancellationToken ct)
{
    _services.Joystick.SetJoystickEnabled(false);
    // The index starts at 0, so the tutorial is shown in the first level only.
    const bool showsTutorial = _services.Level.CurrentLevelIndex() == 0;
    const auto joystickState = _services.Joystick.ShowUI(showsTutorial);
    // Waits until the joystick's UI is idle before the other screens open.
    co_await First(joystickState, [](UIState state) { return state == UIState::Idle; });
    // Passes the property, not its value, so the overlay can react when the town sets it later.
    _services.Overlay.ShowOverlayUI(_isInBuilderMode);
    co_await _services.Meta.OpenUniversalMetaUI(_isInFocusMode, ct);
}

// Loading happens before the loading screen is hidden, and unloading after it is shown again, so
// the player sees neither.
Task<> RaraDuvavadController::PlayLevel(CancellationToken ct)
{
    const auto scene = co_await _services.Scenes.LoadScene("RaraDuvavadScene", ct);
    co_await _services.Setup.SetupSceneFeatures(ct);
    SendLevelStartedAnalytics();
    co_await _services.Level.LoadCurrentLevel(ct);
    _services.Setup.SetupLevelFeatures();
    _services.Conversion.UpdateOffers();
    _services.Boosters.UpdateAvailability();
    // Both run together, and play starts only when both have finished.
    co_await WhenAll(_services.LoadingScreen.HideLoadingScreen(ct), _services.Transition.StartLevelTransition(ct));
    {
        // The scope ends with this block, so the shell's buttons are hidden again before the exit
        // transition.
        const Utils::Scope withMetaButtons = Utils::ScopedValue(_isInFocusMode, false);
        co_await _services.LevelRun.RunPendingProcesses(ct);
        // The level run decides when to call BookLevel, which makes the booking part of the level
        // and not of the way out.
        co_await _services.LevelRun.RunLevel([this] { BookLevel(); }, ct);
    }
    co_await _services.Transition.ExitLevelTransition(ct);
    co_await _services.LoadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
    _services.Missions.FlushMissionState();
    _services.Level.UnloadCurrentLevel();
    // Takes no cancellation token, unlike the steps before it.
    co_await scene->DisposeAsync();
}

void RaraDuvavadController::BookLevel()
{
    // The phase changes in the frame in which the stars are saved. If the game is closed on the way to the town, it
    // continues there and pays nothing twice.
    if (_record.CurrentLevelPhase != RaraDuvavadSaveState::ChoppingPhase)
    {
        return;
    }
    // This also adds the sold logs to the builder's wood, so the check above keeps them from being
    // added twice.
    _services.SaveState.ModifyState(EnterBuildingModeCommand{});
    // The number is still that of the finished level, since the completed count rises only after
    // the town: with 4 completed levels it reports 5. The duration runs from the first reported
    // start, so it includes time spent away from the game.
    _services.Analytics.SendLevelCompleted(_record.LevelNumber(),
                                           _services.Time.UtcNow() - _record.CurrentLevelStartDate,
                                           _services.Player.GetRelativePlayerStrength());
    _services.Missions.AdvanceMission(MissionTypeId{COMPLETE_LEVEL_MISSION_ID}, MissionProgress{1}, SaveNow);
}

Task<> RaraDuvavadController::VisitTown(bool hasJustPlayed, CancellationToken ct)
{
    // Both values last until the visit ends: the shell's buttons are shown and the overlay is
    // hidden.
    const Utils::Scope withMetaButtons = Utils::ScopedValue(_isInFocusMode, false);
    const Utils::Scope inTown = Utils::ScopedValue(_isInBuilderMode, true);
    co_await _services.BuilderMode.RunBuilderMode(hasJustPlayed, _isInFocusMode, ct);
}

void RaraDuvavadController::SendLevelStartedAnalytics()
{
    // In the first level both counts are 0 from the beginning. Only the missing date tells that its start is
    // unreported.
    if (_record.TrackedLevelCount != _record.CompletedLevelCount || _record.CurrentLevelStartDate.IsNever())
    {
        // In the first level the counts are 0 and 0 and the date is missing, so the start is
        // reported and the date set. Entering again finds equal counts and a date, and does
        // nothing. Once that level is completed the counts are 0 and 1, so the second start is
        // reported.
        _services.SaveState.ModifyState(UpdateTrackedLevelRaraDuvavadCommand{_services.Time.UtcNow()});
        _services.Analytics.SendLevelStarted(_record.LevelNumber());
    }
}
}
