#pragma once

#include "Engine/Tasks/Task.h"

#include <string>

namespace Corvalenta::Application
{
struct AppRatingFlowResult
{
    std::string ErrorMessage; // why it failed
    bool IsSuccess = false;
};

class IAppRatingFlowDeviceController
{
public:
    // Lets the player review the application in the store. Success means that the store has asked, not what the player
    // answered. Never fails by an exception.
    virtual Task<AppRatingFlowResult> ReviewApp(CancellationToken ct) = 0;

protected:
    ~IAppRatingFlowDeviceController() = default;
};
}
