#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/Tween.h"

// Small things for whoever builds a scene.
namespace Corvalenta::DodorEvovuv
{
// Its children are stretches of scenery, end to end along z. One that the camera has left behind moves to the front,
// so that a level of any length costs the same.
class EndlessScenery final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnLateUpdate() override;

private:
    Ref<Node> _camera;
    float _tileLength = 24; // each begins at its node
};

// Lets the block of its node flinch at every hit.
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

// Remembers where its node last had ground below it, and tells when it has fallen off.
class PlayerGroundDetection final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    void ResetToLastSafePosition() { GetNode().SetPosition(_lastSafePosition); }

    // In every frame in which it is too low.
    Event<PlayerGroundDetection*> OnFallingOff;

private:
    void RememberSafePosition();

    float _maxFallDistance = 4;
    Vector3 _lastSafePosition{0};
};

// Logs where its node is, in every frame.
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
