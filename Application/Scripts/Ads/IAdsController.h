#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

#include <string>

namespace Corvalenta::Application
{
// Loads and shows advertisements. One is shown at a time, and input is blocked while it is. `placement` tells analytics
// which place in the game asked for it, such as "gr_multiply_win_rewards".
class IAdsController
{
public:
    // Called once, at start-up. Loads and shows that are asked for meanwhile wait until it has ended.
    virtual Task<> Initialize(CancellationToken ct) = 0;

    // Starts a load, or joins the one that is running. Returns when an advertisement is ready or the attempt has
    // failed. Does nothing while one of this kind is shown: the next load starts by itself afterwards.
    virtual Task<> TryPreloadRewardedAd(CancellationToken ct) = 0;
    virtual Task<> TryPreloadInterstitialAd(CancellationToken ct) = 0;
    virtual const ReadOnlyProperty<bool>& HasPreloadedRewardedAd() const = 0;
    virtual const ReadOnlyProperty<bool>& HasPreloadedInterstitialAd() const = 0;

    // True if the player has earned the reward, or closed the interstitial after it was shown.
    virtual Task<bool> ShowPreloadedRewardedAd(std::string placement, CancellationToken ct) = 0;
    virtual Task<bool> ShowPreloadedInterstitialAd(std::string placement, CancellationToken ct) = 0;
    virtual const ReadOnlyProperty<bool>& IsShowingAd() const = 0;

    // Raised after each advertisement that was shown, with the value that the show returned.
    virtual Event<bool>& OnRewardedAdWatched() = 0;
    virtual Event<bool>& OnInterstitialAdWatched() = 0;

protected:
    ~IAdsController() = default;
};
}
