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
}

namespace Corvalenta::Legacy::Hexa
{
class Cell;
class Ground;

// The island: its cells, and which of them offers to fill which water. No two offers have the same target.
class GridManager final : public SingletonBehaviour<GridManager>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override { CheckFillableCells(); }
    void OnUpdate() override;

    const std::vector<Ref<Cell>>& Cells() const { return _cells; }
    // In the order of their offers.
    const std::vector<Ref<Cell>>& CellsWithFillableNeighbor() const { return _cellsWithFillableNeighbor; }
    Canvas& GetCanvas() const { return *_canvas; }
    Vector3 CenterOf(Vector3Int coordinates) const { return HexagonGrid{_cellWidth}.CellCenter(coordinates); }

    // Makes the offers that are missing, and lays water around the land.
    void CheckFillableCells();
    // Its target is free for others again, and the cell for another offer.
    void EndOffer(const Cell& cell);
    void FillCell(const Cell& sourceCell);
    void RequestNavmeshRebuild() { _navmeshRequest.Make(*this, _surface, 4, 6); }

    // One that is there already is used again.
    Cell& CreateCell(Vector3Int coordinates, bool createGround);
    void CreateGround(Cell& cell, const Template<Ground>& ground);
    void CreateGrid();
    void ClearGrid();
    void ClearCell(Cell* cell);

    // Null where there is none. Only x and y count.
    Cell* GetCell(Vector3Int coordinates) const;
    Cell* GetCellByDirection(const Cell& cell, CellDirection direction) const;
    static Vector3Int GetCoodinatesByDirection(const Cell& cell, CellDirection direction);
    std::vector<Cell*> GetNeighbours(const Cell& cell) const;
    // Of the eight that a square would have, shuffled.
    std::vector<Cell*> GetNeighboursAllDirections(const Cell& cell) const;
    void PlayNeighborTween(const Cell& cell) const;
    Vector3 CursorHitPoint() const;

    // Levels know no water: what was saved as such comes back as land.
    void SaveLevel(std::string_view levelname, bool progress) const;
    void CreateLevelFromData(std::string_view levelName, bool progress);
    bool HasLoadedLevel() const { return _loadedLevel; }

private:
    std::vector<CellDirection> FindOpenDirections(const Cell& cell);

    float _cellWidth = 4;
    Template<Cell> _cell;
    Template<Ground> _ground;
    Vector2Int _gridSize{7, 9};
    Vector3 _gridOffset{0, -1, 0};
    Vector3 _randomOffset{0};
    Ref<Canvas> _canvas;
    Ref<NavigationSurface> _surface;

    std::vector<Ref<Cell>> _cells;
    std::vector<Ref<Cell>> _cellsWithFillableNeighbor;
    std::vector<Vector3Int> _coodinatesToBeFilled;
    std::vector<Vector3Int> _waterCells;
    NavmeshRequest _navmeshRequest;
    bool _loadedLevel = true;
};

// Lays out the first island from a map of characters, before the grid manager of its node starts.
class IslandLayout final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    Template<Ground> _ground;
    std::map<std::string, Template<Node>> _legend; // what stands on a tile; other characters are bare land
    std::vector<std::string> _rows;
    Vector2Int _origin{0};
};
}
