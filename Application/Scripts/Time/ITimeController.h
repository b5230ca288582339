#pragma once

#include "Engine/Time/DateTime.h"

namespace Corvalenta::Application
{
class ITimeController
{
public:
    virtual DateTime UtcNow() const = 0;
    virtual DateTime LocalNow() const = 0;
    // The same during one local calendar day, larger on every later one.
    virtual int SeedByDay() const = 0;

protected:
    ~ITimeController() = default;
};
}
