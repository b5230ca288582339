#include "Application/Scripts/UI/UIHandle.h"

namespace Corvalenta::Application
{
namespace
{
Task<> WaitForChange(ReadOnlyProperty<UIState> state, bool (*isReached)(UIState), CancellationToken ct)
{
    co_await First(state, isReached);
    // The screen may have unwound from the same cancellation before this wait heard of it.
    ct.ThrowIfCancelled();
}
}

Task<> UIHandle::WaitFor(bool (*isReached)(UIState), CancellationToken ct) const
{
    return isReached(_state) ? Task<>{} : WaitForChange(_state, isReached, CancellationSource{ct, _ct}.Token());
}

Task<> UIHandle::WaitUntilLoaded(CancellationToken ct) const
{
    return WaitFor([](UIState state) { return state == UIState::Show; }, std::move(ct));
}

Task<> UIHandle::WaitUntilShown(CancellationToken ct) const
{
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
