#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/Tween.h"

// This file holds small components that scenes may use. The game itself uses only `EndlessScenery` and `BlockFlinch`.
namespace Corvalenta::DodorEvovuv
{
// Keeps scenery around the camera. The children of the node are pieces of scenery, end to end along z. A piece that the
// camera has left behind moves to the front, so that a level of any length needs only a few pieces.
class EndlessScenery final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnLateUpdate() override;

private:
    Ref<Node> _camera;
    float _tileLength = 24; // length of each piece, which begins at its node
};

// Lets the block on the same node flinch when it is hit.
class BlockFlinch final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    void Flinch();

    Ref<Node> _model;
    Tween _punch;
};

// Remembers where its node last had ground below it, and reports when the node has fallen off.
class PlayerGroundDetection final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    void ResetToLastSafePosition() { GetNode().SetPosition(_lastSafePosition); }

    // Raised in every frame while the node is too low.
    Event<PlayerGroundDetection*> OnFallingOff;

private:
    void RememberSafePosition();

    float _maxFallDistance = 4; // below the height 0 of the world
    Vector3 _lastSafePosition{0};
};

// Logs the position of its node in every frame.
class DebugTransformPosition final : public Component
{
public:
    void OnUpdate() override;
};

class DestroyTargetGameObject final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void DestroyTarget();

private:
    Ref<Node> _target;
};
}
