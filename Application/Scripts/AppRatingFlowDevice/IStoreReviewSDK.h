#pragma once

#include "Engine/Tasks/Task.h"

#include <string>

namespace Corvalenta::Application
{
// The store's own question for a review. Errors are names, empty for none.
class IStoreReviewSDK
{
public:
    // False where the device has no store.
    virtual bool CreateManager() = 0;
    virtual Task<std::string> RequestReview(CancellationToken ct) = 0;
    virtual Task<std::string> LaunchReview(CancellationToken ct) = 0;

protected:
    ~IStoreReviewSDK() = default;
};
}
