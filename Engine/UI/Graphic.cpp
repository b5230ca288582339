/*
 * Registers the optional color; while it is unset, `DefaultColor` applies.
 */
#include "Engine/UI/Graphic.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta
{
FIELDS(Graphic, _color)
}
