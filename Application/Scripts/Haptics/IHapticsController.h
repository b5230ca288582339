#pragma once

namespace Corvalenta::Application
{
// Short pulses of the device, for as long as the player wants to feel any.
class IHapticsController
{
public:
    virtual void SetHapticsEnabled(bool isEnabled) = 0;
    virtual void LightFeedback() = 0;
    virtual void MediumFeedback() = 0;
    virtual void HeavyFeedback() = 0;

protected:
    ~IHapticsController() = default;
};
}
