#include "Legacy/Scripts/Input/Joysticks.h"

#include "Engine/Fields/Fields.h"
#include "Legacy/Scripts/Input/Joystick.h"

namespace Corvalenta::Legacy
{
void Joysticks::Fields(FieldVisitor& visit)
{
    visit("_move", _move);
    visit("_shoot", _shoot, FieldMark::Optional);
}
REGISTER(Joysticks)
}
