#pragma once

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Scene/Component.h"

#include <string_view>

namespace Corvalenta::ZazerOrivuv
{
// The player's avatar, who runs beside the ball.
class PlayerCharacterVisuals final : public Component, public Application::ICharacterVisuals
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetupAvatar(Application::IAvatarBehaviour* avatar) override;
    Application::IAvatarBehaviour* Avatar() const override { return _avatar.Get(); }
    Node& CharacterContainer() const override { return *_characterContainer; }
    void SetCharacterContainer(Node& container) override {}

    // These do nothing until there is an avatar.
    void Jump() { Trigger("Jump"); }
    void SetWin() { Trigger("Win"); }
    void SetMoving(bool isMoving) { SetFlag("moving", isMoving); }
    void SetBounce(bool isBouncing) { SetFlag("Bounce", isBouncing); }
    void SetDead(bool isDead) { SetFlag("Dead", isDead); }

private:
    void Trigger(std::string_view name);
    void SetFlag(std::string_view name, bool value);

    Ref<Node> _characterContainer;
    Asset<AnimatorTable> _table;

    Ref<Application::IAvatarBehaviour> _avatar;
    Ref<Animator> _animator;
};
}
