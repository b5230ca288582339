#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/RovivOvoduze/Scripts/Analytics/RovivOvoduzeAnalyticsController.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeTracks.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeUI.h"

#include <array>
#include <memory>
#include <span>

namespace Corvalenta::Application
{
class IAdsController;
class IAdsTokenController;
class IShopConnectedPremiumCurrencyController;
class IUIController;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
}

namespace Corvalenta::RovivOvoduze
{
class NoAdsController;
class PlayerController;
class RestaurantRecord;
class UpgradeController;
class WorkerController;

// Sells upgrades in a popup, which opens when the player enters one of the two offices.
class UpgradeShopController final : public Service, public UpgradeUIHandle::ICallbacks
{
public:
    UpgradeShopController(Shared::ISceneEnginesController& sceneEngines, RestaurantRecord& record,
                          Application::IUIController& ui, Application::IAdsController& ads, PlayerController& player,
                          NoAdsController& noAds, UpgradeController& upgrades, WorkerController& workers,
                          Application::IShopConnectedPremiumCurrencyController& premium,
                          Application::IAdsTokenController& adTokens, RovivOvoduzeAnalyticsController& analytics);

    void Setup(CancellationToken run);
    // True from the moment the popup is fully shown until it has disappeared.
    bool IsUpgradeUIOpen(UpgradeGroup group) const;

    const ReadOnlyProperty<bool>& IsAdAvailable(UpgradeTrack track) const override
    {
        return _canWatchAd[std::to_underlying(track)];
    }
    void OnUpgradeClick(UpgradeTrack track, RovivOvoduzeUpgradeMethod method) override;
    void OnTripleUpgradeOfferPurchaseClick(UpgradeGroup group) override;

private:
    void OnZoneChanged(UpgradeGroup group, bool isInZone);
    // Called whenever the wallet has grown, and when the restaurant opens with money in it. Then each upgrade can be
    // had for an advertisement again.
    void ReplenishAdTokens();
    void UpdateCanWatchAdFlags();
    Task<> TryUpgrade(UpgradeTrack track, RovivOvoduzeUpgradeMethod method, CancellationToken ct);
    Task<bool> Pay(UpgradeTrack track, RovivOvoduzeUpgradeMethod method, CancellationToken ct);
    Task<> BuyTripleOffer(UpgradeGroup group, CancellationToken ct);
    // All tracks must belong to one group, and their new levels must be saved already.
    void Deliver(std::span<const UpgradeTrack> tracks, RovivOvoduzeUpgradeMethod method);

    Shared::ISceneEnginesController& _sceneEngines;
    RestaurantRecord& _record;
    Application::IUIController& _ui;
    Application::IAdsController& _ads;
    PlayerController& _player;
    NoAdsController& _noAds;
    UpgradeController& _upgrades;
    WorkerController& _workers;
    Application::IShopConnectedPremiumCurrencyController& _premium;
    Application::IAdsTokenController& _adTokens;
    RovivOvoduzeAnalyticsController& _analytics;
    CancellationToken _run;
    std::array<std::shared_ptr<UpgradeUIHandle>, 2> _popups; // the latest popup of each group
    std::array<Property<bool>, 6> _canWatchAd;
};
}
