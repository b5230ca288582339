#include "Application/Scripts/Toasts/ToastsController.h"

#include "Application/Scripts/Toasts/ToastsUI.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
Task<> ToastsController::ShowToast(std::string message, TimeSpan duration, CancellationToken ct)
{
    int line = 0;
    while (!_usedLines.insert(line).second)
    {
        ++line;
    }
    const Utils::Scope used{[this, line] { _usedLines.erase(line); }};
    const auto toast =
        std::make_shared<ToastsUIHandle>(std::move(message), static_cast<float>(duration.TotalSeconds()), line);
    toast->SetLayer(UILayer::Passing);
    co_await _uiController.ShowUI(toast, ct);
}
}
