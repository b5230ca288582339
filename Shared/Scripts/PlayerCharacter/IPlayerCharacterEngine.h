#pragma once

#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"

namespace Corvalenta::Application
{
class ICharacterVisuals;
}

namespace Corvalenta::Shared
{
class ICameraController;
class IWaypointGuideCompass;

// The walking character in a scene, as `IPlayerCharacterController` drives it.
class IPlayerCharacterEngine
{
public:
    virtual IWaypointGuideCompass& GetWaypointGuideCompass() const = 0;
    virtual const ReadOnlyProperty<Ref<ICharacterInterActionPoint>>& CurrentInteractionPoint() const = 0;
    virtual Application::ICharacterVisuals& GetPlayerCharacterVisuals() const = 0;

    virtual void Setup(Vector3 startingPosition, ICameraController& cameraController,
                       const Stream<bool>& isInBuilderMode) = 0;

    // Stands up first. x is to the right, y forward.
    virtual void StartMoving(Vector2 direction) = 0;
    virtual void ChangeDirection(Vector2 direction) = 0;
    // Takes the interaction point that is offered, if any.
    virtual void StopMoving() = 0;

    virtual void ActivateCamera(ICameraController& cameraController) = 0;
    // Null: the character.
    virtual void SetCameraTarget(Node* target) = 0;
    virtual Vector3 GetCharacterPosition() const = 0;
    virtual Node& GetCharacterTransform() const = 0;
    virtual void GoIntoGame(Vector3 position) = 0;

protected:
    ~IPlayerCharacterEngine() = default;
};
}
