#pragma once

#include "Application/Scripts/AppRatingFlowDevice/IAppRatingFlowDeviceController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
// For devices without an app store: every request for a review fails. The program does not use this class.
class AppRatingFlowDummyController final : public Service, public IAppRatingFlowDeviceController
{
public:
    Task<AppRatingFlowResult> ReviewApp(CancellationToken ct) override
    {
        co_return AppRatingFlowResult{"ReviewManager is not available"};
    }
};
}
