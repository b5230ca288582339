/*
 * Builds a row of small bodies between two end bodies and links each to its neighbour, so that
 * physics moves them as a chain. `Recalculate` first removes the previous chain, then creates the
 * segments from end A to end B, with a link and an optional visual piece for each gap. The visual
 * pieces do not take part in the physics: after each update, `OnLateUpdate` stretches them again
 * between the nodes they were set up with.
 */
#include "Shared/Scripts/PhysicsChain/PhysicsChainConnection.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Link.h"
#include "Utils/Scene/Nodes.h"

#include <fmt/format.h>

namespace Corvalenta::Shared
{
REGISTER(PhysicsChainJointVisuals)

void PhysicsChainJointVisuals::Setup(Node& a, Node& b)
{
    _a = a;
    _b = b;
    UpdateShape();
}

void PhysicsChainJointVisuals::UpdateShape()
{
    if (!_a || !_b)
    {
        return;
    }
    Node& node = GetNode();
    const Vector3 way = _b->Position() - _a->Position();
    // The piece sits halfway between the two nodes and faces from `_a` to `_b`. If both are at the
    // same point there is no direction to look in, so the node keeps its rotation.
    node.SetWorldPose(
        {_a->Position() + way * 0.5f, Normalized(way) != Vector3(0) ? LookRotation(way) : node.Rotation()});
    node.SetLocalScale({1, 1, glm::length(way)});
}

COMPONENT(PhysicsChainConnection, Component, Optional(_endBodyA), Optional(_endBodyB), _sampleSize,
          Optional(_segmentVisualPrefab), Optional(_jointVisualPrefab), _segmentMass, _segmentColliderRadius,
          _segmentFriction, _segmentBounce, _jointSpring)

void PhysicsChainConnection::Recalculate()
{
    // The references are dropped together with the children they point to, because `Recalculate`
    // may run again at any time.
    _jointVisuals.clear();
    Utils::DestroyChildren(GetNode());
    // At least one segment is needed: the last link below is added to `previous`, which would
    // otherwise still be end body A.
    if (!_endBodyA || !_endBodyB || _sampleSize < 1)
    {
        return;
    }
    const Vector3 start = _endBodyA->GetNode().Position();
    // There is one more gap than there are segments. With 5 segments and ends 6 apart, each step
    // is 1 long and the segments lie at 1, 2, 3, 4 and 5 from the start.
    const Vector3 step = (_endBodyB->GetNode().Position() - start) / (static_cast<float>(_sampleSize) + 1);
    Body* previous = _endBodyA.Get();
    for (int i = 0; i < _sampleSize; ++i)
    {
        Body& segment = AddSegment(i, start + step * static_cast<float>(i + 1));
        Join(segment, *previous, glm::length(step));
        AddJointVisuals(*previous, segment);
        previous = &segment;
    }
    // Closes the last gap. The last segment thus carries two links, and the end bodies get none of
    // their own.
    Join(*previous, *_endBodyB, glm::length(step));
    AddJointVisuals(*previous, *_endBodyB);
}

void PhysicsChainConnection::OnLateUpdate()
{
    for (const auto& visuals : _jointVisuals)
    {
        // A piece may have been destroyed since the chain was built.
        if (visuals)
        {
            visuals->UpdateShape();
        }
    }
}

Body& PhysicsChainConnection::AddSegment(int index, Vector3 position)
{
    Node& node = Node::Create(fmt::format("Element ({})", index), &GetNode());
    node.SetPosition(position);
    if (_segmentVisualPrefab)
    {
        _segmentVisualPrefab.Instantiate(node);
    }
    Body& body = node.Add<Body>();
    BodySettings settings = body.Settings();
    settings.Mass = _segmentMass;
    settings.Friction = _segmentFriction;
    settings.Bounce = _segmentBounce;
    body.SetSettings(settings);
    node.Add<SphereCollider>().SetShape({.Radius = _segmentColliderRadius});
    return body;
}

void PhysicsChainConnection::Join(Body& segment, Body& other, float reach)
{
    Link& link = segment.GetNode().Add<Link>();
    link.SetReach(Vector3(reach));
    // Without a spring the links are as good as rigid.
    link.SetSpring(_jointSpring > 0 ? _jointSpring : 1e9f);
    link.SetLockingRotation(false);
    link.SetOther(&other);
}

void PhysicsChainConnection::AddJointVisuals(Body& from, Body& to)
{
    if (_jointVisualPrefab)
    {
        PhysicsChainJointVisuals& visuals = _jointVisualPrefab.Instantiate(GetNode());
        visuals.Setup(from.GetNode(), to.GetNode());
        _jointVisuals.emplace_back(visuals);
    }
}
}
