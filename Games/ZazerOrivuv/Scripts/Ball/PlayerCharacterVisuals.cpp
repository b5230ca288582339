/*
 * Makes each new avatar move and bounce, after the base class has set him up.
 */
#include "Games/ZazerOrivuv/Scripts/Ball/PlayerCharacterVisuals.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::ZazerOrivuv
{
REGISTER(PlayerCharacterVisuals)

void PlayerCharacterVisuals::SetupAvatar(Application::IAvatarBehaviour* avatar)
{
    AnimatedAvatarVisuals::SetupAvatar(avatar);
    SetMoving(true);
    SetBounce(true);
}
}
