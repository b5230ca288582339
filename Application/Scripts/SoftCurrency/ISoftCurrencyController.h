#pragma once

#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Engine/Reactive/Property.h"

namespace Corvalenta::Application
{
// The coins that all games share. A spender prepares amounts while coins leave the counter, then either completes or
// discards them. There is one such reserve for all callers, and it is never saved.
class ISoftCurrencyController
{
public:
    // The amount that counters show: the saved balance at the last update, minus what is prepared to be spent.
    virtual const ReadOnlyProperty<int>& CurrentAmount() const = 0;
    virtual bool HasGainedSoftCurrency() const = 0;

    // If `updateReactiveProperties` is false, the coins are saved, but `CurrentAmount` changes only at the next update.
    virtual void AddSoftCurrency(int amount, bool updateReactiveProperties) = 0;
    // The commands are saved together with the coins.
    virtual void AddSoftCurrency(int amount, std::vector<SaveStateCommand> successFollowUpCommands) = 0;
    virtual void UpdateCurrentAmountFromSaveState() = 0;

    // Lowers the current amount at once, even below 0, but saves nothing yet.
    virtual void PrepareSpending(int amount) = 0;
    // Pays what has been prepared. The commands deliver what is bought, and are saved together with the payment.
    // Returns false and spends nothing if there are too few coins. If nothing has been prepared, the result is true but
    // no command runs: code that sells something for 0 coins has to run its commands itself.
    virtual bool CompleteSpending(std::vector<SaveStateCommand> successFollowUpCommands) = 0;
    virtual void DiscardPreparedSpending() = 0;

protected:
    ~ISoftCurrencyController() = default;
};
}
