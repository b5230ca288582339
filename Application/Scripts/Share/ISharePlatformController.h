#pragma once

#include "Engine/Tasks/Task.h"

#include <string>

namespace Corvalenta::Application
{
class ISharePlatformController
{
public:
    // Lets the player choose where the text goes.
    virtual Task<> Share(std::string sharedText, CancellationToken ct) = 0;

protected:
    ~ISharePlatformController() = default;
};
}
