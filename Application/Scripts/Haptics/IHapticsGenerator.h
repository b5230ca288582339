#pragma once

namespace Corvalenta::Application
{
class IHapticsController;

// A component that makes the device vibrate. When a screen opens, it calls `Setup` for all such components in it.
class IHapticsGenerator
{
public:
    virtual void Setup(IHapticsController& hapticsController) = 0;

protected:
    ~IHapticsGenerator() = default;
};
}
