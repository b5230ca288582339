#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
// What others may ask of the feature, and nothing more.
class IExampleFeatureNameController
{
public:
    // Done when the screen has gone.
    virtual Task<> ShowUI(CancellationToken ct) = 0;

protected:
    ~IExampleFeatureNameController() = default;
};
}
