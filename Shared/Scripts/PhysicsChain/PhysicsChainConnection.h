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
// What is seen between two bodies of a chain. Its art has length 1 along its forward axis, and is stretched.
class PhysicsChainJointVisuals final : public Component
{
public:
    void Setup(Node& a, Node& b);
    // Keeps its shape once an end has been destroyed.
    void UpdateShape();

private:
    Ref<Node> _a;
    Ref<Node> _b;
};

// Joins two bodies by a chain of small ones, which it builds as its only children when it starts: "Shared/Chain".
class PhysicsChainConnection final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Builds the chain anew, as long as its ends are apart now.
    void Recalculate();

    void OnStart() override { Recalculate(); }
    void OnLateUpdate() override;

private:
    Body& AddSegment(int index, Vector3 position);
    void Join(Body& segment, Body& other, float reach);
    void AddJointVisuals(Body& from, Body& to);

    Ref<Body> _endBodyA;
    Ref<Body> _endBodyB;
    int _sampleSize = 5; // segments
    Template<Node> _segmentVisualPrefab;
    Template<PhysicsChainJointVisuals> _jointVisualPrefab;
    float _segmentMass = 0.5f;
    float _segmentColliderRadius = 0.01f;
    float _segmentFriction = 0.7f;
    float _segmentBounce = 0;
    float _jointSpring = 3000;

    std::vector<Ref<PhysicsChainJointVisuals>> _jointVisuals;
};
}
