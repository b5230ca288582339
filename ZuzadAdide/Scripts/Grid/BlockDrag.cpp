/*
 * Lets the player drag a block of this grid onto another to swap the two. `Take` picks up a block,
 * `Follow` moves it and marks the target, and `Drop` swaps it or sends it back. A set
 * `_activeBlock` means that a drag is going on, and `End` clears it. The manager is optional:
 * without one, blocks can still be swapped, but there are no hints, markers or checks of the
 * track.
 */
#include "ZuzadAdide/Scripts/Grid/BlockDrag.h"

#include "Engine/Audio/AudioSource.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "ZuzadAdide/Scripts/Grid/Block.h"
#include "ZuzadAdide/Scripts/Grid/Cell.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"
#include "ZuzadAdide/Scripts/Grid/DropIndicator.h"
#include "ZuzadAdide/Scripts/Run/GameManager.h"

#include <algorithm>

namespace Corvalenta::ZuzadAdide
{
REGISTER(BlockDrag)

namespace
{
constexpr int Pointer = 0; // the mouse, or the first finger
constexpr Vector3 HeightInHand{0, 1.1f, 0};
constexpr Color Red{1, 0, 0, 1};
constexpr Color Green{0, 1, 0, 1};
constexpr Color Gray{0.5f, 0.5f, 0.5f, 1};

bool HoldsMovableBlock(const Cell* cell)
{
    return cell && cell->GetBlock() && !cell->GetBlock()->IsFixed();
}
}

void BlockDrag::OnStart()
{
    const auto& input = GetInput();
    input.FingerBegan.Subscribe(this, &BlockDrag::Take);
    input.FingerHeld.Subscribe(this, &BlockDrag::Follow);
    input.FingerEnded.Subscribe(this, &BlockDrag::Drop);
}

void BlockDrag::Take(const Finger& finger)
{
    const GameManager* manager = Grid().Manager();
    // Blocks below the hurry button stay where they are. After the end, those below the popup can still be moved.
    const bool isForUI = finger.HasBegunOverUI && !(manager && manager->IsOver());
    // `Follow` and `Drop` do not repeat these tests. They check the finger and whether a block is
    // held.
    if (finger.Id != Pointer || !IsActive() || isForUI)
    {
        return;
    }
    Cell* const cell = Grid().CellFromWorldPoint(PointUnder(finger));
    if (HoldsMovableBlock(cell))
    {
        // The block stays assigned to this cell during the drag. Only its node moves, so the cell
        // is all that is needed to put it back.
        _startCell = cell;
        _hasMoved = false;
        _activeBlock = cell->GetBlock();
        _activeBlock->PlayClip("Block Moving");
    }
}

void BlockDrag::Follow(const Finger& finger)
{
    if (finger.Id == Pointer && _activeBlock)
    {
        const Vector3 point = PointUnder(finger);
        _activeBlock->GetNode().SetPosition(point + HeightInHand);
        // Uses the point under the finger, not the raised position of the block.
        PointAt(Grid().CellFromWorldPoint(point));
    }
}

void BlockDrag::Drop(const Finger& finger)
{
    if (finger.Id != Pointer || !_activeBlock)
    {
        return;
    }
    // The sound is played here and not when a block lands, because a shuffle lets a dozen blocks land at once.
    Get<AudioSource>()->Play();
    const Vector3 point = PointUnder(finger);
    Cell* const cell = Grid().CellFromWorldPoint(point);
    // The start cell still holds the dragged block and so passes the first test, which is why it
    // needs a test of its own. Drops outside the grid, on empty cells and on fixed blocks are sent
    // back as well.
    if (!HoldsMovableBlock(cell) || _startCell == cell)
    {
        ExplainMissedDrop(cell, point);
        PutBack();
        if (GameManager* manager = Grid().Manager())
        {
            manager->CheckWay();
        }
        return;
    }
    // Kept as a reference, because `End` clears `_activeBlock` before the manager is told which
    // block was moved.
    Block& moved = *_activeBlock;
    Grid().SwapBlocks(*_startCell, *cell);
    End();
    if (GameManager* manager = Grid().Manager())
    {
        manager->CheckIfLevelComplete(moved);
    }
}

void BlockDrag::ExplainMissedDrop(const Cell* cell, Vector3 point) const
{
    GameManager* manager = Grid().Manager();
    if (!manager)
    {
        return;
    }
    // The finger has not left the start cell in any `Follow`, so this was a tap rather than a
    // drag.
    if (!_hasMoved)
    {
        manager->Advise("Drag a tile onto another one");
    }
    else if (!cell && std::ranges::any_of(manager->Grids(),
                                          [&](const Ref<CellGrid>& grid) { return grid->CellFromWorldPoint(point); }))
    {
        manager->Advise("Each board keeps its own tiles");
    }
}

void BlockDrag::PutBack()
{
    if (_activeBlock)
    {
        // Must come before `End`, which forgets the block.
        Grid().FlyBlockTo(*_activeBlock, *_startCell);
        End();
    }
}

void BlockDrag::End()
{
    _activeBlock = nullptr;
    HideMarker();
    EndHighlight();
}

void BlockDrag::EndHighlight() const
{
    if (_lastHighlighted)
    {
        _lastHighlighted->Look().EndHighlight();
    }
}

void BlockDrag::PointAt(Cell* cell)
{
    // Stays true once the finger has left the start cell, even if it returns there. A point
    // outside the grid counts as leaving, since its null cell differs from the start cell.
    _hasMoved = _hasMoved || _startCell != cell;
    Block* const block = cell ? cell->GetBlock() : nullptr;
    // Over the start cell, the block found is the dragged one, which is no target for itself.
    if (!block || _activeBlock == block)
    {
        HideMarker();
        return;
    }
    if (GameManager* manager = Grid().Manager())
    {
        manager->GetDropIndicator().Show(cell->GetNode().Position(), block->IsFixed() ? Red : Green);
    }
    // `Follow` comes here again and again while the finger is held, so the highlight changes only
    // when the target does.
    if (_lastHighlighted != block)
    {
        // Must run before the assignment below, because it reads the previous block from
        // `_lastHighlighted`.
        EndHighlight();
        _lastHighlighted = block;
        block->Look().Highlight(block->IsFixed() ? Red : Gray);
    }
}

void BlockDrag::HideMarker() const
{
    if (GameManager* manager = Grid().Manager())
    {
        manager->GetDropIndicator().Hide();
    }
}

CellGrid& BlockDrag::Grid() const
{
    return *Get<CellGrid>();
}

// Returns the point of the grid's plane that is under the finger.
Vector3 BlockDrag::PointUnder(const Finger& finger) const
{
    const Ray ray = Camera::Main()->ScreenToRay(finger.Position);
    // The plane goes through the grid's node, at right angles to its up direction. If the ray
    // misses it, the distance 0 gives the origin of the ray.
    return ray.At(Plane{GetNode().Position(), GetNode().Up()}.Hit(ray).value_or(0));
}
}
