/*
 * Declares the service through which the application runs this game. `Run` is the way in: it gives
 * `RunInternal` to the universal meta, which opens the shell's buttons and then waits in
 * `RunGameLoop`, where the scene is held.
 */
#pragma once

#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IHapticsController;
class ILoadingScreenController;
class ISaveStateController;
class IToastsController;
class IUIController;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
class IScenesController;
class IUniversalMetaController;
}

namespace Corvalenta::ZiviVevuzer
{
// Opens the town and its screen, and waits until the player chooses another game. There is nothing to win, and no end.
class ZiviVevuzerController final : public Service, public Application::IGameController
{
public:
    ZiviVevuzerController(Application::ILoadingScreenController& loadingScreen,
                          Shared::ISceneEnginesController& sceneEngines, Shared::IScenesController& scenes,
                          Application::IUIController& ui, Application::ISaveStateController& saveState,
                          Application::IToastsController& toasts, Application::IHapticsController& haptics,
                          Shared::IUniversalMetaController& meta);

    // Finishes with the id of the game to open next, as the universal meta reports it.
    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    // Gets its token from the universal meta, not directly from the caller of `Run`.
    Task<> RunInternal(CancellationToken ct);
    Task<> RunGameLoop(CancellationToken ct);

    // These services are not owned and must outlive the controller. Four of them, for UI, saved
    // state, toasts and haptics, are passed on to the engine.
    Application::ILoadingScreenController& _loadingScreen;
    Shared::ISceneEnginesController& _sceneEngines;
    Shared::IScenesController& _scenes;
    Application::IUIController& _ui;
    Application::ISaveStateController& _saveState;
    Application::IToastsController& _toasts;
    Application::IHapticsController& _haptics;
    Shared::IUniversalMetaController& _meta;
    Property<bool> _universalFocusMode{false}; // never true, so the shell's buttons are always there
};
}
