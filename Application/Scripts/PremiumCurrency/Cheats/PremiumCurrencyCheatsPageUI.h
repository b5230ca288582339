#pragma once

#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/Shop/IAPSaveState.h"

namespace Corvalenta::Application
{
// The buttons of this page do nothing, because gems come from the shop. Only tests use its commands.
class PremiumCurrencyCheatsPageUI final : public CheatsPageUI
{
public:
    struct RemoveAllCommand
    {
        void Execute(ApplicationSaveState& state) const { state.PremiumCurrency = 0; }
    };

    // Makes the next pack that the player buys a doubled one, unless the application ends before that.
    struct MarkDoublePremiumCurrencyUnused
    {
        void Execute(IAPSaveState& purchases) const { purchases.HasPurchasedDoublePremiumCurrency = false; }
    };
};
}
