#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Legacy/Scripts/Foundation/CellDirections.h"
#include "Legacy/Scripts/Foundation/HexagonGrid.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"
#include "Legacy/Scripts/Hexa/Cell.h"
#include "Legacy/Scripts/Prototypes/NavmeshRequest.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta
{
class Canvas;
class NavigationSurface;
class UIElement;
}

namespace Corvalenta::Legacy::Hexa
{
class Cell;
class Ground;

// The island: its cells, and which of them offers to fill which cell of water. No two offers are for the same water.
class GridManager final : public SingletonBehaviour<GridManager>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override { CheckFillableCells(); }
    void OnUpdate() override;

    const std::vector<Ref<Cell>>& Cells() const { return _cells; }
    // The cells that make an offer at present, the oldest offer first.
    const std::vector<Ref<Cell>>& CellsWithFillableNeighbor() const { return _cellsWithFillableNeighbor; }
    Canvas& GetCanvas() const { return *_canvas; }
    // 1 if the panel lies well within the part of the window that is free for prices, 0 if it touches the edge of that
    // part, and a share in between if it is close to the edge.
    float ShareInSight(const UIElement& panel) const;
    Vector3 CenterOf(Vector3Int coordinates) const { return HexagonGrid{_cellWidth}.CellCenter(coordinates); }

    // Adds missing offers, and creates cells of water around the land.
    void CheckFillableCells();
    // Afterwards other cells may offer to fill the same water, and `cell` may make another offer.
    void EndOffer(const Cell& cell);
    // Raises land from the water that `sourceCell` offers to fill.
    void FillCell(const Cell& sourceCell);
    void RequestNavmeshRebuild();

    // If the cell exists already, it is returned.
    Cell& CreateCell(Vector3Int coordinates, bool createGround);
    void CreateGround(Cell& cell, const Template<Ground>& ground);
    // Replaces all cells by `_gridSize` cells of land. Nothing in the game calls `CreateGrid` or `ClearCell`.
    void CreateGrid();
    void ClearGrid();
    void ClearCell(Cell* cell);

    // `GetCell` and `GetCellByDirection` return null if there is no such cell, and ignore z.
    Cell* GetCell(Vector3Int coordinates) const;
    Cell* GetCellByDirection(const Cell& cell, CellDirection direction) const;
    static Vector3Int GetCoodinatesByDirection(const Cell& cell, CellDirection direction);
    std::vector<Cell*> GetNeighbours(const Cell& cell) const;

    // ---- Nothing in the game calls these methods ----

    // The existing cells among the eight around `cell`, as if cells were squares. In random order.
    std::vector<Cell*> GetNeighboursAllDirections(const Cell& cell) const;
    void PlayNeighborTween(const Cell& cell) const;
    Vector3 CursorHitPoint() const;
    // Saved levels do not contain which cells are water: all cells are loaded as land.
    void SaveLevel(std::string_view levelname, bool progress) const;
    void CreateLevelFromData(std::string_view levelName, bool progress);
    bool HasLoadedLevel() const { return _loadedLevel; }

private:
    // The directions in which there is water that no cell offers to fill. Adds newly found water to `_waterCells`.
    std::vector<CellDirection> FindOpenDirections(const Cell& cell);
    // Lets the next variation grow on the cell's new land. All of them come once, in their order, before any comes
    // again. After that the order is random. One that grows next to the cell already is put off.
    void Vary(const Cell& cell);

    float _cellWidth = 4;
    Template<Cell> _cell;
    Template<Ground> _ground;      // for all land except that of the `IslandLayout`
    Vector2Int _gridSize{7, 9};    // for `CreateGrid`
    Vector3 _gridOffset{0, -1, 0}; // added to the middle of each cell
    Vector3 _randomOffset{0};      // how far land may lie off its place, along each axis
    Ref<Canvas> _canvas;
    Ref<UIElement> _sight; // covers the part of the window that is free for prices
    Ref<NavigationSurface> _surface;

    std::vector<Ref<Cell>> _cells;
    std::vector<Ref<Cell>> _cellsWithFillableNeighbor;
    std::vector<Vector3Int> _coodinatesToBeFilled; // the water of all present offers
    std::vector<Vector3Int> _waterCells;           // all that was ever found beside land, even if it is land now
    std::vector<Template<Node>> _nextVariations;   // to grow next, from the end of the list to its start
    bool _hasShownVariations = false;
    NavmeshRequest _navmeshRequest;
    bool _loadedLevel = true; // false once a level could not be loaded
};

// Builds the island at the start of the game from a map of characters. Runs before the `GridManager` on its node
// starts.
class IslandLayout final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    Template<Ground> _ground;
    // What stands on the land of a cell. A '.' or ' ' in `_rows` means no land, any other character empty land.
    std::map<std::string, Template<Node>> _legend;
    std::vector<std::string> _rows;
    Vector2Int _origin{0}; // the cell of the lower left character
};
}
