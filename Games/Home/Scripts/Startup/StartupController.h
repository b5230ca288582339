#pragma once

#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/Pets/IPetsController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/Home/Scripts/Cameras/DraggableCameraController.h"
#include "Games/Home/Scripts/Cameras/TransitionController.h"
#include "Games/Home/Scripts/Chests/ChestSlotItemsController.h"
#include "Games/Home/Scripts/Grid/GridController.h"
#include "Games/Home/Scripts/Grid/GridSections.h"
#include "Games/Home/Scripts/Grid/ItemPlacement.h"
#include "Games/Home/Scripts/Grid/SectionPurchase.h"
#include "Games/Home/Scripts/HomeController.h"
#include "Games/Home/Scripts/Inventory/ItemInventoryUIController.h"
#include "Games/Home/Scripts/Inventory/ItemTutorial.h"
#include "Games/Home/Scripts/MainButtons/MainButtonsController.h"
#include "Games/Home/Scripts/Pets/PetsController.h"
#include "Games/Home/Scripts/Portal/PortalItemsController.h"
#include "Games/Home/Scripts/Startup/WaypointFlowController.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"

namespace Corvalenta::Home
{
// Brings the world up once its scene is there. The order of its steps is what the features rely on.
class StartupController final : public Service, public IInitializable, private IHomeSceneLoadedHandler
{
public:
    StartupController(HomeController& home, GridController& grid, GridSections& sections, ItemPlacement& placement,
                      SectionPurchase& purchase, ItemInventoryUIController& inventory, ItemTutorial& itemTutorial,
                      MainButtonsController& mainButtons, PetsController& pets, PortalItemsController& portal,
                      WaypointFlowController& waypointFlow, TransitionController& transitions,
                      DraggableCameraController& draggableCamera, ChestSlotItemsController& chestSlots,
                      Shared::IJoystickController& joystick, Shared::ICameraController& cameras,
                      Shared::IPlayerCharacterController& character, Shared::ISceneEnginesController& sceneEngines,
                      Application::IPetsController& ownedPets, Application::ILoadingScreenController& loadingScreen,
                      Application::IUIBlockerController& uiBlocker)
        : _home(home),
          _grid(grid),
          _sections(sections),
          _placement(placement),
          _purchase(purchase),
          _inventory(inventory),
          _itemTutorial(itemTutorial),
          _mainButtons(mainButtons),
          _pets(pets),
          _portal(portal),
          _waypointFlow(waypointFlow),
          _transitions(transitions),
          _draggableCamera(draggableCamera),
          _chestSlots(chestSlots),
          _joystick(joystick),
          _cameras(cameras),
          _character(character),
          _sceneEngines(sceneEngines),
          _ownedPets(ownedPets),
          _loadingScreen(loadingScreen),
          _uiBlocker(uiBlocker)
    {
    }

    void Initialize() override { _home.RegisterHomeSceneLoadedHandler(*this); }

private:
    Task<> OnSceneLoaded(CancellationToken ct) override;
    Task<> SetupPlot(CancellationToken ct);
    Task<> SetupInhabitants(CancellationToken ct);
    Task<> ShowUI(CancellationToken ct);
    Task<> ShowWhatIsNew(CancellationToken ct);

    HomeController& _home;
    GridController& _grid;
    GridSections& _sections;
    ItemPlacement& _placement;
    SectionPurchase& _purchase;
    ItemInventoryUIController& _inventory;
    ItemTutorial& _itemTutorial;
    MainButtonsController& _mainButtons;
    PetsController& _pets;
    PortalItemsController& _portal;
    WaypointFlowController& _waypointFlow;
    TransitionController& _transitions;
    DraggableCameraController& _draggableCamera;
    ChestSlotItemsController& _chestSlots;
    Shared::IJoystickController& _joystick;
    Shared::ICameraController& _cameras;
    Shared::IPlayerCharacterController& _character;
    Shared::ISceneEnginesController& _sceneEngines;
    Application::IPetsController& _ownedPets;
    Application::ILoadingScreenController& _loadingScreen;
    Application::IUIBlockerController& _uiBlocker;
};
}
