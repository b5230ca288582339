#pragma once

#include "Engine/Tasks/Cancellation.h"

#include <cstdint>
#include <vector>

namespace Corvalenta::Detail
{
class CancelTimer;

// The shared part of a source and its tokens.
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
    // Sets the flag here and in everything linked, so that each of those served can tell who else is ending.
    void Mark();
    void Cancel();
    void Add(CancelHook& hook) { _hooks.PushFront(hook); }
    void LinkTo(const CancelStatePtr& parent);
    void CancelAfter(double seconds);

    // A shielded token belongs to a clean-up: waits under it do not end with their object either.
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
