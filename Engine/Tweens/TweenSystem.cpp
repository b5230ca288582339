#include "Engine/Tweens/TweenSystem.h"

#include <algorithm>

namespace Corvalenta::Detail
{
namespace
{
bool IsRunning(const MotionPtr& motion)
{
    return motion->IsActive() && !motion->IsPart();
}
}

TweenSystem::TweenSystem(Engine& engine) : _clock(engine.GetClock())
{
    constexpr bool isFixedStep = true;
    engine.OnPhase(Phase::FixedUpdates, [this] { Play(isFixedStep); });
    engine.OnPhase(Phase::Tweens, [this] { Play(!isFixedStep); });
}

TweenSystem::~TweenSystem()
{
    for (const MotionPtr& motion : _motions)
    {
        motion->DropCallbacks();
    }
}

void TweenSystem::Start(MotionPtr motion)
{
    motion->GetSchedule().Begun = Now(motion->GetSchedule().Time);
    _motions.push_back(std::move(motion));
}

void TweenSystem::Play(bool isFixedStep)
{
    // Tweens that are made meanwhile have their first turn in a later call. Otherwise a tween without length whose
    // callback makes it anew would never let this frame end.
    const std::size_t count = _motions.size();
    for (std::size_t i = 0; i < count; ++i)
    {
        const MotionPtr motion = _motions[i];
        const Motion::Schedule& schedule = motion->GetSchedule();
        if (IsRunning(motion) && !schedule.PausedAt && (schedule.Time == TimeBase::Fixed) == isFixedStep)
        {
            motion->PlayTo(Now(schedule.Time) - schedule.Begun);
        }
    }
    std::erase_if(_motions,
                  [](const MotionPtr& motion)
                  {
                      // A tween whose target was just destroyed has not ended yet: it still has waiters, which go on
                      // when the target's life ends. Callbacks of a part may be due again, and end with its sequence.
                      if (motion->HasEnded() && !motion->IsPart())
                      {
                          motion->DropCallbacks();
                      }
                      return motion->HasEnded() || motion->IsPart();
                  });
}

std::vector<MotionPtr> TweenSystem::FindAll(const Object& target) const
{
    std::vector<MotionPtr> found;
    std::ranges::copy_if(_motions, std::back_inserter(found), [&target](const MotionPtr& motion)
                         { return IsRunning(motion) && motion->Target() == &target; });
    return found;
}

int TweenSystem::RunningCount() const
{
    return static_cast<int>(std::ranges::count_if(_motions, IsRunning));
}
}
