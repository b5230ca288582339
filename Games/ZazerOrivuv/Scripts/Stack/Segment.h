#pragma once

#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Math/Curve.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::ZazerOrivuv
{
class Ring;

// A piece of a ring. Its origin is on the stack's axis at the height of its top, and it lies along its own -z.
class Segment final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetMaterial(const Material& material);
    void SetColor(Color color);
    // Stops touching anything at once, flies off, and is hidden 1.2 seconds later.
    void Die();

    bool Breakable = true;
    bool Goal = false;
    bool DoNotRecolor = false;
    Ref<ZazerOrivuv::Ring> Ring;
    Ref<MeshRenderer> Rend;

private:
    Vector3 RandomTurn() const;

    Ref<Collider> _collider;
    Ref<Renderer> _rim; // petals or points that take the segment's color
    Curve _tweenCurve;
    Curve _rotationCurve;
    Curve _moveCurve;
};

// Beside every collider of the segments' layer.
class SegmentCollider final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Null for a collider that belongs to no segment.
    static Segment* SegmentOf(const Collider& collider);

    Ref<Segment> MySegment;
};
}
