/*
 * Declares the controller that brings the game up and hands over to the engine. The application
 * calls `Run`, and the private loop does the work with the services given to the constructor.
 */
#pragma once

#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Games/RoziRuriz/Scripts/Match/MatchServices.h"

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

namespace Corvalenta::RoziRuriz
{
// Opens the scene and the screens, and shows what is due between two matches. `RoziRurizerEngine` runs the matches.
class RoziRurizController final : public Service, public Application::IGameController
{
public:
    RoziRurizController(Application::ILoadingScreenController& loadingScreen, Shared::IScenesController& scenes,
                        Shared::ISceneEnginesController& sceneEngines,
                        Application::IInterstitialAdsController& interstitials,
                        Application::ITargetFrameRateController& frameRate, MatchServices services);

    // Ends with the id of the game to play next, which the meta controller supplies.
    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    // Given to the meta controller as the body of the run, so it gets that controller's token and
    // not the one of `Run`.
    Task<> GameLoop(CancellationToken ct);

    // These are references, so the services must outlive the controller.
    Application::ILoadingScreenController& _loadingScreen;
    Shared::IScenesController& _scenes;
    Shared::ISceneEnginesController& _sceneEngines;
    Application::IInterstitialAdsController& _interstitials;
    Application::ITargetFrameRateController& _frameRate;
    MatchServices _services;
};
}
