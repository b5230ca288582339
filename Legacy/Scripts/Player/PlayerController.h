#pragma once

#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

namespace Corvalenta
{
class Animator;
class Body;
class Text;
}

namespace Corvalenta::Legacy
{
class CharacterVisuals;
class DragTranslate;

// The player goes where the joystick points, or ahead by itself while a finger leads it aside. The manager lends it its
// character.
class PlayerController final : public SingletonBehaviour<PlayerController>
{
public:
    using Companions = WithCompanions<Body>;

    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override;
    void OnStart() override { Initialize().Forget(); }
    void OnUpdate() override;

    // Lets it go after a moment. Until then, and whenever somebody takes that back, it does nothing.
    Task<> Initialize();
    void SetInitialized(bool isInitialized) { _initialized = isInitialized; }

    bool IsBoosting() const { return _boosting; }
    void SetBoosting(bool isBoosting) { _boosting = isBoosting; }
    void Stop() { _moveSpeed = 0; }

    void IncreaseSensitivity() { ChangeSensitivity(0.1f); }
    void DecreaseSensitivity() { ChangeSensitivity(-0.1f); }

private:
    void FollowJoystick();
    void GoAhead();
    void MovePicture(float direction);
    void ShowMoving(bool isMoving);
    void SetHorizontalVelocity(Vector3 velocity);
    void ChangeSensitivity(float change);
    void ShowSensitivity();

    Ref<Animator> _animator;
    float _moveSpeed = 5;
    float _boostPower = 0.1f;
    bool _automove = false;
    bool _rotate = false; // a finger turns the player instead of moving it aside
    float _rotateSpeed = 10;
    Ref<Animator> _playerAnimator; // of a flat picture of the player
    Ref<DragTranslate> _dragTarget;
    Ref<Text> _sensitivityText;
    bool _manualEnable = false; // somebody else lets it go
    Ref<Node> _characterSlot;   // left out: the own node

    Ref<Body> _rigidbody;
    Ref<CharacterVisuals> _cv;
    bool _initialized = false;
    bool _boosting = false;
};
}
