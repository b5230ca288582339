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
// Holds the model of a walking character, and animates whichever avatar stands in it.
class PlayerCharacterVisuals final : public Component, public ICharacterVisuals
{
public:
    void Fields(FieldVisitor& visit) override;

    // The new model goes on with what the old one did: walking, sitting, lying.
    void SetupAvatar(IAvatarBehaviour* avatar) override;
    IAvatarBehaviour* Avatar() const override { return _avatar.Get(); }
    Node& CharacterContainer() const override { return *_characterContainer; }
    void SetCharacterContainer(Node& container) override { _characterContainer = container; }

    bool HasLoadedAvatar() const { return static_cast<bool>(_instantiatedCharacter); }

    // These characters do not fight.
    void Attack() {}
    void AnimMove();
    void AnimStopMove();
    void AnimJump();
    void AnimStartSitting();
    void AnimStopSitting();
    void AnimStartLayingDown();
    void AnimStopLayingDown();
    // The model shrinks away, and sparks fly to `gamePosition`; for zero, to a point ahead of the character.
    void AnimGoIntoGame(Vector3 gamePosition);

private:
    void SetFlag(std::string_view name, bool value);

    Ref<Node> _characterContainer;
    // Left out for a character that enters no games.
    Ref<Node> _gameEntryEffect;
    Ref<Node> _particleAttractor;

    Ref<IAvatarBehaviour> _avatar;
    Ref<Animator> _instantiatedCharacter;
    std::map<std::string_view, bool> _flags;
};
}
