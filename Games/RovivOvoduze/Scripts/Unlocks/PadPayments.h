#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"

#include <set>

namespace Corvalenta::Application
{
class IInterstitialAdsController;
}

namespace Corvalenta::RovivOvoduze
{
class PlayerController;
class RestaurantRecord;
class RestaurantSounds;
class RovivOvoduzeAnalyticsController;
class RovivOvoduzeOverlayController;
class TableController;
class UnlockBehaviour;
class UnlockStarsController;
class UnlocksController;

// Moves the player's money into the pad on which the player has stopped, and unlocks or upgrades the item once its
// price is paid.
class PadPayments final : public Service
{
public:
    PadPayments(RestaurantRecord& record, UnlocksController& unlocks, UnlockStarsController& stars,
                PlayerController& player, TableController& tables, RovivOvoduzeOverlayController& overlay,
                Application::IInterstitialAdsController& interstitials, RestaurantSounds& sounds,
                RovivOvoduzeAnalyticsController& analytics);

    void Setup(CancellationToken run);
    bool IsHandlingUpgradeOrUnlock() const { return _purchasesBeingHandled > 0; }

private:
    // Pays until the pad is full or the wallet is empty, even if the player walks away meanwhile.
    Task<> DepositMoney(UnlockBehaviour& pad, CancellationToken ct);
    Task<> Pay(UnlockBehaviour& pad, CancellationToken ct);
    Task<> HandleUnlockOrUpgrade(UnlockBehaviour& pad, CancellationToken ct);
    Task<> Open(UnlockBehaviour& pad, bool isUpgrade, CancellationToken ct);
    void Upgrade(UnlockBehaviour& pad);
    Task<> Unlock(UnlockBehaviour& pad, CancellationToken ct);

    RestaurantRecord& _record;
    UnlocksController& _unlocks;
    UnlockStarsController& _stars;
    PlayerController& _player;
    TableController& _tables;
    RovivOvoduzeOverlayController& _overlay;
    Application::IInterstitialAdsController& _interstitials;
    RestaurantSounds& _sounds;
    RovivOvoduzeAnalyticsController& _analytics;
    std::set<const UnlockBehaviour*> _busyPads;
    int _purchasesBeingHandled = 0;
};
}
