/*
 * Lets callers wait for a moment in a screen's life by testing its state. `WaitFor` skips the wait
 * if the test already holds, and otherwise listens to the state until it does or a token is
 * cancelled.
 */
#include "Application/Scripts/UI/UIHandle.h"

namespace Corvalenta::Application
{
namespace
{
Task<> WaitForChange(ReadOnlyProperty<UIState> state, bool (*isReached)(UIState), CancellationToken ct)
{
    co_await First(state, isReached);
    // If the screen was cancelled by the same token, it may have ended before this wait could be cancelled.
    ct.ThrowIfCancelled();
}
}

Task<> UIHandle::WaitFor(bool (*isReached)(UIState), CancellationToken ct) const
{
    // A moment already reached gives a finished task, without a look at either token.
    return isReached(_state) ? Task<>{} : WaitForChange(_state, isReached, CancellationSource{ct, _ct}.Token());
}

Task<> UIHandle::WaitUntilLoaded(CancellationToken ct) const
{
    return WaitFor([](UIState state) { return state == UIState::Show; }, std::move(ct));
}

Task<> UIHandle::WaitUntilShown(CancellationToken ct) const
{
    // A failed load jumps from `Load` to `Done`, and 5 > 2 ends this wait too.
    return WaitFor([](UIState state) { return state > UIState::Show; }, std::move(ct));
}

Task<> UIHandle::WaitUntilHide(CancellationToken ct) const
{
    return WaitFor([](UIState state) { return state > UIState::Idle; }, std::move(ct));
}

Task<> UIHandle::WaitUntilHidden(CancellationToken ct) const
{
    return WaitFor([](UIState state) { return state > UIState::Hide; }, std::move(ct));
}
}
