#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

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

// Screens lie in the order in which they were asked for, except that a game's never covers one of the shell's.
enum class UILayer
{
    Shell,
    Game,
    Passing // goes by itself and takes no touches, so anything may cover it: a toast, flying icons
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

    UILayer Layer() const { return _layer; }
    // Before it is shown. A game need not: its `IUIController` does.
    void SetLayer(UILayer layer) { _layer = layer; }

    const ReadOnlyProperty<UIState>& State() const { return _state; }

    // They are cancelled with `ct` and with the token of the showing.
    Task<> WaitUntilLoaded(CancellationToken ct) const; // the moment it comes in; never, if that is past
    Task<> WaitUntilShown(CancellationToken ct) const;  // it has come in, or is past that, as all others
    Task<> WaitUntilHide(CancellationToken ct) const;   // it begins to go
    Task<> WaitUntilHidden(CancellationToken ct) const; // it has gone

    // For the screen manager and the screen's root.
    void SetState(UIState state) { _state.Set(state); }
    void SetToken(CancellationToken ct) { _ct = std::move(ct); }

private:
    Task<> WaitFor(bool (*isReached)(UIState), CancellationToken ct) const;

    UILayer _layer = UILayer::Shell;
    Property<UIState> _state{UIState::None};
    CancellationToken _ct;
};

// A showing that ends with an answer.
template <class TResult>
class UIHandleWithResult : public UIHandle
{
public:
    using Answer = TResult;

    // Empty until the player has answered: also after a showing that was cancelled or could not be loaded.
    const std::optional<TResult>& Result() const { return _result; }
    void SetResult(TResult result) { _result = std::move(result); }

private:
    std::optional<TResult> _result;
};
}
