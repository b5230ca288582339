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

// The game's controller: a level, a visit to the town, then the next level, until the player chooses another game.
class RaraDuvavadController final : public Service, public Application::IGameController
{
public:
    struct Services
    {
        IBuilderModeController& BuilderMode;
        ILevelController& Level;
        Application::ILoadingScreenController& LoadingScreen;
        Shared::IJoystickController& Joystick;
        IPlayerCharacterController& Player;
        Application::ISaveStateController& SaveState;
        Application::IUIBlockerController& UIBlocker;
        ILevelTransitionController& Transition;
        OverlayController& Overlay;
        Application::ITimeController& Time;
        LevelSetupController& Setup;
        LevelRunController& LevelRun;
        IRaraDuvavadAnalyticsController& Analytics;
        IPremiumCurrencyConversionController& Conversion;
        BoostersController& Boosters;
        Shared::IUniversalMetaController& Meta;
        Shared::IScenesController& Scenes;
        Application::IMissionSystemController& Missions;
    };

    explicit RaraDuvavadController(Services services);

    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    Task<> GameFlow(CancellationToken ct);
    Task<> OpenScreens(CancellationToken ct);
    Task<> PlayLevel(CancellationToken ct);
    Task<> VisitTown(bool hasJustPlayed, CancellationToken ct);
    // Records that the level is finished, with its wood and its mission. The stars are paid elsewhere. A second call
    // for the same level does nothing.
    void BookLevel();
    // Reports the start of a level once, however often the player leaves and enters it.
    void SendLevelStartedAnalytics();

    Services _services;
    const RaraDuvavadSaveState& _record;
    Property<bool> _isInFocusMode{true};    // hides the shell's buttons
    Property<bool> _isInBuilderMode{false}; // hides the overlay
};
}
