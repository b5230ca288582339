#pragma once

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"

#include <optional>

namespace Corvalenta
{
class Animator;
class Camera;
class FieldVisitor;
class Node;
}

namespace Corvalenta::Application
{
class IAvatarBehaviour;
}

namespace Corvalenta::RovivOvoduze
{
class CarriedStack;

// The player's body: walks where the joystick points, and wears the avatar. Most triggers recognize the player by this
// component.
class RovivOvoduzePlayerCharacterBehaviour final : public Component, public Application::ICharacterVisuals
{
public:
    void Fields(FieldVisitor& visit) override;

    void Teleport(Vector3 position);
    // Directions of movement are relative to this camera's view.
    void SetCamera(Camera* camera);
    void SetMovementSpeed(float speed) { _moveSpeed = speed; }
    // An empty direction makes the character stand.
    void SetMoveDirection(std::optional<Vector2> direction);
    bool IsMoving() const { return _currentMoveDirection.has_value(); }
    void SetCarryingState(bool isCarrying);
    void SetWearingBackpack(bool isWearing);
    CarriedStack& Stack() const { return *_stack; }

    // Moves the carried stack, the backpack and the animation over to the new avatar.
    void SetupAvatar(Application::IAvatarBehaviour* avatar) override;
    Application::IAvatarBehaviour* Avatar() const override;
    Node& CharacterContainer() const override { return *_avatarContainer; }
    void SetCharacterContainer(Node& container) override;

    void OnFixedUpdate() override;

private:
    void Animate();

    Ref<Node> _avatarContainer;
    Ref<CarriedStack> _stack;
    Template<Node> _backpackTemplate;

    Ref<Application::IAvatarBehaviour> _avatar;
    Ref<Animator> _animator;
    Ref<Camera> _camera;
    Ref<Node> _backpack;
    std::optional<Vector2> _currentMoveDirection;
    float _moveSpeed = 5;
    bool _isCarrying = false;
    bool _isWearingBackpack = false;
};
}
