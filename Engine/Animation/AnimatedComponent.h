#pragma once

#include "Engine/Animation/AnimationClip.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Waits.h"

#include <memory>

namespace Corvalenta
{
class AnimatedPose;

// Implemented by components that want to be told of the clip events of their node's animator or clip player.
class IClipEventHandler
{
public:
    virtual void OnClipEvent(const ClipEvent& event) = 0;

protected:
    ~IClipEventHandler() = default;
};

// Base of the components that play clips. It has a speed and a clock, and reports the events of the clips.
class AnimatedComponent : public Component
{
public:
    // Raised for each clip event, after the handlers on the node have been called.
    Event<ClipEvent> ClipEventMet;

    // A negative speed plays backwards; at 0 the clip stands still.
    float Speed() const { return _speed; }
    void SetSpeed(float speed) { _speed = speed; }
    TimeBase GetTimeBase() const { return _timeBase; }
    void SetTimeBase(TimeBase timeBase);

    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    AnimatedComponent();
    ~AnimatedComponent() override;

    AnimatedPose& GetPose() const { return *_pose; }
    double Now() const;
    // Reports the events in order, for as long as `goesOn` returns true: a handler may end or change what is played.
    void Tell(const std::vector<const ClipEvent*>& events, const std::function<bool()>& goesOn);

private:
    friend class AnimationSystem;

    // Plays on. Called once per frame, and with `skipsTime` when the component is enabled or is given another clock:
    // the time since the last call is then left out.
    virtual void Animate(bool skipsTime) = 0;
    void Tell(IClipEventHandler& handler, const ClipEvent& event) const;

    float _speed = 1;
    TimeBase _timeBase = TimeBase::Scaled;

    std::unique_ptr<AnimatedPose> _pose;
};
}
