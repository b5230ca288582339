#pragma once

#include "Engine/Tasks/Cancellation.h"

#include <cstdint>
#include <vector>

namespace Corvalenta::Detail
{
class CancelTimer;

// What a `CancellationSource` and its tokens share.
class CancelState final
{
public:
    CancelState();
    ~CancelState();
    CancelState(const CancelState&) = delete;
    CancelState& operator=(const CancelState&) = delete;

    void Retain() { ++_holders; }
    void Release()
    {
        if (--_holders == 0)
        {
            delete this;
        }
    }

    bool IsCancelled() const { return _isCancelled; }
    // Sets the cancelled flag here and in all linked states, but ends no waits yet. `Cancel` calls this first, so that
    // each task it ends can already see which others are ending.
    void Mark();
    void Cancel();
    void Add(CancelHook& hook) { _hooks.PushFront(hook); }
    void LinkTo(const CancelStatePtr& parent);
    void CancelAfter(double seconds);

    // A shielded token belongs to a clean-up: a task that runs with it is not cancelled when its owner is destroyed.
    bool IsShielded() const { return _isShielded; }
    void Shield() { _isShielded = true; }

private:
    struct ParentLink;

    std::uint32_t _holders = 0;
    bool _isCancelled = false;
    bool _isShielded = false;
    LinkList<CancelHook> _hooks;
    std::vector<std::unique_ptr<ParentLink>> _parents;
    std::unique_ptr<CancelTimer> _timer;
};
}
