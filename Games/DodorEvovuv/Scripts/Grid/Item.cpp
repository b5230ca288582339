/*
 * Registers the grid's components and their serialized fields, and starts the clip that shows or
 * hides a cell's tile; the motion itself is left to `anim`.
 */
#include "Games/DodorEvovuv/Scripts/Grid/Item.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::DodorEvovuv
{
COMPONENT(Item, Component, itemSize, immovable, stackable)
REGISTER(CharacterItem)
COMPONENT(Cell, Component, coordinates, locked, unlockID)
FIELDS(GridPallette, Items)
REGISTER(GridPallette)

COMPONENT(Ground, Component, graphic, anim)

void Ground::Appear()
{
    anim->Play("Grid Appear");
}

void Ground::Disappear()
{
    anim->Play("Grid Disappear");
}
}
