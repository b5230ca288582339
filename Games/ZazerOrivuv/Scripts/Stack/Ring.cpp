/*
 * Passes the break and the color of a ring on to its segments, which it gathers on creation and
 * links back to itself.
 */
#include "Games/ZazerOrivuv/Scripts/Stack/Ring.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/ZazerOrivuv/Scripts/Stack/Segment.h"

namespace Corvalenta::ZazerOrivuv
{
REGISTER(Ring)

void Ring::OnCreated()
{
    for (Segment* segment : GetNode().GetAllBelow<Segment>(Search::All))
    {
        segment->Ring = *this;
        _segments.emplace_back(*segment);
    }
}

void Ring::Die()
{
    // There is no check for an earlier death, so callers test `Dead` first; a second call would
    // start the flight again.
    _isDead = true;
    for (const Ref<Segment>& segment : _segments)
    {
        segment->Die();
    }
}

void Ring::SetHardColor(Color color)
{
    for (const Ref<Segment>& segment : _segments)
    {
        if (!segment->Breakable)
        {
            segment->SetColor(color);
        }
    }
}

Tween Ring::Punch(Vector3 strength, double seconds, int vibration, float elasticity)
{
    // A punch that was cut short leaves the ring at some other size, and the next one would start
    // from there.
    GetNode().SetLocalScale(1);
    _punch = PunchScale(*this, strength, seconds, vibration, elasticity);
    return _punch.Get();
}
}
