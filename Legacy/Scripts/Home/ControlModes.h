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
// The walker of the free-look mode, who is sent to places and whom the manager's character follows.
class Character final : public Component
{
public:
    using Companions = WithCompanions<NavigationAgent>;
    static constexpr float DefaultStoppingDistance = 100; // stands for the one of the walker

    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override;
    void OnUpdate() override;

    void MoveToTarget(Vector3 target, float stoppingDistance = DefaultStoppingDistance);
    // Shown or not.
    void Warp(Vector3 position);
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

// How the player gets about: by the joystick, or looking around freely while a walker takes his place.
class ControlModes final : public Component
{
public:
    static constexpr int UpdateOrder = -2;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    void ButtonSwitchMode();
    void ButtonToggleMoveObjects();
    bool LetsItemsMove() const { return _freelookMode || _moveObjectsInJoystickMode; }
    // Looking around, and the camera was not dragged by the finger that is down.
    bool TakesTaps() const { return _freelookMode && !_moveCamera && !_hasPanned; }
    // While an item is held the camera is not dragged.
    void SetHolding(bool isHolding);
    // Only ever in joystick mode.
    void ShowJoystick(bool isShown) const;
    // Panning and zooming of its own, for a scene that asks for it.
    void MoveCamera();

    Character& Walker() const { return *_character; }
    Node& PlayerNode() const { return *_player; }
    // Of the character or the player, whoever is shown.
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
    Ref<CameraDrag> _cameraPivot;
    Ref<Node> _curvePivot;
    float _clampMin = -2;
    float _clampMax = 40;
    bool _useFreelookCamera = false;
    bool _moveCharacterInFreelook = false;
    float _moveTreshold = 0.1f;
    Ref<Node> _cameraZoomTransform;

    Vector3 _curvePivotOrgPos{0};
    bool _pivotOrgPos = true; // it rests
    TweenSlot _pivotReturn;
    bool _hasPanned = false;
    bool _moveCamera = false;
    Vector3 _prevousHit{0};
    Vector3 _dummypoint{0};
    float _zoom = 0;
    float _scroll = 0; // notches of the wheel in this frame
};
}
