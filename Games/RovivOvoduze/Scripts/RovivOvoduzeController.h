/*
 * Declares the object that plays the restaurant game from loading to the change to another game.
 * `Run` is the way in from outside and leads to `RunGameLoop`, which awaits `SetUpRestaurant`,
 * `OpenScreens` and `GamePhase` in that order. The three phases work on the same services and
 * share one token, which the loop cancels when it ends.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IInterstitialAdsController;
class ILoadingScreenController;
class ITargetFrameRateController;
}

namespace Corvalenta::Shared
{
class ICameraController;
class IJoystickController;
class IScenesController;
class IUniversalMetaController;
}

namespace Corvalenta::RovivOvoduze
{
class CustomersController;
class EconomyAndGameplayMegaController;
class MealsController;
class PlayerController;
class PremiumCurrencyConversionController;
class RestaurantRecord;
class RovivOvoduzeOverlayController;
class TableController;
class TimeScaleController;
class TutorialController;
class TutorialGuide;
class UpgradeController;
class UpgradeShopController;
class WorkerController;

// The game's controller: loads the restaurant, sets its parts up in the order in which they need each other, and runs
// it.
class RovivOvoduzeController final : public Service, public Application::IGameController
{
public:
    // Holds references only, so each service must outlive the controller. The struct is an
    // aggregate: code that fills it by position depends on the order of the members.
    struct Services
    {
        Application::ILoadingScreenController& LoadingScreen;
        Shared::IScenesController& Scenes;
        Shared::IJoystickController& Joystick;
        PlayerController& Player;
        Shared::ICameraController& Cameras;
        EconomyAndGameplayMegaController& Economy;
        UpgradeShopController& UpgradeShop;
        RestaurantRecord& Record;
        CustomersController& Customers;
        TableController& Tables;
        TimeScaleController& TimeScale;
        WorkerController& Workers;
        TutorialController& Tutorial;
        MealsController& Meals;
        Application::ITargetFrameRateController& FrameRate;
        UpgradeController& Upgrades;
        RovivOvoduzeOverlayController& Overlay;
        PremiumCurrencyConversionController& Offers;
        Shared::IUniversalMetaController& Meta;
        TutorialGuide& Guide;
        Application::IInterstitialAdsController& Interstitials;
    };

    explicit RovivOvoduzeController(Services services);

    // Completes with the id of the game to play next, which comes from the meta controller and not
    // from the game loop.
    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    // Owns the scene and the token source as locals, so the phases below are valid only while it
    // is running.
    Task<> RunGameLoop(CancellationToken ct);
    Task<> SetUpRestaurant(CancellationToken run);
    Task<> OpenScreens(CancellationToken run);
    Task<> GamePhase(CancellationToken run);

    Services _services;
};
}
