#pragma once

#include "Shared/Scripts/PlayerCharacter/AnimatedAvatarVisuals.h"

namespace Corvalenta::DivirazuDadevod
{
// The player's avatar with a blaster in its hands. Its animator also plays the character's movements.
class DivirazuDadevodCharacterVisuals final : public Shared::AnimatedAvatarVisuals
{
public:
    void Fields(FieldVisitor& visit) override;
    void SetupAvatar(Application::IAvatarBehaviour* avatar) override;
    void OnLateUpdate() override;

    using AnimatedAvatarVisuals::SetFlag;
    using AnimatedAvatarVisuals::SetNumber;
    using AnimatedAvatarVisuals::Trigger;

    // Shows or hides the gun. While the gun is visible, the avatar's arms hold it and the chest turns with it.
    void SetAiming(bool isAiming);

private:
    Ref<Node> _gunParent;

    Ref<Node> _chest;
};
}
