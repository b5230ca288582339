/*
 * Builds a grid of cells, puts items on them and lets a finger drag an item to other cells.
 * `GetCell` searches the list `cells`, and the lookups of covered and neighbouring cells are built
 * on it. Cells and items point at each other, and `Occupy` writes both directions for an item that
 * covers several cells. `EditGrid` runs the drag across frames through `_draggedItem`: `TakeUp`
 * sets it, the item and its indicators follow the finger, and `Drop` places the item or sends it
 * back and then resets it.
 */
#include "Games/DodorEvovuv/Scripts/Grid/GridManager.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Legacy/Scripts/Input/PointerOverUI.h"
#include "Legacy/Scripts/Saves/LevelData.h"
#include "Shared/Scripts/Motions/Squash.h"
#include "Shared/Scripts/WorldTouch/WorldTouch.h"
#include "Utils/Scene/Nodes.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta::DodorEvovuv
{
using Legacy::CellDirection;

namespace
{
constexpr Vector3 DragLift{0, 0.05f, 0};
constexpr double MoveSeconds = 0.2;
constexpr float DropJumpHeight = 0.5f;
constexpr float HopHeight = 0.8f;
// The duration does not depend on the distance: at 7, a movement takes 1/7 of a second, about
// 0.14.
constexpr float ItemTweenSpeed = 7; // whole ways per second

// Keeps null out of the lookup results, so callers can dereference every entry, and can tell from
// the count whether cells are missing.
void AddIfThere(std::vector<Ref<Cell>>& found, Cell* cell)
{
    if (cell)
    {
        found.emplace_back(cell);
    }
}
}

// Of `grid` only the cell size is a field. The axes stay as the header sets them.
COMPONENT(GridManager, Component, grid.CellSize, gridSize, cellPrefab, Optional(groundPrefab), gridOffset,
          placementIndicatorPrefab, placementIndicatorNegativePrefab, placeItemEffectPrefab, createLockedCell,
          cellUnlockID, Optional(pallette), randomOffset)

GridManager* GridManager::Instance()
{
    // Searches at each call instead of keeping a pointer, which could outlive its scene.
    return FindInScenes<GridManager>(Search::Active);
}

void GridManager::CreateGrid()
{
    // `CreateCell` would otherwise keep and reuse the cells that already exist.
    ClearGrid();
    for (int x = 0; x < gridSize.x; ++x)
    {
        // A grid size of 7 by 9 gives 63 cells, from (0, 0) to (6, 8).
        for (int y = 0; y < gridSize.y; ++y)
        {
            CreateCell({x, y, 0});
        }
    }
}

void GridManager::ClearGrid()
{
    cells.clear();
    // Destroys everything below this node, including the items, which are children of their cells.
    Utils::DestroyChildren(GetNode());
}

void GridManager::CreateLevelFromData(std::string_view levelName, bool progress)
{
    const auto level = progress ? Legacy::SaveSystem::LoadLevelProgress(levelName)
                                : Legacy::SaveSystem::LoadLevel("Games/DodorEvovuv", levelName);
    // The old grid is cleared only once the level has been loaded, so a missing file leaves it as
    // it was.
    if (level)
    {
        ClearGrid();
        for (const Legacy::LevelData::CellData& cell : level->gridData)
        {
            // Only the coordinates come from the file. The lock and the unlock ID follow the
            // current `createLockedCell` and `cellUnlockID`.
            CreateCell(cell.coordinates);
        }
    }
}

Cell& GridManager::CreateCell(Vector3Int coordinates, bool createGround)
{
    Cell* cell = nullptr;
    for (const Ref<Cell>& existing : cells)
    {
        if (existing && existing->coordinates == coordinates)
        {
            LogInfo("Cell already exists: {}", existing->Describe());
            cell = existing.Get();
        }
    }
    if (!cell)
    {
        cell = &cellPrefab.Instantiate(GetNode());
        cell->GetNode().SetName(fmt::format("Cell {} {}, {}", cellUnlockID, coordinates.x, coordinates.y));
        cell->GetNode().SetLocalPosition(grid.CellCenter(coordinates) + gridOffset);
        cell->coordinates = coordinates;
        cells.emplace_back(cell);
    }
    // An existing cell that is locked stays locked even if `createLockedCell` is false. Its unlock
    // ID, however, is overwritten.
    cell->locked |= createLockedCell;
    cell->unlockID = cellUnlockID;
    if (!cell->ground && createGround && groundPrefab)
    {
        CreateGround(*cell);
    }
    return *cell;
}

void GridManager::CreateGround(Cell& cell)
{
    cell.ground = groundPrefab.Instantiate(cell.GetNode());
    Node& tile = cell.ground->GetNode();
    tile.SetName(fmt::format("Ground {}, {}", cell.coordinates.x, cell.coordinates.y));
    // This adds the grid's own position a second time, which makes no difference for a grid at the origin.
    tile.SetLocalPosition(RandomizedVector3(GetNode().LocalPosition(), randomOffset));
}

Item& GridManager::CreateItem(const Template<Item>& itemPrefab, Cell& parentCell)
{
    Item& item = itemPrefab.Instantiate(parentCell.GetNode());
    float stackHeight = 0;
    if (!parentCell.item)
    {
        parentCell.item = item;
    }
    else if (parentCell.item->stackable)
    {
        // The list lacks items that were dragged to this cell, so it may be empty.
        item.parentItem = parentCell.items.empty() ? nullptr : parentCell.items.back();
        // Each item counts as one unit of height, so with two items in the list the third is
        // placed 2 units up. `parentCell.item` remains the lowest item of the stack.
        stackHeight = static_cast<float>(parentCell.items.size());
    }
    else
    {
        // The list is emptied before the old item is destroyed, so the new item becomes its first
        // entry below.
        parentCell.items.clear();
        Destroy(parentCell.item->GetNode());
        Occupy(parentCell, item);
    }
    item.parentCell = parentCell;
    parentCell.items.emplace_back(item);
    item.GetNode().SetLocalPosition(ItemOffset(item) + Axis::Up * stackHeight);
    item.GetNode().SetName(fmt::format("{}{}", itemPrefab->GetNode().Name(), parentCell.items.size()));
    return item;
}

// Links the item with all cells under it: an item of size 2 by 1 at (3, 4) is entered in (3, 4)
// and (4, 4). The cells it covered before are not reset here, so a caller that moves an item must
// do that first.
void GridManager::Occupy(Cell& cell, Item& item) const
{
    item.parentCell = cell;
    item.parentCells = GetItemCells(cell.coordinates, item.itemSize);
    for (const Ref<Cell>& covered : item.parentCells)
    {
        covered->item = item;
    }
    cell.item = item;
}

void GridManager::ClearCell(Cell* cell)
{
    if (cell)
    {
        // The cell leaves the list before it is destroyed, so no lookup can find it afterwards.
        std::erase(cells, Ref<Cell>{cell});
        Destroy(cell->GetNode());
    }
}

void GridManager::ClearItem(Cell& cell)
{
    if (cell.items.empty())
    {
        return;
    }
    cell.items.erase(cell.items.begin());
    if (cell.item)
    {
        Destroy(cell.item->GetNode());
    }
    // The next item of the stack becomes the lowest one, or the cell becomes empty.
    cell.item = cell.items.empty() ? nullptr : cell.items.front();
}

Cell* GridManager::GetCell(Vector3Int coordinates) const
{
    // The given z is replaced by 0 before the comparison, so a cell is found only if its own z is
    // 0.
    const Vector3Int flat{coordinates.x, coordinates.y, 0};
    const auto found =
        std::ranges::find_if(cells, [&](const Ref<Cell>& cell) { return cell && cell->coordinates == flat; });
    return found != cells.end() ? found->Get() : nullptr;
}

std::vector<Ref<Cell>> GridManager::GetItemCells(Vector3Int coordinates, Vector2Int size) const
{
    std::vector<Ref<Cell>> found;
    for (int x = 0; x < size.x; ++x)
    {
        for (int y = 0; y < size.y; ++y)
        {
            AddIfThere(found, GetCell(coordinates + Vector3Int{x, y, 0}));
        }
    }
    return found;
}

std::vector<Ref<Cell>> GridManager::GetNeighbours(const Cell& cell) const
{
    std::vector<Ref<Cell>> found;
    for (int direction = 0; direction < Legacy::CellDirections::Count; ++direction)
    {
        AddIfThere(found, GetCellByDirection(cell, static_cast<CellDirection>(direction)));
    }
    return found;
}

std::vector<Ref<Cell>> GridManager::GetNeighboursAllDirections(const Cell& cell) const
{
    // Takes the block of 3 by 3 cells around this one and then removes the middle. For the corner
    // (0, 0) the block starts at (-1, -1), of which four cells exist, so three neighbours remain.
    std::vector<Ref<Cell>> found = GetItemCells(cell.coordinates - Vector3Int{1, 1, 0}, {3, 3});
    std::erase(found, Ref<Cell>{GetCell(cell.coordinates)});
    GetRandom().Shuffle(found);
    return found;
}

Cell* GridManager::GetCellByDirection(const Cell& cell, CellDirection direction) const
{
    return GetCell(GetCoodinatesByDirection(cell, direction));
}

Vector3Int GridManager::GetCoodinatesByDirection(const Cell& cell, CellDirection direction)
{
    return cell.coordinates + Legacy::CellDirections::ToVector3Int(direction);
}

Vector3 GridManager::ItemOffset(const Item& item) const
{
    // An item of size 1 needs no offset. One of size 3 by 1 has its middle one whole cell further
    // along x. The y of the size goes to z, because the grid lies flat.
    const Vector2 offset = Vector2{grid.CellSize} * Vector2{item.itemSize - 1} / 2.0f;
    return {offset.x, 0, offset.y};
}

bool GridManager::ItemCanBePlaced(const Item& item, const Cell* target) const
{
    if (!target)
    {
        return false;
    }
    // Cells that hold the item itself count as free. Otherwise a large item could not be moved by
    // one cell, where its new place overlaps the old one.
    const auto isFree = [&](const Ref<Cell>& cell) { return !cell->locked && (!cell->item || cell->item == &item); };
    const std::vector<Ref<Cell>> covered = GetItemCells(target->coordinates, item.itemSize);
    // Missing cells are left out of `covered`, so a lower count means that the item sticks out. At
    // (6, 8) in a grid of 7 by 9, an item of size 2 by 1 finds one cell instead of two and is
    // refused.
    const bool isInsideGrid = std::ssize(covered) == item.itemSize.x * item.itemSize.y;
    return isInsideGrid && std::ranges::all_of(covered, isFree);
}

Vector3 GridManager::CursorHitPoint(Vector2 pointer) const
{
    return Shared::PointUnder(pointer, {GetNode().Position(), GetNode().Up()});
}

void GridManager::EditGrid()
{
    const std::vector<Finger> fingers = GetInput().Fingers();
    if (fingers.empty() || Legacy::IsPointerOverUIElement())
    {
        return;
    }
    const Finger& finger = fingers.front();
    const Vector3 cursor = CursorHitPoint(finger.Position);
    // The item is held by its middle, but its place is named by its lowest corner, hence the
    // subtraction. This is a lambda because `_draggedItem` may be set only later in this call, by
    // `TakeUp`.
    const auto target = [&] { return grid.WorldToCell(cursor - ItemOffset(*_draggedItem)); };
    if (_draggedItem)
    {
        _draggedItem->GetNode().SetPosition(cursor + DragLift);
        // The indicators are rebuilt in each frame of the drag and would pile up if the former
        // ones stayed.
        RemovePlacementIndicators();
        SetPlacementIndicators(target());
    }
    // An item that was released over a screen still follows the finger. It must not be replaced by another one.
    else if (finger.HasBegun)
    {
        TakeUp(cursor);
    }
    // Not an `else`, since a touch can begin and end within one frame. The item is then taken up
    // and dropped in the same call.
    if (finger.HasEnded && _draggedItem)
    {
        Drop(GetCell(target()));
    }
}

void GridManager::TakeUp(Vector3 cursor)
{
    const Cell* const cell = GetCell(grid.WorldToCell(cursor));
    // After `Occupy`, each covered cell refers to the item, so a large item can be grabbed at any
    // of them.
    if (cell && cell->item && !cell->item->immovable)
    {
        _draggedItem = cell->item;
        ShowGround(true);
    }
}

void GridManager::Drop(Cell* target)
{
    RemovePlacementIndicators();
    if (ItemCanBePlaced(*_draggedItem, target))
    {
        PlaceDraggedItemToEmptyCell(*target);
    }
    else
    {
        PutDraggedBackToParentCell();
    }
    // Reset only now, because both branches above still read `_draggedItem`.
    _draggedItem = nullptr;
    ShowGround(false);
}

void GridManager::ShowGround(bool isShown) const
{
    for (const Ref<Cell>& cell : cells)
    {
        if (cell && !cell->locked && cell->ground)
        {
            isShown ? cell->ground->Appear() : cell->ground->Disappear();
        }
    }
}

void GridManager::SetPlacementIndicators(Vector3Int coordinates)
{
    // An item that sticks out does not fit, so the negative indicator appears on those of its
    // cells that do exist.
    const bool fits = ItemCanBePlaced(*_draggedItem, GetCell(coordinates));
    const Template<Node>& indicator = fits ? placementIndicatorPrefab : placementIndicatorNegativePrefab;
    for (const Ref<Cell>& cell : GetItemCells(coordinates, _draggedItem->itemSize))
    {
        placementIndicators.emplace_back(indicator.Instantiate(cell->GetNode()));
    }
}

void GridManager::RemovePlacementIndicators()
{
    // `std::exchange` empties the member at once, and the loop works on the former list. An entry
    // can be null if its cell was destroyed together with the indicator.
    for (const Ref<Node>& indicator : std::exchange(placementIndicators, {}))
    {
        if (indicator)
        {
            Destroy(*indicator);
        }
    }
}

void GridManager::PlaceDraggedItemToEmptyCell(Cell& cell)
{
    Item& item = *_draggedItem;
    item.GetNode().SetParent(&cell.GetNode());
    JumpTo(item, cell.GetNode().Position() + ItemOffset(item), DropJumpHeight, MoveSeconds)
        .OnDone([this, &item] { PlayPlaceEffect(item.GetNode(), item.itemSize); });
    // `parentCells` may be empty if the item has not been dragged before.
    item.parentCells.push_back(item.parentCell);
    // The former cells must be released before `Occupy` enters the new ones, as the two sets may
    // overlap. An item of size 2 by 1 that moves from (3, 4) to (4, 4) releases (3, 4) and (4, 4),
    // then takes (4, 4) and (5, 4). In the reverse order (4, 4) would end up empty.
    for (const Ref<Cell>& formerCell : item.parentCells)
    {
        if (formerCell)
        {
            formerCell->item = nullptr;
        }
    }
    Occupy(cell, item);
}

// Only the node has to move back: taking up an item does not change its links to the cells.
// `parentCell` must be set.
void GridManager::PutDraggedBackToParentCell()
{
    Item& item = *_draggedItem;
    MoveTo(item, item.parentCell->GetNode().Position() + ItemOffset(item), MoveSeconds)
        .OnDone([this, &item] { PlayPlaceEffect(item.GetNode(), item.itemSize); });
}

void GridManager::PlayPlaceEffect(Node& item, Vector2Int size) const
{
    // The effect is scaled to the area of the item. It has no parent, so the squash of the item
    // does not distort it.
    placeItemEffectPrefab.Instantiate(nullptr, {item.Position()}).SetLocalScale(Vector3(size.x, 1, size.y));
    Shared::Squash(item);
}

Task<> GridManager::AnimateItems(std::vector<Ref<Node>> items, CancellationToken ct)
{
    for (const Ref<Node>& item : items)
    {
        // The wait comes before every item, the first included, and lasts as long as a hop. The
        // hops thus start after about 0.2, 0.4 and 0.6 seconds. They are not awaited, so the task
        // ends when the last one starts.
        co_await Delay(MoveSeconds);
        // Checked after the wait, during which the node may have been destroyed.
        if (item)
        {
            item->SetActive(true);
            JumpTo(*item, item->Position(), HopHeight, MoveSeconds)
                .OnDone(
                    [self = Ref{*this}, item]
                    {
                        // The grid may be gone when the hop ends, so the callback holds a `Ref` to
                        // it and tests that first.
                        if (self)
                        {
                            self->PlayPlaceEffect(*item, {1, 1});
                        }
                    });
        }
    }
}

Task<> GridManager::TweenItemPosition(Ref<Node> moved, Vector3 start, Vector3 end, CancellationToken ct)
{
    return TweenPosition(std::move(moved), start, end, ItemTweenSpeed, std::move(ct));
}

Task<> GridManager::TweenPosition(Ref<Node> moved, Vector3 start, Vector3 end, float tweenSpeed, CancellationToken ct)
{
    // `tweenSpeed` must be greater than 0, because the duration is its reciprocal.
    co_await MoveTo(*moved, end, 1 / tweenSpeed).From(start).Eased(Ease::Linear);
}

Vector3 GridManager::RandomizedVector3(Vector3 vector, Vector3 jitter)
{
    for (int axis = 0; axis < 3; ++axis)
    {
        // Each axis gets its own random number, and an axis with a jitter of 0 keeps its value.
        vector[axis] += GetRandom().Float(-jitter[axis], jitter[axis]);
    }
    return vector;
}

Vector3 GridManager::RandomizedVector3(Vector3 vector, float x, float y, float z)
{
    return RandomizedVector3(vector, {x, y, z});
}
}
