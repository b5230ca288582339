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

// The player's body: walks where the joystick points, and wears his avatar. Triggers know him by this component.
class RovivOvoduzePlayerCharacterBehaviour final : public Component, public Application::ICharacterVisuals
{
public:
    void Fields(FieldVisitor& visit) override;

    void Teleport(Vector3 position);
    // Directions are those of this camera's picture.
    void SetCamera(Camera* camera);
    void SetMovementSpeed(float speed) { _moveSpeed = speed; }
    // None: he stands.
    void SetMoveDirection(std::optional<Vector2> direction);
    bool IsMoving() const { return _currentMoveDirection.has_value(); }
    void SetCarryingState(bool isCarrying);
    void SetWearingBackpack(bool isWearing);
    CarriedStack& Stack() const { return *_stack; }

    // The new model takes over the stack, the backpack and the pose.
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
