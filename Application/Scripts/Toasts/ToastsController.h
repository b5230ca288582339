#pragma once

#include "Application/Scripts/Toasts/IToastsController.h"
#include "Engine/Services/Service.h"

#include <memory>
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
    // The first free line, or the line of a toast with the same message, which the new toast then covers.
    int FindLine(const std::string& message) const;

    IUIController& _uiController;
    std::vector<std::shared_ptr<ToastsUIHandle>> _toasts;
};
}
