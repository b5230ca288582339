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

// Runs a level from the moment when the player can walk until the player has left it.
class LevelRunController final : public Service
{
public:
    LevelRunController(Application::IUIBlockerController& uiBlocker,
                       Application::ITargetFrameRateController& frameRates,
                       Application::IInterstitialAdsController& interstitials, Shared::IUniversalMetaController& meta,
                       Shared::IJoystickController& joystick, ITriggerZonesController& zones,
                       SellingController& selling, IWoodLogsController& woodLogs, IPowerUpController& powerUps,
                       BoostersController& boosters);

    // Shows what the shell has waiting, such as popups, and the tutorials of the boosters.
    Task<> RunPendingProcesses(CancellationToken ct);
    // Returns when the player has left by the road and was paid, or when a restart is requested. `book` records the end
    // of the level together with its stars. If a restart is requested after that, while the stars fly to the counter or
    // an advertisement runs, `book` is called a second time.
    Task<> RunLevel(std::function<void()> book, CancellationToken ct);
    // Ends the running level as if it were won, but without its last sale and its stars. If no level runs, the next one
    // ends at once.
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
