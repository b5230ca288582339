/*
 * Turns the configured numbers of an offer into its time limits and into the gems and coins that
 * the player sees.
 */
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/ConversionOffer.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/TypeTable.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Time/TimeSpan.h"
#include "Utils/Values/LevelScaling.h"

#include <algorithm>

namespace Corvalenta::RaraDuvavad
{
namespace
{
// In coins. Offers count a cheaper upgrade as if it cost this much.
constexpr int LeastUpgradeCost = 100;
}

FIELDS(PremiumCurrencyConversionOfferConfig, OfferType, UpgradeCoinsFactor, Discount, IsSinglePurchase, IsTimeLimited,
       Duration, CoolDown)
FIELDS(PremiumCurrencyConversionOfferCollectionConfig, PremiumCurrencyUpgradeValue, Offers)
REGISTER(PremiumCurrencyConversionOfferCollectionConfig)

Shared::OfferTerms PremiumCurrencyConversionOfferConfig::Terms() const
{
    // An offer with neither limit has no duration and no cool-down. A single purchase without a
    // time limit still has a cool-down.
    return {IsTimeLimited ? std::optional(TimeSpan::FromSeconds(Duration)) : std::nullopt,
            IsTimeLimited || IsSinglePurchase ? std::optional(TimeSpan::FromSeconds(CoolDown)) : std::nullopt,
            IsSinglePurchase};
}

PremiumCurrencyToCoinsConversionOffer
PremiumCurrencyConversionOfferConfig::MakeOffer(int upgradeCost, int upgradeValue,
                                                std::optional<DateTime> endTime) const
{
    const float coins = UpgradeCoinsFactor * static_cast<float>(std::max(upgradeCost, LeastUpgradeCost));
    const float price = UpgradeCoinsFactor * static_cast<float>(upgradeValue);
    // With a factor of 1, a discount of 0.25, an upgrade cost of 255 and a value of 20, the player
    // pays 20 - 5 = 15 gems for 260 coins. The discount lowers the price and leaves the coins
    // alone.
    return {FloorToInt(price - price * Discount), Utils::CeilToNextMultiple(FloorToInt(coins), 10),
            RoundToInt(Discount * 100), endTime};
}
}
