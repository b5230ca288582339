/*
 * Recycles scenery behind the camera, punches a block's model when it takes damage, tracks the
 * last ground under a node and reports a fall, logs a position, and destroys a chosen node on
 * request. The components share no state and work on their own node or on the nodes in their
 * fields.
 */
#include "Games/DodorEvovuv/Scripts/Effects/SceneBehaviours.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/DodorEvovuv/Scripts/Levels/Block.h"
#include "Legacy/Scripts/Foundation/Layers.h"

namespace Corvalenta::DodorEvovuv
{
namespace
{
constexpr Vector3 FlinchPunch{0.1f, -0.14f, 0.1f}; // wider and lower for a moment
constexpr double SecondsBetweenGroundChecks = 0.5;
}

COMPONENT(EndlessScenery, Component, _camera, _tileLength)

void EndlessScenery::OnLateUpdate()
{
    // With tiles at 0, 24, 48 and 72 the row is 96 long, so the tile at 0 lands at 96, right
    // behind the last one.
    const float wholeLength = _tileLength * static_cast<float>(GetNode().ChildCount());
    for (Node* tile : GetNode().Children())
    {
        if (tile->Position().z + _tileLength < _camera->Position().z)
        {
            tile->SetPosition(tile->Position() + Axis::Forward * wholeLength);
        }
    }
}

COMPONENT(BlockFlinch, Component, _model)

void BlockFlinch::OnCreated()
{
    if (const auto* const block = Get<Block>())
    {
        block->onDamaged.Subscribe(this, &BlockFlinch::Flinch);
    }
}

void BlockFlinch::Flinch()
{
    // Hits during a running punch are dropped, so that no punch starts from a scale that is
    // already distorted.
    if (!_punch.IsActive())
    {
        _punch = PunchScale(*_model, FlinchPunch, 0.16, /*vibration=*/1, /*elasticity=*/0.2f);
    }
}

COMPONENT(PlayerGroundDetection, Component, _maxFallDistance)

void PlayerGroundDetection::OnStart()
{
    constexpr int endlessly = -1;
    Repeat(*this, SecondsBetweenGroundChecks, endlessly, [this] { RememberSafePosition(); });
}

void PlayerGroundDetection::RememberSafePosition()
{
    constexpr float startHeight = 2; // above the node
    const Ray fromAbove{GetNode().Position() + Axis::Up * startHeight, -Axis::Up};
    // The ray starts 2 above the node and is 3 long, so it finds ground down to 1 below the node.
    // Without a hit the older position stays.
    if (const auto hit =
            Physics::Current().Raycast(fromAbove, /*maxDistance=*/3, {Legacy::MaskOf(Legacy::GroundLayer)}))
    {
        _lastSafePosition = hit->Point;
    }
}

void PlayerGroundDetection::OnUpdate()
{
    if (GetNode().Position().y < -_maxFallDistance)
    {
        OnFallingOff.Raise(this);
    }
}

REGISTER(DebugTransformPosition)

void DebugTransformPosition::OnUpdate()
{
    const Vector3 place = GetNode().Position();
    LogInfo("({:.2f}, {:.2f}, {:.2f})", place.x, place.y, place.z);
}

COMPONENT(DestroyTargetGameObject, Component, _target)

void DestroyTargetGameObject::DestroyTarget()
{
    if (_target)
    {
        Destroy(*_target);
    }
}
}
