#pragma once

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Engine/Core/Log.h"

namespace Corvalenta::Application
{
// Pays with gems, the premium currency. The follow-up commands deliver what is bought, and only run if the payment
// succeeds.
struct RemovePremiumCurrencyCommand
{
    int Amount = 0;
    std::vector<SaveStateCommand> FollowUpCommands{};

    bool Execute(ApplicationSaveState& state) const
    {
        if (Amount <= 0 || state.PremiumCurrency < Amount)
        {
            // The text says "soft currency", but means gems.
            LogWarning("Attempt to remove invalid amount ({}) of soft currency in "
                       "RemovePremiumCurrencyCommand, consider using AddPremiumCurrencyCommand instead.",
                       Amount);
            return false;
        }
        state.PremiumCurrency -= Amount;
        return true;
    }
};
}
