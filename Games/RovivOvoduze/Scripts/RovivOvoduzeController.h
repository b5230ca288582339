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

// Loads the restaurant, sets its parts up in the order in which they need each other, and lets it run.
class RovivOvoduzeController final : public Service, public Application::IGameController
{
public:
    RovivOvoduzeController(Shared::IUniversalMetaController& meta, Shared::IScenesController& scenes,
                           Shared::ICameraController& cameras, Shared::IJoystickController& joystick,
                           Application::ILoadingScreenController& loadingScreen,
                           Application::ITargetFrameRateController& frameRate,
                           Application::IInterstitialAdsController& interstitials, RestaurantRecord& record,
                           TimeScaleController& timeScale, EconomyAndGameplayMegaController& economy,
                           PlayerController& player, CustomersController& customers, TableController& tables,
                           MealsController& meals, WorkerController& workers, UpgradeController& upgrades,
                           UpgradeShopController& upgradeShop, PremiumCurrencyConversionController& offers,
                           RovivOvoduzeOverlayController& overlay, TutorialGuide& guide, TutorialController& tutorial);

    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    Task<> RunGameLoop(CancellationToken ct);
    Task<> SetUpRestaurant(CancellationToken run);
    Task<> OpenScreens(CancellationToken run);
    Task<> GamePhase(CancellationToken run);

    Shared::IUniversalMetaController& _meta;
    Shared::IScenesController& _scenes;
    Shared::ICameraController& _cameras;
    Shared::IJoystickController& _joystick;
    Application::ILoadingScreenController& _loadingScreen;
    Application::ITargetFrameRateController& _frameRate;
    Application::IInterstitialAdsController& _interstitials;
    RestaurantRecord& _record;
    TimeScaleController& _timeScale;
    EconomyAndGameplayMegaController& _economy;
    PlayerController& _player;
    CustomersController& _customers;
    TableController& _tables;
    MealsController& _meals;
    WorkerController& _workers;
    UpgradeController& _upgrades;
    UpgradeShopController& _upgradeShop;
    PremiumCurrencyConversionController& _offers;
    RovivOvoduzeOverlayController& _overlay;
    TutorialGuide& _guide;
    TutorialController& _tutorial;
};
}
