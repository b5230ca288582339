#pragma once

namespace Corvalenta::Application
{
class IHapticsController;
class ISoundsController;
class ITargetFrameRateController;
class IUIBlockerController;

// The services that every screen can use.
struct UIServices
{
    IUIBlockerController& UIBlocker;
    IHapticsController& Haptics;
    ITargetFrameRateController& FrameRates;
    ISoundsController& Sounds;
};
}
