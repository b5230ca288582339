#pragma once

#include "Application/Scripts/AppRatingFlowDevice/IStoreReviewSDK.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Waits.h"

namespace Corvalenta::Application
{
// Stands in for a store: its dialog takes some seconds and always succeeds.
class LocalStoreReviewSDK final : public Service, public IStoreReviewSDK
{
public:
    bool CreateManager() override { return true; }
    Task<std::string> RequestReview(CancellationToken ct) override { co_return ""; }
    Task<std::string> LaunchReview(CancellationToken ct) override
    {
        co_await Delay(2.5, TimeBase::Unscaled);
        co_return "";
    }
};
}
