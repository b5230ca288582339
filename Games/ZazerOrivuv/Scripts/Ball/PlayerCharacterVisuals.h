#pragma once

#include "Shared/Scripts/PlayerCharacter/AnimatedAvatarVisuals.h"

namespace Corvalenta::ZazerOrivuv
{
// The player's avatar, who runs beside the ball.
class PlayerCharacterVisuals final : public Shared::AnimatedAvatarVisuals
{
public:
    void SetupAvatar(Application::IAvatarBehaviour* avatar) override;

    // `Jump` and `SetWin` do nothing while there is no avatar yet. The other methods also hold for one that comes
    // later.
    void Jump() { Trigger("Jump"); }
    void SetWin() { Trigger("Win"); }
    void SetMoving(bool isMoving) { SetFlag("moving", isMoving); }
    void SetBounce(bool isBouncing) { SetFlag("Bounce", isBouncing); }
    void SetDead(bool isDead) { SetFlag("Dead", isDead); }
};
}
