#pragma once

#include "Engine/Animation/SpringBones.h"
#include "Engine/Math/Color.h"
#include "Shared/Scripts/PlayerCharacter/AnimatedAvatarVisuals.h"

#include <string_view>

namespace Corvalenta::RozIderuvu
{
class RozIderuvuCharacter;

// The visible part of a climber: the figure and the axes. Gives the player's avatar the climbing pose, dangling legs
// and an outline. The models of the rivals already have these.
class RozIderuvuCharacterVisuals final : public Shared::AnimatedAvatarVisuals
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetupAvatar(Application::IAvatarBehaviour* avatar) override;

    void SetClimbAnimation(bool isClimbing) { SetFlag("Axe Climb", isClimbing); }
    // `TakeDamageAnimation` and `ResetAnimation` do nothing until there is an avatar. The game itself doesn't call
    // them.
    void TakeDamageAnimation() { Trigger("Take Damage"); }
    void ResetAnimation() { Trigger("Reset"); }

    // Shows how the climber jumps onto `ground`, turns round and hops. Only the visuals move: the `RozIderuvuCharacter`
    // stays at its last grip.
    void Celebrate(Vector3 ground);

    // The game itself doesn't call this.
    static Node* FindRecursiveTranform(const Node& root, std::string_view childNameOrPath)
    {
        return root.FindBelow(childNameOrPath);
    }

private:
    void SetupDynamicBone(const Application::IAvatarBehaviour& avatar);
    void ApplyOutlinesToVisuals();
    Task<> SetAxePositionsWithDelay();

    Ref<RozIderuvuCharacter> _character;
    Ref<SpringBones> _dynamicBone;
    Color _outlineColor = Color::White;
};
}
