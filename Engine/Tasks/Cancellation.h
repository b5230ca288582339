#pragma once

#include "Engine/Core/LinkList.h"

#include <functional>
#include <initializer_list>
#include <memory>
#include <utility>

namespace Corvalenta
{
class CancellationToken;

// Thrown through every frame of a cancelled task. No `std::exception`, so that error handlers do not swallow it.
struct Cancelled
{
};

namespace Detail
{
class CancelState;

// Something that is told once when a token is cancelled. Leaves the token when destroyed.
class CancelHook : public ListLink
{
protected:
    ~CancelHook() = default;

private:
    friend class CancelState;
    virtual void OnCancelled() = 0;
    // The flag is set and nobody has been served yet.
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

// Ends the call-back it stands for when dropped.
class [[nodiscard]] CancelRegistration
{
public:
    CancelRegistration() = default;

private:
    friend class CancellationToken;
    std::unique_ptr<Detail::CancelHook, void (*)(Detail::CancelHook*)> _hook{nullptr, nullptr};
};

// Tells a task that it should end. The last parameter of every coroutine that waits; a default one is never cancelled.
class CancellationToken
{
public:
    CancellationToken() = default;

    bool IsCancelled() const;
    bool CanBeCancelled() const { return static_cast<bool>(_state); }
    void ThrowIfCancelled() const;

    // Calls `action` once, inside `Cancel()`; at once if the token is cancelled already.
    CancelRegistration OnCancel(std::move_only_function<void()> action) const;

    // Never cancelled; waits under it do not end with their object either.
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
    // Is cancelled with any of the parents.
    explicit CancellationSource(std::initializer_list<CancellationToken> parents);

    CancellationToken Token() const { return CancellationToken(_state); }
    bool IsCancelled() const { return Token().IsCancelled(); }

    // Sets the flag, then ends waits, linked sources and call-backs, newest first, so that inner flows unwind before
    // the outer ones. All of them have been served when this returns.
    void Cancel();

    // Cancels after that much unscaled time, unless every token has gone by then.
    void CancelAfter(double seconds);

private:
    Detail::CancelStatePtr _state;
};
}
