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

// The character in a scene. Games use `IPlayerCharacterController`, which calls this interface.
class IPlayerCharacterEngine
{
public:
    virtual IWaypointGuideCompass& GetWaypointGuideCompass() const = 0;
    virtual const ReadOnlyProperty<Ref<ICharacterInterActionPoint>>& CurrentInteractionPoint() const = 0;
    virtual Application::ICharacterVisuals& GetPlayerCharacterVisuals() const = 0;

    virtual void Setup(Vector3 startingPosition, ICameraController& cameraController,
                       const Stream<bool>& isInBuilderMode) = 0;

    // A character that sits or lies stands up first. In `direction`, x is to the right and y forward.
    virtual void StartMoving(Vector2 direction) = 0;
    virtual void ChangeDirection(Vector2 direction) = 0;
    // If a seat or bed is offered at that moment, the character takes it.
    virtual void StopMoving() = 0;

    virtual void ActivateCamera(ICameraController& cameraController) = 0;
    // The character's camera follows `target`, or the character again if `target` is null.
    virtual void SetCameraTarget(Node* target) = 0;
    virtual Vector3 GetCharacterPosition() const = 0;
    virtual Node& GetCharacterTransform() const = 0;
    virtual void GoIntoGame(Vector3 position) = 0;

protected:
    ~IPlayerCharacterEngine() = default;
};
}
