/*
 * Declares the service that runs one game of a larger application behind the `IGameController`
 * interface. Callers construct it with nine controllers and await `Run`, which ends with a
 * `GameId`; `GameLoop` is a private task with the same kind of cancellation token. The header
 * names those controllers only through forward declarations, so whoever includes it doesn't depend
 * on their headers. The class keeps no other state of its own here.
 */
#pragma once

#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IInterstitialAdsController;
class ILoadingScreenController;
class IPlayerCharacterVisualsController;
class ITargetFrameRateController;
class IUIController;
}

namespace Corvalenta::Shared
{
class IJoystickController;
class ISceneEnginesController;
class IScenesController;
class IUniversalMetaController;
}

namespace Corvalenta::DivirazuDadevod
{
// Opens the scene and the screens, and uses the break after each death for what the shell has to show. `SurvivorEngine`
// does everything else.
class DivirazuDadevodController final : public Service, public Application::IGameController
{
public:
    DivirazuDadevodController(Application::ILoadingScreenController& loadingScreen, Shared::IScenesController& scenes,
                              Shared::ISceneEnginesController& sceneEngines, Shared::IUniversalMetaController& meta,
                              Application::IUIController& ui, Shared::IJoystickController& joystick,
                              Application::IPlayerCharacterVisualsController& visuals,
                              Application::IInterstitialAdsController& interstitials,
                              Application::ITargetFrameRateController& frameRate);

    // The result arrives only when the task completes, so the caller has to await it. `ct` is how
    // the caller asks for an early end.
    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    Task<> GameLoop(CancellationToken ct);

    // These are plain references, bound once in the constructor. The class owns none of the
    // controllers, so each must outlive it and any task it still runs.
    Application::ILoadingScreenController& _loadingScreenController;
    Shared::IScenesController& _scenesController;
    Shared::ISceneEnginesController& _sceneEnginesController;
    Shared::IUniversalMetaController& _universalMetaController;
    Application::IUIController& _uiController;
    Shared::IJoystickController& _joystickController;
    Application::IPlayerCharacterVisualsController& _playerCharacterVisualsController;
    Application::IInterstitialAdsController& _interstitialAdsController;
    Application::ITargetFrameRateController& _targetFrameRateController;
};
}
