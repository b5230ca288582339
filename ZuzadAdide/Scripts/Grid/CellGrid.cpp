/*
 * Keeps a board of cells in one list, fills it from a level or at random, and follows the track
 * across it. `CreateGrid` makes empty cells, then `CreateBlock` and `SetupBlock` put blocks on
 * them and link cell and block in both directions. Loading a level also stores its data in
 * `_level`, before `OnStart` shuffles the pieces. A swap changes the links at once, and a tween
 * moves the blocks afterwards, so the cells and not the positions tell where a block belongs.
 */
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tweens/NodeTweens.h"
#include "ZuzadAdide/Scripts/Grid/Block.h"
#include "ZuzadAdide/Scripts/Grid/Cell.h"
#include "ZuzadAdide/Scripts/Grid/Land.h"
#include "ZuzadAdide/Scripts/Levels/SaveSystem.h"
#include "ZuzadAdide/Scripts/Run/GameManager.h"
#include "ZuzadAdide/Scripts/Train/Train.h"

#include <algorithm>

namespace Corvalenta::ZuzadAdide
{
using namespace CellDirections;

namespace
{
bool HasEntry(const CellGrid::Category& category, int index)
{
    return index >= 0 && index < static_cast<int>(category.size());
}
}

FIELDS(Land, Name, Plain, Obstacle)
FIELDS(CellGrid::Spawnable, block, spawnChange)
COMPONENT(CellGrid, Component, _gridSize, _blockTypes, _featureBlocks, _cellTemplate, _landingEffect, _randomize,
          _levelName)

void CellGrid::OnStart()
{
    if (_randomize)
    {
        CreateBlocks();
    }
    if (_cells.empty())
    {
        return;
    }
    CheckAllBlockColors();
    if (!_startCell)
    {
        // No feature has marked an entry, so the train starts at cell (0, 0).
        _startCell = _cells.front();
    }
    if (Block* entry = _startCell->GetBlock())
    {
        entry->Fix();
    }
    if (_gm && !IsStation())
    {
        DisplaceTrackPieces(_gm->PiecesToDisplace());
    }
}

// A developer's key fills the grid ahead of the train with random blocks.
void CellGrid::OnUpdate()
{
    Engine& engine = Engine::Current();
    // The grid under the train is left out, because `CreateBlocks` destroys the blocks on which it
    // drives.
    const bool carriesTrain = _gm && &_gm->GetTrain().GetGrid() == this;
    if (engine.Options().HasDeveloperTools && !_complete && !carriesTrain && engine.Get<Input>().WentDown(Key::F))
    {
        CreateBlocks();
        // `CreateGrid` has reset `_startCell`, and `CreateBlocks` makes no features that could set
        // it again.
        _startCell = _cells.front();
    }
}

void CellGrid::Join(GameManager& manager, const std::string& levelName)
{
    _gm = manager;
    _levelName = levelName;
    GetNode().SetName("Grid " + levelName);
}

void CellGrid::Settle(const Land& land)
{
    _landName = land.Name;
    // Only the templates change; the weights of both entries stay. `at` throws if the list is too
    // short.
    _blockTypes.at(PlainBlock).block = land.Plain;
    _blockTypes.at(Obstacle).block = land.Obstacle;
}

void CellGrid::Leave()
{
    _complete = true;
    // A block that is still being dragged flies back, through `BlockDrag::OnDisabled`.
    Get<BlockDrag>()->SetEnabled(false);
}

// ---- Cells ----

bool CellGrid::ContainsCoordinates(IntVector2 coordinates) const
{
    return coordinates.x >= 0 && coordinates.x < _gridSize.x && coordinates.y >= 0 && coordinates.y < _gridSize.y;
}

IntVector2 CellGrid::RandomCoordinates() const
{
    Random& random = GetRandom();
    const int x = random.Int(0, _gridSize.x);
    return {x, random.Int(0, _gridSize.y)};
}

Cell* CellGrid::GetCell(IntVector2 coordinates) const
{
    // Coordinates outside the grid get an index past the end, which gives null below. Checking the
    // index alone would not do: with 5 columns, (-1, 1) would become 4, the last cell of row 0.
    // The second check covers a grid whose cells have not been created yet.
    const std::size_t index =
        ContainsCoordinates(coordinates) ? coordinates.x + coordinates.y * _gridSize.x : _cells.size();
    return index < _cells.size() ? _cells[index].Get() : nullptr;
}

Cell* CellGrid::GetNeighbour(const Cell& cell, CellDirection side) const
{
    return GetCell(cell.Coordinates() + ToIntVector2(side));
}

// A point exactly between two cells belongs to the cell with the even coordinate.
Cell* CellGrid::CellFromWorldPoint(Vector3 point) const
{
    const Vector3 fromMiddle = point - GetNode().Position();
    // Reverses the placing in `CreateCells`. With 5 columns the offset is 2, so a point 1.2 left
    // of the middle gives 0.8 and thus column 1.
    const auto indexOf = [](float fromMiddle, int count)
    { return RoundToInt(fromMiddle + static_cast<float>(count - 1) * 0.5f); };
    return GetCell({indexOf(fromMiddle.x, _gridSize.x), indexOf(fromMiddle.z, _gridSize.y)});
}

std::vector<Cell*> CellGrid::GetCellNeighbours(const Cell& cell) const
{
    std::vector<Cell*> neighbours;
    for (const auto side : {CellDirection::Up, CellDirection::Right, CellDirection::Down, CellDirection::Left})
    {
        if (Cell* neighbour = GetNeighbour(cell, side))
        {
            neighbours.push_back(neighbour);
        }
    }
    return neighbours;
}

std::vector<Cell*> CellGrid::GetNeighboursForPathfinder(const Cell& cell) const
{
    std::vector<Cell*> neighbours = GetCellNeighbours(cell);
    std::erase_if(neighbours,
                  [](const Cell* neighbour) { return !neighbour->GetBlock() || neighbour->GetBlock()->IsFixed(); });
    return neighbours;
}

void CellGrid::SetStartCell(Cell* cell)
{
    _startCell = cell;
}

// ---- The track ----

Block* CellGrid::NextBlock(const Block& block) const
{
    const Cell* cell = GetNeighbour(block.GetCell(), block.ExitDirection());
    Block* const next = cell ? cell->GetBlock() : nullptr;
    // The next piece must have an opening on the side that faces back: after an exit to the right,
    // it must join on its left.
    const bool isOpen = next && next->IsTrack() && next->Joins(GetOpposite(block.ExitDirection()));
    // A dragged piece counts as missing, so the track is open while the player holds it.
    return isOpen && !IsDragged(*next) ? next : nullptr;
}

bool CellGrid::IsTrackClosed(const Block& start) const
{
    std::vector<const Block*> path{&start};
    while (Block* next = NextBlock(*path.back()))
    {
        // Without this check a ring would keep the loop running forever.
        if (std::ranges::count(path, next) > 0)
        {
            return false; // the pieces form a ring
        }
        // Must come before the next call of `NextBlock`, which reads this piece's exit. If the
        // last piece leads up, this one is entered from below.
        next->EnterFrom(GetOpposite(path.back()->ExitDirection()));
        if (next->LeadsOutOfGrid())
        {
            return true;
        }
        path.push_back(next);
    }
    return false;
}

// ---- Making ----

void CellGrid::ClearGrid()
{
    _cells.clear();
    _startCell = nullptr;
    _endCell = nullptr;
    // Removes all children of the node, not just cells. The loop ends only because `Destroy` takes
    // the child out of the node at once.
    while (GetNode().ChildCount() > 0)
    {
        Destroy(*GetNode().Children().back());
    }
}

void CellGrid::CreateCells()
{
    // Rows are the outer loop, so that cell (x, y) lands at x + y * columns, where `GetCell` looks
    // for it.
    for (int y = 0; y < _gridSize.y; ++y)
    {
        for (int x = 0; x < _gridSize.x; ++x)
        {
            Cell& cell = _cellTemplate.Instantiate(GetNode());
            cell.Init(*this, {x, y});
            // Centers the cells around the node, one unit apart: with 5 columns, x runs from -2 to
            // 2, with 4 from -1.5 to 1.5.
            const Vector2 place = Vector2(x, y) - Vector2(_gridSize) * 0.5f + 0.5f;
            cell.GetNode().SetLocalPosition({place.x, 0, place.y});
            _cells.push_back(cell);
        }
    }
}

void CellGrid::CreateGrid()
{
    ClearGrid();
    CreateCells();
}

void CellGrid::CreateBlocks()
{
    CreateGrid();
    for (const Ref<Cell>& cell : _cells)
    {
        PickAndCreateBlock(*cell);
    }
}

void CellGrid::CreateBlock(Cell& cell, const Category& category, int blockIndex)
{
    const Template<Block>& original = category.at(static_cast<std::size_t>(blockIndex)).block;
    if (original)
    {
        Block& block = original.Instantiate(cell.GetNode());
        block.SetBlockTypeIndex(blockIndex);
        SetupBlock(cell, block, category);
    }
}

void CellGrid::PickAndCreateBlock(Cell& cell)
{
    // If the chosen entry has no template, the cell stays empty.
    CreateBlock(cell, _blockTypes, RandomBlockIndex(_blockTypes));
}

int CellGrid::RandomBlockIndex(const Category& category) const
{
    std::vector<float> weights;
    std::ranges::transform(category, std::back_inserter(weights), &Spawnable::spawnChange);
    return GetRandom().WeightedIndex(weights);
}

void CellGrid::SetupBlock(Cell& cell, Block& block, const Category& category)
{
    // Compares addresses, so callers must pass this grid's own list; a copy of the features would
    // be taken for blocks.
    const bool isFeature = &category == &_featureBlocks;
    // The old block has to be found before the cell's link is overwritten below.
    if (const Block* old = isFeature ? cell.GetFeature() : cell.GetBlock())
    {
        Destroy(old->GetNode());
    }
    isFeature ? cell.SetFeature(block) : cell.SetBlock(block);
    if (isFeature && block.IsGridEntry())
    {
        _startCell = cell;
    }
    if (isFeature && block.IsGridExit())
    {
        _endCell = cell;
    }
    // The look methods below find the cell through the block, so this link has to be set first.
    block.SetCell(cell);
    if (block.IsTrack())
    {
        // Takes the ground of the present land, so `Settle` has to be called before the track is
        // created.
        block.Look().CopyGround(_blockTypes.at(PlainBlock).block->Look());
    }
    block.Look().CheckRandomizations();
    block.Look().CheckAdaptiveRotation();
}

bool CellGrid::LoadLevel(const std::string& levelName)
{
    const std::optional<LevelData> level = SaveSystem::LoadLevel(levelName);
    // Only a level that exists but does not fit is logged; a missing one just gives false.
    if (level && !CreateBlocksFromData(*level))
    {
        LogError("The level '{}' names blocks that {} does not have.", levelName, Describe());
        return false;
    }
    return level.has_value();
}

bool CellGrid::CreateBlocksFromData(const LevelData& level)
{
    const auto fits = [this](LevelData::CellData cell)
    { return HasEntry(_blockTypes, cell.blockIndex) && HasEntry(_featureBlocks, cell.featureIndex); };
    // Checks all entries before anything is cleared, so a level that does not fit leaves the old
    // grid as it was.
    if (!std::ranges::all_of(level.gridData, fits))
    {
        return false;
    }
    _gridSize = level.gridSize;
    CreateGrid();
    for (std::size_t i = 0; i < _cells.size(); ++i)
    {
        // 0 means that there is no block or feature.
        const auto [blockIndex, featureIndex] = level.gridData[i];
        // The block comes before the feature, whose look may turn to follow the track beneath it.
        if (blockIndex > 0)
        {
            CreateBlock(*_cells[i], _blockTypes, blockIndex);
        }
        if (featureIndex > 0)
        {
            CreateBlock(*_cells[i], _featureBlocks, featureIndex);
        }
    }
    _level = level;
    return true;
}

// ---- Moving blocks ----

void CellGrid::DisplaceTrackPieces(int displaceAmount)
{
    constexpr int firstRow = 2;
    std::vector<Block*> track;
    std::vector<Block*> plain;
    for (const Ref<Cell>& cell : _cells)
    {
        Block* const block = cell->GetBlock();
        // Cells with a feature keep their block, and so do the grid's entry and exit, which are
        // features themselves. `plain` receives every other movable block that is not track,
        // whatever its type.
        if (block && !block->IsFixed() && cell != _startCell && cell->Coordinates().y >= firstRow &&
            !cell->GetFeature())
        {
            (block->IsTrack() ? track : plain).push_back(block);
        }
    }
    if (track.empty() || plain.empty())
    {
        return;
    }
    // Never chooses the last element, unless there is only one.
    const auto pick = [](const std::vector<Block*>& blocks) -> Cell&
    {
        const int count = static_cast<int>(blocks.size());
        return blocks[GetRandom().Int(0, count - 1)]->GetCell();
    };
    // The lists hold blocks and not cells, so a block that is chosen again is taken from the cell
    // where it lies by then.
    for (int i = 0; i < displaceAmount; ++i)
    {
        Cell& from = pick(track);
        SwapBlocks(from, pick(plain));
    }
}

void CellGrid::SwapBlocks(Cell& a, Cell& b)
{
    // Must be read before the next line puts b's block on `a`. Both cells need a block.
    Block& fromA = *a.GetBlock();
    AssignBlockToCell(*b.GetBlock(), a);
    AssignBlockToCell(fromA, b);
}

void CellGrid::AssignBlockToCell(Block& block, Cell& cell)
{
    cell.SetBlock(block);
    block.SetCell(cell);
    FlyBlockTo(block, cell);
}

void CellGrid::FlyBlockTo(Block& block, const Cell& cell)
{
    // Nobody waits for the flight, so both blocks of a swap move at the same time.
    TweenBlockPosition(block, cell.GetNode().Position()).Forget();
}

// Takes a `Ref` by value, because the block may be destroyed while the coroutine waits.
Task<> CellGrid::TweenBlockPosition(Ref<Block> block, Vector3 end)
{
    constexpr Vector3 lift{0, 0.2f, 0};
    // Both ends are raised by 0.2, so the block glides above the others and is set down only after
    // the flight.
    co_await MoveTo(*block, end + lift, /*seconds=*/0.1).From(block->GetNode().Position() + lift).Eased(Ease::Linear);
    if (!block)
    {
        co_return;
    }
    block->GetNode().SetPosition(end);
    _landingEffect.Instantiate(nullptr, {.Position = end});
    // The block may have come to a square of the other parity, where it has to show its other
    // variation.
    CheckAllBlockColors();
    if (!block->IsComplete())
    {
        block->PlayClip("Block Place");
    }
}

void CellGrid::CheckAllBlockColors()
{
    for (const Ref<Cell>& cell : _cells)
    {
        if (const Block* block = cell->GetBlock())
        {
            block->Look().CheckBlockVariation();
        }
    }
}
}
