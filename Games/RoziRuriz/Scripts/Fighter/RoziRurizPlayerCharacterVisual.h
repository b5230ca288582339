#pragma once

#include "Engine/Math/Color.h"
#include "Shared/Scripts/PlayerCharacter/AnimatedAvatarVisuals.h"

namespace Corvalenta::RoziRuriz
{
// The visible avatar of a fighter.
class RoziRurizPlayerCharacterVisual final : public Shared::AnimatedAvatarVisuals
{
public:
    void Fields(FieldVisitor& visit) override;

    // The next five methods do nothing until there is an avatar.
    void SetMovingAnimation(bool isMoving) { SetFlag("moving", isMoving); }
    void SetPushingAnimation(bool isPushing) { SetFlag("Pushing", isPushing); }
    void TakeDamageAnimation() { Trigger("Take Damage"); }
    void CheerAnimation() { Trigger("Cheer"); }
    void ResetAnimation() { Trigger("Reset"); }
    void ShowOutline(bool isShown);

private:
    int _outlineWidth = 0; // in hundredths of a unit; 0 for rivals, which have no outline
    Color _outlineColor = Color::White;
};
}
