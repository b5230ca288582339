#pragma once

#include "Engine/Tasks/Task.h"

#include <string>

namespace Corvalenta::Application
{
// The app store's dialog in which players review the application. The returned texts name the error, or are empty.
class IStoreReviewSDK
{
public:
    // False if the device has no store.
    virtual bool CreateManager() = 0;
    // Prepares the dialog that `LaunchReview` shows.
    virtual Task<std::string> RequestReview(CancellationToken ct) = 0;
    virtual Task<std::string> LaunchReview(CancellationToken ct) = 0;

protected:
    ~IStoreReviewSDK() = default;
};
}
