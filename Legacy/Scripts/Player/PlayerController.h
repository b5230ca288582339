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

// Moves the player. Depending on `_automove`, the player walks where the joystick points, or runs forward by itself
// while a finger moves it sideways. The visible character belongs to the `Manager`.
class PlayerController final : public SingletonBehaviour<PlayerController>
{
public:
    using Companions = WithCompanions<Body>;

    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override;
    void OnStart() override { Initialize().Forget(); }
    void OnUpdate() override;

    // Enables movement after a short moment, unless `_manualEnable` is set. Before that, and after
    // `SetInitialized(false)`, the body only keeps the velocity that it has.
    Task<> Initialize();
    void SetInitialized(bool isInitialized) { _initialized = isInitialized; }

    // Whether the player is told to walk, even if something stands in his way.
    bool IsWalking() const { return _isWalking; }
    bool IsBoosting() const { return _boosting; }
    void SetBoosting(bool isBoosting) { _boosting = isBoosting; }
    void Stop() { _moveSpeed = 0; } // for good

    void IncreaseSensitivity() { ChangeSensitivity(0.1f); }
    void DecreaseSensitivity() { ChangeSensitivity(-0.1f); }

private:
    void FollowJoystick();
    void GoAhead();
    void MovePicture(float direction);
    void ShowMoving(bool isMoving);
    void SetHorizontalVelocity(Vector3 velocity);
    void SetFriction(float friction);
    void ChangeSensitivity(float change);
    void ShowSensitivity();

    Ref<Animator> _animator;
    float _moveSpeed = 5;     // units per second
    float _boostPower = 0.1f; // speed while boosting, which no game uses at present; slower than walking
    bool _automove = false;
    bool _rotate = false;          // with `_automove`, a finger turns the player instead of moving it sideways
    float _rotateSpeed = 10;       // degrees per ten pixels of the finger's way
    Ref<Animator> _playerAnimator; // animates a flat picture of the player, if there is one
    Ref<DragTranslate> _dragTarget;
    Ref<Text> _sensitivityText;
    bool _manualEnable = false; // movement starts only when somebody calls `SetInitialized(true)`
    Ref<Node> _characterSlot;   // the place of the character; if missing, this node

    Ref<Body> _rigidbody;
    Ref<CharacterVisuals> _cv;
    bool _initialized = false;
    bool _isWalking = false;
    bool _boosting = false;
};
}
