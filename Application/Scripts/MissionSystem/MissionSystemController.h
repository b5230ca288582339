/*
 * Declares the service that ties the mission system together. Game code reports progress, claims
 * rewards and opens the window through `IMissionSystemController`, and the window gets this same
 * object as its callbacks, to ask for missions and prices and to order a roll. As a notification
 * source it also offers a reminder of an unclaimed reward. The current mission is held by
 * `MissionRoller`; kept here are only the event for reported progress and the two flags that
 * govern replacement.
 */
#pragma once

#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/MissionSystem/UI/IMissionSystemCallbacks.h"
#include "Application/Scripts/Notifications/INotificationsController.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Services/Service.h"

namespace Corvalenta
{
class Random;
}

namespace Corvalenta::Application
{
class IAdsController;
class IGameInfoProvider;
class IHighlightController;
class IRewardsController;
class ISaveStateController;
class IShopConnectedPremiumCurrencyController;
class ITimeController;
class IUIController;
class MissionRoller;
class MissionSystemAnalyticsController;
struct MissionSystemSaveState;

// Counts progress for the current mission, pays its reward, and sells another one in its place.
class MissionSystemController final : public Service,
                                      public IMissionSystemController,
                                      public IMissionSystemGameSelectionCallbacks,
                                      public INotificationSource,
                                      public IInitializable,
                                      public IDisposable
{
public:
    // The identifier of the button that claims the reward, on the screens around a game.
    static constexpr const char* ClaimMissionRewardsButtonId = "ClaimMissionRewardsButton";

    MissionSystemController(MissionRoller& roller, IAdsController& ads, MissionSystemAnalyticsController& analytics,
                            IRewardsController& rewards, ISaveStateController& saveState,
                            IShopConnectedPremiumCurrencyController& premiumCurrency, ITimeController& time,
                            IUIController& ui, IHighlightController& highlights, IGameInfoProvider& gameInfos,
                            INotificationsController& notifications, Random& random,
                            CancellationToken applicationToken);

    void Initialize() override;
    void Dispose() override;

    const ReadOnlyProperty<std::shared_ptr<const IMissionState>>& CurrentMission() const override;
    bool HasClaimeableReward() const override;
    Task<> ShowWindow(CancellationToken ct) override;
    Task<> Setup(CancellationToken ct) override;
    // With `shouldSerialize` false, progress that does not complete the mission stays in memory
    // until a later save. That suits frequent reports, followed by `FlushMissionState`.
    void AdvanceMission(const MissionTypeId& type, MissionProgress amount, bool shouldSerialize) override;
    void AdvanceGlobalMission(const MissionTypeId& type, MissionProgress amount, bool shouldSerialize) override;
    // Saves the progress counted so far. Does nothing if there is no current mission.
    void FlushMissionState() override;
    // Returns without effect if no completed mission is there, the configuration is missing, or
    // another replacement is under way. `source` goes into the analytics event of the claim.
    Task<> ClaimRewardAndRollNewMission(Utils::BreadCrumb source, CancellationToken ct) override;
    Task<> ShowClaimingTutorial(CancellationToken ct) override;

    // Raised for all reported progress, even if the current mission does not count it. `Scripts/benchmark earnings`
    // measures by it how long missions take.
    const Event<MissionTypeId, MissionProgress>& ProgressReported() const { return _progressReported; }

    const ReadOnlyProperty<bool>& IsRerollAllowed() const override { return _isRerollAllowed; }
    // True once the roll has been paid for and the mission replaced. False if no other mission can
    // be offered, a finished one waits for its claim, the payment fails, or another replacement is
    // under way.
    Task<bool> OnRollClicked(CancellationToken ct) override;
    void OnShowGameClicked() override;
    std::shared_ptr<const IMissionState> GetCurrentMission() const override;
    Task<MissionCandidates> GetOtherMissions(CancellationToken ct) override;
    RerollPrice GetRerollCost() const override;
    std::string GetDisplayText(const MissionConfigId& id) const override;

    std::vector<Notification> CollectNotifications() override;

private:
    const MissionSystemSaveState& Record() const;
    void Advance(const MissionTypeId& type, const MissionProgress& amount, bool shouldSerialize, bool isGlobal);
    // Needs a current mission and a loaded configuration, which it uses without checking; its
    // caller has made sure of both.
    Task<bool> TryPayReward(Utils::BreadCrumb source, CancellationToken ct);
    Task<bool> ForceReroll(CancellationToken ct);
    Task<bool> TryPayReroll(RerollPrice price, CancellationToken ct);

    // The services are held by reference and must outlive this object.
    MissionRoller& _roller;
    IAdsController& _ads;
    MissionSystemAnalyticsController& _analytics;
    IRewardsController& _rewards;
    ISaveStateController& _saveState;
    IShopConnectedPremiumCurrencyController& _premiumCurrency;
    ITimeController& _time;
    IUIController& _ui;
    IHighlightController& _highlights;
    IGameInfoProvider& _gameInfos;
    INotificationsController& _notifications;
    Random& _random;
    CancellationToken _applicationToken;

    Event<MissionTypeId, MissionProgress> _progressReported;
    // Follows the saved `HasCompletedAllPresetMissions`. It is refreshed in `Setup` and after a
    // claim, not at the moment the saved flag changes.
    Property<bool> _isRerollAllowed{false};
    bool _isReplacingMission = false; // a claim or a paid roll is under way
};
}
