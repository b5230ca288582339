#pragma once

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Scene/Component.h"

#include <map>
#include <string>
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
    // Does nothing until there is an avatar.
    void Trigger(std::string_view name);
    // These also count for every avatar that comes later.
    void SetFlag(std::string_view name, bool value) { SetNumber(name, value ? 1.0f : 0.0f); }
    void SetNumber(std::string_view name, float value);

private:
    Ref<Node> _characterContainer;
    Asset<AnimatorTable> _table;

    Ref<Application::IAvatarBehaviour> _avatar;
    Ref<Animator> _animator;
    std::map<std::string, float> _values;
};
}
