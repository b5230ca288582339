#pragma once

#include "Application/Scripts/Toasts/IToastsController.h"
#include "Engine/Services/Service.h"

#include <memory>
#include <set>
#include <vector>

namespace Corvalenta::Application
{
class IUIController;
class ToastsUIHandle;

class ToastsController final : public Service, public IToastsController
{
public:
    explicit ToastsController(IUIController& uiController) : _uiController(uiController) {}

    Task<> Setup(CancellationToken ct) override { return {}; }
    Task<> ShowToast(std::string message, TimeSpan duration, CancellationToken ct) override;

private:
    IUIController& _uiController;
    std::set<int> _usedLines;
    std::vector<std::shared_ptr<ToastsUIHandle>> _toasts;
};
}
