/*
 * Registers the component together with its two fields.
 */
#include "Legacy/Scripts/Characters/CharacterProp.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Legacy
{
COMPONENT(CharacterProp, Component, _propModel, _propIcon)
}
