/*
 * Declares the controller that runs a store review through the SDK while the player's input is
 * blocked.
 */
#pragma once

#include "Application/Scripts/AppRatingFlowDevice/IAppRatingFlowDeviceController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IStoreReviewSDK;
class IUIBlockerController;

class AppRatingFlowDeviceController final : public Service, public IAppRatingFlowDeviceController, public IInitializable
{
public:
    AppRatingFlowDeviceController(IStoreReviewSDK& sdk, IUIBlockerController& uiBlocker)
        : _sdk(sdk), _uiBlocker(uiBlocker)
    {
    }

    void Initialize() override;
    Task<AppRatingFlowResult> ReviewApp(CancellationToken ct) override;

private:
    IStoreReviewSDK& _sdk;
    IUIBlockerController& _uiBlocker;
    /* Stays false until `Initialize` has asked the SDK. While it is false, `ReviewApp` fails
       without blocking the input. */
    bool _hasManager = false;
};
}
