#pragma once

#include "Engine/Tasks/Task.h"

#include <string>

namespace Corvalenta::Application
{
class ISharePlatformController
{
public:
    // Hands the text to the device, so that the player can send it to somebody.
    virtual Task<> Share(std::string sharedText, CancellationToken ct) = 0;

protected:
    ~ISharePlatformController() = default;
};
}
