/*
 * Picks the money offer that fits the number of unlocked tables and shows it in a popup, whose
 * result tells whether it was bought.
 */
#include "Games/RovivOvoduze/Scripts/Offers/MoneyOffer.h"

#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/UI/Text.h"
#include "Shared/Scripts/CurrencyOffers/OfferPopupBehaviour.h"

#include <fmt/format.h>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

FIELDS(PremiumToGameCurrencyOfferConfig, RequiredUnlockedTableCount, RequiredPremiumCurrency, RewardedGameCurrency,
       Duration, CoolDown)

std::string PremiumToGameCurrencyOfferConfig::Id() const
{
    // Built from the table count alone, such as "sb_pc2gc_tbl3" for 3 tables, so tiers with the
    // same count share an id.
    return fmt::format("sb_pc2gc_tbl{}", RequiredUnlockedTableCount);
}

FIELDS(PremiumCurrencyConversionConfig, GameCurrencyOffers)
REGISTER(PremiumCurrencyConversionConfig)

const PremiumToGameCurrencyOfferConfig* PremiumCurrencyConversionConfig::TierFor(int unlockedTables) const
{
    const PremiumToGameCurrencyOfferConfig* best = nullptr;
    for (const auto& tier : GameCurrencyOffers)
    {
        // The list need not be sorted. With tiers for 1, 4 and 8 tables and 5 unlocked, 1 is taken
        // first, 4 replaces it and 8 is out of reach. The strict comparison keeps the first of
        // equal tiers.
        if (tier.RequiredUnlockedTableCount <= unlockedTables &&
            (!best || tier.RequiredUnlockedTableCount > best->RequiredUnlockedTableCount))
        {
            // Points into the list, so the result is valid only while the config lives and its
            // list is unchanged.
            best = &tier;
        }
    }
    return best;
}

PremiumToGameCurrencyOfferPopupUIHandle::PremiumToGameCurrencyOfferPopupUIHandle(PremiumToGameCurrencyOffer offer,
                                                                                 Shared::OfferPurchase purchase,
                                                                                 ITimeController& time)
    : Offer(std::move(offer)), Purchase(std::move(purchase)), Time(time)
{
}

COMPONENT(PremiumToGameCurrencyOfferPopupUIRoot, UIRootWithResult, _amountText, _costText, _normalPriceText,
          _discountBannerText, _discountPercentage)

void PremiumToGameCurrencyOfferPopupUIRoot::Init()
{
    const PremiumToGameCurrencyOffer& offer = Handle().Offer;
    // Works back from the real price: 5 gems at a discount of 0.75 give 5 / 0.25 = 20. The
    // discount must stay below 1.
    const int normalPrice = ToInt(static_cast<float>(offer.RequiredPremiumCurrency) / (1 - _discountPercentage));
    _amountText->Set(fmt::format(R"(<sprite name="Bill">{})", offer.RewardedGameCurrency));
    _costText->Set(fmt::format(R"(<sprite name="PC">{})", offer.RequiredPremiumCurrency));
    _normalPriceText->Set(fmt::format(R"(<sprite name="PC">{})", normalPrice));
    _discountBannerText->Set(fmt::format("<size=55>{}</size><b>%</b>\nOff", ToInt(_discountPercentage * 100)));
    Get<Shared::OfferPopupBehaviour>()->StartTimer(Handle().Time, offer.EndTime);
}

Task<bool> PremiumToGameCurrencyOfferPopupUIRoot::IdleWithResult(CancellationToken ct)
{
    return Get<Shared::OfferPopupBehaviour>()->BuyOrClose(Handle().Purchase, Services(), std::move(ct));
}
}
