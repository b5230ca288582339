#pragma once

#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta
{
class Clock;
}

namespace Corvalenta::Application
{
// Lets lists move smoothly: asks for a high frame rate until a moment after the last movement.
class HighFrameRateScrolling final : public Service, public IInitializable, public ITickable
{
public:
    HighFrameRateScrolling(ITargetFrameRateController& targetFrameRate, const Clock& clock)
        : _targetFrameRate(targetFrameRate), _clock(clock)
    {
    }

    void Initialize() override;
    void Tick() override;

private:
    double Now() const;

    ITargetFrameRateController& _targetFrameRate;
    const Clock& _clock;
    double _lastScrollTime = 0; // unscaled seconds
    std::unique_ptr<ITargetFrameRateHandle> _currentTargetFrameRate;
};
}
