#pragma once

#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Scene/Component.h"
#include "Shared/Scripts/PlayerCharacter/CharacterInterActionPoint.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterEngine.h"
#include "Shared/Scripts/PlayerCharacter/NearbyInteractionPoints.h"

#include <optional>

namespace Corvalenta
{
class Body;
class VirtualCamera;
}

namespace Corvalenta::Application
{
class PlayerCharacterVisuals;
}

namespace Corvalenta::Shared
{
class CollisionHandlerBehaviour;
class WaypointGuideCompass;

// Belongs on the root of the template "Shared/PlayerCharacter", which does not move: the character is a child of it.
// The character walks along this node's axes but turns relative to the camera, so a scene must rotate this node by the
// yaw of its follow camera. The character hops onto colliders that are tagged "Climbable".
class PlayerCharacterEngine final : public Component, public IPlayerCharacterEngine
{
public:
    void Fields(FieldVisitor& visit) override;

    IWaypointGuideCompass& GetWaypointGuideCompass() const override;
    const ReadOnlyProperty<Ref<ICharacterInterActionPoint>>& CurrentInteractionPoint() const override
    {
        return _currentInteractionPoint;
    }
    Application::ICharacterVisuals& GetPlayerCharacterVisuals() const override;
    void Setup(Vector3 startingPosition, ICameraController& cameraController,
               const Stream<bool>& isInBuilderMode) override;
    void StartMoving(Vector2 direction) override;
    void ChangeDirection(Vector2 direction) override { _currentDirection = direction; }
    void StopMoving() override;
    void ActivateCamera(ICameraController& cameraController) override;
    void SetCameraTarget(Node* target) override;
    Vector3 GetCharacterPosition() const override { return GetCharacterTransform().Position(); }
    Node& GetCharacterTransform() const override;
    void GoIntoGame(Vector3 position) override;

    void AddInteractionPoint(CharacterInterActionPoint& point);
    void RemoveInteractionPoint(CharacterInterActionPoint& point) { _nearbyPoints.Remove(point); }

    // For developers, who call them from code of their own: move the camera nearer or further away.
    void CHEAT_ZoomIn() { Zoom(-_zoomOffset); }
    void CHEAT_ZoomOut() { Zoom(_zoomOffset); }

    void OnUpdate() override;
    void OnFixedUpdate() override;

private:
    void InteractWith(CharacterInterActionPoint& point);
    void StandUp();
    void LeaveLostSeat();
    void Apply(const Ref<VirtualCamera>& camera) const;
    float CameraYaw() const;
    // The height in the world of a ledge ahead onto which the character can hop. Empty if there is none.
    std::optional<float> FindLedgeHeight() const;
    Task<> Hop(float ledgeHeight);
    void Zoom(Vector3 offset);

    Ref<Application::PlayerCharacterVisuals> _characterVisuals;
    Ref<CollisionHandlerBehaviour> _collisionHandler;
    Ref<Body> _characterRigidbody;
    float _moveSpeed = 5; // units per second
    Ref<VirtualCamera> _followCharacterCamera;
    Ref<VirtualCamera> _characterFocusCamera; // used while the character sits or lies
    Ref<WaypointGuideCompass> _waypointGuideCompass;
    float _jumpDetectionOffset = 1; // how far ahead of the character a ledge is looked for
    float _maxJumpHeight = 3;       // of a ledge above the character's feet
    LayerMask _jumpLayer = AllLayers;
    Vector3 _zoomOffset{0};

    bool _readyToJump = true;
    bool _isMoving = false;
    bool _isInBuilderMode = false;
    std::optional<TakenSeat> _seat; // while the character sits or lies
    Vector3 _placeBeforeSeat{0};
    Vector2 _currentDirection{0};
    Ref<ICameraController> _cameraController;
    NearbyInteractionPoints _nearbyPoints;
    Property<Ref<ICharacterInterActionPoint>> _currentInteractionPoint;
};
}
