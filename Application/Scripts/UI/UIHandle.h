#pragma once

#include "Engine/Property.h"
#include "Engine/Task.h"

#include <string_view>

namespace Corvalenta::Application
{
// They only move forward within one showing.
enum class UIState
{
    None = 0,
    Load = 1,
    Show = 2,
    Idle = 3, // open and ready for the player
    Hide = 4,
    Done = 5,
    Cancelled = 6
};

// One showing of a screen: names its template, and carries what the feature and the screen tell each other.
class UIHandle
{
public:
    UIHandle() = default;
    UIHandle(const UIHandle&) = delete;
    UIHandle& operator=(const UIHandle&) = delete;
    virtual ~UIHandle() = default;

    virtual std::string_view AddressableKey() const = 0;
    virtual bool IsBlockingLowerUI() const = 0;
    // Stays above all screens that do not.
    virtual bool IsFloatedOnTop() const { return false; }

    const ReadOnlyProperty<UIState>& State() const { return _state; }

    // For the screen manager and the screen's root.
    void SetState(UIState state) { _state.Set(state); }
    void SetToken(CancellationToken ct) { _ct = std::move(ct); }
    const CancellationToken& Token() const { return _ct; }

private:
    Property<UIState> _state{UIState::None};
    CancellationToken _ct;
};

// A showing that ends with an answer.
template <class TResult>
class UIHandleWithResult : public UIHandle
{
public:
    using Answer = TResult;

    const std::optional<TResult>& Result() const { return _result; }
    void SetResult(TResult result) { _result = std::move(result); }

private:
    std::optional<TResult> _result;
};
}
