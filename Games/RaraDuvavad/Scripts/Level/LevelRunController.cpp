/*
 * Runs one level from the player's first step to the road out, or until a restart is requested.
 * `RunLevel` sets up what holds during the whole run, such as input, frame rate, tutorials and
 * waypoints, and then lets `LevelCompleteFlow` race against the request. Either outcome calls
 * `book`, the caller's function. Locals hold the settings and subscriptions, so leaving the
 * coroutine takes them back in reverse order.
 */
#include "Games/RaraDuvavad/Scripts/Level/LevelRunController.h"

#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RaraDuvavad/Scripts/Boosters/BoostersController.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/IPowerUpController.h"
#include "Games/RaraDuvavad/Scripts/RaraDuvavadConstants.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/ITriggerZonesController.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/SellingController.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/IWoodLogsController.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Scope.h"

#include <utility>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
// The limit itself is not enough: the tutorial is tried from 31 logs on.
constexpr int LogsThatNeedNoMagnet = 30; // on the ground
constexpr int StarsPerLevel = 5;
}

LevelRunController::LevelRunController(IUIBlockerController& uiBlocker, ITargetFrameRateController& frameRates,
                                       IInterstitialAdsController& interstitials,
                                       Shared::IUniversalMetaController& meta, Shared::IJoystickController& joystick,
                                       ITriggerZonesController& zones, SellingController& selling,
                                       IWoodLogsController& woodLogs, IPowerUpController& powerUps,
                                       BoostersController& boosters)
    : _uiBlocker(uiBlocker),
      _frameRates(frameRates),
      _interstitials(interstitials),
      _meta(meta),
      _joystick(joystick),
      _zones(zones),
      _selling(selling),
      _woodLogs(woodLogs),
      _powerUps(powerUps),
      _boosters(boosters)
{
}

Task<> LevelRunController::RunPendingProcesses(CancellationToken ct)
{
    co_await _meta.HandleAnyPendingProcess(ct);
    co_await _boosters.TryRunBoostTokenTutorial(ct);
    // Once more, because the tutorial may have made something due.
    co_await _meta.HandleAnyPendingProcess(ct);
}

// `book` is taken by value, because the coroutine still needs it long after the call has returned
// its task.
Task<> LevelRunController::RunLevel(std::function<void()> book, CancellationToken ct)
{
    // This block, the frame rate and the permission for advertisements last as long as their
    // variables, which is the whole run.
    const auto freeInput = _uiBlocker.AddUIBlock(UIBlockType::None);
    const auto highFrameRate = _frameRates.AddTarget(FrameRate::High);
    const Utils::Scope adsAllowed = _interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::FreelyAllowed);
    // Linked to `ct`, but also cancelled by the scope below. Whatever is started with its token
    // therefore ends with the run.
    CancellationSource run{ct};
    // Declared before the subscriptions, so it is destroyed after them. Otherwise `waypoints`
    // could allow the waypoints again once they had been switched off here.
    const Utils::Scope end{[&]
                           {
                               _zones.SetWaypointsAllowed(false);
                               run.Cancel();
                           }};

    const auto magnetTutorial = _woodLogs.SpawnedLogsCount().Subscribe(
        [&](int count)
        {
            if (count > LogsThatNeedNoMagnet)
            {
                // Not awaited, since the player goes on playing. The run's token stops a tutorial
                // that is still open when the level ends.
                _boosters.TryRunMagnetBoosterTutorial(run.Token()).Forget();
            }
        });
    const auto metaAfterSelling = _selling.IsSellingLogsToSellZone().OnChange(
        [&](bool isSelling)
        {
            if (!isSelling)
            {
                // Started when a sale stops, not during it. It gets the caller's token, so the end
                // of the run does not cancel it.
                _meta.HandleAnyPendingProcess(ct).Forget();
            }
        });
    // Waypoints are hidden while at least one of the two power-ups is active. If both are and one
    // ends, they stay hidden.
    const auto waypoints = OrLatest(_powerUps.IsSpeedUpActive(), _powerUps.IsStrengthUpActive())
                               .Subscribe([this](bool isPoweredUp) { _zones.SetWaypointsAllowed(!isPoweredUp); });

    // `std::exchange` clears the request as it reads it, so one request ends one run.
    const int first = co_await Race([&](CancellationToken play) { return LevelCompleteFlow(book, std::move(play)); },
                                    WaitUntil([this] { return std::exchange(_isRestartRequested, false); }));
    // `Race` tells which task finished first: 0 is the completed level, 1 the restart.
    const bool isRestarted = first != 0;
    if (isRestarted)
    {
        // A completed level has called `book` in its own flow; a restarted one has not come to its
        // end there, so it is done here.
        book();
    }
}

// Lets the player walk until he enters the zone to the next level, then settles the level with the
// input blocked.
Task<> LevelRunController::LevelCompleteFlow(std::function<void()> book, CancellationToken ct)
{
    {
        _joystick.SetJoystickEnabled(true);
        // Takes the joystick away however the wait ends, so a restart leaves it disabled too.
        const Utils::Scope steering{[this] { _joystick.SetJoystickEnabled(false); }};
        co_await _zones.WaitUntilPlayerEnteredNextLevelZone(ct);
    }
    _zones.SetWaypointsAllowed(false);
    {
        // The braces limit the block to the settling. It is gone before the advertisement below is
        // shown.
        const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
        // The logs that the player still carries must be sold before the scene ends; nobody would pay for them later.
        // A magnet that he used just before he entered the zone has still to bring him its logs.
        co_await _boosters.WaitForMagnet(ct);
        co_await _selling.WaitForRunningSale(ct);
        // Comes after the magnet and the running sale, so that logs which arrive late are
        // included.
        co_await _selling.SellAllRemainingLogs("level-end", ct);
        // Called only now, so that it finds the coins of the last logs in the record.
        book();
        co_await _meta.GainStarPassPoints(StarsPerLevel, "wc_level_completed", &STARS_FROM_CHOPPING_SOURCE_KEY, ct);
    }
    co_await _interstitials.TryShowAdIfRulesAllow(ct);
}
}
