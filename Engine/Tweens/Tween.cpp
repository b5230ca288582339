/*
 * Links tween handles to the `TweenSystem`, which starts motions, tells the time and finds them by
 * target. Elapsed time is not summed up: it is the clock's present time minus the moment of
 * beginning, so pausing and resuming only adjust the schedule.
 */
#include "Engine/Tweens/Tween.h"

#include "Engine/Tweens/TweenSystem.h"

namespace Corvalenta
{
using Detail::TweenSystem;

void Detail::StartMotion(MotionPtr motion)
{
    TweenSystem::Current().Start(std::move(motion));
}

void Tween::SetTime(TimeBase time)
{
    Detail::Motion::Schedule& schedule = _motion->GetSchedule();
    schedule.Time = time;
    // A moment of one clock means nothing on another, so the tween begins anew on the chosen one,
    // unpaused.
    schedule.Begun = TweenSystem::Current().Now(time);
    schedule.PausedAt.reset();
}

void Tween::Pause()
{
    if (IsActive() && !_motion->GetSchedule().PausedAt)
    {
        Detail::Motion::Schedule& schedule = _motion->GetSchedule();
        schedule.PausedAt = TweenSystem::Current().Now(schedule.Time) - schedule.Begun;
    }
}

void Tween::Resume()
{
    if (IsActive() && _motion->GetSchedule().PausedAt)
    {
        Detail::Motion::Schedule& schedule = _motion->GetSchedule();
        // Moves the beginning forward by the length of the pause: begun at 10, paused at 12 and
        // resumed at 20, it counts as begun at 18.
        schedule.Begun = TweenSystem::Current().Now(schedule.Time) - *schedule.PausedAt;
        schedule.PausedAt.reset();
    }
}

void Tween::Complete()
{
    // The copy keeps the motion alive even if a callback drops or reassigns this handle.
    if (const Detail::MotionPtr motion = _motion)
    {
        motion->Complete();
    }
}

void Tween::Kill()
{
    if (const Detail::MotionPtr motion = _motion)
    {
        motion->Kill();
    }
}

Task<> Tween::WaitForEnd(Detail::MotionPtr motion, bool completesOnCancel, CancellationToken token)
{
    if (!motion || !motion->IsActive())
    {
        co_return;
    }
    const auto end = motion->AddWaiter();
    try
    {
        co_await end->Wait();
    }
    catch (const Cancelled&)
    {
        completesOnCancel ? motion->Complete() : motion->Kill();
        throw;
    }
}

void KillTweens(const Object& target)
{
    for (const Detail::MotionPtr& motion : TweenSystem::Current().FindAll(target))
    {
        motion->Kill();
    }
}

void CompleteTweens(const Object& target)
{
    for (const Detail::MotionPtr& motion : TweenSystem::Current().FindAll(target))
    {
        motion->Complete();
    }
}

int RunningTweenCount()
{
    return TweenSystem::Current().RunningCount();
}
}
