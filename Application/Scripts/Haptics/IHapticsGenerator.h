#pragma once

namespace Corvalenta::Application
{
class IHapticsController;

// A component that makes the device pulse. Screens give their controller to all they hold.
class IHapticsGenerator
{
public:
    virtual void Setup(IHapticsController& hapticsController) = 0;

protected:
    ~IHapticsGenerator() = default;
};
}
