#pragma once

#include "Engine/Tasks/Task.h"

#include <string>

namespace Corvalenta::Application
{
struct AppRatingFlowResult
{
    std::string ErrorMessage; // empty on success
    bool IsSuccess = false;
};

class IAppRatingFlowDeviceController
{
public:
    // Lets the player review the application in the store. Success means that the store has asked, not that the player
    // has written a review. Failures are returned, never thrown, and so is a cancellation.
    virtual Task<AppRatingFlowResult> ReviewApp(CancellationToken ct) = 0;

protected:
    ~IAppRatingFlowDeviceController() = default;
};
}
