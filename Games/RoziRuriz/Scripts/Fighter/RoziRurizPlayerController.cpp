/*
 * Hands the direction of the move stick, normalized, to the fighter in each update; without an
 * instance of the joysticks, he gets no call.
 */
#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizPlayerController.h"

#include "Engine/Fields/Fields.h"
#include "Legacy/Scripts/Input/Joystick.h"
#include "Legacy/Scripts/Input/Joysticks.h"

namespace Corvalenta::RoziRuriz
{
COMPONENT(RoziRurizPlayerController, Component, _moveSpeed)

void RoziRurizPlayerController::OnUpdate()
{
    if (const Legacy::Joysticks* sticks = Legacy::Joysticks::Instance())
    {
        _character->Steer(Normalized(sticks->Move().Direction()), _moveSpeed);
    }
}
}
