#pragma once

#include "Engine/Animation/AnimationClip.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Waits.h"

#include <memory>

namespace Corvalenta
{
class AnimatedPose;

// A component that hears the clip events of its own node's animator or clip player.
class IClipEventHandler
{
public:
    virtual void OnClipEvent(const ClipEvent& event) = 0;

protected:
    ~IClipEventHandler() = default;
};

// What plays clips: has a speed and a clock, and passes on the events of its clips.
class AnimatedComponent : public Component
{
public:
    // Raised after the components of the node were told.
    Event<ClipEvent> ClipEventMet;

    // Negative plays backwards; 0 stands still.
    float Speed() const { return _speed; }
    void SetSpeed(float speed) { _speed = speed; }
    TimeBase GetTimeBase() const { return _timeBase; }
    void SetTimeBase(TimeBase timeBase) { _timeBase = timeBase; }

    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    AnimatedComponent();
    ~AnimatedComponent() override;

    AnimatedPose& GetPose() const { return *_pose; }
    double Now() const;
    // Tells of the events in order, until `goesOn` says that the clip is no longer played.
    void Tell(const std::vector<const ClipEvent*>& events, const std::function<bool()>& goesOn);

private:
    friend class AnimationSystem;

    // Once per frame, and when it is enabled: what happened until now is `isSkipped` then.
    virtual void Animate(bool isSkipped) = 0;
    void Tell(IClipEventHandler& handler, const ClipEvent& event) const;

    float _speed = 1;
    TimeBase _timeBase = TimeBase::Scaled;

    std::unique_ptr<AnimatedPose> _pose;
};
}
