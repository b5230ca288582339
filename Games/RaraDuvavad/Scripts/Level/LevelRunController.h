#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

#include <functional>

namespace Corvalenta::Application
{
class IInterstitialAdsController;
class ITargetFrameRateController;
class IUIBlockerController;
}

namespace Corvalenta::Shared
{
class IJoystickController;
class IUniversalMetaController;
}

namespace Corvalenta::RaraDuvavad
{
class BoostersController;
class IPowerUpController;
class ITriggerZonesController;
class IWoodLogsController;
class SellingController;

// The stretch of a level in which the player walks about.
class LevelRunController final : public Service
{
public:
    LevelRunController(Application::IUIBlockerController& uiBlocker,
                       Application::ITargetFrameRateController& frameRates,
                       Application::IInterstitialAdsController& interstitials, Shared::IUniversalMetaController& meta,
                       Shared::IJoystickController& joystick, ITriggerZonesController& zones,
                       SellingController& selling, IWoodLogsController& woodLogs, IPowerUpController& powerUps,
                       BoostersController& boosters);

    // The shell's popups and the forced boosters.
    Task<> RunPendingProcesses(CancellationToken ct);
    // Until he has left by the road and was paid, or a restart is requested. `book` is called at the level's end, in
    // the frame in which its stars are booked, and again when a restart cuts their flight short.
    Task<> RunLevel(std::function<void()> book, CancellationToken ct);
    // Ends the running level, or else the next one, without its last sale and its stars. It counts as won.
    void RequestRestart() { _isRestartRequested = true; }

private:
    Task<> LevelCompleteFlow(std::function<void()> book, CancellationToken ct);

    Application::IUIBlockerController& _uiBlocker;
    Application::ITargetFrameRateController& _frameRates;
    Application::IInterstitialAdsController& _interstitials;
    Shared::IUniversalMetaController& _meta;
    Shared::IJoystickController& _joystick;
    ITriggerZonesController& _zones;
    SellingController& _selling;
    IWoodLogsController& _woodLogs;
    IPowerUpController& _powerUps;
    BoostersController& _boosters;
    bool _isRestartRequested = false;
};
}
