/*
 * Takes the player through the store's review dialog and turns each outcome into a result.
 * `Initialize` must run first, or `ReviewApp` only reports a missing manager.
 */
#include "Application/Scripts/AppRatingFlowDevice/AppRatingFlowDeviceController.h"

#include "Application/Scripts/AppRatingFlowDevice/IStoreReviewSDK.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"

namespace Corvalenta::Application
{
void AppRatingFlowDeviceController::Initialize()
{
    _hasManager = _sdk.CreateManager();
}

Task<AppRatingFlowResult> AppRatingFlowDeviceController::ReviewApp(CancellationToken ct)
{
    if (!_hasManager)
    {
        // With only a message given, `IsSuccess` keeps its default, false.
        co_return AppRatingFlowResult{"ReviewManager is not available"};
    }
    // Held in a local variable, so that it is released on success, failure and cancellation alike.
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    try
    {
        std::string error = co_await _sdk.RequestReview(ct);
        if (error.empty())
        {
            error = co_await _sdk.LaunchReview(ct);
        }
        // Must be read before the next line moves the text away.
        const bool isSuccess = error.empty();
        co_return AppRatingFlowResult{std::move(error), isSuccess};
    }
    catch (const std::exception& error)
    {
        co_return AppRatingFlowResult{error.what()};
    }
    catch (const Cancelled&)
    {
        co_return AppRatingFlowResult{"Cancelled"};
    }
}
}
