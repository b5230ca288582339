#pragma once

#include "Engine/Math/Grid.h"
#include "Games/DodorEvovuv/Scripts/Grid/Item.h"
#include "Legacy/Scripts/Foundation/CellDirections.h"

namespace Corvalenta::DodorEvovuv
{
// An editor for fields of cells with items on them. It does nothing by itself: whoever hosts it builds the field and
// calls `EditGrid` once in a frame.
class GridManager final : public Component
{
public:
    // That of the loaded scenes; null if there is none.
    static GridManager* Instance();

    void Fields(FieldVisitor& visit) override;

    // ---- Building ----

    void CreateGrid();
    void ClearGrid();
    // From a file that comes with the game, or with `progress` one of the player's. Without it nothing changes.
    void CreateLevelFromData(std::string_view levelName, bool progress);
    // Levels are not saved.
    void SaveLevel(std::string_view levelName, bool progress) {}
    // Takes the one that is there already, if any.
    Cell& CreateCell(Vector3Int coordinates, bool createGround);
    void CreateGround(Cell& cell);
    // On top of an item that is stackable, in place of any other.
    Item& CreateItem(const Template<Item>& itemPrefab, Cell& parentCell);
    void ClearCell(Cell* cell);
    // The lowest one. Those above it stay where they are.
    void ClearItem(Cell& cell);

    // ---- Looking up. The z of coordinates is taken as 0, and cells that do not exist are left out ----

    Cell* GetCell(Vector3Int coordinates) const;
    std::vector<Ref<Cell>> GetItemCells(Vector3Int coordinates, Vector2Int size) const;
    // In the six directions of hexagons.
    std::vector<Ref<Cell>> GetNeighbours(const Cell& cell) const;
    // The eight around it, shuffled.
    std::vector<Ref<Cell>> GetNeighboursAllDirections(const Cell& cell) const;
    Cell* GetCellByDirection(const Cell& cell, Legacy::CellDirection direction) const;
    static Vector3Int GetCoodinatesByDirection(const Cell& cell, Legacy::CellDirection direction);

    // ---- Editing ----

    // Takes up, drags or drops an item, by what the finger does in this frame.
    void EditGrid();
    // Shows them one after the other, each with a hop.
    Task<> AnimateItems(std::vector<Ref<Node>> items, CancellationToken ct = {});
    Task<> TweenItemPosition(Ref<Node> moved, Vector3 start, Vector3 end, CancellationToken ct = {});
    // `tweenSpeed` is the share of the way in a second.
    Task<> TweenPosition(Ref<Node> moved, Vector3 start, Vector3 end, float tweenSpeed, CancellationToken ct = {});
    // Up to that far to either side on each axis.
    static Vector3 RandomizedVector3(Vector3 vector, Vector3 jitter);
    static Vector3 RandomizedVector3(Vector3 vector, float x, float y, float z);

    Grid grid{.Axes = GridAxes::XZY};
    Vector2Int gridSize{7, 9};
    Template<Cell> cellPrefab;
    Template<Ground> groundPrefab;
    Vector3 gridOffset{0, -1, 0};
    std::vector<Ref<Cell>> cells;
    Template<Node> placementIndicatorPrefab;
    Template<Node> placementIndicatorNegativePrefab;
    Template<Node> placeItemEffectPrefab;
    bool createLockedCell = false;
    std::string cellUnlockID;
    Asset<GridPallette> pallette;
    Vector3 randomOffset{0}; // of ground tiles
    std::vector<Ref<Node>> placementIndicators;

private:
    Vector3 CursorHitPoint(Vector2 pointer) const;
    // From its cell to the middle of all that it covers.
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
