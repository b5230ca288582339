/*
 * Registers the palette and its entry types with the field system, naming the members that take
 * part.
 */
#include "Legacy/Scripts/Characters/CharacterPallette.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Legacy
{
FIELDS(CharacterPallette::Character, model, icon, rightHandItemScale)
FIELDS(CharacterPallette::Prop, propModel, propIcon)
FIELDS(CharacterPallette, Characters, Props, PropsPlain, RightHandItems)
REGISTER(CharacterPallette)
}
