#pragma once

#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Engine/Component.h"

namespace Corvalenta::Application
{
// Lets the components of a screen ask for a frame rate. The screen gives it the controller.
class TargetFrameRateBehaviour final : public Component
{
public:
    void Setup(ITargetFrameRateController& controller) { _controller = &controller; }

    // Null, and without effect, where it was never set up.
    [[nodiscard]] std::unique_ptr<ITargetFrameRateHandle> AddTarget(FrameRate target) const
    {
        return _controller ? _controller->AddTarget(target) : nullptr;
    }

private:
    ITargetFrameRateController* _controller = nullptr;
};
}
