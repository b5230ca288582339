/*
 * Starting a motion stamps it with the current time of its own time base and queues it. Two engine
 * phases then play the queue, one for fixed steps, and drop ended motions and parts.
 */
#pragma once

#include "Engine/Engine.h"
#include "Engine/Tweens/Motion.h"

#include <vector>

namespace Corvalenta::Detail
{
// Plays the tweens of one engine, in the order of their creation.
class TweenSystem final : public EngineSystem
{
public:
    explicit TweenSystem(Engine& engine);
    ~TweenSystem() override;

    static TweenSystem& Current() { return Engine::Current().Get<TweenSystem>(); }

    void Start(MotionPtr motion);
    double Now(TimeBase time) const { return _clock.Now(time); }
    std::vector<MotionPtr> FindAll(const Object& target) const;
    int RunningCount() const;

private:
    void Play(bool isFixedStep);

    const Clock& _clock;
    std::vector<MotionPtr> _motions;
};
}
