#pragma once

#include "Application/Scripts/AppRatingFlowDevice/IAppRatingFlowDeviceController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Waits.h"

namespace Corvalenta::Application
{
// Pretends that a store asked for a review: blocks the input for some seconds, then succeeds. The program does not use
// this class, but a `LocalStoreReviewSDK`.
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
