#pragma once

#include "Engine/Time/DateTime.h"
#include "Shared/Scripts/CurrencyOffers/OfferWindow.h"

#include <optional>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::RaraDuvavad
{
// Coins for premium currency.
struct PremiumCurrencyToCoinsConversionOffer
{
    int RequiredPremiumCurrency = 0;
    int RewardedCoinsAmount = 0;
    int DiscountPercentage = 0;
    std::optional<DateTime> EndTime;

    bool operator==(const PremiumCurrencyToCoinsConversionOffer&) const = default;
};

using OptionalOffer = std::optional<PremiumCurrencyToCoinsConversionOffer>;

enum class ConversionOfferType
{
    UpgradePopup = 0,
    Badge = 1
};

struct PremiumCurrencyConversionOfferConfig
{
    ConversionOfferType OfferType = ConversionOfferType::UpgradePopup;
    // How many upgrades its coins buy.
    float UpgradeCoinsFactor = 1;
    float Discount = 0;
    bool IsSinglePurchase = false;
    bool IsTimeLimited = false;
    // Seconds.
    float Duration = 600;
    float CoolDown = 3600;

    Shared::OfferTerms Terms() const;
    // `upgradeCost` is that of the dearer upgrade, `upgradeValue` the price of one upgrade's coins.
    PremiumCurrencyToCoinsConversionOffer MakeOffer(int upgradeCost, int upgradeValue,
                                                    std::optional<DateTime> endTime) const;
    void Fields(FieldVisitor& visit);
};

struct PremiumCurrencyConversionOfferCollectionConfig
{
    int PremiumCurrencyUpgradeValue = 20;
    // Of each type the first one that can be bought counts. All badges share their dates.
    std::vector<PremiumCurrencyConversionOfferConfig> Offers;

    void Fields(FieldVisitor& visit);
};
}
