#pragma once

#include "Engine/Core/LinkList.h"

#include <functional>
#include <initializer_list>
#include <memory>
#include <utility>

namespace Corvalenta
{
class CancellationToken;

// Thrown by the waits of a cancelled task, so that the task unwinds. It does not derive from `std::exception`, so that
// error handlers do not swallow it.
struct Cancelled
{
};

namespace Detail
{
class CancelState;

// Is called once when its token is cancelled. Destroying the hook removes it from the token.
class CancelHook : public ListLink
{
protected:
    ~CancelHook() = default;

private:
    friend class CancelState;
    virtual void OnCancelled() = 0;
    // Called on all hooks of the token, before `OnCancelled` is called on the first of them.
    virtual void OnMarked() {}
};

class CancelStatePtr
{
public:
    CancelStatePtr() = default;
    explicit CancelStatePtr(CancelState* state);
    CancelStatePtr(const CancelStatePtr& other);
    CancelStatePtr(CancelStatePtr&& other) noexcept : _state(std::exchange(other._state, nullptr)) {}
    CancelStatePtr& operator=(CancelStatePtr other) noexcept
    {
        std::swap(_state, other._state);
        return *this;
    }
    ~CancelStatePtr();

    explicit operator bool() const { return _state != nullptr; }
    CancelState* operator->() const { return _state; }
    CancelState* Get() const { return _state; }
    bool operator==(const CancelStatePtr&) const = default;

private:
    CancelState* _state = nullptr;
};
}

// Handle of a call-back from `CancellationToken::OnCancel`. Destroying the handle removes the call-back.
class [[nodiscard]] CancelRegistration
{
public:
    CancelRegistration() = default;

private:
    friend class CancellationToken;
    std::unique_ptr<Detail::CancelHook, void (*)(Detail::CancelHook*)> _hook{nullptr, nullptr};
};

// Tells a task that it should end. A coroutine takes the token as its last parameter and need not look at it: once it
// is cancelled, waits throw `Cancelled`. A default-constructed token is never cancelled.
class CancellationToken
{
public:
    CancellationToken() = default;

    bool IsCancelled() const;
    bool CanBeCancelled() const { return static_cast<bool>(_state); }
    void ThrowIfCancelled() const;

    // Calls `action` once, inside `CancellationSource::Cancel`, or at once if the token is cancelled already.
    CancelRegistration OnCancel(std::move_only_function<void()> action) const;

    // A token for clean-up code. Nothing cancels it, and a task that runs with it is not cancelled when its owner is
    // destroyed.
    static CancellationToken ForCleanup();

    bool operator==(const CancellationToken&) const = default;

    explicit CancellationToken(Detail::CancelStatePtr state) : _state(std::move(state)) {}
    const Detail::CancelStatePtr& State() const { return _state; }

private:
    Detail::CancelStatePtr _state;
};

// Makes tokens and cancels them. Dropping the source cancels nothing.
class CancellationSource
{
public:
    CancellationSource();
    // The source is cancelled as soon as one of the parents is.
    explicit CancellationSource(std::initializer_list<CancellationToken> parents);

    CancellationToken Token() const { return CancellationToken(_state); }
    bool IsCancelled() const { return Token().IsCancelled(); }

    // Sets the flag, then ends waits, cancels linked sources and calls call-backs, newest first, so that inner flows
    // unwind before the outer ones. All of this has happened when the call returns.
    void Cancel();

    // Cancels after `seconds` of unscaled time. Nothing happens if the source and all its tokens are gone by then.
    void CancelAfter(double seconds);

private:
    Detail::CancelStatePtr _state;
};
}
