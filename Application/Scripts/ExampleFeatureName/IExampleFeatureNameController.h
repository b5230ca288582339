#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
// The methods that other features may call, and nothing else.
class IExampleFeatureNameController
{
public:
    // Returns when the screen has closed.
    virtual Task<> ShowUI(CancellationToken ct) = 0;

protected:
    ~IExampleFeatureNameController() = default;
};
}
