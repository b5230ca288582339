#pragma once

#include "Engine/Time/DateTime.h"

namespace Corvalenta::Application
{
// Tells the date and the time. Tests can replace it to choose them.
class ITimeController
{
public:
    virtual DateTime UtcNow() const = 0;
    virtual DateTime LocalNow() const = 0;
    // A seed for random numbers. It stays the same during one local calendar day, and is larger on every later day.
    virtual int SeedByDay() const = 0;

protected:
    ~ITimeController() = default;
};
}
