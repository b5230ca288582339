/*
 * Shows toasts below each other without overlaps between different messages. `ShowToast` picks a
 * line, lists the toast in `_toasts` to occupy that line, and waits until its UI has ended.
 */
#include "Application/Scripts/Toasts/ToastsController.h"

#include "Application/Scripts/Toasts/ToastsUI.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Utils/Scope.h"

#include <algorithm>

namespace Corvalenta::Application
{
int ToastsController::FindLine(const std::string& message) const
{
    if (const auto same = std::ranges::find(_toasts, message, &ToastsUIHandle::Text); same != _toasts.end())
    {
        return (*same)->Line;
    }
    int line = 0;
    while (std::ranges::find(_toasts, line, &ToastsUIHandle::Line) != _toasts.end())
    {
        ++line;
    }
    return line;
}

Task<> ToastsController::ShowToast(std::string message, TimeSpan duration, CancellationToken ct)
{
    // Must happen before `message` is moved into the handle and before the new toast is listed, or
    // the toast would find itself.
    const int line = FindLine(message);
    const auto toast =
        std::make_shared<ToastsUIHandle>(std::move(message), static_cast<float>(duration.TotalSeconds()), line);
    toast->SetLayer(UILayer::Passing);
    _toasts.push_back(toast);
    // Frees the line when the coroutine ends, also when it ends by an exception such as a
    // cancellation.
    const Utils::Scope shown{[this, toast] { std::erase(_toasts, toast); }};
    co_await _uiController.ShowUI(toast, ct);
}
}
