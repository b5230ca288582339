#pragma once

#include "Engine/Math/Grid.h"
#include "Games/DodorEvovuv/Scripts/Grid/Item.h"
#include "Legacy/Scripts/Foundation/CellDirections.h"

namespace Corvalenta::DodorEvovuv
{
// An editor for a grid of cells with items on them, which no scene of the game uses. It does nothing by itself: its
// owner must create the grid, and call `EditGrid` once in each frame.
class GridManager final : public Component
{
public:
    // The active `GridManager` of the loaded scenes. Null if there is none.
    static GridManager* Instance();

    void Fields(FieldVisitor& visit) override;

    // ---- Building ----

    void CreateGrid();
    void ClearGrid();
    // Reads a level from a file of the game, or from the player's files if `progress` is true. Does nothing if there is
    // no such file.
    void CreateLevelFromData(std::string_view levelName, bool progress);
    // Does nothing: levels cannot be saved.
    void SaveLevel(std::string_view levelName, bool progress) {}
    // Returns the existing cell if there is one at these coordinates.
    Cell& CreateCell(Vector3Int coordinates, bool createGround = true);
    void CreateGround(Cell& cell);
    // Puts the item on top of the current one if that is stackable. Otherwise the new item replaces it.
    Item& CreateItem(const Template<Item>& itemPrefab, Cell& parentCell);
    // Removes the cell itself.
    void ClearCell(Cell* cell);
    // Removes the lowest item of a stack. The items above it stay where they are.
    void ClearItem(Cell& cell);

    // ---- Looking up. The z of coordinates is ignored, and cells that do not exist are left out ----

    Cell* GetCell(Vector3Int coordinates) const;
    // The cells under an item of this size whose lowest corner is at these coordinates.
    std::vector<Ref<Cell>> GetItemCells(Vector3Int coordinates, Vector2Int size) const;
    // The neighbours in the six directions of `CellDirection`. These were made for hexagons: in this grid they are the
    // four sides and the two corners at the left.
    std::vector<Ref<Cell>> GetNeighbours(const Cell& cell) const;
    // The existing cells around this one, up to eight, in random order.
    std::vector<Ref<Cell>> GetNeighboursAllDirections(const Cell& cell) const;
    Cell* GetCellByDirection(const Cell& cell, Legacy::CellDirection direction) const;
    static Vector3Int GetCoodinatesByDirection(const Cell& cell, Legacy::CellDirection direction);

    // ---- Editing ----

    // Picks up, drags or drops an item, depending on what the finger does in this frame.
    void EditGrid();
    // Shows the items one after the other, each with a hop.
    Task<> AnimateItems(std::vector<Ref<Node>> items, CancellationToken ct = {});
    Task<> TweenItemPosition(Ref<Node> moved, Vector3 start, Vector3 end, CancellationToken ct = {});
    // The movement takes 1 / `tweenSpeed` seconds.
    Task<> TweenPosition(Ref<Node> moved, Vector3 start, Vector3 end, float tweenSpeed, CancellationToken ct = {});
    // Moves the vector by a random amount, up to `jitter` in both directions of each axis.
    static Vector3 RandomizedVector3(Vector3 vector, Vector3 jitter);
    static Vector3 RandomizedVector3(Vector3 vector, float x, float y, float z);

    Grid grid{.Axes = GridAxes::XZY};
    Vector2Int gridSize{7, 9};
    Template<Cell> cellPrefab;
    Template<Ground> groundPrefab;
    Vector3 gridOffset{0, -1, 0}; // added to the middle of each cell
    std::vector<Ref<Cell>> cells;
    Template<Node> placementIndicatorPrefab;
    Template<Node> placementIndicatorNegativePrefab;
    Template<Node> placeItemEffectPrefab;
    bool createLockedCell = false; // whether `CreateCell` locks the cell
    std::string cellUnlockID;      // the `unlockID` that `CreateCell` gives to the cell
    Asset<GridPallette> pallette;  // the items that the owner can offer
    Vector3 randomOffset{0};       // how far ground tiles may lie off their place, along each axis
    std::vector<Ref<Node>> placementIndicators;

private:
    Vector3 CursorHitPoint(Vector2 pointer) const;
    // The way from the item's cell to the middle of all cells that it covers.
    Vector3 ItemOffset(const Item& item) const;
    bool ItemCanBePlaced(const Item& item, const Cell* target) const;
    void Occupy(Cell& cell, Item& item) const;

    void TakeUp(Vector3 cursor);
    void Drop(Cell* target);
    void ShowGround(bool isShown) const;
    void SetPlacementIndicators(Vector3Int coordinates);
    void RemovePlacementIndicators();
    void PlaceDraggedItemToEmptyCell(Cell& cell);
    void PutDraggedBackToParentCell();
    void PlayPlaceEffect(Node& item, Vector2Int size) const;

    Ref<Item> _draggedItem;
};
}
