/*
 * Adds gems to the save state. The result tells whether the command was carried out: an amount
 * below 1 changes nothing and only logs a warning.
 */
#pragma once

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Core/Log.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::Application
{
struct AddPremiumCurrencyCommand
{
    int Amount = 0;

    bool Execute(ApplicationSaveState& state) const
    {
        if (Amount < 1)
        {
            // The text says "soft currency", but means gems.
            LogWarning("Attempt to add negative amount of soft currency in AddPremiumCurrencyCommand, consider using "
                       "RemovePremiumCurrencyCommand instead.");
            return false;
        }
        state.HasGainedPremiumCurrency = true;
        // The sum stops at the limit of its type, so a large gain cannot overflow into a negative
        // balance.
        state.PremiumCurrency = Utils::AddSaturated(state.PremiumCurrency, Amount);
        return true;
    }
};
}
