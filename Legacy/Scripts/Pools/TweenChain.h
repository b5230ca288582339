#pragma once

#include "Engine/Tweens/Tween.h"

#include <deque>

namespace Corvalenta::Legacy
{
// A queue of tweens that play one after the other. Destroying the queue ends them.
class TweenChain
{
public:
    TweenChain() = default;
    TweenChain(const TweenChain&) = delete;
    TweenChain& operator=(const TweenChain&) = delete;
    ~TweenChain() { Destroy(); }

    // `tween` must be new, and nobody else may wait for it.
    void AddAndPlay(Tween tween);
    bool IsRunning() const { return !_sequenceQueue.empty(); }
    // Ends all tweens of the queue. What they have moved stays where it is.
    void Destroy();

private:
    Task<> Play(CancellationToken ct);

    std::deque<Tween> _sequenceQueue; // the first one is playing
    CancellationSource _run;
};
}
