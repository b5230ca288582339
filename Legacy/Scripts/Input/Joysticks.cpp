/*
 * Registers a scene's joysticks; content may leave out `_shoot`, but not `_move`.
 */
#include "Legacy/Scripts/Input/Joysticks.h"

#include "Engine/Fields/Fields.h"
#include "Legacy/Scripts/Input/Joystick.h"

namespace Corvalenta::Legacy
{
FIELDS(Joysticks, _move, Optional(_shoot))
REGISTER(Joysticks)
}
