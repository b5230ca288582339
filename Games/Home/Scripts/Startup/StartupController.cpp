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
    _ownedPets.TryUnlockingPetsFeature();
    co_await SetupPlot(ct);
    co_await SetupInhabitants(ct);
    co_await ShowUI(ct);

    const auto block = _uiBlocker.AddUIBlock(Application::UIBlockType::Blocked);
    _waypointFlow.Setup();
    co_await WhenAll(_transitions.PlayIntroTransition(ct), _loadingScreen.HideLoadingScreen(ct));
    _character.ActivateCharacterCamera();
    // Tutorials wait for the player, who may leave instead.
    co_await Race(WaitUntil([this] { return _home.IsExitRequested(); }),
                  [this](CancellationToken run) { return ShowWhatIsNew(std::move(run)); });
}

Task<> StartupController::SetupPlot(CancellationToken ct)
{
    _portal.TrySetupPortalForFTUE();
    _chestSlots.AdjustSlotsForFTUE();
    co_await _sections.Load(ct);
    _grid.Setup();
    _purchase.Setup();
    _sections.Setup();
    co_await _grid.AddItemsFromSaveState(ct);
    _chestSlots.Setup();
}

Task<> StartupController::SetupInhabitants(CancellationToken ct)
{
    _cameras.SetupFromCurrentScene();
    if (const auto* const character = _sceneEngines.GetEngineAtSceneRoot<Shared::IPlayerCharacterEngine>())
    {
        co_await _character.SetupFromCurrentScene(character->GetCharacterPosition(), ct);
    }
    _draggableCamera.Setup();
    if (auto* const birds = _sceneEngines.GetEngineAtSceneRoot<BirdEngine>())
    {
        birds->ScanForBirdSpots();
    }
    _pets.Setup();
}

// Screens lie in the order in which they were asked for.
Task<> StartupController::ShowUI(CancellationToken ct)
{
    std::vector<ReadOnlyProperty<Application::UIState>> screens;
    if (const auto grid = _placement.ShowUI())
    {
        screens.push_back(*grid);
    }
    screens.push_back(_joystick.ShowUI(_grid.SavedGrid().GetPlatformsBuiltCount() == 0));
    screens.push_back(_inventory.ShowUI());
    screens.push_back(_chestSlots.ShowUI());
    screens.push_back(_mainButtons.ShowUI());
    for (const ReadOnlyProperty<Application::UIState>& screen : screens)
    {
        co_await First(screen, [](Application::UIState state) { return state >= Application::UIState::Idle; });
    }
}

Task<> StartupController::ShowWhatIsNew(CancellationToken ct)
{
    co_await _chestSlots.SpawnNewChests(ct);
    co_await _itemTutorial.TryShowTutorial(ct);
}
}
