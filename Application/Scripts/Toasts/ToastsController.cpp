#include "Application/Scripts/Toasts/ToastsController.h"

#include "Application/Scripts/Toasts/ToastsUI.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Utils/Scope.h"

#include <algorithm>

namespace Corvalenta::Application
{
Task<> ToastsController::ShowToast(std::string message, TimeSpan duration, CancellationToken ct)
{
    if (const auto same = std::ranges::find(_toasts, message, &ToastsUIHandle::Text); same != _toasts.end())
    {
        const std::shared_ptr<ToastsUIHandle> toast = *same;
        toast->Repeated.Raise();
        co_return co_await toast->WaitUntilHidden(ct);
    }
    int line = 0;
    while (!_usedLines.insert(line).second)
    {
        ++line;
    }
    const auto toast =
        std::make_shared<ToastsUIHandle>(std::move(message), static_cast<float>(duration.TotalSeconds()), line);
    toast->SetLayer(UILayer::Passing);
    _toasts.push_back(toast);
    const Utils::Scope shown{[this, toast]
                             {
                                 _usedLines.erase(toast->Line);
                                 std::erase(_toasts, toast);
                             }};
    co_await _uiController.ShowUI(toast, ct);
}
}
