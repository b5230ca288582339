#include "Games/RovivOvoduze/Scripts/RovivOvoduzeController.h"

#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Flows.h"
#include "Games/RovivOvoduze/Scripts/Customers/CustomersController.h"
#include "Games/RovivOvoduze/Scripts/Economy/EconomyAndGameplayMegaController.h"
#include "Games/RovivOvoduze/Scripts/Offers/PremiumCurrencyConversionController.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/PlayerController.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/TimeScaleController.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/Tables/MealsController.h"
#include "Games/RovivOvoduze/Scripts/Tables/TableController.h"
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialController.h"
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialGuide.h"
#include "Games/RovivOvoduze/Scripts/UI/RovivOvoduzeOverlayController.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeController.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeShopController.h"
#include "Games/RovivOvoduze/Scripts/Workers/WorkerEngine.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Scope.h"

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

namespace
{
constexpr const char* GameScene = "RovivOvoduze/RovivOvoduze";
constexpr const char* FirstLevelName = "Devorevira";
}

RovivOvoduzeController::RovivOvoduzeController(
    Shared::IUniversalMetaController& meta, Shared::IScenesController& scenes, Shared::ICameraController& cameras,
    Shared::IJoystickController& joystick, ILoadingScreenController& loadingScreen,
    ITargetFrameRateController& frameRate, IInterstitialAdsController& interstitials, RestaurantRecord& record,
    TimeScaleController& timeScale, EconomyAndGameplayMegaController& economy, PlayerController& player,
    CustomersController& customers, TableController& tables, MealsController& meals, WorkerController& workers,
    UpgradeController& upgrades, UpgradeShopController& upgradeShop, PremiumCurrencyConversionController& offers,
    RovivOvoduzeOverlayController& overlay, TutorialGuide& guide, TutorialController& tutorial)
    : _meta(meta),
      _scenes(scenes),
      _cameras(cameras),
      _joystick(joystick),
      _loadingScreen(loadingScreen),
      _frameRate(frameRate),
      _interstitials(interstitials),
      _record(record),
      _timeScale(timeScale),
      _economy(economy),
      _player(player),
      _customers(customers),
      _tables(tables),
      _meals(meals),
      _workers(workers),
      _upgrades(upgrades),
      _upgradeShop(upgradeShop),
      _offers(offers),
      _overlay(overlay),
      _guide(guide),
      _tutorial(tutorial)
{
}

Task<GameId> RovivOvoduzeController::Run(CancellationToken ct)
{
    return _meta.RunUntilNextGame([this](CancellationToken run) { return RunGameLoop(std::move(run)); }, std::move(ct));
}

Task<> RovivOvoduzeController::RunGameLoop(CancellationToken ct)
{
    const auto frameRate = _frameRate.AddTarget(FrameRate::Default);
    if (!_record.State().CurrentLevel())
    {
        _record.Apply(InitializeDudodEvodavLevelSaveStateCommand{FirstLevelName});
    }
    const auto scene = co_await _scenes.LoadScene(GameScene, ct);
    // All that works on the scene ends before the scene does, also after an error.
    CancellationSource run{ct};
    const Utils::Scope running{[&run] { run.Cancel(); }};
    co_await SetUpRestaurant(run.Token());
    co_await OpenScreens(run.Token());
    co_await GamePhase(run.Token());
}

Task<> RovivOvoduzeController::SetUpRestaurant(CancellationToken run)
{
    _cameras.SetupFromCurrentScene();
    co_await WhenAll(_player.InitializeController(run), _economy.SetupAfterSceneLoad(run), _upgrades.Setup(run));
    _customers.SetupAfterSceneLoad(run);
    _upgradeShop.Setup(run);
    _guide.Setup(run);
    _tables.SetupAfterLevelLoad(run);
    _meals.SetupCustomers(run);
    _workers.SetupAfterLevelLoad();
    _economy.SetupPlayerInLevel(run);
    _offers.UpdateOffers(run).Forget();
}

Task<> RovivOvoduzeController::OpenScreens(CancellationToken run)
{
    const auto joystick = _joystick.ShowUI(true, run);
    co_await WhenAll(_overlay.OpenOverlayUI(run), _meta.OpenUniversalMetaUI(run));
    co_await First(joystick, [](UIState state) { return state >= UIState::Idle; });
    co_await _loadingScreen.HideLoadingScreen(run);
    const auto pause = _timeScale.PauseForScope();
    co_await _meta.HandleAnyPendingProcess(run);
}

Task<> RovivOvoduzeController::GamePhase(CancellationToken run)
{
    const auto ads = _interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::FreelyAllowed);
    _tutorial.TryShowTutorials(run).Forget();
    co_await _economy.Gameloop(run);
}
}
