/*
 * Plays queued tweens one at a time: `AddAndPlay` adds each one paused, and a single running
 * `Play` resumes, awaits and removes them in order.
 */
#include "Legacy/Scripts/Pools/TweenChain.h"

namespace Corvalenta::Legacy
{
void TweenChain::AddAndPlay(Tween tween)
{
    tween.Pause();
    _sequenceQueue.push_back(std::move(tween));
    // `Play` removes a tween only after it has finished, so a size of 1 means that no `Play` is
    // running.
    if (_sequenceQueue.size() == 1)
    {
        Play(_run.Token()).Forget();
    }
}

Task<> TweenChain::Play(CancellationToken ct)
{
    while (!_sequenceQueue.empty())
    {
        _sequenceQueue.front().Resume();
        co_await _sequenceQueue.front();
        _sequenceQueue.pop_front();
    }
}

void TweenChain::Destroy()
{
    // After this call `Play` no longer runs, so the queue can be emptied.
    std::exchange(_run, CancellationSource()).Cancel();
    for (Tween& tween : std::exchange(_sequenceQueue, {}))
    {
        tween.Kill();
    }
}
}
