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

// Knows when an offer or an advertisement disturbs least: while the player stands, and a minute after any other
// window.
class BreaksController final : public Service
{
public:
    BreaksController(PlayerController& player, Application::IInterstitialAdsController& interstitials,
                     Application::IUIController& ui, Application::ITimeController& time);

    // Keeps interstitial advertisements away at all other times, until `run` ends.
    Task<> Keep(CancellationToken run);
    bool IsNow() const;

private:
    Application::IInterstitialAdsController& _interstitials;
    Application::IUIController& _ui;
    Application::ITimeController& _time;
    PlayerController& _player;
    DateTime _lastWindow;
};
}
