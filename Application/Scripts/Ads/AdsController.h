/*
 * Coordinates the loading and showing of rewarded and interstitial advertisements. Both kinds go
 * through the same private methods, each with its own Ads record, while the initialization and the
 * running show are shared between them. Loads and shows first wait for an initialization that has
 * begun, and the end of a show starts the next load of its kind.
 */
#pragma once

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/Ads/SDK/IAdSDK.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Completion.h"

namespace Corvalenta::Application
{
class AdsAnalyticsController;
class IAdsSDKController;
class IUIBlockerController;

// Keeps one advertisement of each kind ready, and shows one at a time. A call that asks for a load or a show that is
// already running waits for that one instead of starting another.
class AdsController final : public Service, public IAdsController
{
public:
    AdsController(AdsAnalyticsController& analytics, IAdsSDKController& sdk, IUIBlockerController& uiBlocker,
                  CancellationToken cancellationToken)
        : _analytics(analytics), _sdk(sdk), _uiBlocker(uiBlocker), _cancellationToken(std::move(cancellationToken))
    {
    }

    Task<> Initialize(CancellationToken ct) override;

    Task<> TryPreloadRewardedAd(CancellationToken ct) override { return PreloadNext(_rewarded, std::move(ct)); }
    Task<> TryPreloadInterstitialAd(CancellationToken ct) override { return PreloadNext(_interstitial, std::move(ct)); }
    const ReadOnlyProperty<bool>& HasPreloadedRewardedAd() const override { return _rewarded.HasPreloaded; }
    const ReadOnlyProperty<bool>& HasPreloadedInterstitialAd() const override { return _interstitial.HasPreloaded; }

    Task<bool> ShowPreloadedRewardedAd(std::string placement, CancellationToken ct) override
    {
        return ShowPreloaded(_rewarded, std::move(placement), std::move(ct));
    }
    Task<bool> ShowPreloadedInterstitialAd(std::string placement, CancellationToken ct) override
    {
        return ShowPreloaded(_interstitial, std::move(placement), std::move(ct));
    }
    const ReadOnlyProperty<bool>& IsShowingAd() const override { return _isShowingAd; }

    // Raised after a show has ended, with false if it failed.
    Event<bool>& OnRewardedAdWatched() override { return _rewarded.Watched; }
    Event<bool>& OnInterstitialAdWatched() override { return _interstitial.Watched; }

private:
    struct Ads
    {
        AdKind Kind;
        const char* Name; // for the log
        // Set only while a load runs, so that later calls can find it and wait for it.
        std::optional<SharedTask<>> Preloading = {};
        Property<bool> HasPreloaded{false};
        Event<bool> Watched = {};
    };
    struct Watching
    {
        AdKind Kind;
        SharedTask<bool> Show;
    };

    Task<> InitializeInternal(CancellationToken ct);
    // Returns at once if Initialize was never called. Otherwise it also brings both HasPreloaded
    // properties up to date with the SDK.
    Task<> WaitUntilInitialized(CancellationToken ct);
    Task<> PreloadNext(Ads& ads, CancellationToken ct);
    Task<> PreloadInternal(Ads& ads, CancellationToken ct);
    // False means that the show failed or that no advertisement was ready. Only a call that starts
    // its own show raises Watched; one that takes over the result of a running show does not.
    Task<bool> ShowPreloaded(Ads& ads, std::string placement, CancellationToken ct);
    Task<bool> WatchInternal(Ads& ads, std::string placement, CancellationToken ct);

    AdsAnalyticsController& _analytics;
    IAdsSDKController& _sdk;
    IUIBlockerController& _uiBlocker;
    // Used for the load that follows a show, so that a caller who cancels its own token does not
    // stop that load.
    CancellationToken _cancellationToken;

    Ads _rewarded{AdKind::Rewarded, "RewardedAd"};
    Ads _interstitial{AdKind::Interstitial, "InterstitialAd"};
    std::optional<SharedTask<>> _initializing; // set by the first `Initialize`, and kept after it has ended
    // Set while a show runs, and cleared when it ends, whether it succeeded or not.
    std::optional<Watching> _watching;
    Property<bool> _isShowingAd{false};
};
}
