#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsConfig.h"
#include "Application/Scripts/DailyLoginRewards/IDailyLoginRewardsController.h"
#include "Application/Scripts/Notifications/INotificationsController.h"
#include "Engine/Services/Service.h"

#include <optional>
#include <string>

namespace Corvalenta::Application
{
class DailyLoginRewardsAnalyticsController;
class IGameInfoProvider;
class IRewardsController;
class ISaveStateController;
class ITimeController;
class IUIBlockerController;
class IUIController;
class PossibleRewards;

struct DailyLoginRewardsSaveState;

// Gives one reward for each day, in local time, on which the player comes. Its place in the calendar depends only on
// how many were claimed before, so a missed day does no harm.
class DailyLoginRewardsController final : public Service,
                                          public IDailyLoginRewardsController,
                                          public INotificationSource,
                                          public IInitializable,
                                          public IDisposable
{
public:
    DailyLoginRewardsController(ISaveStateController& saveState, ITimeController& time, IUIBlockerController& blocker,
                                IUIController& ui, IRewardsController& rewards,
                                IAddressableResourcesProvider<DailyLoginRewardsConfig>& config,
                                IGameInfoProvider& games, INotificationsController& notifications,
                                DailyLoginRewardsAnalyticsController& analytics,
                                const PossibleRewards& possibleRewards);

    void Initialize() override { _notifications.RegisterNotificationSource(*this); }
    void Dispose() override { _notifications.UnRegisterNotificationSource(*this); }

    Task<> ShowDailyRewardWindow(CancellationToken ct) override;
    Task<> TryShowDailyRewardFlow(CancellationToken ct) override;
    std::vector<Notification> CollectNotifications() override;

private:
    const DailyLoginRewardsSaveState& Record() const;
    bool HaveRewardsBegun() const;
    bool IsEligibleForNextReward() const;
    std::string DescribeOutlook() const;
    // The next reward and its sequence. Games that the player has unlocked, and things to come that he owns by now, are
    // replaced by other rewards.
    DailyRewardStatus GetCurrentRewardStatus(const DailyLoginRewardsConfig& config) const;
    // Shows the calendar, and returns when it starts to close.
    Task<> ShowDailyLoginRewardUI(const DailyLoginRewardsConfig& config, std::optional<std::string> outlook,
                                  CancellationToken ct);
    Task<> ClaimCurrentReward(const DailyLoginRewardsConfig& config, CancellationToken ct);

    ISaveStateController& _saveState;
    ITimeController& _time;
    IUIBlockerController& _blocker;
    IUIController& _ui;
    IRewardsController& _rewards;
    IAddressableResourcesProvider<DailyLoginRewardsConfig>& _config;
    IGameInfoProvider& _games;
    INotificationsController& _notifications;
    DailyLoginRewardsAnalyticsController& _analytics;
    const PossibleRewards& _possibleRewards;
};
}
