#pragma once

#include "Application/Scripts/Shop/IAPSaveState.h"
#include "Application/Scripts/Shop/ShopSaveState.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::Application
{
struct RecordShopOpenTimeCommand
{
    DateTime UtcNow;
    void Execute(ShopSaveState& shop) const { shop.LastShopOpenTime = UtcNow; }
};

struct SaveUpsellTriesChangeSaveStateCommand
{
    DateTime TimeNow;
    int UpsellTries = 0;

    void Execute(ShopSaveState& shop) const
    {
        shop.UpsellTries = UpsellTries;
        shop.LastUpsellTry = TimeNow;
    }
};

// Resets the number of offers. The time of the last offer stays, and with it the pause until the next one.
struct ResetUpsellTriesSaveStateCommand
{
    void Execute(ShopSaveState& shop) const { shop.UpsellTries = 0; }
};

struct IncreaseMoneyPurchaseCount
{
    void Execute(IAPSaveState& purchases) const
    {
        purchases.MoneyPurchasesCount = Utils::AddSaturated(purchases.MoneyPurchasesCount, 1);
    }
};

struct MarkHasPurchasedDoublePremiumCurrency
{
    void Execute(IAPSaveState& purchases) const { purchases.HasPurchasedDoublePremiumCurrency = true; }
};
}
