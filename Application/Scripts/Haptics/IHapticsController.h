#pragma once

namespace Corvalenta::Application
{
// Makes the device vibrate briefly, unless the player has turned that off.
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
