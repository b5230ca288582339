#pragma once

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Engine/Scene/Component.h"

#include <map>
#include <string_view>

namespace Corvalenta
{
class Animator;
}

namespace Corvalenta::Application
{
// Holds the model of a walking character, and plays the animations of whichever avatar it has at the moment.
class PlayerCharacterVisuals final : public Component, public ICharacterVisuals
{
public:
    void Fields(FieldVisitor& visit) override;

    // The new model continues what the old one did, such as walking, sitting or lying.
    void SetupAvatar(IAvatarBehaviour* avatar) override;
    IAvatarBehaviour* Avatar() const override { return _avatar.Get(); }
    Node& CharacterContainer() const override { return *_characterContainer; }
    void SetCharacterContainer(Node& container) override { _characterContainer = container; }

    bool HasLoadedAvatar() const { return static_cast<bool>(_instantiatedCharacter); }

    // Does nothing: these characters do not fight.
    void Attack() {}
    void AnimMove();
    void AnimStopMove();
    void AnimJump();
    void AnimStartSitting();
    void AnimStopSitting();
    void AnimStartLayingDown();
    void AnimStopLayingDown();
    // Shows the character entering a game: the model shrinks until it is gone, and sparks fly to `gamePosition`. If
    // that is zero, they fly to a point near the character.
    void AnimGoIntoGame(Vector3 gamePosition);

private:
    void SetFlag(std::string_view name, bool value);

    Ref<Node> _characterContainer;
    // Not set for characters that never enter a game.
    Ref<Node> _gameEntryEffect;
    Ref<Node> _particleAttractor;

    Ref<IAvatarBehaviour> _avatar;
    Ref<Animator> _instantiatedCharacter;
    std::map<std::string_view, bool> _flags;
};
}
