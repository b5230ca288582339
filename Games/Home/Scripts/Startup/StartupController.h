/*
 * Declares the service that starts Home, together with the bundle of services that it works with.
 * `Initialize` only registers it with `HomeController`; the work begins in `OnSceneLoaded`, which
 * runs the other four private tasks one after another.
 */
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
// Sets up Home after its scene has been loaded. The features rely on the order of its steps.
class StartupController final : public Service, public IInitializable, private IHomeSceneLoadedHandler
{
public:
    // Holds only references, so the services must outlive the controller, and copying the bundle
    // copies no service. Initializers must follow the order of the members, even if they name
    // them.
    struct Services
    {
        Shared::IJoystickController& Joystick;
        Shared::ICameraController& Cameras;
        GridSections& Sections;
        ItemPlacement& Placement;
        SectionPurchase& Purchase;
        Shared::IPlayerCharacterController& Character;
        ItemTutorial& Tutorial;
        GridController& Grid;
        ItemInventoryUIController& Inventory;
        MainButtonsController& MainButtons;
        // Asked to unlock the pets feature before the plot is set up, whereas `Pets` below is set
        // up after the character.
        Application::IPetsController& OwnedPets;
        PetsController& Pets;
        PortalItemsController& Portal;
        WaypointFlowController& WaypointFlow;
        TransitionController& Transitions;
        HomeController& Home;
        DraggableCameraController& DraggableCamera;
        Shared::ISceneEnginesController& SceneEngines;
        ChestSlotItemsController& ChestSlots;
        Application::ILoadingScreenController& LoadingScreen;
        Application::IUIBlockerController& UIBlocker;
    };

    explicit StartupController(Services services) : _services(services) {}

    // The handler base is private, so `*this` can be passed as a handler only from inside the
    // class.
    void Initialize() override { _services.Home.RegisterHomeSceneLoadedHandler(*this); }

private:
    Task<> OnSceneLoaded(CancellationToken ct) override;
    // The steps take the token by value, so that each coroutine keeps its own copy while it is
    // suspended.
    Task<> SetupPlot(CancellationToken ct);
    Task<> SetupInhabitants(CancellationToken ct);
    Task<> ShowUI(CancellationToken ct);
    Task<> ShowWhatIsNew(CancellationToken ct);

    Services _services;
};
}
