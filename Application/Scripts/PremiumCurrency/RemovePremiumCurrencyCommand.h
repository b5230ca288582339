#pragma once

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Engine/Core/Log.h"

namespace Corvalenta::Application
{
// Pays with premium currency, and with it for what the follow-up commands are.
struct RemovePremiumCurrencyCommand
{
    int Amount = 0;
    std::vector<SaveStateCommand> FollowUpCommands{};

    bool Execute(ApplicationSaveState& state) const
    {
        if (Amount <= 0 || state.PremiumCurrency < Amount)
        {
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
