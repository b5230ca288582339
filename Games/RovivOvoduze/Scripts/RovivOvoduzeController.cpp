/*
 * Runs the restaurant game from the loading of its scene to its end. `Run` hands the game loop to
 * the meta controller, and the loop goes through three phases in a row: set the parts up, open the
 * screens, then play until the economy's loop returns. One token, made once the scene has loaded,
 * is passed to the phases and is cancelled when the loop ends for whatever reason.
 */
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
constexpr const char* FirstLevelName = "Devorevira"; // the game's only restaurant
}

RovivOvoduzeController::RovivOvoduzeController(Services services) : _services(services) {}

Task<GameId> RovivOvoduzeController::Run(CancellationToken ct)
{
    return _services.Meta.RunUntilNextGame([this](CancellationToken run) { return RunGameLoop(std::move(run)); },
                                           std::move(ct));
}

Task<> RovivOvoduzeController::RunGameLoop(CancellationToken ct)
{
    // Kept in a local so that it lives until the loop ends.
    const auto frameRate = _services.FrameRate.AddTarget(FrameRate::Default);
    // Also true if `LastLevel` names a level that is not in the list. Without a current level,
    // `RestaurantRecord::Level` would give the setup below an empty restaurant.
    if (!_services.Record.State().CurrentLevel())
    {
        _services.Record.Apply(InitializeDudodEvodavLevelSaveStateCommand{FirstLevelName});
    }
    const auto scene = co_await _services.Scenes.LoadScene(GameScene, ct);
    // Whatever works on the scene must end before the scene does, even if an exception ends the game.
    CancellationSource run{ct};
    // Locals are destroyed in reverse order, so this must stay below `scene` and `run`: it cancels
    // first, while both still exist.
    const Utils::Scope running{[&run] { run.Cancel(); }};
    co_await SetUpRestaurant(run.Token());
    co_await OpenScreens(run.Token());
    co_await GamePhase(run.Token());
}

Task<> RovivOvoduzeController::SetUpRestaurant(CancellationToken run)
{
    _services.Cameras.SetupFromCurrentScene();
    // These three may overlap, but all of them must be done before the steps below start.
    co_await WhenAll(_services.Player.InitializeController(run), _services.Economy.SetupAfterSceneLoad(run),
                     _services.Upgrades.Setup(run));
    _services.Customers.SetupAfterSceneLoad(run);
    _services.UpgradeShop.Setup(run);
    _services.Tables.SetupAfterLevelLoad(run);
    _services.Meals.SetupCustomers(run);
    _services.Workers.SetupAfterLevelLoad();
    _services.Economy.SetupPlayerInLevel(run);
    // After the player, whose sign for a full load would lie over the words.
    _services.Guide.Setup(run);
    // Not awaited, so it cannot hold up the opening of the screens. It gets the token in order to
    // end with the game.
    _services.Offers.UpdateOffers(run).Forget();
}

Task<> RovivOvoduzeController::OpenScreens(CancellationToken run)
{
    const auto joystick = _services.Joystick.ShowUI(/*shouldShowTutorial=*/true, run);
    co_await WhenAll(_services.Overlay.OpenOverlayUI(run), _services.Meta.OpenUniversalMetaUI(run));
    // The loading screen stays up until the joystick is ready. The test is `>=`, so a state that
    // has already gone past `Idle` counts too.
    co_await First(joystick, [](UIState state) { return state >= UIState::Idle; });
    co_await _services.LoadingScreen.HideLoadingScreen(run);
    // Held until this function returns, so the pause covers the pending processes and is over
    // before `GamePhase` begins.
    const auto pause = _services.TimeScale.PauseForScope();
    co_await _services.Meta.HandleAnyPendingProcess(run);
}

Task<> RovivOvoduzeController::GamePhase(CancellationToken run)
{
    const auto ads = _services.Interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::FreelyAllowed);
    // Runs beside the game loop. Awaiting it here would delay the start of play until the
    // tutorials were over.
    _services.Tutorial.TryShowTutorials(run).Forget();
    // Decides how long the game lasts: when it returns, `RunGameLoop` ends as well and cancels the
    // token that the tutorials and offers hold.
    co_await _services.Economy.Gameloop(run);
}
}
