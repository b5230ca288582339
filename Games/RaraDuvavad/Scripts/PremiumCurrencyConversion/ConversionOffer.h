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
// An offer of coins for gems.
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
    // How many upgrades the coins of the offer pay for.
    float UpgradeCoinsFactor = 1;
    float Discount = 0;
    bool IsSinglePurchase = false;
    bool IsTimeLimited = false;
    // `Duration` and `CoolDown` are in seconds.
    float Duration = 600;
    float CoolDown = 3600;

    Shared::OfferTerms Terms() const;
    // `upgradeCost` is the price of the more expensive upgrade in coins, `upgradeValue` the price in gems for the coins
    // of one upgrade.
    PremiumCurrencyToCoinsConversionOffer MakeOffer(int upgradeCost, int upgradeValue,
                                                    std::optional<DateTime> endTime) const;
    void Fields(FieldVisitor& visit);
};

struct PremiumCurrencyConversionOfferCollectionConfig
{
    int PremiumCurrencyUpgradeValue = 20; // in gems, for the coins of one upgrade
    // The game shows the first `UpgradePopup` offer, whatever its limits say, and the first `Badge` offer that
    // can be bought now. All badge offers share their saved dates.
    std::vector<PremiumCurrencyConversionOfferConfig> Offers;

    void Fields(FieldVisitor& visit);
};
}
