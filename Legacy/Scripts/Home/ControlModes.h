#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta
{
class Animator;
class Button;
class CameraDrag;
class NavigationAgent;
class Text;
class VirtualCamera;
}

namespace Corvalenta::Legacy
{
class CharacterVisuals;
}

namespace Corvalenta::Legacy::Home
{
// The walker of the free-look mode. It walks to the places that the player taps, and the manager's character follows
// it.
class Character final : public Component
{
public:
    using Companions = WithCompanions<NavigationAgent>;
    static constexpr float DefaultStoppingDistance = 100; // means "use `_defaultStoppingDistance`"

    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override;
    void OnUpdate() override;

    void MoveToTarget(Vector3 target, float stoppingDistance = DefaultStoppingDistance);
    // Works while the walker is hidden too.
    void Warp(Vector3 position);
    // Must be called in every frame: each call turns the walker a little further.
    void FaceTarget(Vector3 target);
    void FaceTargetImmediate(Vector3 target);

private:
    void SetReferences();
    void ShowMoving(bool isMoving);

    Ref<Animator> _animator;
    Ref<Node> _rotator;
    float _defaultStoppingDistance = 2;
    Ref<CharacterVisuals> _cv;
};

// The two ways to move on the plot: in joystick mode the player steers the character, and in free-look mode the player
// moves the camera and sends a walker to places.
class ControlModes final : public Component
{
public:
    static constexpr int UpdateOrder = -2; // runs before `ItemPlacer`, which asks `TakesTaps`

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    void ButtonSwitchMode();
    void ButtonToggleMoveObjects();
    bool LetsItemsMove() const { return _freelookMode || _moveObjectsInJoystickMode; }
    // True in free-look mode, unless the finger on the screen has dragged the camera.
    bool TakesTaps() const { return _freelookMode && !_moveCamera && !_hasPanned; }
    // While the player holds an item, dragging does not move the camera.
    void SetHolding(bool isHolding);
    // Has no effect in free-look mode.
    void ShowJoystick(bool isShown) const;
    // Pans and zooms the camera, if the scene sets `_useFreelookCamera`.
    void MoveCamera();

    Character& Walker() const { return *_character; }
    Node& PlayerNode() const { return *_player; }
    // The position of the walker or of the player, depending on the mode.
    Vector3 Position() const;
    void Warp(Vector3 position) const;

private:
    void SetupJoystickMode();
    void SetupFreelookMode();
    void EnableFreeLook();
    void MoveCurvePivot();
    void Pan();

    bool _freelookMode = false;
    bool _moveObjectsInJoystickMode = false;
    Ref<Node> _player;
    Ref<Character> _character;
    Ref<Node> _moveJoystick;
    Ref<Text> _modeText;
    Ref<Text> _moveModeText;
    Ref<Button> _buttonMoveObjects;
    Ref<VirtualCamera> _freeLookCamera;
    Ref<CameraDrag> _cameraPivot; // the middle of the free-look camera's view
    Ref<Node> _curvePivot;        // where the bent world is level; comes closer as the free-look camera zooms in
    float _clampMin = -2;         // the least and the most by which `_curvePivot` comes closer
    float _clampMax = 40;
    bool _useFreelookCamera = false;       // whether `MoveCamera` does anything
    bool _moveCharacterInFreelook = false; // whether the walker follows the camera when `MoveCamera` pans
    float _moveTreshold = 0.1f;            // how far a finger must drag the ground before `MoveCamera` pans
    Ref<Node> _cameraZoomTransform;        // moved by the mouse wheel

    Vector3 _curvePivotOrgPos{0};
    bool _pivotOrgPos = true; // true while the pivot is at its original place
    TweenSlot _pivotReturn;
    bool _hasPanned = false;  // whether `CameraDrag` has moved the camera since the last press
    bool _moveCamera = false; // whether `MoveCamera` is panning
    Vector3 _prevousHit{0};   // the point of the ground that the finger holds
    Vector3 _dummypoint{0};   // where the camera's pivot would be without `_moveTreshold`
    float _zoom = 0;          // how far the mouse wheel has moved `_cameraZoomTransform` forward
    float _scroll = 0;        // movement of the mouse wheel since the last `MoveCamera`, in notches
};
}
