#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

#include <optional>

namespace Corvalenta
{
class Node;
}

namespace Corvalenta::Shared
{
// A place where the character sits or lies.
class ICharacterInterActionPoint
{
public:
    virtual Vector3 Position() const = 0;

protected:
    ~ICharacterInterActionPoint() = default;
};

// The player's own dressed character, walking by the joystick. Its scene has "Shared/PlayerCharacter" as a root node.
// The game shows the joystick itself.
class IPlayerCharacterController
{
public:
    // After `ICameraController::SetupFromCurrentScene`. Places the character and applies its camera at once; done when
    // it is dressed.
    virtual Task<> SetupFromCurrentScene(Vector3 startingPosition, CancellationToken ct) = 0;

    // Applies the camera that follows it.
    virtual void ActivateCharacterCamera() = 0;
    // What that camera follows. Null: the character.
    virtual void SetCharacterCameraTarget(Node* target) = 0;

    // Whether the joystick is pushed, however fast the character is.
    virtual const ReadOnlyProperty<bool>& IsCharacterMoving() const = 0;
    // Where it sits or lies; empty while it does not.
    virtual const ReadOnlyProperty<Ref<ICharacterInterActionPoint>>& CurrentInteractionPoint() const = 0;
    // Empty while there is no scene with one.
    virtual std::optional<Vector3> GetCharacterPosition() const = 0;
    // The node that moves, which carries the body, the collider and the tag "Player"; or null.
    virtual Node* GetCharacterTransform() const = 0;

    // In builder mode it neither walks nor is pushed.
    virtual void SetBuilderMode(bool isInBuilderMode) = 0;
    // Lets it vanish in sparks that fly to `position`.
    virtual void GoIntoGame(Vector3 position) = 0;

protected:
    ~IPlayerCharacterController() = default;
};
}
