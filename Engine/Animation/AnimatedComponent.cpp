/*
 * Connects a component that plays clips to the system that runs it each frame, and passes clip
 * events on to game code. Enabling adds the component and animates it once with the elapsed time
 * left out; disabling removes it. A derived class hands its collected events to `Tell`, which
 * calls the handlers on the node before it raises `ClipEventMet`.
 */
#include "Engine/Animation/AnimatedComponent.h"

#include "Engine/Animation/AnimatedPose.h"
#include "Engine/Animation/AnimationSystem.h"
#include "Engine/Fields/Fields.h"

#include <utility>

namespace Corvalenta
{
namespace
{
constexpr bool SkipsTime = true; // leaves out the time since the last call of `Animate`
}

DERIVED_FIELDS(AnimatedComponent, Component, _speed, _timeBase)

AnimatedComponent::AnimatedComponent() : _pose(std::make_unique<AnimatedPose>()) {}

AnimatedComponent::~AnimatedComponent() = default;

void AnimatedComponent::OnEnabled()
{
    AnimationSystem::Current().Add(*this);
    Animate(SkipsTime);
}

void AnimatedComponent::OnDisabled()
{
    AnimationSystem::Current().Remove(*this);
}

void AnimatedComponent::SetTimeBase(TimeBase timeBase)
{
    // The new clock is stored before `Animate` runs, so `Now` already reads it there.
    if (std::exchange(_timeBase, timeBase) != timeBase && IsActive())
    {
        // The two clocks show different times: what lies between them has not passed.
        Animate(SkipsTime);
    }
}

double AnimatedComponent::Now() const
{
    return Engine::Current().GetClock().Now(_timeBase);
}

void AnimatedComponent::Tell(const std::vector<const ClipEvent*>& events, const std::function<bool()>& goesOn)
{
    for (const ClipEvent* event : events)
    {
        for (const Ref<IClipEventHandler> handler : GetNode().GetAll<IClipEventHandler>())
        {
            // An earlier handler may have destroyed this one or ended the clip, so both are asked
            // before each call.
            if (handler && goesOn())
            {
                Tell(*handler, *event);
            }
        }
        if (!goesOn())
        {
            return;
        }
        ClipEventMet.Raise(*event);
    }
}

void AnimatedComponent::Tell(IClipEventHandler& handler, const ClipEvent& event) const
{
    // A handler that throws is logged, and the others still get the event.
    try
    {
        handler.OnClipEvent(event);
    }
    catch (...)
    {
        LogException(std::current_exception(), Describe());
    }
}
}
