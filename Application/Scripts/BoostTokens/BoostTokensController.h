/*
 * Declares the service through which other code spends, receives and watches boost tokens. The
 * saved state owns the balance, and `_tokensCount` is a copy of it that is refreshed at chosen
 * moments. `Initialize()` fills that copy and registers the service as a provider of reward
 * handlers; `Dispose()` ends the registration.
 */
#pragma once

#include "Application/Scripts/BoostTokens/BoostTokensFreeTutorialTokensUI.h"
#include "Application/Scripts/BoostTokens/BoostTokensRewardHandler.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Engine/Services/Service.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
class BoostTokensAnalyticsController;
class BoostTokensUpsell;
class ISaveStateController;

// The private bases let the reward system and the tutorial screen call back, without offering
// those calls to users of the class.
class BoostTokensController final : public Service,
                                    public IBoostTokensController,
                                    public IInitializable,
                                    public IDisposable,
                                    private IRewardsController::IHandlerProvider,
                                    private BoostTokensFreeTutorialTokensUIHandle::ICallbacks
{
public:
    // Used for the saved amount, the report, the screen and the flight of icons, so that these
    // agree.
    static constexpr int FreeTutorialTokensAmount = 3;

    BoostTokensController(ISaveStateController& saveState, IUIBlockerController& uiBlocker, BoostTokensUpsell& upsell,
                          IUIController& ui, IRewardsController& rewards, BoostTokensAnalyticsController& analytics,
                          ITweenedIconsController& tweenedIcons, BoostTokensRewardHandler::Factory rewardHandlers);

    void Initialize() override;
    void Dispose() override { _providerRegistration.End(); }

    // Raised with the number spent and its source, after the count is updated. A use of 0 tokens
    // does not raise it.
    Event<int, Utils::BreadCrumb>& TokensUsed() override { return _tokensUsed; }
    const ReadOnlyProperty<int>& TokensCount() const override { return _tokensCount; }
    bool HasReceivedFreeTutorialTokens() const override;
    const TweenedIconsTargetKey& GenericTweenedIconsTargetKey() const override { return _targetKey; }
    const TweenedIconsSourceKey& GenericTweenedIconsSourceKey() const override { return _sourceKey; }

    // True if the tokens were spent or `count` is 0. False for a negative `count` or too few
    // tokens, whatever the player then buys.
    Task<bool> TryUseTokens(int count, std::vector<SaveStateCommand> successCommands, Utils::BreadCrumb source,
                            bool isForcedUsage, CancellationToken ct) override;
    void ClaimBoostTokenReward(const IBoostTokensRewardConfig& rewardConfig, std::string source,
                               float rewardMultiplier) override;
    // False if no game is running or the current one has given its tokens already. Otherwise true,
    // once the screen has closed.
    Task<bool> TryProvideFreeTutorialTokens(CancellationToken ct) override;

private:
    Owned<RewardHandler> GetHandler(const IRewardConfig& rewardConfig) override;
    Task<> OnClaimFreeTokens(const TweenedIconsSourceKey& sourceKey, CancellationToken ct) override;

    void Use(int count, std::vector<SaveStateCommand> successCommands, const Utils::BreadCrumb& source);
    Task<> OfferPacks(int wanted, Utils::BreadCrumb source, CancellationToken ct);
    std::optional<GameId> CurrentGame() const;
    void ReadCount();

    ISaveStateController& _saveState;
    IUIBlockerController& _uiBlocker;
    BoostTokensUpsell& _upsell;
    IUIController& _ui;
    IRewardsController& _rewards;
    BoostTokensAnalyticsController& _analytics;
    ITweenedIconsController& _tweenedIcons;
    BoostTokensRewardHandler::Factory _rewardHandlers;

    // The number that screens show. It is not simply the saved one: free tokens are saved as soon as their screen
    // opens, but shown only when they fly to the counter.
    Property<int> _tokensCount;
    Event<int, Utils::BreadCrumb> _tokensUsed;
    TweenedIconsTargetKey _targetKey{"bt_generic"};
    TweenedIconsSourceKey _sourceKey{"bt_generic"};
    // Separate from `_sourceKey`, so that the flight starts at the tutorial screen. That screen's
    // handle refers to this member and does not copy it.
    TweenedIconsSourceKey _freeTokensSourceKey{"bt_free_tutorial"};
    Utils::Scope _providerRegistration;
};
}
