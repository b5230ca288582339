#pragma once

#include "Application/Scripts/Toasts/IToastsController.h"
#include "Engine/Services/Service.h"

#include <set>

namespace Corvalenta::Application
{
class IUIController;

class ToastsController final : public Service, public IToastsController
{
public:
    explicit ToastsController(IUIController& uiController) : _uiController(uiController) {}

    Task<> Setup(CancellationToken ct) override { return {}; }
    Task<> ShowToast(std::string message, TimeSpan duration, CancellationToken ct) override;

private:
    IUIController& _uiController;
    std::set<int> _usedLines;
};
}
