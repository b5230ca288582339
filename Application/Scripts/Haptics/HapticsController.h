#pragma once

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Engine/Platform/HapticStrength.h"
#include "Engine/Services/Service.h"

namespace Corvalenta
{
class IPlatform;
}

namespace Corvalenta::Application
{
// Makes the device vibrate, if the player has not turned that off. Also does so for each click on a control that
// has `Haptics()`.
class HapticsController final : public Service, public IHapticsController, public IInitializable
{
public:
    explicit HapticsController(IPlatform& platform) : _platform(platform) {}

    void Initialize() override;

    void SetHapticsEnabled(bool isEnabled) override { _isEnabled = isEnabled; }
    void LightFeedback() override { Vibrate(HapticStrength::Light); }
    void MediumFeedback() override { Vibrate(HapticStrength::Medium); }
    void HeavyFeedback() override { Vibrate(HapticStrength::Heavy); }

private:
    void Vibrate(HapticStrength strength) const;

    IPlatform& _platform;
    bool _isEnabled = false;
};
}
