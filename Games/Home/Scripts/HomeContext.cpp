/*
 * Tells the container which classes make up the Home game, and gives the game's id. Classes of
 * Home itself are bound one by one, while parts shared with other games come in through installers
 * that bring their own bindings. The classes get each other through their constructors, as
 * `SectionPurchase` does with the grid classes, so a class that is missing here cannot be handed
 * to those that ask for it.
 */
#include "Games/Home/Scripts/HomeContext.h"

#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Games/Home/Scripts/Analytics/HomeAnalyticsController.h"
#include "Games/Home/Scripts/Cameras/DraggableCameraController.h"
#include "Games/Home/Scripts/Cameras/TransitionController.h"
#include "Games/Home/Scripts/Cheats/HomeCheatsInstaller.h"
#include "Games/Home/Scripts/Chests/ChestItemsController.h"
#include "Games/Home/Scripts/Chests/ChestSlotItemsController.h"
#include "Games/Home/Scripts/Grid/GridConfigs.h"
#include "Games/Home/Scripts/Grid/GridController.h"
#include "Games/Home/Scripts/Grid/GridSections.h"
#include "Games/Home/Scripts/Grid/ItemPlacement.h"
#include "Games/Home/Scripts/Grid/SectionPurchase.h"
#include "Games/Home/Scripts/HomeController.h"
#include "Games/Home/Scripts/Inventory/ItemInventoryUIController.h"
#include "Games/Home/Scripts/Inventory/ItemTutorial.h"
#include "Games/Home/Scripts/MainButtons/MainButtonsController.h"
#include "Games/Home/Scripts/Pets/PetSelection.h"
#include "Games/Home/Scripts/Pets/PetsController.h"
#include "Games/Home/Scripts/Portal/PortalItemsController.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"
#include "Games/Home/Scripts/Startup/StartupController.h"
#include "Games/Home/Scripts/Startup/WaypointFlowController.h"
#include "Shared/Scripts/Camera/CameraInstaller.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/PlayerCharacter/PlayerCharacterInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideInstaller.h"

namespace Corvalenta::Home
{
COMPONENT(HomeContext, GameContext)

const Application::GameId& HomeContext::GetGameId() const
{
    // The same id that `HomeController` compares requests with, so that a request for Home while
    // Home is running is ignored.
    return HomeGameId();
}

void HomeContext::InstallContextBindings(Container& container)
{
    // Bound under the interface too, because `Run` and the id of the next game are reached through
    // `IGameController`.
    container.Bind<HomeController, Application::IGameController>();
    container.Install<Shared::CameraInstaller>();
    container.Install<Shared::JoystickInstaller>();
    container.Install<Shared::SceneEnginesInstaller>();
    container.Install<Shared::ScenesInstaller>();
    container.Install<Shared::WaypointGuideInstaller>();
    container.Bind<WaypointFlowController>();
    // The order matters when the player walks up to a pedestal: the first class sends an interaction, which toggles the
    // selection of the pedestal, and the second one then selects it.
    container.Bind<ChestItemsController>();
    container.Bind<ChestSlotItemsController>();
    container.Bind<DraggableCameraController>();
    container.Bind<GridController>();
    container.Bind<GridSections>();
    container.Bind<ItemPlacement>();
    // Its constructor takes the three classes bound just above, and also
    // `HomeAnalyticsController`, which follows further down. The order of these lines is thus not
    // the order of dependencies.
    container.Bind<SectionPurchase>();
    container.Bind<GridItemConfigLoader>();
    container.Bind<HomeAnalyticsController>();
    container.Install<HomeCheatsInstaller>();
    container.Bind<ItemInventoryUIController>();
    container.Bind<ItemTutorial>();
    container.Bind<MainButtonsController>();
    container.Install<Shared::PlayerCharacterInstaller>();
    container.Bind<PetsController>();
    container.Bind<PetSelectionController>();
    container.Bind<PortalItemsController>();
    container.Bind<StartupController>();
    container.Bind<TransitionController>();
}
}
