#pragma once

namespace Corvalenta::Application
{
class IHapticsController;
class ISoundsController;
class ITargetFrameRateController;
class IUIBlockerController;

// What every screen has at hand.
struct UIServices
{
    IUIBlockerController& UIBlocker;
    IHapticsController& Haptics;
    ITargetFrameRateController& FrameRates;
    ISoundsController& Sounds;
};
}
