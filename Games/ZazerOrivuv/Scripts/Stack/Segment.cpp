/*
 * Colors a segment and plays its break. `Die` picks a target from the direction in which the
 * segment lies, then one sequence moves, turns and shrinks it and finally hides its node. The
 * second class finds the segment that a collider belongs to.
 */
#include "Games/ZazerOrivuv/Scripts/Stack/Segment.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"

namespace Corvalenta::ZazerOrivuv
{
namespace
{
constexpr double FlightSeconds = 1;
}

COMPONENT(Segment, Component, Breakable, Goal, DoNotRecolor, Optional(Rend), _collider, Optional(_rim), _tweenCurve,
          _rotationCurve, _moveCurve)

void Segment::SetMaterial(const Material& material)
{
    if (Rend)
    {
        Rend->SetMaterial(material);
    }
    // Sets the color separately so that the rim gets the tint as well, even without a main
    // renderer.
    SetColor(material.Tint);
}

void Segment::SetColor(Color color)
{
    if (Rend)
    {
        Rend->SetColor(color);
    }
    if (_rim)
    {
        _rim->SetTint(color);
    }
}

void Segment::Die()
{
    // Otherwise the collider would fly along with the piece and could still be hit.
    _collider->SetEnabled(false);
    for (Renderer* part : GetNode().GetAllBelow<Renderer>(Search::All))
    {
        part->SetCastsShadow(false);
    }

    const Vector3 outwards = -GetNode().Forward();
    Vector3 target = GetNode().Position() + 15.0f * outwards + 4.0f * Axis::Up;
    Sequence flight(*this);
    // With the axis at x = 0 and z = 0, a segment that points straight to the front has the target
    // (0, y + 4, -15), which becomes (-14, y - 4, 0).
    if (target.z < 0)
    {
        // A segment at the front would fly into the camera. Let it shrink for a moment and leave to the side instead.
        target = {target.x + (target.x > 0 ? 14 : -14), target.y - 8, 0};
        flight.Append(ScaleTo(*this, 0.3f, 0.1).Eased(Ease::Linear)).Append(ScaleTo(*this, 1, 0.2).Eased(Ease::Linear));
    }
    else
    {
        flight.Append(ScaleTo(*this, 0, FlightSeconds).Eased(_tweenCurve));
    }
    // Inserted at 0, the jump and the turn run beside the scaling and stretch the sequence to one
    // second in both cases. The last shrinking is appended after that, which also removes a front
    // segment that is back at full size.
    flight.Insert(0, JumpTo(*this, target, 1, FlightSeconds).Eased(_moveCurve))
        .Insert(0, LocalRotateTo(*this, RandomTurn(), FlightSeconds).Eased(_rotationCurve))
        .Append(ScaleTo(*this, 0, 0.2))
        .AppendCall([this] { GetNode().SetActive(false); });
}

Vector3 Segment::RandomTurn() const
{
    Random& random = GetRandom();
    // Degrees. The signs decide which end of a range is excluded.
    return Vector3{random.Int(60, 120), -random.Int(-10, 10), -random.Int(-160, 160)};
}

COMPONENT(SegmentCollider, Component, MySegment)

Segment* SegmentCollider::SegmentOf(const Collider& collider)
{
    const auto* link = collider.Get<SegmentCollider>();
    return link ? link->MySegment.Get() : nullptr;
}
}
