/*
 * Flips the flag that `PlayerController` reads when it follows the joystick; without a player
 * nothing happens.
 */
#include "Legacy/Scripts/Player/UIManager.h"

#include "Engine/Fields/Fields.h"
#include "Legacy/Scripts/Player/PlayerController.h"

namespace Corvalenta::Legacy
{
REGISTER(UIManager)

void UIManager::Boost()
{
    if (PlayerController* player = PlayerController::Instance())
    {
        player->SetBoosting(!player->IsBoosting());
    }
}
}
