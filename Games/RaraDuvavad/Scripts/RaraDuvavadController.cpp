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

RaraDuvavadController::RaraDuvavadController(
    ISaveStateController& saveState, Shared::IUniversalMetaController& meta, IUIBlockerController& uiBlocker,
    ILoadingScreenController& loadingScreen, Shared::IScenesController& scenes, Shared::IJoystickController& joystick,
    ITimeController& time, IMissionSystemController& missions, OverlayController& overlay, ILevelController& level,
    LevelSetupController& setup, LevelRunController& levelRun, ILevelTransitionController& transition,
    IPlayerCharacterController& player, BoostersController& boosters, IPremiumCurrencyConversionController& conversion,
    IBuilderModeController& builderMode, IRaraDuvavadAnalyticsController& analytics)
    : _saveState(saveState),
      _meta(meta),
      _uiBlocker(uiBlocker),
      _loadingScreen(loadingScreen),
      _scenes(scenes),
      _joystick(joystick),
      _time(time),
      _missions(missions),
      _overlay(overlay),
      _level(level),
      _setup(setup),
      _levelRun(levelRun),
      _transition(transition),
      _player(player),
      _boosters(boosters),
      _conversion(conversion),
      _builderMode(builderMode),
      _analytics(analytics),
      _record(GetRaraDuvavadSaveState(saveState))
{
}

Task<GameId> RaraDuvavadController::Run(CancellationToken ct)
{
    return _meta.RunUntilNextGame([this](CancellationToken run) { return GameFlow(std::move(run)); }, std::move(ct));
}

Task<> RaraDuvavadController::GameFlow(CancellationToken ct)
{
    // The level's run and the town lift it while the player is to act.
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    co_await _level.Setup(ct);
    co_await OpenScreens(ct);
    while (!ct.IsCancelled())
    {
        if (_record.CurrentLevelPhase == RaraDuvavadSaveState::ChoppingPhase)
        {
            co_await PlayLevel(ct);
        }
        co_await VisitTown(ct);
        _saveState.ModifyState(CompleteRaraDuvavadLevelCommand{
            _level.IsCurrentLevelLastInSeason(), _level.IsCurrentLevelLastBeforeReferenceStrengthUpdate()});
    }
}

Task<> RaraDuvavadController::OpenScreens(CancellationToken ct)
{
    _joystick.SetJoystickEnabled(false);
    const auto joystickState = _joystick.ShowUI(_level.CurrentLevelIndex() == 0);
    co_await First(joystickState, [](UIState state) { return state == UIState::Idle; });
    _overlay.ShowOverlayUI(_isInBuilderMode);
    co_await _meta.OpenUniversalMetaUI(_isInFocusMode, ct);
}

Task<> RaraDuvavadController::PlayLevel(CancellationToken ct)
{
    const auto scene = co_await _scenes.LoadScene("RaraDuvavadScene", ct);
    co_await _setup.SetupSceneFeatures(ct);
    SendLevelStartedAnalytics();
    co_await _level.LoadCurrentLevel(ct);
    _setup.SetupLevelFeatures();
    _conversion.UpdateOffers();
    _boosters.UpdateAvailability();
    co_await WhenAll(_loadingScreen.HideLoadingScreen(ct), _transition.StartLevelTransition(ct));
    {
        const Utils::Scope withMetaButtons = Utils::ScopedValue(_isInFocusMode, false);
        co_await _levelRun.RunPendingProcesses(ct);
        co_await _levelRun.RunLevel(ct);
    }
    _analytics.SendLevelCompleted(_record.LevelNumber(), _time.UtcNow() - _record.CurrentLevelStartDate,
                                  _player.GetRelativePlayerStrength());
    _missions.AdvanceMission(MissionTypeId{COMPLETE_LEVEL_MISSION_ID}, MissionProgress{1}, false);
    co_await _transition.ExitLevelTransition(ct);
    co_await _loadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
    _missions.FlushMissionState();
    _level.UnloadCurrentLevel();
    co_await scene->DisposeAsync();
}

Task<> RaraDuvavadController::VisitTown(CancellationToken ct)
{
    const Utils::Scope withMetaButtons = Utils::ScopedValue(_isInFocusMode, false);
    const Utils::Scope inTown = Utils::ScopedValue(_isInBuilderMode, true);
    co_await _builderMode.RunBuilderMode(_isInFocusMode, ct);
}

void RaraDuvavadController::SendLevelStartedAnalytics()
{
    if (_record.TrackedLevelCount != _record.CompletedLevelCount || _record.CurrentLevelStartDate.IsNever())
    {
        _saveState.ModifyState(UpdateTrackedLevelRaraDuvavadCommand{_time.UtcNow()});
        _analytics.SendLevelStarted(_record.LevelNumber());
    }
}
}
