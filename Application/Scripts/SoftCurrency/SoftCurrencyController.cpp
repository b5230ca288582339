/*
 * Keeps the shown amount of coins in step with the save state while something is being bought. The
 * save state holds the real balance, and the shown amount is derived from it and from a reserve in
 * memory. Preparing raises the reserve, completing turns it into one payment, and discarding drops
 * it. With 100 coins saved and 30 prepared, counters show 70; completing saves 70, and discarding
 * shows 100 again.
 */
#include "Application/Scripts/SoftCurrency/SoftCurrencyController.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SoftCurrency/SoftCurrencyCommands.h"
#include "Engine/Core/Log.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::Application
{
bool SoftCurrencyController::HasGainedSoftCurrency() const
{
    return _saveState.GetCurrentState().HasGainedSoftCurrency;
}

void SoftCurrencyController::AddSoftCurrency(int amount, bool updateReactiveProperties)
{
    // The command refuses amounts below 1, and the caller is not told.
    _saveState.ModifyState(AddSoftCurrencyCommand{amount});
    if (updateReactiveProperties)
    {
        UpdateCurrentAmountFromSaveState();
    }
}

void SoftCurrencyController::AddSoftCurrency(int amount, std::vector<SaveStateCommand> successFollowUpCommands)
{
    _saveState.ModifyState(AddSoftCurrencyCommand{amount, std::move(successFollowUpCommands)});
    UpdateCurrentAmountFromSaveState();
}

void SoftCurrencyController::UpdateCurrentAmountFromSaveState()
{
    // A pending reserve stays subtracted: if 30 of 100 coins are prepared and 50 are gained, this
    // gives 120.
    _currentAmount = _saveState.GetCurrentState().SoftCurrency - _preparedSpendAmount;
}

void SoftCurrencyController::PrepareSpending(int amount)
{
    // A negative amount would shrink the reserve and raise the shown balance.
    if (amount < 0)
    {
        LogWarning("Attempt to prepare spending a negative amount ({}) of soft currency.", amount);
        return;
    }
    // The reserve changes first, because a subscriber to the current amount may complete the spending at once.
    _preparedSpendAmount = Utils::AddSaturated(_preparedSpendAmount, amount);
    // Lowers what is shown instead of reading the save state, so coins that were added without an
    // update stay hidden from the counters.
    _currentAmount = Utils::AddSaturated(_currentAmount, -amount);
}

bool SoftCurrencyController::CompleteSpending(std::vector<SaveStateCommand> successFollowUpCommands)
{
    if (_preparedSpendAmount == 0)
    {
        return true;
    }
    // The reserve is emptied first, so that subscribers to the payment do not see it subtracted twice.
    const int price = std::exchange(_preparedSpendAmount, 0);
    // Compares with the saved balance, because the shown amount may lag behind it.
    const bool canPay = _saveState.GetCurrentState().SoftCurrency >= price;
    if (canPay)
    {
        _saveState.ModifyState(RemoveSoftCurrencyCommand{price, std::move(successFollowUpCommands)});
    }
    // Needed after a refusal too: the reserve is gone by then, so the counters return to the full
    // balance, and the spender has to prepare again.
    UpdateCurrentAmountFromSaveState();
    return canPay;
}

void SoftCurrencyController::DiscardPreparedSpending()
{
    // Drops the whole reserve, not just the last amount: after preparing 10 and 20, all 30 coins
    // return to the counters.
    _preparedSpendAmount = 0;
    UpdateCurrentAmountFromSaveState();
}
}
