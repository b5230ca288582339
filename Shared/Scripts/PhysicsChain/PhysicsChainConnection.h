#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta
{
class Body;
}

namespace Corvalenta::Shared
{
// The visible piece between two bodies of a chain. Its model must have length 1 along the forward axis, and is
// stretched to the distance between the bodies.
class PhysicsChainJointVisuals final : public Component
{
public:
    void Setup(Node& a, Node& b);
    // Does nothing once one of the two bodies has been destroyed.
    void UpdateShape();

private:
    Ref<Node> _a;
    Ref<Node> _b;
};

// Joins two bodies by a chain of small bodies. They are created at the start, and replace all children of this node.
// The template is "Shared/Chain".
class PhysicsChainConnection final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Builds the chain again, as long as the current distance between its two ends.
    void Recalculate();

    void OnStart() override { Recalculate(); }
    void OnLateUpdate() override;

private:
    Body& AddSegment(int index, Vector3 position);
    void Join(Body& segment, Body& other, float reach);
    void AddJointVisuals(Body& from, Body& to);

    Ref<Body> _endBodyA;
    Ref<Body> _endBodyB;
    int _sampleSize = 5; // number of small bodies in the chain
    Template<Node> _segmentVisualPrefab;
    Template<PhysicsChainJointVisuals> _jointVisualPrefab;
    float _segmentMass = 0.5f;
    float _segmentColliderRadius = 0.01f;
    float _segmentFriction = 0.7f;
    float _segmentBounce = 0;
    float _jointSpring = 3000; // 0 makes the links as good as rigid

    std::vector<Ref<PhysicsChainJointVisuals>> _jointVisuals;
};
}
