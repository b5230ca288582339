#pragma once

#include "Application/Scripts/BoostPass/IBoostPassController.h"
#include "Application/Scripts/BoostPass/UI/BoostPassUIHandle.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class BoostPassAnalyticsController;
class BoostPassProgress;
class BoostPassTierOffer;
class IBoostTokensController;
class IPremiumCurrencyController;
class IRewardsController;
class ISaveStateController;
class IShopConnectedPremiumCurrencyController;
class IUIController;
enum class StayOrLeave;

// Shows the boost pass and reacts to its buttons. What a button starts is cancelled with the application, not when the
// screen closes, except for the question whether to leave.
class BoostPassController final : public Service, public IBoostPassController, private BoostPassUIHandle::ICallbacks
{
public:
    BoostPassController(BoostPassProgress& progress, BoostPassTierOffer& tierOffer,
                        BoostPassAnalyticsController& analytics, IBoostTokensController& boostTokens,
                        IHighlightController& highlights, IPremiumCurrencyController& premiumCurrency,
                        IRewardsController& rewards, ISaveStateController& saveState,
                        IShopConnectedPremiumCurrencyController& shopConnectedCurrency,
                        ITweenedIconsController& tweenedIcons, IUIController& ui, CancellationToken applicationToken);

    const ReadOnlyProperty<int>& CurrentPoints() const override;
    const ReadOnlyProperty<std::shared_ptr<const IBoostPassStep>>& CurrentStep() const override;
    const ReadOnlyProperty<int>& ClaimableRewardsCount() const override;
    bool IsFirstRewardTutorialRequired() const override;
    const TweenedIconsTargetKey& GenericTweenedIconsTargetKey() const override { return _targetKey; }

    Task<> Setup(CancellationToken ct) override;
    Task<> ShowUI(GameId gameId, Utils::BreadCrumb breadCrumb, CancellationToken ct) override;

private:
    Task<bool> OnCloseButton(CancellationToken ct) override;
    void OnPurchaseButton() override;
    void OnFreeRewardButton(IBoostPassStep& step) override;
    void OnPremiumRewardButton(IBoostPassStep& step) override;
    void OnInstantCompleteButton(const IBoostPassStep& step) override;
    void OnLockedButton(const IBoostPassStep& step, Utils::BreadCrumb source) override;

    // Shows the pass's screen. Returns when it starts to close; if another tab of the bottom bar has replaced it, when
    // it is gone.
    Task<TabExit> Visit(GameId gameId, Utils::BreadCrumb source, CancellationToken ct);
    std::shared_ptr<BoostPassUIHandle> MakeScreenHandle();
    // Asks the player to confirm that a finished pass may end, if a higher tier would still pay rewards. In all other
    // cases returns `Leave` without a question.
    Task<StayOrLeave> AskToLeave(CancellationToken ct);
    void BeginNextPass();
    // Shows the popup that celebrates the new pass. Returns false if another tab of the bottom bar has closed it.
    Task<bool> ShowCelebration(CancellationToken ct);
    Task<> ShowTutorialOverlay(Utils::BreadCrumb source, CancellationToken ct);
    void Claim(IBoostPassStep& step, bool isFreeTier, const Utils::BreadCrumb& source);
    Task<> Pay(const IRewardConfig& reward, std::string source, SaveStateCommand claim, CancellationToken ct);

    BoostPassProgress& _progress;
    BoostPassTierOffer& _tierOffer;
    BoostPassAnalyticsController& _analytics;
    IBoostTokensController& _boostTokens;
    IHighlightController& _highlights;
    IPremiumCurrencyController& _premiumCurrency;
    IRewardsController& _rewards;
    ISaveStateController& _saveState;
    IShopConnectedPremiumCurrencyController& _shopConnectedCurrency;
    ITweenedIconsController& _tweenedIcons;
    IUIController& _ui;
    CancellationToken _applicationToken;

    TweenedIconsTargetKey _targetKey{"BoostPassController"};
    int _visits = 0;
};
}
