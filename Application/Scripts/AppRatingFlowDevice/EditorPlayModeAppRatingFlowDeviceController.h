#pragma once

#include "Application/Scripts/AppRatingFlowDevice/IAppRatingFlowDeviceController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Waits.h"

namespace Corvalenta::Application
{
// Pretends that a store asked for a review, to try out the popup: blocks the input for a while, then succeeds.
class EditorPlayModeAppRatingFlowDeviceController final : public Service, public IAppRatingFlowDeviceController
{
public:
    explicit EditorPlayModeAppRatingFlowDeviceController(IUIBlockerController& uiBlocker) : _uiBlocker(uiBlocker) {}

    Task<AppRatingFlowResult> ReviewApp(CancellationToken ct) override
    {
        const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
        co_await Delay(2.5);
        co_return AppRatingFlowResult{.IsSuccess = true};
    }

private:
    IUIBlockerController& _uiBlocker;
};
}
