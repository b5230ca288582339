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

    // Until there is an avatar, the first two methods only remember their flag for it, and the others do nothing.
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
