/*
 * Manages the player's gems on top of the save state. Gains and payments run as commands on the
 * record, are then reported, and at last copied into the reactive properties by Refresh. The class
 * also provides the handlers for rewards that consist of gems, for which it registers itself in
 * Initialize.
 */
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyController.h"

#include "Application/Scripts/AttributionSDK/IAttributionEventsController.h"
#include "Application/Scripts/PremiumCurrency/AddPremiumCurrencyCommand.h"
#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyAnalyticsController.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"
#include "Application/Scripts/PremiumCurrency/RemovePremiumCurrencyCommand.h"
#include "Application/Scripts/SaveState/ApplicationSaveStateCommands.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
PremiumCurrencyController::PremiumCurrencyController(IAttributionEventsController& attribution,
                                                     IPremiumCurrencyAnalyticsController& analytics,
                                                     IRewardsController& rewards, ISaveStateController& saveState,
                                                     PremiumCurrencyRewardHandler::Factory& rewardHandlers)
    : _attribution(attribution),
      _analytics(analytics),
      _rewards(rewards),
      _saveState(saveState),
      _rewardHandlers(rewardHandlers)
{
}

void PremiumCurrencyController::Initialize()
{
    Refresh();
    // This command is not issued here, so the properties have to be read again when it has changed
    // the record.
    _saveState.SubscribeToChanges<ConsolidateForSaveStateResetCommand>(this, &PremiumCurrencyController::Refresh);
    _rewardRegistration = _rewards.RegisterRewardHandlerProvider(*this);
}

void PremiumCurrencyController::AddPremiumCurrency(int amount, Utils::BreadCrumb source, bool updateReactiveProperties)
{
    _saveState.ModifyState(AddPremiumCurrencyCommand{amount});
    // The balance is read after the command, so it already includes the gain.
    _analytics.SendGain(amount, _saveState.GetCurrentState().PremiumCurrency, source);
    // A caller that passes false leaves the counters at the old amount until a later Refresh, for
    // example while gems are still flying towards them.
    if (updateReactiveProperties)
    {
        Refresh();
    }
}

bool PremiumCurrencyController::TrySpend(int amount, Utils::BreadCrumb source,
                                         std::vector<SaveStateCommand> successCommands)
{
    // The order matters: Pay already changes the record, so it may run only once the balance is
    // known to suffice. Nothing is reported if either step fails.
    if (!HasEnoughToSpend(amount) || !Pay(amount, std::move(successCommands)))
    {
        return false;
    }
    _analytics.SendSpend(amount, _saveState.GetCurrentState().PremiumCurrency, source);
    _attribution.SendPremiumCurrencySpend(amount);
    Refresh();
    return true;
}

bool PremiumCurrencyController::Pay(int amount, std::vector<SaveStateCommand> successCommands)
{
    // A negative price passes the check of the balance, as 10 gems are more than -5, so it has to
    // be caught here.
    if (amount < 0)
    {
        LogWarning("Attempt to spend a negative amount ({}) of premium currency.", amount);
        return false;
    }
    if (amount > 0)
    {
        // The delivery is handed to the payment command, so that both go through a single call,
        // whose result decides whether the purchase counts.
        return _saveState.ModifyState(RemovePremiumCurrencyCommand{amount, std::move(successCommands)});
    }
    // A price of 0 takes nothing from the balance, which leaves only the delivery to be done.
    for (const SaveStateCommand& command : successCommands)
    {
        _saveState.ModifyState(command);
    }
    return true;
}

Owned<RewardHandler> PremiumCurrencyController::GetHandler(const IRewardConfig& rewardConfig)
{
    const auto* const gems = dynamic_cast<const IPremiumCurrencyRewardConfig*>(&rewardConfig);
    // Rewards of another kind get an empty result.
    return gems ? Owned<RewardHandler>(_rewardHandlers.Create(*gems)) : Owned<RewardHandler>();
}

void PremiumCurrencyController::Refresh()
{
    const ApplicationSaveState& state = _saveState.GetCurrentState();
    _currentAmount = state.PremiumCurrency;
    _hasGainedPremiumCurrency = state.HasGainedPremiumCurrency;
}
}
