#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class ILoadingScreenController;
class IMissionSystemController;
class ISaveStateController;
class ITimeController;
class IUIBlockerController;
}

namespace Corvalenta::Shared
{
class IJoystickController;
class IScenesController;
class IUniversalMetaController;
}

namespace Corvalenta::RaraDuvavad
{
class BoostersController;
class IBuilderModeController;
class ILevelController;
class ILevelTransitionController;
class IPlayerCharacterController;
class IPremiumCurrencyConversionController;
class IRaraDuvavadAnalyticsController;
class LevelRunController;
class LevelSetupController;
class OverlayController;
struct RaraDuvavadSaveState;

// A level, a visit to the town, and the next level, until the player chooses another game.
class RaraDuvavadController final : public Service, public Application::IGameController
{
public:
    RaraDuvavadController(Application::ISaveStateController& saveState, Shared::IUniversalMetaController& meta,
                          Application::IUIBlockerController& uiBlocker,
                          Application::ILoadingScreenController& loadingScreen, Shared::IScenesController& scenes,
                          Shared::IJoystickController& joystick, Application::ITimeController& time,
                          Application::IMissionSystemController& missions, OverlayController& overlay,
                          ILevelController& level, LevelSetupController& setup, LevelRunController& levelRun,
                          ILevelTransitionController& transition, IPlayerCharacterController& player,
                          BoostersController& boosters, IPremiumCurrencyConversionController& conversion,
                          IBuilderModeController& builderMode, IRaraDuvavadAnalyticsController& analytics);

    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    Task<> GameFlow(CancellationToken ct);
    Task<> OpenScreens(CancellationToken ct);
    Task<> PlayLevel(CancellationToken ct);
    Task<> VisitTown(CancellationToken ct);
    // Once for each level, however often it is entered.
    void SendLevelStartedAnalytics();

    Application::ISaveStateController& _saveState;
    Shared::IUniversalMetaController& _meta;
    Application::IUIBlockerController& _uiBlocker;
    Application::ILoadingScreenController& _loadingScreen;
    Shared::IScenesController& _scenes;
    Shared::IJoystickController& _joystick;
    Application::ITimeController& _time;
    Application::IMissionSystemController& _missions;
    OverlayController& _overlay;
    ILevelController& _level;
    LevelSetupController& _setup;
    LevelRunController& _levelRun;
    ILevelTransitionController& _transition;
    IPlayerCharacterController& _player;
    BoostersController& _boosters;
    IPremiumCurrencyConversionController& _conversion;
    IBuilderModeController& _builderMode;
    IRaraDuvavadAnalyticsController& _analytics;
    const RaraDuvavadSaveState& _record;
    Property<bool> _isInFocusMode{true};
    Property<bool> _isInBuilderMode{false};
};
}
