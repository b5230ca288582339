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

// The player's own character, in the clothes of the avatar, which walks by the joystick. The game's scene must have the
// template "Shared/PlayerCharacter" as a root node, and the game must open the joystick itself.
class IPlayerCharacterController
{
public:
    // Must be called after `ICameraController::SetupFromCurrentScene`. Places the character and applies its camera at
    // once. Returns when the avatar has been loaded.
    virtual Task<> SetupFromCurrentScene(Vector3 startingPosition, CancellationToken ct) = 0;

    // Applies the camera that follows the character.
    virtual void ActivateCharacterCamera() = 0;
    // Lets the character's camera follow `target`, or the character again if `target` is null.
    virtual void SetCharacterCameraTarget(Node* target) = 0;

    // True while the joystick is pushed, even if something holds the character back.
    virtual const ReadOnlyProperty<bool>& IsCharacterMoving() const = 0;
    // The seat or bed that the character is using. Empty while it stands or walks.
    virtual const ReadOnlyProperty<Ref<ICharacterInterActionPoint>>& CurrentInteractionPoint() const = 0;
    // Empty while no scene with a character is set up.
    virtual std::optional<Vector3> GetCharacterPosition() const = 0;
    // The node that moves. It has the body, the collider and the tag "Player". Null while no scene with a character is
    // set up.
    virtual Node* GetCharacterTransform() const = 0;

    // In builder mode the character does not walk, and nothing can push it.
    virtual void SetBuilderMode(bool isInBuilderMode) = 0;
    // Lets the character vanish in sparks that fly to `position`.
    virtual void GoIntoGame(Vector3 position) = 0;

protected:
    ~IPlayerCharacterController() = default;
};
}
