/*
 * Holds the state of one tile: the sides its track joins, whether it is fixed, and the cell it
 * stands on. The entry and exit directions double as the direction of travel, so `EnterFrom` may
 * swap them. `SetCell` has to come before anything that asks for the cell.
 */
#include "ZuzadAdide/Scripts/Grid/Block.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Fields/Fields.h"
#include "ZuzadAdide/Scripts/Grid/Cell.h"

namespace Corvalenta::ZuzadAdide
{
COMPONENT(Block, Component, _track, _inmovable, _entryDirection, _exitDirection, _gridEntry, _gridExit, Optional(_anim),
          Optional(_bolts))

void Block::OnCreated()
{
    // Brings the bolts in line with the field, as `Fix` does later for blocks fixed during the
    // game.
    if (_bolts)
    {
        _bolts->SetActive(_inmovable);
    }
}

void Block::SetCell(Cell& cell)
{
    _parentCell = cell;
    Look().CheckBlockVariation();
}

bool Block::Joins(CellDirection side, CellDirection other) const
{
    return (_entryDirection == side && _exitDirection == other) || (_entryDirection == other && _exitDirection == side);
}

void Block::EnterFrom(CellDirection side)
{
    if (_entryDirection != side)
    {
        SwapDirections();
    }
}

bool Block::LeadsOutOfGrid() const
{
    const Block* feature = _parentCell->GetFeature();
    // The mark of the exit is a separate block, the feature of the same cell. The order of
    // directions matters here: track that is entered from above does not lead out.
    return feature && feature->IsGridExit() && _exitDirection == CellDirection::Up;
}

void Block::Fix()
{
    _inmovable = true;
    if (_bolts)
    {
        _bolts->SetActive(true);
    }
}

void Block::PlayClip(std::string_view name)
{
    if (_anim && !_anim->IsPlaying(name))
    {
        _anim->Play(name);
    }
}
}
