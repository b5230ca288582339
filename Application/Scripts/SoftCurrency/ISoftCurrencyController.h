#pragma once

#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Engine/Reactive/Property.h"

namespace Corvalenta::Application
{
// The coins that all games share. What is prepared for spending is no longer part of the current amount.
class ISoftCurrencyController
{
public:
    virtual const ReadOnlyProperty<int>& CurrentAmount() const = 0;
    virtual bool HasGainedSoftCurrency() const = 0;

    virtual void AddSoftCurrency(int amount, bool updateReactiveProperties) = 0;
    // The commands are saved together with the coins.
    virtual void AddSoftCurrency(int amount, std::vector<SaveStateCommand> successFollowUpCommands) = 0;
    virtual void UpdateCurrentAmountFromSaveState() = 0;

    virtual void PrepareSpending(int amount) = 0;
    // False, and nothing spent, where there are too few coins. The commands are what is bought.
    virtual bool CompleteSpending(std::vector<SaveStateCommand> successFollowUpCommands) = 0;
    virtual void DiscardPreparedSpending() = 0;

protected:
    ~ISoftCurrencyController() = default;
};
}
