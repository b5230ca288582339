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
    // What counters show: the saved balance at the last update, without what is prepared.
    virtual const ReadOnlyProperty<int>& CurrentAmount() const = 0;
    virtual bool HasGainedSoftCurrency() const = 0;

    virtual void AddSoftCurrency(int amount, bool updateReactiveProperties) = 0;
    // The commands are saved together with the coins.
    virtual void AddSoftCurrency(int amount, std::vector<SaveStateCommand> successFollowUpCommands) = 0;
    virtual void UpdateCurrentAmountFromSaveState() = 0;

    // Lowers the current amount at once, also below 0.
    virtual void PrepareSpending(int amount) = 0;
    // The commands are what is bought. False, and nothing spent, where there are too few coins. With nothing prepared
    // it is true and runs no command: whoever sells for 0 coins applies his commands himself.
    virtual bool CompleteSpending(std::vector<SaveStateCommand> successFollowUpCommands) = 0;
    virtual void DiscardPreparedSpending() = 0;

protected:
    ~ISoftCurrencyController() = default;
};
}
