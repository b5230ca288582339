#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/Tween.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace Corvalenta
{
class Line;
}

namespace Corvalenta::Legacy
{
class InventoryButton;
}

namespace Corvalenta::Legacy::Home
{
class Cell;
class ControlModes;
class GridManager;
class Item;

// Handles the pointer on the plot. Pressing lifts an item, and moving the pointer to another cell drags it. Releasing
// places the item, moves it back or into the inventory bar, or describes it if it was not dragged. A tap on free ground
// sends the walker there.
class ItemPlacer final : public Component
{
public:
    // Runs after `ControlModes`, which notices when the finger drags the camera.
    static constexpr int UpdateOrder = -1;

    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    Item* DraggedItem() const { return _draggedItem.Get(); }
    // Creates an item that follows the pointer. Returns null if there is no item with that id, if another item is being
    // dragged, or if items cannot be moved at present.
    Item* CreateItemToDrag(const std::string& itemID, InventoryButton& button);
    // Puts an item that is lifted or dragged back to where it came from.
    void CancelDrag();
    // Like `CancelDrag`, and also closes the buttons and the bubble over an item. Needed when items can no longer be
    // moved, because presses do not close them then.
    void LeaveItems();
    // Turns the item that the player holds, or else the one that the info bubble describes. An item on the plot is
    // turned back if it does not fit.
    void RotateItem(bool counterClockwise = false);
    bool ItemCanBePlaced(const Item& item, const Cell* targetCell) const;

private:
    GridManager& Plot() const;
    ControlModes& Modes() const;
    void ReadDeveloperKeys();
    Vector3 CursorHitPoint() const;
    // The parent cell of the dragged item if it were dropped now. Without a dragged item, the cell under the pointer.
    Vector3Int CursorCoordinates() const;
    Node* PickUnderCursor() const;
    Item* GetItemUnderCursor() const;
    void CheckForWarpPoint() const;

    void Press();
    void SetItemToDrag(Item& item);
    void Lower();
    void BeginDrag();
    void Drag();
    void Release();
    void EndDrag();
    void SendWalker() const;
    void ShowTiles(bool areShown) const;

    void SetPlacementIndicators(Vector3Int coordinates);
    void RemovePlacementIndicators();
    void PlaceDraggedItemToEmptyCell(Cell& cell);
    void PutDraggedBackToParentCell();
    void AddDraggedItemToInventory();
    void RotateByIndex(Item& item, int change = 0, bool restoreLast = false);
    void LandAfter(Tween move, Item& item) const;

    Template<Node> _placementIndicator;
    Template<Node> _negativePlacementIndicator;
    Template<Node> _movePointEffect;
    Ref<Node> _boostIndicator;
    Ref<Line> _boostIndicatorLine;
    std::uint32_t _itemMask = 0; // layers that are ignored when an item is picked

    Ref<Item> _itemToDrag; // lifted, but not yet dragged
    Ref<Item> _draggedItem;
    Ref<InventoryButton> _draggedItemButton; // the button from which the dragged item came
    Ref<Cell> _lastTappedCell;
    Ref<Cell> _lastDraggedCell;
    std::vector<Ref<Node>> _placementIndicators;
    Ref<Node> _boostIndicatorTarget;
    std::optional<int> _lastRotIndex; // rotation before the turns that can still be undone
};
}
