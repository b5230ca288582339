#pragma once

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Scene/Component.h"

#include <string_view>

namespace Corvalenta::Shared
{
// Holds an avatar, and animates it by a table of the game's. A game derives from it and names its flags and triggers.
class AnimatedAvatarVisuals : public Component, public Application::ICharacterVisuals
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetupAvatar(Application::IAvatarBehaviour* avatar) override;
    Application::IAvatarBehaviour* Avatar() const final { return _avatar.Get(); }
    Node& CharacterContainer() const final { return *_characterContainer; }
    void SetCharacterContainer(Node& container) final {}

protected:
    // These do nothing until there is an avatar.
    void Trigger(std::string_view name);
    void SetFlag(std::string_view name, bool value);

private:
    Ref<Node> _characterContainer;
    Asset<AnimatorTable> _table;

    Ref<Application::IAvatarBehaviour> _avatar;
    Ref<Animator> _animator;
};
}
