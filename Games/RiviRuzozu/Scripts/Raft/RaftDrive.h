#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"

#include <optional>

namespace Corvalenta
{
class Body;
class CapsuleCollider;
}

namespace Corvalenta::RiviRuzozu
{
class IRaft;
class RaftBehaviour;

// Moves the raft on its node. The raft never turns. The camera leans towards what the raft fires at.
class RaftDrive final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnFixedUpdate() override;
    void OnUpdate() override;
    void OnContactBegin(const Contact& contact) override;

    // The length of `direction` is the share of the full speed. Without a direction the raft glides on.
    void SetMoveInput(std::optional<Vector2> direction) { _moveInput = direction; }
    void SetBaseSpeed(float speed) { _moveSpeed = speed; }
    // The full speed, including the extra speed for each person aboard.
    float MoveSpeed() const;
    Node& CameraTarget() const { return *_cameraTarget; }

private:
    void Row(Vector2 direction);
    // Returns `direction`, or a way past the round shore that stops the raft. Physics alone would not lead it past: a
    // rock settles in a notch of the outline, or meets a side head-on.
    Vector2 PassShore(Vector2 direction);
    bool IsShoreAhead(Vector2 ahead) const;
    Vector2 WayToShore() const;
    void Glide();

    float _moveSpeed = 1;
    float _moveSpeedIncreasePercentagePerCharacter = 5;
    Ref<Body> _rigidbody;
    Ref<Node> _cameraTarget;
    float _cameraOffsetDistance = 3;
    float _cameraOffsetChangeDamping = 1; // seconds that a change takes
    float _cameraOffsetChangeMaxSpeed = 5;

    Ref<RaftBehaviour> _raft;
    std::optional<Vector2> _moveInput;
    bool _moving = false;
    Ref<CapsuleCollider> _shore; // the last one that the raft touched
    double _secondsOfSidestep = 0;
    Vector3 _currentCameraTargetOffset{0}; // the direction of the cannons' targets, or zero
    Vector3 _currentCameraOffsetVelocity{0};
};

// Knows whether an enemy's raft, on the same node, touches the player's.
class PlayerTouchDetector final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnContactBegin(const Contact& contact) override;
    void OnContactEnd(const Contact& contact) override;

    const ReadOnlyProperty<bool>& IsTouchingPlayer() const { return _isTouchingPlayer; }

private:
    // Ends the touch when the player has moved away. `OnContactEnd` alone is not enough: it is not called if the
    // touching piece is shot away.
    Task<> WaitForPlayerToMoveAway(Ref<IRaft> player);

    // A touch ends at the latest when the square of the distance between the rafts has changed by the square of this
    // number.
    float _touchResetThreshold = 1.5f;
    Template<Node> _bumpEffect;

    Property<bool> _isTouchingPlayer{false};
    bool _isWaitingForPlayerToMoveAway = false;
};
}
