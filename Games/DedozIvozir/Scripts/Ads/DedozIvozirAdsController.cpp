/*
 * Names the placement for each occasion on which the game offers a rewarded advertisement, and
 * shows it through the application's ads controller. The public `Show...` methods differ only in
 * their placement and all end in `Show`, which turns away a request while another advertisement is
 * on the screen. Beside them, a polling loop copies the readiness of the next advertisement into a
 * property that others can watch.
 */
#include "Games/DedozIvozir/Scripts/Ads/DedozIvozirAdsController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Engine/Fields/EnumType.h"
#include "Engine/Tasks/Waits.h"

#include <string>
#include <utility>

namespace Corvalenta::DedozIvozir
{
using DedozIvozirStatic::AdPlacements;

Task<bool> DedozIvozirAdsController::ShowRagePregameAd(CancellationToken ct)
{
    return Show(AdPlacements::gr_pregame_rage, std::move(ct));
}

Task<bool> DedozIvozirAdsController::ShowWinScreenMultiplierAd(CancellationToken ct)
{
    return Show(AdPlacements::gr_multiply_win_rewards, std::move(ct));
}

Task<bool> DedozIvozirAdsController::ShowReviveAd(CancellationToken ct)
{
    return Show(AdPlacements::gr_revive, std::move(ct));
}

Task<bool> DedozIvozirAdsController::ShowKickLevelUpAd(CancellationToken ct)
{
    return Show(AdPlacements::gr_kick_upgrade, std::move(ct));
}

Task<bool> DedozIvozirAdsController::ShowWallLevelUpAd(CancellationToken ct)
{
    return Show(AdPlacements::gr_wall_distance_upgrade, std::move(ct));
}

Task<> DedozIvozirAdsController::AdLoadedCheckLoop(CancellationToken ct)
{
    while (true)
    {
        // Copied before the wait, so the loop's first pass already brings the property up to date.
        _adLoaded.Set(_ads.HasPreloadedRewardedAd().Get());
        co_await Delay(0.1);
    }
}

Task<bool> DedozIvozirAdsController::Show(AdPlacements placement, CancellationToken ct)
{
    if (_ads.IsShowingAd().Get())
    {
        co_return false;
    }
    // The enumerator's own name is what gets sent, so renaming a placement changes the string too.
    co_return co_await _ads.ShowPreloadedRewardedAd(std::string{EnumName(placement)}, ct);
}
}
