/*
 * Gives each occasion for an advertisement its placement name and passes it on to `Show`, which
 * refuses while another one is on the screen.
 */
#include "Games/GrowthEater/Scripts/Ads/GrowthEaterAdvertisementController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Games/GrowthEater/Scripts/Config/GrowthEaterConfig.h"

#include <fmt/format.h>

namespace Corvalenta::GrowthEater
{
const ReadOnlyProperty<bool>& GrowthEaterAdvertisementController::ADLoaded() const
{
    return _ads.HasPreloadedRewardedAd();
}

bool GrowthEaterAdvertisementController::IsShowingAd() const
{
    return _ads.IsShowingAd().Get();
}

Task<bool> GrowthEaterAdvertisementController::ShowTimeAdvertisement(CancellationToken ct)
{
    return Show("ge_level_time_addon", std::move(ct));
}

Task<bool> GrowthEaterAdvertisementController::ShowLevelCompleteMultiplierAd(CancellationToken ct)
{
    return Show("ge_level_complete_multiplier", std::move(ct));
}

Task<bool> GrowthEaterAdvertisementController::ShowUpgradeAdvertisement(UpgradeType type, CancellationToken ct)
{
    if (!ADLoaded().Get())
    {
        co_return false;
    }
    // A type other than `Size` and `Time` counts as experience, so a new type needs a branch of
    // its own here.
    const char* const placement = type == UpgradeType::Size   ? "ge_upgrade_size"
                                  : type == UpgradeType::Time ? "ge_upgrade_time"
                                                              : "ge_upgrade_exp";
    co_return co_await Show(placement, ct);
}

Task<bool> GrowthEaterAdvertisementController::ShowMenuBoostAd(MenuBoostType type, CancellationToken ct)
{
    return Show(type == MenuBoostType::Coins   ? "ge_menu_boost_coins"
                : type == MenuBoostType::Speed ? "ge_menu_boost_speed"
                                               : "ge_menu_boost_size",
                std::move(ct));
}

Task<bool> GrowthEaterAdvertisementController::ShowSkinUnlockAd(const GrowthEaterSkinConfig& skin,
                                                                SkinAdUnlockSource source, CancellationToken ct)
{
    const char* const prefix = source == SkinAdUnlockSource::skin_gift ? "ge_gift_skin_unlock_ad" : "ge_skin_unlock_ad";
    // The name is complete before the task is returned, so `skin` need not outlive this call. A
    // skin "cat" from a gift gives "ge_gift_skin_unlock_ad_cat".
    return Show(fmt::format("{}_{}", prefix, skin.ID), std::move(ct));
}

Task<bool> GrowthEaterAdvertisementController::ShowSkinUpgradeAd(const GrowthEaterSkinConfig& skin, int level,
                                                                 CancellationToken ct)
{
    // For the skin "cat" and level 2 this is "ge_skin_upgrade_ad_cat_2".
    return Show(fmt::format("ge_skin_upgrade_ad_{}_{}", skin.ID, level), std::move(ct));
}

// Takes the placement by value, because the coroutine can be suspended after the caller's text is
// gone.
Task<bool> GrowthEaterAdvertisementController::Show(std::string placement, CancellationToken ct)
{
    if (IsShowingAd())
    {
        // Callers cannot tell this refusal from an advertisement that brought no reward, and give
        // nothing in either case.
        co_return false;
    }
    co_return co_await _ads.ShowPreloadedRewardedAd(std::move(placement), ct);
}
}
