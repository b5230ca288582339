#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

#include <string>

namespace Corvalenta::Application
{
// All advertisements. One is shown at a time, and input is blocked meanwhile. `placement` says in analytics where it
// was asked for, such as "gr_multiply_win_rewards".
class IAdsController
{
public:
    // Once, at start-up.
    virtual Task<> Initialize(CancellationToken ct) = 0;

    // Start or join a load; done when one is ready or the attempt has ended.
    virtual Task<> TryPreloadRewardedAd(CancellationToken ct) = 0;
    virtual Task<> TryPreloadInterstitialAd(CancellationToken ct) = 0;
    virtual const ReadOnlyProperty<bool>& HasPreloadedRewardedAd() const = 0;
    virtual const ReadOnlyProperty<bool>& HasPreloadedInterstitialAd() const = 0;

    // True if the player has earned the reward.
    virtual Task<bool> ShowPreloadedRewardedAd(std::string placement, CancellationToken ct) = 0;
    virtual Task<bool> ShowPreloadedInterstitialAd(std::string placement, CancellationToken ct) = 0;
    virtual const ReadOnlyProperty<bool>& IsShowingAd() const = 0;

    // With what the show returned.
    virtual Event<bool>& OnRewardedAdWatched() = 0;
    virtual Event<bool>& OnInterstitialAdWatched() = 0;

protected:
    ~IAdsController() = default;
};
}
