/*
 * Declares the time service, a thin layer over the engine's `Clock`. It stores no time of its own,
 * and the clock must outlive it.
 */
#pragma once

#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta
{
class Clock;
}

namespace Corvalenta::Application
{
class TimeController final : public Service, public ITimeController
{
public:
    explicit TimeController(const Clock& clock) : _clock(clock) {}

    DateTime UtcNow() const override;
    DateTime LocalNow() const override;
    int SeedByDay() const override;

private:
    const Clock& _clock;
};
}
