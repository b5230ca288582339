/*
 * Keeps the island's cells and decides which land offers to fill which water. CheckFillableCells
 * gives a shore cell without an offer one direction that no other offer covers, then creates cells
 * for the water it found. After a payment, EndOffer has to run before FillCell, which raises the
 * land, checks the offers again and requests a new navigation mesh. The lists
 * _cellsWithFillableNeighbor and _coodinatesToBeFilled change together, one entry per offer.
 * IslandLayout builds its land in OnCreated, before the grid's OnStart makes the first offers.
 */
#include "Legacy/Scripts/Hexa/GridManager.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Random/Random.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/UIElement.h"
#include "Legacy/Scripts/Input/Pointer.h"
#include "Legacy/Scripts/Prototypes/Motions.h"
#include "Legacy/Scripts/Prototypes/Neighbours.h"
#include "Legacy/Scripts/Prototypes/Rows.h"
#include "Legacy/Scripts/Saves/LevelData.h"
#include "Legacy/Scripts/Saves/SaveSystem.h"
#include "Utils/DeveloperKeys.h"
#include "Utils/Options/Contains.h"
#include "Utils/Scene/Nodes.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace Corvalenta::Legacy::Hexa
{
COMPONENT(GridManager, Component, _cellWidth, _cell, _ground, _gridSize, _gridOffset, _randomOffset, _canvas, _sight,
          _surface)
COMPONENT(IslandLayout, Component, _ground, _legend, _rows, _origin)

namespace
{
// For `CreateCell`. A cell without ground is water.
constexpr bool WithGround = true;
constexpr bool WithoutGround = false;

constexpr float FadingPixels = 16; // the distance from the edge in which a panel fades
constexpr double SecondsBeforeRebuild = 4;
constexpr double SecondsAfterRebuild = 6; // in which further requests are ignored

// Chooses any element but the last one, unless there is only one.
template <class T>
const T& PickButLast(const std::vector<T>& list, Random& random)
{
    // The list must not be empty. With three elements the index is 0 or 1, with a single one it is
    // 0.
    return list[static_cast<std::size_t>(random.Int(0, static_cast<int>(list.size()) - 1))];
}
}

void GridManager::OnUpdate()
{
    if (Utils::DeveloperPressed(Key::Q) && !_cellsWithFillableNeighbor.empty())
    {
        FillCell(*PickButLast(_cellsWithFillableNeighbor, GetRandom()));
    }
}

// ---- Offers ----

void GridManager::CheckFillableCells()
{
    for (const Ref<Cell>& cell : _cells)
    {
        if (!cell->Land || Utils::Contains(_cellsWithFillableNeighbor, cell))
        {
            continue;
        }
        const std::vector<CellDirection> open = FindOpenDirections(*cell);
        if (open.empty())
        {
            cell->DepositIndicator().SetActive(false);
            continue;
        }
        cell->Offer(PickButLast(open, GetRandom()));
        // Recorded before the next cell is looked at, so that two shore cells beside the same
        // water do not both offer it in one pass.
        _coodinatesToBeFilled.push_back(cell->CellToFillCoodinates);
        _cellsWithFillableNeighbor.push_back(cell);
    }
    // Water cells are created only after the loop above, because CreateCell adds to _cells and
    // could invalidate the iterators of that loop.
    for (const Vector3Int& water : _waterCells)
    {
        if (!GetCell(water))
        {
            CreateCell(water, WithoutGround);
        }
    }
}

std::vector<CellDirection> GridManager::FindOpenDirections(const Cell& cell)
{
    std::vector<CellDirection> open;
    for (int i = 0; i < CellDirections::Count; ++i)
    {
        const auto direction = static_cast<CellDirection>(i);
        const Vector3Int coordinates = GetCoodinatesByDirection(cell, direction);
        const Cell* neighbour = GetCell(coordinates);
        if (!neighbour && !Utils::Contains(_waterCells, coordinates))
        {
            _waterCells.push_back(coordinates);
        }
        // Water is either a place without a cell or a cell without land. Both are open until an
        // offer names them.
        if (!(neighbour && neighbour->Land) && !Utils::Contains(_coodinatesToBeFilled, coordinates))
        {
            open.push_back(direction);
        }
    }
    return open;
}

void GridManager::EndOffer(const Cell& cell)
{
    // Only a cell with a present offer may release its water. Without one, CellToFillCoodinates
    // still holds an earlier place or the default, which another cell may be offering.
    if (std::erase(_cellsWithFillableNeighbor, &cell) > 0)
    {
        std::erase(_coodinatesToBeFilled, cell.CellToFillCoodinates);
    }
}

void GridManager::FillCell(const Cell& sourceCell)
{
    // The land has to exist before the check. Otherwise its own shore would get no offer, and the
    // filled place would still count as water.
    CreateCell(sourceCell.CellToFillCoodinates, WithGround);
    CheckFillableCells();
    RequestNavmeshRebuild();
}

void GridManager::RequestNavmeshRebuild()
{
    _navmeshRequest.Make(*this, _surface, SecondsBeforeRebuild, SecondsAfterRebuild);
}

float GridManager::ShareInSight(const UIElement& panel) const
{
    const Rect own = panel.ScreenRect();
    const Rect sight = _sight->ScreenRect();
    // The smaller gap on each axis, negative where the panel sticks out. A panel 8 pixels from the
    // nearest edge gets 8 / 16 = 0.5.
    const Vector2 room = glm::min(own.Min - sight.Min, sight.Max() - own.Max());
    return Clamp01(std::min(room.x, room.y) / FadingPixels);
}

// ---- Cells ----

Cell& GridManager::CreateCell(Vector3Int coordinates, bool createGround)
{
    // Compares z as well, while GetCell looks for z 0, so a cell created with another z would not
    // be found there.
    const auto known = std::ranges::find(_cells, coordinates, [](const Ref<Cell>& cell) { return cell->Coordinates; });
    Cell* cell = known != _cells.end() ? known->Get() : nullptr;
    if (cell)
    {
        LogInfo("Cell already exists: {}", cell->Describe());
    }
    else
    {
        cell = &_cell.Instantiate(GetNode());
        cell->GetNode().SetName(fmt::format("Cell {}, {}", coordinates.x, coordinates.y));
        cell->GetNode().SetLocalPosition(CenterOf(coordinates) + _gridOffset);
        cell->Coordinates = coordinates;
        _cells.push_back(cell);
    }
    // Reached for old and new cells alike: existing water becomes land here, and existing land is
    // kept.
    if (createGround && !cell->Land)
    {
        CreateGround(*cell, _ground);
    }
    return *cell;
}

void GridManager::CreateGround(Cell& cell, const Template<Ground>& ground)
{
    cell.Land = ground.Instantiate(cell.GetNode());
    cell.Land->GetNode().SetName(fmt::format("Ground {}, {}", cell.Coordinates.x, cell.Coordinates.y));
    const Vector3 place = Motions::RandomizedVector3(GetNode().LocalPosition(), _randomOffset);
    cell.Land->GetNode().SetLocalPosition(place);
    // The indicator gets the same random offset as the land, so the two stay aligned.
    cell.DepositIndicator().SetLocalPosition(place);
    cell.EndWater();
    Vary(cell);
}

void GridManager::Vary(const Cell& cell)
{
    Ground& land = *cell.Land;
    if (land.Variations().empty())
    {
        return;
    }
    if (_nextVariations.empty())
    {
        // Stored backwards because the list is used from its end: A, B, C becomes C, B, A, and A
        // comes first. Only later rounds are shuffled.
        _nextVariations.assign(land.Variations().rbegin(), land.Variations().rend());
        if (std::exchange(_hasShownVariations, true))
        {
            GetRandom().Shuffle(_nextVariations);
        }
    }
    const std::vector<Cell*> neighbours = GetNeighbours(cell);
    const auto isUnlikeNeighbours = [&](const Template<Node>& variation)
    {
        return std::ranges::none_of(neighbours, [&](const Cell* neighbour)
                                    { return neighbour->Land && neighbour->Land->Grown() == variation; });
    };
    // With C, B, A in the list and A on a neighbour, B is chosen. A stays at the end and is the
    // first candidate for the next land.
    auto next = std::find_if(_nextVariations.rbegin(), _nextVariations.rend(), isUnlikeNeighbours);
    if (next == _nextVariations.rend())
    {
        // All variations left in this round already grow next door, so the one that is due is
        // taken anyway.
        next = _nextVariations.rbegin();
    }
    land.Grow(*next);
    // The base of a reverse iterator is the element after the one it refers to, hence the extra
    // step. Erasing comes last because Grow still reads the element.
    _nextVariations.erase(std::next(next).base());
}

void GridManager::CreateGrid()
{
    ClearGrid();
    for (int x = 0; x < _gridSize.x; ++x)
    {
        for (int y = 0; y < _gridSize.y; ++y)
        {
            CreateCell({x, y, 0}, WithGround);
        }
    }
}

void GridManager::ClearGrid()
{
    _cells.clear();
    _cellsWithFillableNeighbor.clear();
    _coodinatesToBeFilled.clear();
    Utils::DestroyChildren(GetNode());
}

void GridManager::ClearCell(Cell* cell)
{
    if (cell)
    {
        // Frees the water for other cells. This reads the cell, so it has to come before Destroy.
        EndOffer(*cell);
        std::erase(_cells, cell);
        Destroy(cell->GetNode());
    }
}

// ---- Neighbours ----

Cell* GridManager::GetCell(Vector3Int coordinates) const
{
    const auto found = std::ranges::find(_cells, Vector3Int(coordinates.x, coordinates.y, 0),
                                         [](const Ref<Cell>& cell) { return cell->Coordinates; });
    return found != _cells.end() ? found->Get() : nullptr;
}

Vector3Int GridManager::GetCoodinatesByDirection(const Cell& cell, CellDirection direction)
{
    return HexagonGrid::Neighbour(cell.Coordinates, direction);
}

Cell* GridManager::GetCellByDirection(const Cell& cell, CellDirection direction) const
{
    return GetCell(GetCoodinatesByDirection(cell, direction));
}

std::vector<Cell*> GridManager::GetNeighbours(const Cell& cell) const
{
    // Vary and PlayNeighborTween use these pointers without checking for null, so places without a
    // cell must not appear in the result.
    return CellsInSixDirections([&](CellDirection direction) { return GetCellByDirection(cell, direction); });
}

std::vector<Cell*> GridManager::GetNeighboursAllDirections(const Cell& cell) const
{
    return ShuffledCellsAround(cell.Coordinates, [this](Vector3Int place) { return GetCell(place); });
}

void GridManager::PlayNeighborTween(const Cell& cell) const
{
    if (cell.Land)
    {
        cell.Land->PlayTween();
    }
    for (const Cell* neighbour : GetNeighbours(cell))
    {
        if (neighbour->Land && !neighbour->Tweened)
        {
            neighbour->Land->PlayTween();
        }
    }
}

Vector3 GridManager::CursorHitPoint() const
{
    return Pointer::Current().OnPlaneOf(GetNode());
}

// ---- Levels ----

void GridManager::SaveLevel(std::string_view levelname, bool progress) const
{
    LevelData level;
    for (const Ref<Cell>& cell : _cells)
    {
        level.gridData.push_back({cell->Coordinates});
    }
    progress ? SaveSystem::SaveLevelProgress(level, levelname) : SaveSystem::SaveLevel(level, levelname);
    LogInfo("Saved level as {}", levelname);
}

void GridManager::CreateLevelFromData(std::string_view levelName, bool progress)
{
    const auto savedData = progress ? SaveSystem::LoadLevelProgress(levelName) : SaveSystem::LoadLevel(levelName);
    if (!savedData)
    {
        _loadedLevel = false;
        return;
    }
    // Cleared only once the data is there, so a failed load leaves the present island as it is.
    ClearGrid();
    for (const LevelData::CellData& cell : savedData->gridData)
    {
        CreateCell(cell.coordinates, WithGround);
    }
}

void IslandLayout::OnCreated()
{
    GridManager& grid = *Get<GridManager>();
    ForEachInRows(_rows,
                  [&](char sign, Vector2Int place)
                  {
                      // Created without ground so that the next line can use this layout's own
                      // template instead of the grid's.
                      Cell& cell = grid.CreateCell({_origin + place, 0}, WithoutGround);
                      grid.CreateGround(cell, _ground);
                      if (const auto thing = _legend.find(std::string(1, sign)); thing != _legend.end())
                      {
                          cell.Land->Grow(thing->second);
                      }
                  });
}
}
