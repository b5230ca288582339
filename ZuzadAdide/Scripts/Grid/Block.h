#pragma once

#include "Engine/Scene/Component.h"
#include "ZuzadAdide/Scripts/Grid/BlockLook.h"
#include "ZuzadAdide/Scripts/Grid/CellDirections.h"

#include <string_view>

namespace Corvalenta
{
class ClipPlayer;
}

namespace Corvalenta::ZuzadAdide
{
class Cell;

// A tile on a cell: a piece of track, a plain tile, or a fixed obstacle. Features are blocks too. They stand on top of
// such a tile, such as the marks of a grid's entry and exit, passenger stops, and the buildings of a station.
class Block final : public Component
{
public:
    using Companions = WithCompanions<BlockLook>;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // The block's index in the `CellGrid::Category` from which it was created.
    int BlockTypeIndex() const { return _blockTypeIndex; }
    void SetBlockTypeIndex(int index) { _blockTypeIndex = index; }

    Cell& GetCell() const { return *_parentCell; }
    // Also updates the looks, which depend on the cell. The caller has to move the node.
    void SetCell(Cell& cell);

    bool IsTrack() const { return _track; }
    // The two sides that a piece of track joins: the train enters from the first and leaves towards the second.
    CellDirection EntryDirection() const { return _entryDirection; }
    CellDirection ExitDirection() const { return _exitDirection; }
    bool Joins(CellDirection side) const { return _entryDirection == side || _exitDirection == side; }
    bool Joins(CellDirection side, CellDirection other) const;
    CellDirection OtherSide(CellDirection side) const
    {
        return _entryDirection == side ? _exitDirection : _entryDirection;
    }
    bool IsStraight() const { return _entryDirection == CellDirections::GetOpposite(_exitDirection); }
    void SwapDirections() { std::swap(_entryDirection, _exitDirection); }
    // Makes `side` the entry. It must be one of the two sides that the track joins.
    void EnterFrom(CellDirection side);

    bool IsGridEntry() const { return _gridEntry; }
    bool IsGridExit() const { return _gridExit; }
    // Whether a train goes on from here to the next grid.
    bool LeadsOutOfGrid() const;

    // A fixed block can be neither dragged nor swapped.
    bool IsFixed() const { return _inmovable; }
    void Fix();

    // True once the player has moved this block and the track was closed then.
    bool IsComplete() const { return _complete; }
    void MarkComplete() { _complete = true; }

    // Does nothing if that clip is being played already.
    void PlayClip(std::string_view name);
    BlockLook& Look() const { return *Get<BlockLook>(); }

private:
    bool _track = false;
    bool _inmovable = false;
    CellDirection _entryDirection = CellDirection::Up;
    CellDirection _exitDirection = CellDirection::Up;
    bool _gridEntry = false;
    bool _gridExit = false;
    Ref<ClipPlayer> _anim;
    Ref<Node> _bolts; // shown while the block is fixed

    int _blockTypeIndex = 0;
    Ref<Cell> _parentCell;
    bool _complete = false;
};
}
