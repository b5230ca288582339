/*
 * Declares the service for the player's gems. It is at once the source of the amount that screens
 * show, the place where gems are added and spent, and a provider of reward handlers. The save
 * state holds the true balance, and the two properties are copies that change only in Refresh.
 * Initialize has to run first, as the copies start at 0 and false.
 */
#pragma once

#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardHandler.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAttributionEventsController;
class IPremiumCurrencyAnalyticsController;
class ISaveStateController;

class PremiumCurrencyController final : public Service,
                                        public IPremiumCurrencyController,
                                        public IRewardsController::IHandlerProvider,
                                        public IInitializable,
                                        public IDisposable
{
public:
    PremiumCurrencyController(IAttributionEventsController& attribution, IPremiumCurrencyAnalyticsController& analytics,
                              IRewardsController& rewards, ISaveStateController& saveState,
                              PremiumCurrencyRewardHandler::Factory& rewardHandlers);

    void Initialize() override;
    /* Ends the registration made in Initialize, so that the rewards controller no longer refers to
       this object. */
    void Dispose() override { _rewardRegistration.End(); }

    const ReadOnlyProperty<int>& CurrentAmount() const override { return _currentAmount; }
    const ReadOnlyProperty<bool>& HasGainedPremiumCurrency() const override { return _hasGainedPremiumCurrency; }
    const TweenedIconsTargetKey& GenericTweenedIconsTargetKey() const override { return _targetKey; }
    const TweenedIconsSourceKey& GenericTweenedIconsSourceKey() const override { return _sourceKey; }

    void AddPremiumCurrency(int amount, Utils::BreadCrumb source, bool updateReactiveProperties) override;
    /* Compares with the copy, not with the record. If 5 gems were added to 10 without an update, a
       price of 12 is refused until the next Refresh. */
    bool HasEnoughToSpend(int amount) const override { return _currentAmount.Get() >= amount; }
    bool TrySpend(int amount, Utils::BreadCrumb source, std::vector<SaveStateCommand> successCommands) override;

    Owned<RewardHandler> GetHandler(const IRewardConfig& rewardConfig) override;

private:
    /* Returns false if the payment was refused. Reporting and Refresh are left to TrySpend. */
    bool Pay(int amount, std::vector<SaveStateCommand> successCommands);
    void Refresh();

    IAttributionEventsController& _attribution;
    IPremiumCurrencyAnalyticsController& _analytics;
    IRewardsController& _rewards;
    ISaveStateController& _saveState;
    PremiumCurrencyRewardHandler::Factory& _rewardHandlers;

    Property<int> _currentAmount{0};
    Property<bool> _hasGainedPremiumCurrency{false};
    /* Both keys have the same text, but their types keep the start and the end of a flight apart. */
    TweenedIconsTargetKey _targetKey{"pc_generic"};
    TweenedIconsSourceKey _sourceKey{"pc_generic"};
    Utils::Scope _rewardRegistration;
};
}
