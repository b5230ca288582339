/*
 * Empties lanes of a group at random, places the group on the spline of the track above it, and
 * handles contacts with boosts and obstacles. At the start, lanes are emptied first, then the
 * group moves if it has a share. Each move first calls `GetSpline`, which prepares the projector,
 * and then makes the node its target before a share is read or set.
 */
#include "Games/ZiruvAridi/Scripts/Track/SlideObjects.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Splines/SplineProjector.h"
#include "Engine/Tasks/Waits.h"
#include "Games/ZiruvAridi/Scripts/Racers/Slider.h"
#include "Games/ZiruvAridi/Scripts/Track/SlideTrack.h"

#include <algorithm>

namespace Corvalenta::ZiruvAridi
{
COMPONENT(SlideObjectSlot, Component, Optional(SlotObject))
COMPONENT(SlideObject, Component, Optional(_splineProjector), _npcAvoidsObjects, _useOneRandomObject,
          _removeOneRandomObject, SlidePositionPercent, ObjectSlots, Optional(MyTrack))
COMPONENT(SlideObstacle, Component, Optional(_deathPaticles))
COMPONENT(ColliderEvents, Component, _goalArea, _failArea, _finalJumpAproach)
REGISTER(SlideSpeedBoost)
REGISTER(SlideJumpPad)
REGISTER(ZiruvAridiCollectableStar)

void SlideObject::OnStart()
{
    const int count = static_cast<int>(ObjectSlots.size());
    if (_useOneRandomObject && count > 0)
    {
        // With four lanes and `kept` at 2, lanes 0, 1 and 3 are emptied.
        const int kept = GetRandom().Int(0, count);
        for (int i = 0; i < count; ++i)
        {
            if (i != kept)
            {
                EmptySlot(i);
            }
        }
    }
    if (_removeOneRandomObject && count > 0)
    {
        EmptySlot(GetRandom().Int(0, count));
    }
    // A share of 0 leaves the group where it stands. Calling `SetToPercent` regardless would snap
    // it to the track.
    if (SlidePositionPercent != 0)
    {
        SetToPercent();
    }
}

void SlideObject::EmptySlot(int index)
{
    const Ref<SlideObjectSlot>& slot = ObjectSlots[static_cast<std::size_t>(index)];
    // A missing slot or object is only logged, so a gap in the data does not stop the other lanes
    // from being handled.
    if (!slot)
    {
        LogWarning("Object with name {} had null ObjectSlots at index {}", GetNode().Name(), index);
    }
    else if (!slot->SlotObject)
    {
        LogWarning("Object with name {} had null SlotObject at index {}", GetNode().Name(), index);
    }
    else
    {
        Destroy(*slot->SlotObject);
    }
}

SlideObjectSlot* SlideObject::GetFreeSlot() const
{
    // Null entries are skipped before their `SlotObject` is looked at.
    const auto free = std::ranges::find_if(ObjectSlots, [](const auto& slot) { return slot && !slot->SlotObject; });
    return free != ObjectSlots.end() ? free->Get() : nullptr;
}

SlideTrack* SlideObject::FindParentTrack(const Node& child)
{
    // The parent is asked, so a track on `child` itself does not count. A node without a parent
    // has no track.
    return child.Parent() ? child.Parent()->GetAbove<SlideTrack>(Search::All) : nullptr;
}

bool SlideObject::GetSpline()
{
    if (!_splineProjector)
    {
        _splineProjector = GetNode().GetOrAdd<SplineProjector>();
    }
    const SlideTrack* const track = FindParentTrack(GetNode());
    // Set even without a track, so that the projector does not keep the spline of a former parent.
    _splineProjector->SetSpline(track ? &track->SlideSpline() : nullptr);
    if (!track)
    {
        LogInfo("No slide found, move object under track!");
    }
    return track != nullptr;
}

void SlideObject::SnapToSlide()
{
    if (GetSpline())
    {
        _splineProjector->SetTarget(&GetNode());
        // Storing the share gives the group a place, which later calls of `SetToPercent` return to
        // unless it is 0.
        SlidePositionPercent = _splineProjector->Share();
    }
}

void SlideObject::SetToPercent()
{
    if (SlidePositionPercent == 0)
    {
        SnapToSlide();
    }
    else if (GetSpline())
    {
        _splineProjector->SetTarget(&GetNode());
        _splineProjector->SetShare(static_cast<float>(SlidePositionPercent));
    }
}

void SlideObject::SetAllToPercent()
{
    for (Node* const root : GetNode().GetScene().Roots())
    {
        for (SlideObject* const group : root->GetAllBelow<SlideObject>(Search::Active))
        {
            // Groups are chosen by `MyTrack`, but each is then placed on the track found above its
            // own node.
            if (group->MyTrack == MyTrack)
            {
                group->SetToPercent();
            }
        }
    }
}

Task<> SlideObject::SetToPercentFrameDelayed(CancellationToken ct)
{
    co_await NextFrame();
    SetToPercent();
    co_await NextFrame();
    SetToPercent();
}

bool SlideSpeedBoost::TriggerWith(Slider& slider)
{
    // Counted before this contact is added, so a racer's first contact returns false and later
    // ones true. Entries are not removed.
    const bool isKnown = std::ranges::count(_triggeredList, &slider, &Ref<Slider>::Get) > 0;
    _triggeredList.emplace_back(slider);
    return isKnown;
}

void SlideObstacle::Die()
{
    // The node is deactivated, not destroyed. Without an emitter, nothing else happens.
    GetNode().SetActive(false);
    if (_deathPaticles)
    {
        _deathPaticles->LetGo();
        _deathPaticles->GetNode().SetActive(true);
    }
}
}
