#pragma once

#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Math/Curve.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::ZazerOrivuv
{
class Ring;

// A piece of a ring. The origin of its node is on the axis of the stack, at the height of the segment's upper side. The
// segment lies in the direction of the node's -z.
class Segment final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetMaterial(const Material& material);
    void SetColor(Color color);
    // Disables its collider at once, lets the segment fly away, and hides it after 1.2 seconds.
    void Die();

    bool Breakable = true;
    bool Goal = false;
    bool DoNotRecolor = false;
    Ref<ZazerOrivuv::Ring> Ring;
    Ref<MeshRenderer> Rend;

private:
    Vector3 RandomTurn() const;

    Ref<Collider> _collider;
    Ref<Renderer> _rim; // petals or points that get the segment's color
    // How a broken segment shrinks, turns and flies away.
    Curve _tweenCurve;
    Curve _rotationCurve;
    Curve _moveCurve;
};

// Leads from a collider to its segment. Belongs on the node of each collider in the segments' physics layer.
class SegmentCollider final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Null for a collider that belongs to no segment.
    static Segment* SegmentOf(const Collider& collider);

    Ref<Segment> MySegment;
};
}
