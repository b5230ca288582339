/*
 * Changes the saved balance of coins by a gain or a payment. A refused command returns false and
 * leaves the state as it was. `Execute` does not touch the follow-up commands; its result tells
 * whether the change took place.
 */
#include "Application/Scripts/SoftCurrency/SoftCurrencyCommands.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Core/Log.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::Application
{
bool AddSoftCurrencyCommand::Execute(ApplicationSaveState& state) const
{
    // An amount of 0 is refused too, so it does not count as a gain.
    if (Amount < 1)
    {
        LogWarning("Attempt to add negative amount of soft currency in AddSoftCurrencyCommand, consider using "
                   "RemoveSoftCurrencyCommand instead.");
        return false;
    }
    state.SoftCurrency = Utils::AddSaturated(state.SoftCurrency, Amount);
    // Spending does not clear this, so it stays true when the balance is back at 0.
    state.HasGainedSoftCurrency = true;
    return true;
}

bool RemoveSoftCurrencyCommand::Execute(ApplicationSaveState& state) const
{
    // With 50 coins, a price of 50 passes and leaves 0, while 51 is refused. The subtraction below
    // therefore cannot end below 0.
    if (Amount < 1 || state.SoftCurrency < Amount)
    {
        // The text fits only the first reason. The other is that the player has too few coins.
        LogWarning("Attempt to remove non positive amount ({}) of soft currency in "
                   "RemoveSoftCurrencyCommand, consider using AddSoftCurrencyCommand instead.",
                   Amount);
        return false;
    }
    state.SoftCurrency -= Amount;
    return true;
}
}
