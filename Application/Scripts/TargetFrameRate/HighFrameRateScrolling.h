#pragma once

#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
// Lets lists move smoothly: asks for a high frame rate until a moment after the last movement.
class HighFrameRateScrolling final : public Service, public IInitializable, public ITickable
{
public:
    explicit HighFrameRateScrolling(ITargetFrameRateController& targetFrameRate) : _targetFrameRate(targetFrameRate) {}

    void Initialize() override;
    void Tick() override;

private:
    ITargetFrameRateController& _targetFrameRate;
    double _lastScrollTime = 0; // unscaled seconds
    std::unique_ptr<ITargetFrameRateHandle> _currentTargetFrameRate;
};
}
