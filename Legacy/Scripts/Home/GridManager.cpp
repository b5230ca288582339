/*
 * Builds the plot of cells and items, keeps its areas locked or open, and saves it. `PlotLayout`
 * lays out a first plot from rows of signs, and `OnStart` replaces it if there is a saved one. The
 * locks are applied after that, because they depend on the cells, items and unlocked IDs that
 * loading brings. Cells lie in a flat list and are found by their coordinates; an item can cover
 * several cells, but is saved with its parent cell only. At the end of the scene the time is saved
 * too, and the next load credits storages and boosters for the time away.
 */
#include "Legacy/Scripts/Home/GridManager.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/TypeTable.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Home/ItemPlacer.h"
#include "Legacy/Scripts/Home/Offers.h"
#include "Legacy/Scripts/Home/Resources.h"
#include "Legacy/Scripts/Home/UIManager.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Prototypes/Motions.h"
#include "Legacy/Scripts/Prototypes/Neighbours.h"
#include "Legacy/Scripts/Prototypes/Prototype.h"
#include "Legacy/Scripts/Prototypes/Rows.h"
#include "Utils/Options/Contains.h"
#include "Utils/Scene/Nodes.h"

#include <algorithm>

namespace Corvalenta::Legacy::Home
{
COMPONENT(Ground, Component, _graphic, _anim)
REGISTER(Cell)
COMPONENT(GridManager, Component, _cellSize, _gridSize, _gridOffset, _randomOffset, _cell, Optional(_ground),
          _createLockedCell, _cellUnlockID, _pallette, _placeItemEffect, _groundSegments, _itemInventory, _unlockedIDs,
          _canvas)
COMPONENT(PlotLayout, Component, _areas, _legend, _items)

namespace
{
constexpr float ItemTweenSpeed = 7; // each movement takes a seventh of a second
constexpr bool AsProgress = true;
}

void Ground::Appear()
{
    _anim->Play("Grid Appear");
}

void Ground::Disappear()
{
    _anim->Play("Grid Disappear");
}

void GridManager::OnStart()
{
    CreateLevelFromData(HomeData::File, AsProgress);
    // Without a saved plot, the items that are already on the grid stay. They are initialized
    // here, because `CreateLevelFromData` returned before it could do so.
    if (!_loadedLevel)
    {
        InitializeAllItems();
    }
    for (const Ref<Cell>& cell : _cells)
    {
        if (cell->Tile)
        {
            cell->Tile->Hide();
        }
    }
    CheckLockedCells();
    Manager::Instance()->ShowSupplyCounter();
    Manager::Instance()->GetCharacterVisuals().AnimAppear();
    OnSceneEnding(*this, [this] { SaveAtTheEnd(); });
}

void GridManager::FadeCanvas(bool isShown, double time)
{
    // Changes at once and not at the end of the fade, so a canvas that is fading out no longer
    // catches touches.
    _canvas->SetLettingTouchesThrough(!isShown);
    _canvasFade = FadeTo(*_canvas, isShown ? 1 : 0, time);
    // Without a duration the canvas must have its final opacity on return, and not only once the
    // tween has run.
    if (time <= 0)
    {
        _canvasFade.Complete();
    }
}

// ---- Cells ----

Cell& GridManager::CreateCell(Vector3Int coodinates, const std::string& id, bool createGround)
{
    // The ID "editor" stands for the one set in `_cellUnlockID`. Other IDs are used as they are.
    const std::string& unlockID = id == "editor" ? _cellUnlockID : id;
    // Coordinates are unique in `_cells`. For a place that is taken, the existing cell gets the
    // new unlock ID, and a ground if it lacks one, but keeps its node and its occupant.
    Cell* cell = GetCell(coodinates);
    if (cell)
    {
        LogInfo("Cell already exists: {}", cell->Describe());
    }
    else
    {
        cell = &_cell.Instantiate(GetNode());
        cell->GetNode().SetName(fmt::format("{} {}, {}", unlockID, coodinates.x, coodinates.y));
        cell->GetNode().SetLocalPosition(Layout().CellCenter(coodinates) + _gridOffset);
        cell->Coordinates = coodinates;
        _cells.push_back(cell);
    }
    // A lock is only added here. Creating a cell again does not open it.
    cell->Locked = cell->Locked || _createLockedCell;
    cell->UnlockID = unlockID;
    if (!cell->Tile && createGround && _ground)
    {
        CreateGround(*cell);
    }
    return *cell;
}

void GridManager::CreateGround(Cell& cell)
{
    cell.Tile = _ground.Instantiate(cell.GetNode());
    cell.Tile->GetNode().SetName(fmt::format("Ground {}, {}", cell.Coordinates.x, cell.Coordinates.y));
    cell.Tile->GetNode().SetLocalPosition(Motions::RandomizedVector3(GetNode().LocalPosition(), _randomOffset));
}

void GridManager::CreateGrid()
{
    ClearGrid();
    for (int x = 0; x < _gridSize.x; ++x)
    {
        for (int y = 0; y < _gridSize.y; ++y)
        {
            CreateCell({x, y, 0});
        }
    }
}

void GridManager::ClearGrid()
{
    // The references go first, so that no lookup returns a cell that is being destroyed. Items are
    // children of their cells and go with them.
    _cells.clear();
    Utils::DestroyChildren(GetNode());
}

void GridManager::ClearCell(Cell* cell)
{
    if (cell)
    {
        // Taken out of the list before its node is destroyed, so `GetCell` no longer finds it.
        std::erase(_cells, cell);
        Destroy(cell->GetNode());
    }
}

Cell* GridManager::GetCell(Vector3Int coordinates) const
{
    // Searches the whole list, and gives null for a place outside the plot. Callers with
    // coordinates from a pointer or a neighbour have to expect that.
    const auto found = std::ranges::find(_cells, coordinates, [](const Ref<Cell>& cell) { return cell->Coordinates; });
    return found != _cells.end() ? found->Get() : nullptr;
}

Vector3Int GridManager::CoordinatesAt(Vector3 point) const
{
    return Layout().WorldToCell(GetNode().ToLocalPoint(point));
}

std::vector<Cell*> GridManager::GetItemCells(Vector3Int coordinates, Vector2Int size) const
{
    // An item of size 2 by 3 at (4, 1) covers x from 4 to 5 and y from 1 to 3, which makes six
    // cells. Places without a cell are dropped, so fewer than six mean that the item reaches
    // beyond the plot.
    std::vector<Cell*> cells;
    for (int x = 0; x < size.x; ++x)
    {
        for (int y = 0; y < size.y; ++y)
        {
            cells.push_back(GetCell(coordinates + Vector3Int(x, y, 0)));
        }
    }
    std::erase(cells, nullptr);
    return cells;
}

std::vector<Cell*> GridManager::GetNeighboursAllDirections(const Cell& cell) const
{
    return ShuffledCellsAround({cell.Coordinates.x, cell.Coordinates.y, 0},
                               [this](Vector3Int place) { return GetCell(place); });
}

std::vector<Cell*> GridManager::GetNeighbours(const Cell& cell) const
{
    return CellsInSixDirections([&](CellDirection direction) { return GetCellByDirection(cell, direction); });
}

Cell* GridManager::GetCellByDirection(const Cell& cell, CellDirection direction) const
{
    return GetCell(GetCoodinatesByDirection(cell, direction));
}

Vector3Int GridManager::GetCoodinatesByDirection(const Cell& cell, CellDirection direction)
{
    return cell.Coordinates + CellDirections::ToVector3Int(direction);
}

// ---- Items ----

Template<Item> GridManager::FindItem(std::string_view itemID) const
{
    // The first item with the name wins, so names in the palette should be unique. An unknown name
    // gives an empty template, which `LoadItem` checks for.
    const auto found = std::ranges::find(Pallette(), itemID, [](const auto& item) { return item->Name(); });
    return found != Pallette().end() ? *found : Template<Item>();
}

Item& GridManager::CreateItem(const Template<Item>& item, Cell& parentCell, int rotationIndex)
{
    // Empties the parent cell only. The other cells that the item will cover must be free already.
    ClearItem(parentCell);
    Item& created = item.Instantiate(parentCell.GetNode());
    // Set before `Angles()` is read, so that the node is turned to match the index.
    created.SetRotationIndex(rotationIndex);
    created.GetNode().SetRotation(FromEuler(created.Angles()));
    created.GetNode().SetLocalPosition(ItemOffset(&created));
    created.Occupy(GetItemCells(parentCell.Coordinates, created.Size()));
    return created;
}

void GridManager::ClearItem(Cell& cell)
{
    if (cell.Occupant)
    {
        Destroy(cell.Occupant->GetNode());
    }
}

void GridManager::InitializeAllItems()
{
    for (const Ref<Cell>& cell : _cells)
    {
        if (cell->Occupant)
        {
            cell->Occupant->Initialize();
        }
    }
}

Vector3 GridManager::ItemOffset(const Item* item) const
{
    // Shifts the item from the middle of its parent cell to the middle of all cells it covers.
    // With cells of 1 by 1, a size of 3 by 2 gives (1, 0.5), and a single cell gives no shift. The
    // grid's y becomes the world's z.
    const Vector2 offset = item ? Vector2(_cellSize) * Vector2(item->Size() - 1) * 0.5f : Vector2(0);
    return {offset.x, 0, offset.y};
}

Item* GridManager::GetNearesItemToBoost(const Item& booster, const std::vector<Cell*>& cellsToCheck) const
{
    // Looks two steps away from each given cell. The same item can be found by several ways and be
    // listed more than once, which does not change the nearest one.
    std::vector<Item*> candidates;
    for (const Cell* cell : cellsToCheck)
    {
        for (const Cell* neighbour : GetNeighboursAllDirections(*cell))
        {
            for (const Cell* beyond : GetNeighboursAllDirections(*neighbour))
            {
                if (beyond->Occupant && beyond->Occupant->Storage)
                {
                    candidates.push_back(beyond->Occupant.Get());
                }
            }
        }
    }
    const auto distance = [&](const Item* item)
    { return glm::distance(item->GetNode().Position(), booster.GetNode().Position()); };
    // `min` must not be given an empty range, so the case without candidates is handled first.
    return candidates.empty() ? nullptr : std::ranges::min(candidates, {}, distance);
}

Tween GridManager::TweenItemPosition(Node& obj, Vector3 startposition, Vector3 endposition)
{
    return Motions::TweenPosition(obj, startposition, endposition, ItemTweenSpeed);
}

// ---- Areas ----

void GridManager::CheckLockedCells()
{
    for (const Ref<GroundSegment>& segment : _groundSegments)
    {
        segment->SetUnlocked(Utils::Contains(_unlockedIDs, segment->UnlockID()));
    }
    for (const Ref<Cell>& cell : _cells)
    {
        // A cell without an unlock ID belongs to no area and is not locked here.
        const bool isLocked = !cell->UnlockID.empty() && !Utils::Contains(_unlockedIDs, cell->UnlockID);
        // A lock that `CreateCell` has set is kept. `UnlockSegment` is what takes locks away.
        cell->Locked = cell->Locked || isLocked;
        if (cell->Occupant && isLocked)
        {
            // Items of a locked area stay hidden, and their storages get no resources here, until
            // `UnlockSegment` shows them.
            cell->Occupant->GetNode().SetActive(false);
        }
        else if (cell->Occupant && cell->Occupant->Storage)
        {
            cell->Occupant->Storage->AddResources();
        }
    }
    CheckUnlockableSegments();
}

void GridManager::CheckUnlockableSegments()
{
    for (const Ref<GroundSegment>& segment : _groundSegments)
    {
        // Segments that are open or already on offer are passed over, so this can be called again
        // after each change.
        if (!segment->IsUnlocked() && !segment->IsOffered() && segment->UnlockAble())
        {
            segment->SetAsUnlockable();
        }
    }
}

void GridManager::UnlockSegment(const std::string& id)
{
    for (const Ref<GroundSegment>& segment : _groundSegments)
    {
        if (segment->UnlockID() == id)
        {
            segment->Unlock();
        }
    }
    std::vector<Ref<Node>> shown;
    for (const Ref<Cell>& cell : _cells)
    {
        if (cell->UnlockID != id)
        {
            continue;
        }
        cell->Locked = false;
        // A larger item is the occupant of several cells. Comparing with its parent cell makes it
        // appear once and get its resources once.
        if (cell->Occupant && cell == cell->Occupant->ParentCell())
        {
            shown.push_back(cell->Occupant->GetNode());
            if (cell->Occupant->Storage)
            {
                cell->Occupant->Storage->AddResources();
            }
        }
    }
    // Nothing waits for the animation. The area is recorded and saved right away, so leaving the
    // scene in the meantime does not lose it.
    AnimateItems(std::move(shown)).Forget();
    _unlockedIDs.push_back(id);
    SaveHomeState();
}

Task<> GridManager::AnimateItems(std::vector<Ref<Node>> itemsToAnimate)
{
    // The token ends the animation if the grid is destroyed. New areas are offered only after the
    // items have appeared.
    co_await Motions::AnimateItems(std::move(itemsToAnimate), _placeItemEffect, DestructionToken());
    CheckUnlockableSegments();
}

// ---- Files ----

void GridManager::CreateLevelFromData(std::string_view levelName, bool progress)
{
    const std::optional<HomeData> data = progress ? LoadHomeState(levelName) : LoadHomeLayout(levelName);
    if (!data)
    {
        // Returns before `ClearGrid`, so the plot that is already there survives when there is
        // nothing to load.
        _loadedLevel = false;
        return;
    }
    ClearGrid();
    _unlockedIDs = data->unlockedIDs;
    _itemInventory = data->itemInventory;
    const double secondsAway = data->SecondsAway(GetClock().UtcNow());
    // All cells are created before the first item. In a single pass, an item would miss those of
    // its cells that come later in the list, because `GetItemCells` drops places without a cell.
    for (const HomeData::CellData& record : data->gridData)
    {
        CreateCell(record.coordinates, record.cellID);
    }
    for (const HomeData::CellData& record : data->gridData)
    {
        LoadItem(record, secondsAway);
    }
    if (progress)
    {
        InitializeAllItems();
    }
    // Boosters come last, because they work on the storages of other items, which must all have
    // been loaded by then. The cast gives null for empty cells and for other kinds of items.
    for (const Ref<Cell>& cell : _cells)
    {
        if (auto* booster = dynamic_cast<ResourceBooster*>(cell->Occupant.Get()))
        {
            booster->AddBoostByTime(secondsAway).Forget();
        }
    }
}

void GridManager::LoadItem(const HomeData::CellData& record, double secondsAway)
{
    // `ToData` leaves the item ID empty for free cells, and also for the cells that a larger item
    // covers besides its parent cell.
    if (record.itemID.empty())
    {
        return;
    }
    const Template<Item> kind = FindItem(record.itemID);
    if (!kind)
    {
        // The plot loads without the unknown item, and the next save no longer contains it.
        LogInfo("{} not found", record.itemID);
        return;
    }
    // The cell exists, because `CreateLevelFromData` has created one for each record before.
    const Item& item = CreateItem(kind, *GetCell(record.coordinates), record.rotationIndex);
    if (item.Storage)
    {
        // The saved count is set first, and the yield of the time away is added to it. The other
        // way round, the yield would be overwritten.
        item.Storage->SetResourceCount(record.resourceCount);
        item.Storage->AddResourcesByTime(secondsAway);
    }
}

HomeData GridManager::ToData() const
{
    HomeData data{{}, _itemInventory, _unlockedIDs, _lastPlayTime.ToString()};
    for (const Ref<Cell>& cell : _cells)
    {
        HomeData::CellData& record = data.gridData.emplace_back();
        record.coordinates = cell->Coordinates;
        record.cellID = cell->UnlockID;
        // The other cells of a larger item are saved without it. Otherwise loading would create
        // the item once for each cell.
        if (const Item* item = cell->Occupant.Get(); item && cell == item->ParentCell())
        {
            record.itemID = item->Name();
            record.rotationIndex = item->RotationIndex();
            record.resourceCount = item->Storage ? item->Storage->ResourceCount() : 0;
        }
    }
    return data;
}

void GridManager::SaveLevel(std::string_view levelname, bool progress) const
{
    progress ? Home::SaveHomeState(ToData(), levelname) : SaveHomeLayout(ToData(), levelname);
}

void GridManager::SaveHomeState() const
{
    SaveLevel(HomeData::File, AsProgress);
    Manager::Instance()->SaveGameData();
}

void GridManager::SaveAtTheEnd()
{
    // Ends what is under way, so that it is saved: a drag and a paid reward.
    Get<ItemPlacer>()->CancelDrag();
    UIManager::Instance()->ButtonCloseGacha();
    // Taken just before saving. The next load measures the time away from here.
    _lastPlayTime = GetClock().UtcNow();
    SaveHomeState();
}

void PlotLayout::OnCreated()
{
    // Runs before `GridManager::OnStart`, so a saved plot replaces this one, and without a saved
    // plot the player starts with it.
    GridManager& grid = *Get<GridManager>();
    ForEachInRows(_areas, [&](char sign, Vector2Int place)
                  { grid.CreateCell({place, 0}, sign == 'o' ? "" : std::string(1, sign)); });
    // Comes after the cells, since each item needs one at its place: the result of `GetCell` is
    // used without a check. Each sign must also have an entry in `_legend`.
    ForEachInRows(_items, [&](char sign, Vector2Int place)
                  { grid.CreateItem(_legend.at(std::string(1, sign)), *grid.GetCell({place, 0})); });
}
}
