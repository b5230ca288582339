#pragma once

#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/Shop/IAPSaveState.h"

namespace Corvalenta::Application
{
// Its buttons are not connected to the wallet: gems come from the shop.
class PremiumCurrencyCheatsPageUI final : public CheatsPageUI
{
public:
    struct RemoveAllCommand
    {
        void Execute(ApplicationSaveState& state) const { state.PremiumCurrency = 0; }
    };

    // The next pack that is bought is doubled, unless the application ends before.
    struct MarkDoublePremiumCurrencyUnused
    {
        void Execute(IAPSaveState& purchases) const { purchases.HasPurchasedDoublePremiumCurrency = false; }
    };
};
}
