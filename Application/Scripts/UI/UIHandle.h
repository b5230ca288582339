#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

#include <string_view>

namespace Corvalenta::Application
{
// The state of a screen. It only moves forward from the moment at which the screen is shown.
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

// A new screen covers those that were opened before it, but a game's screen never covers one of the shell's.
enum class UILayer
{
    Shell,
    Game,
    Passing // goes by itself, so anything may cover it: a toast, flying icons, the next chest's progress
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
    // Whether the screens below get no touches while this screen is open. Such a screen also lifts older input blocks,
    // such as that of loading. A joystick below it is dead, so a game's display that lies above a joystick returns
    // false.
    virtual bool IsBlockingLowerUI() const = 0;
    // Whether the screen stays above all others that do not float.
    virtual bool IsFloatedOnTop() const { return false; }

    UILayer Layer() const { return _layer; }
    // Must be called before the screen is shown. Games need not do this, because their `IUIController` does.
    void SetLayer(UILayer layer) { _layer = layer; }

    const ReadOnlyProperty<UIState>& State() const { return _state; }

    // These waits are cancelled with `ct` and with the token that the screen is shown with. They end at once if their
    // moment has passed, and also if the screen could not be loaded. Only `WaitUntilLoaded` then never ends.
    Task<> WaitUntilLoaded(CancellationToken ct) const; // the screen begins to appear
    Task<> WaitUntilShown(CancellationToken ct) const;  // the screen has appeared
    Task<> WaitUntilHide(CancellationToken ct) const;   // the screen begins to close
    Task<> WaitUntilHidden(CancellationToken ct) const; // the screen has closed

    // Only for the screen manager and the screen's root.
    void SetState(UIState state) { _state.Set(state); }
    void SetToken(CancellationToken ct) { _ct = std::move(ct); }

private:
    Task<> WaitFor(bool (*isReached)(UIState), CancellationToken ct) const;

    UILayer _layer = UILayer::Shell;
    Property<UIState> _state{UIState::None};
    CancellationToken _ct;
};

// The handle of a screen that ends with an answer.
template <class TResult>
class UIHandleWithResult : public UIHandle
{
public:
    using Answer = TResult;

    // Empty until the player has answered. Also empty if the screen was cancelled or could not be loaded.
    const std::optional<TResult>& Result() const { return _result; }
    void SetResult(TResult result) { _result = std::move(result); }

private:
    std::optional<TResult> _result;
};
}
