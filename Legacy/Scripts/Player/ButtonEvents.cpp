/*
 * Sets the player's boost in each frame, so letting go of both button and key ends it; without a
 * player it does nothing.
 */
#include "Legacy/Scripts/Player/ButtonEvents.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/UI/Control.h"
#include "Legacy/Scripts/Player/PlayerController.h"

namespace Corvalenta::Legacy
{
REGISTER(ButtonEvents)

void ButtonEvents::OnUpdate()
{
    if (PlayerController* player = PlayerController::Instance())
    {
        player->SetBoosting(Get<Control>()->IsPressed() || GetInput().IsHeld(Key::C));
    }
}
}
