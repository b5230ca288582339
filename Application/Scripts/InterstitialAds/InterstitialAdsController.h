/*
 * Declares the service that decides whether an interstitial advertisement may interrupt the game,
 * and shows it. Other code can hold advertisements back with a block, ask for one to be tried, or
 * register a handler for watched ones; blocks and handlers are kept in two lists, and adding to
 * either hands back a scope. The class also supplies reward handlers and takes part in the
 * handling of shop products, which ties rewards and purchases to the same state.
 */
#pragma once

#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/Shop/IShopController.h"
#include "Engine/Content/Asset.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAdsController;
class IAnalyticsController;
class IApplicationPauseController;
class IBoostTokensController;
class IRemoteConfigController;
class ISaveStateController;
class ITimeController;
class IUIBlockerController;
class IUIController;
struct InterstitialAdsConfig;

class InterstitialAdsController final : public Service,
                                        public IInterstitialAdsController,
                                        public IRewardsController::IHandlerProvider,
                                        public IShopController::IProductHandler,
                                        public IInitializable,
                                        public IDisposable
{
public:
    InterstitialAdsController(IAdsController& ads, IAnalyticsController& analytics, ITimeController& time,
                              ISaveStateController& saveState, IUIBlockerController& uiBlocker, IUIController& ui,
                              CancellationToken cancellationToken, IRewardsController& rewards,
                              IRemoteConfigController& remoteConfig, IShopController& shop,
                              IBoostTokensController& boostTokens, IApplicationPauseController& pause);

    void Initialize() override;
    void Dispose() override;

    const ReadOnlyProperty<bool>& AreInterstitialsAllowedByRemoteConfig() const override
    {
        // Callers get a reference to the member itself, so it must not be used after the
        // controller is gone. It reads true until something sets it otherwise.
        return _areInterstitialsAllowedByRemoteConfig;
    }
    Task<> Setup(CancellationToken ct) override;
    void NewGameStarted() override;
    bool AreRulesBypassed() const { return _areRulesBypassed; }
    Utils::Scope AddInterstitialAdBlock(InterstitialAdBlockType type, std::source_location place) override;
    Task<bool> TryShowAdIfRulesAllow(CancellationToken ct, std::source_location place) override;
    Utils::Scope RegisterInterstitialAdWatchedHandler(AdWatchedHandler handler) override;

private:
    // The `place` given to `AddInterstitialAdBlock` has no field here, so an entry can't tell who
    // added it.
    struct AdBlock
    {
        int Id;
        InterstitialAdBlockType Type;
    };
    struct WatchedHandler
    {
        int Id;
        AdWatchedHandler Handle;
    };

    // This override and `Handle` are private, so outside callers reach them through the interfaces
    // and not through this class.
    Owned<RewardHandler> GetHandler(const IRewardConfig& rewardConfig) override;
    bool HandlesProduct(const IShopProductConfig& product) const override { return true; } // notes each purchase's time
    Task<Owned<RewardHandler>> Handle(const IShopProductConfig& product, CancellationToken ct) override;

    Task<> ProcessInterstitials(CancellationToken ct);
    bool AreAdsBlockedByUIOrBlocks() const;
    // Shows an advertisement if the rules allow it. `checksUI` is false in a break of the game, where an open screen or
    // blocked input is no hindrance.
    Task<bool> ProcessAdRulesAndPlayAds(bool checksUI, CancellationToken ct);
    Task<> CallWatchedHandlers(CancellationToken ct);
    void HandleInterstitialAdWatched(bool isWatched);
    void HandleRewardedAdWatched(bool isWatched);

    // The services are held by reference and not owned, so they must outlive this object. They are
    // declared in the order of the constructor's parameters.
    IAdsController& _ads;
    IAnalyticsController& _analytics;
    ITimeController& _time;
    ISaveStateController& _saveState;
    IUIBlockerController& _uiBlocker;
    IUIController& _ui;
    CancellationToken _cancellationToken; // cancelled when the application ends
    IRewardsController& _rewards;
    IRemoteConfigController& _remoteConfig;
    IShopController& _shop;
    IBoostTokensController& _boostTokens;
    IApplicationPauseController& _pause;

    Asset<InterstitialAdsConfig> _config;
    Property<bool> _areInterstitialsAllowedByRemoteConfig{true};
    bool _areRulesBypassed = false; // there is no way yet to turn this on
    std::vector<AdBlock> _adBlocks; // the newest is the last
    std::vector<WatchedHandler> _watchedHandlers;
    int _lastId = 0;
    // Members are destroyed in reverse order of declaration, so this scope goes first, while the
    // lists and the configuration still exist. Keep it last.
    Utils::Scope _rewardRegistration;
};
}
