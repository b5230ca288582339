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
// The model behind the bar: opens builder mode, and moves items between the inventory and the plot.
class ItemInventoryUIController final : public Service, private ItemInventoryUIHandle::ICallbacks
{
public:
    ItemInventoryUIController(GridController& grid, ItemPlacement& placement, GridItemConfigLoader& configLoader,
                              DraggableCameraController& draggableCamera, TransitionController& transitions,
                              HomeAnalyticsController& analytics, Application::IUIController& ui,
                              Shared::IJoystickController& joystick, Shared::IPlayerCharacterController& character,
                              Application::IItemsController& catalog, Application::IItemInventoryController& inventory,
                              Application::ISaveStateController& saveState)
        : _grid(grid),
          _placement(placement),
          _configLoader(configLoader),
          _draggableCamera(draggableCamera),
          _transitions(transitions),
          _analytics(analytics),
          _ui(ui),
          _joystick(joystick),
          _character(character),
          _catalog(catalog),
          _inventory(inventory),
          _saveState(saveState)
    {
    }

    ReadOnlyProperty<Application::UIState> ShowUI();
    bool IsInventoryButtonVisible() const { return _isInventoryButtonVisible; }

private:
    void OnIsOpenChanged(bool isOpen, bool hasNotificationIcon, Rect screenArea) override;
    void OnIsInBuilderModeChanged(bool isInBuilderMode) override;
    void OnDragItem(bool isWithinScrollRect, const GridController::ItemConfigs& configs,
                    Vector2Int screenPosition) override;
    void OnDropItem() override;
    void OnButtonVisible(bool isVisible) override { _isInventoryButtonVisible = isVisible; }

    void FollowInventory();
    void OnDropAreaState(const GridItemDropScreenAreaState& state);
    void EnterBar(const Application::ItemId& id);
    void LeaveBar(const Application::ItemId& id, bool removesEmptyEntry);
    void RefreshNewItems();
    std::optional<int> IndexOf(const Application::ItemId& id) const;

    GridController& _grid;
    ItemPlacement& _placement;
    GridItemConfigLoader& _configLoader;
    DraggableCameraController& _draggableCamera;
    TransitionController& _transitions;
    HomeAnalyticsController& _analytics;
    Application::IUIController& _ui;
    Shared::IJoystickController& _joystick;
    Shared::IPlayerCharacterController& _character;
    Application::IItemsController& _catalog;
    Application::IItemInventoryController& _inventory;
    Application::ISaveStateController& _saveState;

    ReactiveList<DisplayedItem> _displayedItems;
    Property<std::vector<std::string>> _newItems;
    Property<bool> _isUIHoverEffectRequired{false};
    std::shared_ptr<GridItemDropScreenArea> _gridItemDropScreenArea; // while the bar is open
    std::optional<Application::ItemId> _itemInHand; // taken from the bar, and on the plot as its temporary item
    bool _isInventoryButtonVisible = false;
    Utils::Scope _draggableCameraHandle;
};
}
