#pragma once

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/ChestUnlockSlots/IChestUnlockSlotsController.h"
#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/Home/Scripts/Cameras/TransitionController.h"
#include "Games/Home/Scripts/Grid/GridConfigs.h"
#include "Games/Home/Scripts/Grid/GridController.h"
#include "Games/Home/Scripts/Grid/ItemPlacement.h"
#include "Games/Home/Scripts/Grid/SectionPurchase.h"
#include "Games/Home/Scripts/Inventory/ItemTutorial.h"
#include "Shared/Scripts/Chests/ChestSlotOverlayUI.h"
#include "Shared/Scripts/Chests/ChestStand.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"
#include "Utils/Values/ShortGuid.h"

#include <vector>

namespace Corvalenta::Home
{
// Belongs on the root node of a pedestal.
class ChestSlotGridItemBehavior final : public Shared::ChestStand
{
public:
    void Fields(FieldVisitor& visit) override;

    Shared::IWaypointGuideTarget& Waypoint() const { return *_waypointGuideTarget; }

private:
    Ref<Shared::WaypointGuideTarget> _waypointGuideTarget;
};

// Shows the chests of the unlock slots on the plot's pedestals, one slot on each, and lets the player unlock and open
// them.
class ChestSlotItemsController final : public Service,
                                       public IInitializable,
                                       private IItemInteractionHandler,
                                       private IItemPlayerColliderTriggerHandler,
                                       private ISectionUnlockListener,
                                       private Shared::ChestSlotOverlayUIHandle::ICallbacks
{
public:
    struct Services
    {
        GridController& Grid;
        ItemPlacement& Placement;
        SectionPurchase& Purchase;
        TransitionController& Transitions;
        ItemTutorial& Tutorial;
        Application::ISaveStateController& SaveState;
        Application::ITimeController& Time;
        Application::IHapticsController& Haptics;
        Application::IUIController& UI;
        Application::IUIBlockerController& UIBlocker;
        Application::IHighlightController& Highlights;
        Application::IAdsController& Ads;
        Application::IChestUnlockSlotsController& UnlockSlots;
        Shared::IJoystickController& Joystick;
        Shared::IPlayerCharacterController& Character;
        Shared::IWaypointGuideController& WaypointGuide;
    };

    explicit ChestSlotItemsController(Services services) : _services(services) {}

    void Initialize() override;
    // Moves the first pedestal to its place for a new player. Must be called once the grid shows its items.
    void AdjustSlotsForFTUE();
    // Must be called after the grid has shown its items. Chests that the player has seen before appear at once.
    void Setup();
    ReadOnlyProperty<Application::UIState> ShowUI();
    // Shows the chests that the player has not seen yet, one after the other. Then shows the tutorial, if it is due.
    Task<> SpawnNewChests(CancellationToken ct);

    const ReadOnlyProperty<bool>& IsSpawningChests() const { return _isSpawningChests; }
    // True while arrows lead to the pedestals that hold a chest.
    const ReadOnlyProperty<bool>& AreWaypointsEnabled() const { return _areWaypointsEnabled; }

private:
    using Slot = Application::IChestUnlockSlotHandle;

    struct ChestSlotItemHandle
    {
        Utils::ShortGuid Guid;
        Slot* SlotHandle = nullptr;
        Ref<ChestSlotGridItemBehavior> Item;
    };

    Task<> HandleItemInteraction(Utils::ShortGuid guid, CancellationToken ct) override;
    Task<> OnTriggerEnter(Utils::ShortGuid guid, CancellationToken ct) override;
    Task<> OnTriggerExit(Utils::ShortGuid guid, CancellationToken ct) override;
    Task<> PostSectionUnlock(const GridSectionConfig& section, CancellationToken ct) override;

    void OnStartOpen(Slot& slot) override;
    void OnOpenNow(Slot& slot) override;
    void OnClose(Slot& slot) override { Select(nullptr); }
    Task<bool> OnWatchAd(Slot& slot, CancellationToken ct) override;

    void BindAvailableItems();
    Task<> TryShowTutorial(CancellationToken ct);
    Task<> Open(Slot& slot, CancellationToken ct);
    void Select(Slot* slot);
    void OnSelectedSlotChange(const Slot* slot);
    void UpdateAdAvailability();
    void UpdateWaypointState();
    Slot* FindSlot(const Utils::ShortGuid& guid) const;

    Services _services;
    std::vector<ChestSlotItemHandle> _chestSlotItemHandles; // one for each pedestal with a slot; never removed
    std::vector<Shared::ChestSlotPlace> _places;            // the same pedestals, for the screen
    Property<Slot*> _selectedSlot;
    Property<bool> _canShowAds{false};
    Property<bool> _isOpenButtonHighlightRequired{false};
    Property<bool> _isSpawningChests{false};
    Property<bool> _areWaypointsEnabled{false};
    int _failedOpenings = 0;
};
}
