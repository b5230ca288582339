#pragma once

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Scene/Component.h"

#include <string_view>

namespace Corvalenta::RoziRuriz
{
// The avatar of a fighter.
class RoziRurizPlayerCharacterVisual final : public Component, public Application::ICharacterVisuals
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetupAvatar(Application::IAvatarBehaviour* avatar) override;
    Application::IAvatarBehaviour* Avatar() const override { return _avatar.Get(); }
    Node& CharacterContainer() const override { return *_characterContainer; }
    void SetCharacterContainer(Node& container) override {}

    // These do nothing until there is an avatar.
    void SetMovingAnimation(bool isMoving) { SetFlag("moving", isMoving); }
    void SetPushingAnimation(bool isPushing) { SetFlag("Pushing", isPushing); }
    void TakeDamageAnimation() { Trigger("Take Damage"); }
    void ResetAnimation() { Trigger("Reset"); }
    void ShowOutline(bool isShown);

private:
    void Trigger(std::string_view name);
    void SetFlag(std::string_view name, bool value);

    Ref<Node> _characterContainer;
    Asset<AnimatorTable> _table;
    int _outlineWidth = 0; // in hundredths of a unit; only the player has one
    Color _outlineColor = Color::White;

    Ref<Application::IAvatarBehaviour> _avatar;
    Ref<Animator> _animator;
};
}
