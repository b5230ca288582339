/*
 * Connects the screen of the inventory bar to the plot, the inventory and the camera. ShowUI gives
 * the screen a handle to the list and properties held here, and the screen reports back through
 * the callbacks, which are inherited privately so that outside code cannot call them through this
 * class. While the bar is open, a drop area reports items dragged in from the plot. Both routes
 * meet in _displayedItems, which the screen reads.
 */
#pragma once

#include "Application/Scripts/ItemInventory/IItemInventoryController.h"
#include "Application/Scripts/Items/IItemsController.h"
#include "Application/Scripts/Items/ItemId.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Math/Rect.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/ReactiveList.h"
#include "Engine/Services/Service.h"
#include "Games/Home/Scripts/Analytics/HomeAnalyticsController.h"
#include "Games/Home/Scripts/Cameras/DraggableCameraController.h"
#include "Games/Home/Scripts/Cameras/TransitionController.h"
#include "Games/Home/Scripts/Grid/GridConfigs.h"
#include "Games/Home/Scripts/Grid/GridController.h"
#include "Games/Home/Scripts/Grid/ItemPlacement.h"
#include "Games/Home/Scripts/Inventory/ItemInventoryUI.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Utils/Scope.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::Home
{
// The logic behind the inventory bar: switches builder mode, and moves items between the inventory and the plot.
class ItemInventoryUIController final : public Service, private ItemInventoryUIHandle::ICallbacks
{
public:
    ItemInventoryUIController(Application::IUIController& ui, ItemPlacement& placement,
                              Shared::IJoystickController& joystick, DraggableCameraController& draggableCamera,
                              GridController& grid, Shared::IPlayerCharacterController& character,
                              Application::IItemsController& catalog, Application::ISaveStateController& saveState,
                              GridItemConfigLoader& configLoader, Application::IItemInventoryController& inventory,
                              HomeAnalyticsController& analytics, TransitionController& transitions)
        : _ui(ui),
          _placement(placement),
          _joystick(joystick),
          _draggableCamera(draggableCamera),
          _grid(grid),
          _character(character),
          _catalog(catalog),
          _saveState(saveState),
          _configLoader(configLoader),
          _inventory(inventory),
          _analytics(analytics),
          _transitions(transitions)
    {
    }

    ReadOnlyProperty<Application::UIState> ShowUI();
    // Stays false until the bar reports that it has moved into view. ItemTutorial waits for this
    // before it highlights anything.
    bool IsInventoryButtonVisible() const { return _isInventoryButtonVisible; }

private:
    void OnIsOpenChanged(bool isOpen, bool hasNotificationIcon, Rect screenArea) override;
    void OnIsInBuilderModeChanged(bool isInBuilderMode) override;
    void OnDragItem(bool isWithinScrollRect, const GridController::ItemConfigs& configs,
                    Vector2Int screenPosition) override;
    // With no item in hand, it only resets the hover effect.
    void OnDropItem() override;
    void OnButtonVisible(bool isVisible) override { _isInventoryButtonVisible = isVisible; }

    void FollowInventory();
    void OnDropAreaState(const GridItemDropScreenAreaState& state);
    // The counterpart of LeaveBar. Both change the list and the hover effect, but leave the
    // inventory alone.
    void EnterBar(const Application::ItemId& id);
    // An empty entry must stay while a finger drags from its slot, because the drag would end with the slot.
    void LeaveBar(const Application::ItemId& id, bool removesEmptyEntry);
    void RefreshNewItems();
    // Empty if the list has no entry for the id. The index is good only until the list next
    // changes, so callers look it up anew.
    std::optional<int> IndexOf(const Application::ItemId& id) const;

    // Held by reference, so these services must outlive the controller.
    Application::IUIController& _ui;
    ItemPlacement& _placement;
    Shared::IJoystickController& _joystick;
    DraggableCameraController& _draggableCamera;
    GridController& _grid;
    Shared::IPlayerCharacterController& _character;
    Application::IItemsController& _catalog;
    Application::ISaveStateController& _saveState;
    GridItemConfigLoader& _configLoader;
    Application::IItemInventoryController& _inventory;
    HomeAnalyticsController& _analytics;
    TransitionController& _transitions;

    // Can differ from the inventory by the item being dragged. It must hold one entry at most for
    // an id, since IndexOf finds only the first.
    ReactiveList<DisplayedItem> _displayedItems;
    // A copy from the save state, which goes stale until RefreshNewItems renews it.
    Property<std::vector<std::string>> _newItems;
    // Set by EnterBar, and cleared by LeaveBar and at the end of a drop.
    Property<bool> _isUIHoverEffectRequired{false};
    std::shared_ptr<GridItemDropScreenArea> _gridItemDropScreenArea; // exists while the bar is open
    // The item that the player has dragged out of the bar, and that is the plot's temporary item now.
    std::optional<Application::ItemId> _itemInHand;
    bool _isInventoryButtonVisible = false;
    // Holds the camera pushed for builder mode. It is ended on leaving the mode and before another
    // is pushed.
    Utils::Scope _draggableCameraHandle;
};
}
