#include "Games/ZazerOrivuv/Scripts/Ball/PlayerCharacterVisuals.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::ZazerOrivuv
{
COMPONENT(PlayerCharacterVisuals, AnimatedAvatarVisuals)

void PlayerCharacterVisuals::SetupAvatar(Application::IAvatarBehaviour* avatar)
{
    AnimatedAvatarVisuals::SetupAvatar(avatar);
    SetMoving(true);
    SetBounce(true);
}
}
