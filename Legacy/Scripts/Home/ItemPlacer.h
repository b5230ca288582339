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

// The pointer on the plot. A press lifts an item, a move to another cell drags it, and a release places it, puts it
// back, stores it in the bar or tells of it. A tap on free ground sends the walker there.
class ItemPlacer final : public Component
{
public:
    // After the modes, and before the camera forgets that it was dragged.
    static constexpr int UpdateOrder = -1;

    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    Item* DraggedItem() const { return _draggedItem.Get(); }
    // Null for an id without a template, and while another item is held.
    Item* CreateItemToDrag(const std::string& itemID, InventoryButton& button);
    // What is lifted or dragged goes back to where it came from.
    void CancelDrag();
    // Also closes what is open over an item, which no press would do once items cannot be moved.
    void LeaveItems();
    // The one that is held, or else that of the info bubble. One that stands stays as it was unless it fits.
    void RotateItem(bool counterClockwise = false);
    bool ItemCanBePlaced(const Item& item, const Cell* targetCell) const;

private:
    GridManager& Plot() const;
    ControlModes& Modes() const;
    void ReadDeveloperKeys();
    Vector3 CursorHitPoint() const;
    // The parent cell that the dragged item would have; without one the cell under the pointer.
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
    std::uint32_t _itemMask = 0; // the layers that picks pass through

    Ref<Item> _itemToDrag; // lifted, but not yet dragged
    Ref<Item> _draggedItem;
    Ref<InventoryButton> _draggedItemButton; // that it came from
    Ref<Cell> _lastTappedCell;
    Ref<Cell> _lastDraggedCell;
    std::vector<Ref<Node>> _placementIndicators;
    Ref<Node> _boostIndicatorTarget;
    std::optional<int> _lastRotIndex; // from before the turns that may still be taken back
};
}
