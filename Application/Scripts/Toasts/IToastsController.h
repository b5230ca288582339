#pragma once

#include "Engine/Tasks/Task.h"
#include "Engine/Time/TimeSpan.h"

#include <string>

namespace Corvalenta::Application
{
// Short messages over the current screens, which go away by themselves.
class IToastsController
{
public:
    virtual Task<> Setup(CancellationToken ct) = 0;
    virtual Task<> ShowToast(std::string message, TimeSpan duration, CancellationToken ct) = 0;

protected:
    ~IToastsController() = default;
};
}
