/*
 * Holds the amount that counters show and the reserve for spending, while the balance itself stays
 * in the save state. The amount has to be refreshed whenever the balance or the reserve changes,
 * which the methods do, except where a caller asks to delay it.
 */
#pragma once

#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class ISaveStateController;

class SoftCurrencyController final : public Service, public ISoftCurrencyController, public IInitializable
{
public:
    explicit SoftCurrencyController(ISaveStateController& saveState) : _saveState(saveState) {}

    /* The amount is 0 until this has run, and the save state has to hold the player's balance by
       then. */
    void Initialize() override { UpdateCurrentAmountFromSaveState(); }

    const ReadOnlyProperty<int>& CurrentAmount() const override { return _currentAmount; }
    bool HasGainedSoftCurrency() const override;

    void AddSoftCurrency(int amount, bool updateReactiveProperties) override;
    void AddSoftCurrency(int amount, std::vector<SaveStateCommand> successFollowUpCommands) override;
    void UpdateCurrentAmountFromSaveState() override;

    void PrepareSpending(int amount) override;
    bool CompleteSpending(std::vector<SaveStateCommand> successFollowUpCommands) override;
    void DiscardPreparedSpending() override;

private:
    Property<int> _currentAmount{0};
    ISaveStateController& _saveState;
    /* Never negative, since negative amounts are refused. It exists only in memory, so coins that
       were prepared but not paid are still the player's after a restart. */
    int _preparedSpendAmount = 0;
};
}
