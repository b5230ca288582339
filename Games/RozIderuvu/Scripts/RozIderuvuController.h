/*
 * Declares the controller that the application starts for this game. It gets its services at
 * construction and keeps five of them as references, so those must outlive it. `ClimbServices` is
 * a member of its own, which the controller uses itself and also passes on to the engine.
 */
#pragma once

#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Services/Service.h"
#include "Games/RozIderuvu/Scripts/Climb/ClimbServices.h"

namespace Corvalenta::Application
{
class IInterstitialAdsController;
class ILoadingScreenController;
class ITargetFrameRateController;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
class IScenesController;
}

namespace Corvalenta::RozIderuvu
{
// Opens the scene and the screens, and shows what is due between two climbs. `RozIderuvuEngine` runs the climbs.
class RozIderuvuController final : public Service, public Application::IGameController
{
public:
    RozIderuvuController(Application::ILoadingScreenController& loadingScreen, Shared::IScenesController& scenes,
                         Shared::ISceneEnginesController& sceneEngines,
                         Application::IInterstitialAdsController& interstitials,
                         Application::ITargetFrameRateController& frameRate, ClimbServices services);

    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    // A single call covers many climbs: the scene and the screens are opened once, and the breaks
    // between climbs happen inside it.
    Task<> GameLoop(CancellationToken ct);

    Application::ILoadingScreenController& _loadingScreen;
    Shared::IScenesController& _scenes;
    Shared::ISceneEnginesController& _sceneEngines;
    Application::IInterstitialAdsController& _interstitials;
    Application::ITargetFrameRateController& _frameRate;
    ClimbServices _services;
};
}
