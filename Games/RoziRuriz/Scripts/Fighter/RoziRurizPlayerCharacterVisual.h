#pragma once

#include "Engine/Math/Color.h"
#include "Shared/Scripts/PlayerCharacter/AnimatedAvatarVisuals.h"

namespace Corvalenta::RoziRuriz
{
// The avatar of a fighter.
class RoziRurizPlayerCharacterVisual final : public Shared::AnimatedAvatarVisuals
{
public:
    void Fields(FieldVisitor& visit) override;

    // These do nothing until there is an avatar.
    void SetMovingAnimation(bool isMoving) { SetFlag("moving", isMoving); }
    void SetPushingAnimation(bool isPushing) { SetFlag("Pushing", isPushing); }
    void TakeDamageAnimation() { Trigger("Take Damage"); }
    void ResetAnimation() { Trigger("Reset"); }
    void ShowOutline(bool isShown);

private:
    int _outlineWidth = 0; // in hundredths of a unit; only the player has one
    Color _outlineColor = Color::White;
};
}
