/*
 * Cancels in two passes over a state that sources and tokens share by counting holders: `Mark`
 * sets the flags through all linked states, then `Cancel` takes the hooks off the list and calls
 * them. Links to parents and registered actions are hooks in that list, and a timer ends in the
 * same `Cancel`. A child keeps its parents alive, but a parent knows its children only as hooks.
 */
#include "Engine/Tasks/Cancellation.h"

#include "Engine/Core/Log.h"
#include "Engine/Tasks/CancelState.h"
#include "Engine/Tasks/TaskRuntime.h"
#include "Engine/Time/Clock.h"

namespace Corvalenta
{
namespace Detail
{
// The count starts at 0, so the first pointer to a new state makes it 1, and the last one to go
// deletes it.
CancelStatePtr::CancelStatePtr(CancelState* state) : _state(state)
{
    if (_state)
    {
        _state->Retain();
    }
}

CancelStatePtr::CancelStatePtr(const CancelStatePtr& other) : CancelStatePtr(other._state) {}

CancelStatePtr::~CancelStatePtr()
{
    if (_state)
    {
        _state->Release();
    }
}

// Ties a linked state to one parent.
struct CancelState::ParentLink final : CancelHook
{
    ParentLink(CancelState& child, CancelStatePtr parent) : Child(child), Parent(std::move(parent)) {}
    void OnCancelled() override { Child.Cancel(); }
    void OnMarked() override { Child.Mark(); }

    // A plain reference is enough, because the child owns this link.
    CancelState& Child;
    CancelStatePtr Parent;
};

class CancelTimer final : public FrameCall
{
public:
    CancelTimer(CancelState& state, double end) : _state(state), _end(end) { Enter(FrameQueue::Frame); }

private:
    bool IsDue() override { return TaskRuntime::Current()->GetClock().Now(TimeBase::Unscaled) >= _end; }
    void OnDue() override { _state.Cancel(); }

    CancelState& _state;
    double _end;
};

// Defined here because the header only declares `ParentLink` and `CancelTimer`, and their owning
// pointers need the full types.
CancelState::CancelState() = default;
CancelState::~CancelState() = default;

void CancelState::Mark()
{
    // A state that is reached through two parents passes the mark on only once.
    if (!std::exchange(_isCancelled, true))
    {
        _hooks.ForEach([](CancelHook& hook) { hook.OnMarked(); });
    }
}

void CancelState::Cancel()
{
    Mark();
    // A hook may drop the last other holder, which would delete this state in the middle of the
    // loop.
    const CancelStatePtr keepAlive(this);
    // Each hook leaves the list before its call, so it may destroy itself or others, and a nested
    // `Cancel` does not call it twice.
    while (CancelHook* newest = _hooks.PopFront())
    {
        newest->OnCancelled();
    }
}

void CancelState::LinkTo(const CancelStatePtr& parent)
{
    if (!parent)
    {
        return;
    }
    // Comes before the early return, so that a child of a cancelled parent is shielded as well.
    _isShielded |= parent->_isShielded;
    // A cancelled parent may have called its hooks already, and a link added now could be left
    // waiting.
    if (parent->IsCancelled())
    {
        Cancel();
        return;
    }
    auto link = std::make_unique<ParentLink>(*this, parent);
    parent->Add(*link);
    _parents.push_back(std::move(link));
}

void CancelState::CancelAfter(double seconds)
{
    const Clock& clock = TaskRuntime::Current()->GetClock();
    // Replaces an earlier timer, so the latest call decides. The tolerance lets a frame count that
    // falls just short of the end.
    _timer = std::make_unique<CancelTimer>(*this, clock.Now(TimeBase::Unscaled) + seconds - Clock::Tolerance);
}

namespace
{
struct ActionHook final : CancelHook
{
    explicit ActionHook(std::move_only_function<void()> action, CancelStatePtr token)
        : Action(std::move(action)), Token(std::move(token))
    {
    }
    void OnCancelled() override
    {
        // The action may drop its own registration.
        auto action = std::move(Action);
        Call(action);
    }
    // Logs what the action throws, so that the other actions are still called.
    static void Call(std::move_only_function<void()>& action)
    {
        try
        {
            action();
        }
        catch (...)
        {
            LogException(std::current_exception(), "a call at cancellation");
        }
    }

    std::move_only_function<void()> Action;
    CancelStatePtr Token;
};
}
}

bool CancellationToken::IsCancelled() const
{
    return _state && _state->IsCancelled();
}

void CancellationToken::ThrowIfCancelled() const
{
    if (IsCancelled())
    {
        throw Cancelled{};
    }
}

CancelRegistration CancellationToken::OnCancel(std::move_only_function<void()> action) const
{
    CancelRegistration registration;
    if (IsCancelled())
    {
        Detail::ActionHook::Call(action);
    }
    else if (_state)
    {
        auto* hook = new Detail::ActionHook(std::move(action), _state);
        _state->Add(*hook);
        // The destructor of `CancelHook` is protected and not virtual, so the deleter has to cast
        // to the real type.
        registration._hook = {hook, [](Detail::CancelHook* owned) { delete static_cast<Detail::ActionHook*>(owned); }};
    }
    return registration;
}

CancellationToken CancellationToken::ForCleanup()
{
    // The source is gone when this returns, which leaves nobody who could cancel the token.
    CancellationSource source;
    source.Token().State()->Shield();
    return source.Token();
}

CancellationSource::CancellationSource() : _state(new Detail::CancelState) {}

CancellationSource::CancellationSource(std::initializer_list<CancellationToken> parents) : CancellationSource()
{
    for (const CancellationToken& parent : parents)
    {
        _state->LinkTo(parent.State());
    }
}

void CancellationSource::Cancel()
{
    _state->Cancel();
}

void CancellationSource::CancelAfter(double seconds)
{
    _state->CancelAfter(seconds);
}
}
