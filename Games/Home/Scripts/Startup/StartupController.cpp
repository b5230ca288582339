/*
 * Starts Home in a fixed sequence once its scene is loaded: the plot, the inhabitants and the
 * screens, then the intro while the loading screen goes away, and finally new chests and
 * tutorials. Steps that take time are awaited before the next one begins, so later steps can build
 * on earlier ones. The last step also ends when the player asks to leave.
 */
#include "Games/Home/Scripts/Startup/StartupController.h"

#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"
#include "Games/Home/Scripts/Animals/Birds.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterEngine.h"

#include <utility>
#include <vector>

namespace Corvalenta::Home
{
Task<> StartupController::OnSceneLoaded(CancellationToken ct)
{
    _services.OwnedPets.TryUnlockingPetsFeature();
    co_await SetupPlot(ct);
    co_await SetupInhabitants(ct);
    co_await ShowUI(ct);

    const auto block = _services.UIBlocker.AddUIBlock(Application::UIBlockType::Blocked);
    // Needs the items on the plot: if the item of a saved portal were not there yet,
    // `ActivatePortalWaypoint` would add no arrow, and nothing would try again.
    _services.WaypointFlow.Setup();
    co_await WhenAll(_services.Transitions.PlayIntroTransition(ct), _services.LoadingScreen.HideLoadingScreen(ct));
    _services.Character.ActivateCharacterCamera();
    // The tutorials wait for the player, who may leave Home instead.
    co_await Race(WaitUntil([this] { return _services.Home.IsExitRequested(); }),
                  [this](CancellationToken run) { return ShowWhatIsNew(std::move(run)); });
}

Task<> StartupController::SetupPlot(CancellationToken ct)
{
    co_await _services.Sections.Load(ct);
    _services.Grid.Setup();
    _services.Purchase.Setup();
    _services.Sections.Setup();
    co_await _services.Grid.AddItemsFromSaveState(ct);
    _services.Portal.TrySetupPortalForFTUE();
    _services.ChestSlots.AdjustSlotsForFTUE();
    _services.ChestSlots.Setup();
}

Task<> StartupController::SetupInhabitants(CancellationToken ct)
{
    _services.Cameras.SetupFromCurrentScene();
    const auto& character = _services.SceneEngines.RequireEngineAtSceneRoot<Shared::IPlayerCharacterEngine>();
    co_await _services.Character.SetupFromCurrentScene(character.GetCharacterPosition(), ct);
    _services.DraggableCamera.Setup();
    _services.SceneEngines.RequireEngineAtSceneRoot<BirdEngine>().ScanForBirdSpots();
    _services.Pets.Setup();
}

// Screens opened later lie on top of earlier ones, so the order matters.
Task<> StartupController::ShowUI(CancellationToken ct)
{
    // Zero means that the player still has only the section that he began with.
    const bool shouldShowJoystickTutorial = _services.Grid.SavedGrid().GetPlatformsBuiltCount() == 0;
    // The elements in braces are evaluated from left to right, so the screens are opened in this
    // order, before the first wait below.
    const ReadOnlyProperty<Application::UIState> screens[] = {
        _services.Placement.ShowUI(), _services.Joystick.ShowUI(shouldShowJoystickTutorial),
        _services.Inventory.ShowUI(), _services.ChestSlots.ShowUI(), _services.MainButtons.ShowUI()};
    for (const ReadOnlyProperty<Application::UIState>& screen : screens)
    {
        // States after `Idle` count too, so a screen that has already gone further does not hold
        // up the start.
        co_await First(screen, [](Application::UIState state) { return state >= Application::UIState::Idle; });
    }
}

Task<> StartupController::ShowWhatIsNew(CancellationToken ct)
{
    co_await _services.ChestSlots.SpawnNewChests(ct);
    co_await _services.Tutorial.TryShowTutorial(ct);
}
}
