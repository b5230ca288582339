/*
 * Withdraws the ad offer, then waits for a preloaded rewarded ad and lets the player's saved
 * progress decide whether to offer it.
 */
#include "Games/GameHub/Scripts/Ads/AdAvailability.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/SaveStateQueries.h"

#include <functional>

namespace Corvalenta::GameHub
{
namespace
{
constexpr double PatienceSeconds = 15;
}

void AdAvailability::CheckForAds(const CancellationToken& ct)
{
    _canShowAds.Set(false);
    CancellationSource check{ct};
    check.CancelAfter(PatienceSeconds);
    UpdateCanShowAds(check.Token()).Forget();
}

Task<> AdAvailability::UpdateCanShowAds(CancellationToken ct)
{
    co_await First(_ads.HasPreloadedRewardedAd(), std::identity{});
    // An ad alone is not enough: the value stays false while the save state shows too little
    // progress.
    _canShowAds.Set(Application::HasEnoughProgressToWatchAds(_saveState.GetCurrentState()));
}
}
