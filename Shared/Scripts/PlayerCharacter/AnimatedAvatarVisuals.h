#pragma once

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Scene/Component.h"

#include <map>
#include <string>
#include <string_view>

namespace Corvalenta::Shared
{
// Holds the player's avatar and animates it by the game's own `AnimatorTable`. A game derives from this class, with a
// method for each flag and trigger of its table.
class AnimatedAvatarVisuals : public Component, public Application::ICharacterVisuals
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetupAvatar(Application::IAvatarBehaviour* avatar) override;
    Application::IAvatarBehaviour* Avatar() const final { return _avatar.Get(); }
    Node& CharacterContainer() const final { return *_characterContainer; }
    void SetCharacterContainer(Node& container) final {} // the template's own is kept

protected:
    // Does nothing until there is an avatar.
    void Trigger(std::string_view name);
    // Flags and numbers are remembered, and also set on each avatar that replaces the current one.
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
