#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Core/Ref.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/DateTime.h"
#include "Shared/Scripts/CurrencyOffers/OfferPurchaseBehaviour.h"

#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
class Text;
}

namespace Corvalenta::Application
{
class ITimeController;
}

namespace Corvalenta::RovivOvoduze
{
// An offer of money for gems. It applies from a certain number of tables on.
struct PremiumToGameCurrencyOfferConfig
{
    int RequiredUnlockedTableCount = 1;
    int RequiredPremiumCurrency = 5;
    int RewardedGameCurrency = 100;
    float Duration = 30;  // in seconds
    float CoolDown = 120; // in seconds, until the next offer

    void Fields(FieldVisitor& visit);

    std::string Id() const;
};

struct PremiumCurrencyConversionConfig
{
    std::vector<PremiumToGameCurrencyOfferConfig> GameCurrencyOffers;

    void Fields(FieldVisitor& visit);

    // The offer for the highest number of tables that the player has reached. If several offers require that number,
    // the first one counts. Null if he has too few tables for any offer.
    const PremiumToGameCurrencyOfferConfig* TierFor(int unlockedTables) const;
};

struct PremiumToGameCurrencyOffer
{
    std::string Id;
    int RequiredPremiumCurrency = 0;
    int RewardedGameCurrency = 0;
    DateTime EndTime;
};

// The result is true if the offer was bought.
class PremiumToGameCurrencyOfferPopupUIHandle final : public Application::UIHandleWithResult<bool>
{
public:
    PremiumToGameCurrencyOfferPopupUIHandle(PremiumToGameCurrencyOffer offer, Shared::OfferPurchase purchase,
                                            Application::ITimeController& time);
    std::string_view AddressableKey() const override { return "RovivOvoduze/PremiumToGameCurrencyOfferPopupUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const PremiumToGameCurrencyOffer Offer;
    const Shared::OfferPurchase Purchase;
    Application::ITimeController& Time;
};

class PremiumToGameCurrencyOfferPopupUIRoot final
    : public Application::UIRootWithResult<PremiumToGameCurrencyOfferPopupUIHandle, bool>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<bool> IdleWithResult(CancellationToken ct) override;

    Ref<Text> _amountText;
    Ref<Text> _costText;
    Ref<Text> _normalPriceText;
    Ref<Text> _discountBannerText;
    float _discountPercentage = 0.75f; // as a share of the normal price, which is computed from it
};
}
