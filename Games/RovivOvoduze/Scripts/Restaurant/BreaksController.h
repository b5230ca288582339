#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/DateTime.h"

namespace Corvalenta::Application
{
class IInterstitialAdsController;
class ITimeController;
class IUIController;
}

namespace Corvalenta::RovivOvoduze
{
class PlayerController;

// Keeps the advertisements that come by themselves to the times when they disturb least: while the player stands, and a
// minute after any other window. Those that a purchase brings are not held back.
class BreaksController final : public Service
{
public:
    BreaksController(PlayerController& player, Application::IInterstitialAdsController& interstitials,
                     Application::IUIController& ui, Application::ITimeController& time);

    // Works until `run` ends.
    Task<> Keep(CancellationToken run);

private:
    bool IsNow() const;

    Application::IInterstitialAdsController& _interstitials;
    Application::IUIController& _ui;
    Application::ITimeController& _time;
    PlayerController& _player;
    DateTime _lastWindow;
};
}
