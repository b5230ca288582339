#pragma once

#include "Engine/Animation/SpringBones.h"
#include "Engine/Math/Color.h"
#include "Shared/Scripts/PlayerCharacter/AnimatedAvatarVisuals.h"

#include <string_view>

namespace Corvalenta::RozIderuvu
{
class RozIderuvuCharacter;

// What is seen of a climber: the figure and his axes. Gives the player's avatar the climbing pose, dangling legs and
// an outline; rivals are modelled so.
class RozIderuvuCharacterVisuals final : public Shared::AnimatedAvatarVisuals
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetupAvatar(Application::IAvatarBehaviour* avatar) override;

    // These do nothing until there is an avatar.
    void SetClimbAnimation(bool isClimbing) { SetFlag("Axe Climb", isClimbing); }
    void TakeDamageAnimation() { Trigger("Take Damage"); }
    void ResetAnimation() { Trigger("Reset"); }

    // Vaults onto that ground, turns round and hops. For the rules he hangs on at his last grip.
    void Celebrate(Vector3 ground);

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
