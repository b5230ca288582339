#pragma once

#include "Engine/Tweens/Tween.h"

#include <deque>

namespace Corvalenta::Legacy
{
// Tweens that play one after the other. They end with it.
class TweenChain
{
public:
    TweenChain() = default;
    TweenChain(const TweenChain&) = delete;
    TweenChain& operator=(const TweenChain&) = delete;
    ~TweenChain() { Destroy(); }

    // Just made, and not awaited by anybody.
    void AddAndPlay(Tween tween);
    bool IsRunning() const { return !_sequenceQueue.empty(); }
    // Each stops where it is.
    void Destroy();

private:
    Task<> Play(CancellationToken ct);

    std::deque<Tween> _sequenceQueue; // the first one plays
    CancellationSource _run;
};
}
