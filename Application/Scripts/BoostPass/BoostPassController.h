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

// Shows the pass and answers its buttons. What a button begins ends with the application, not with the screen.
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

    // Done when the screen begins to go, or has made way for another tab.
    Task<TabExit> Visit(GameId gameId, Utils::BreadCrumb source, CancellationToken ct);
    std::shared_ptr<BoostPassUIHandle> MakeScreenHandle();
    // Only about a finished pass of which something is still locked; any other can be left at once.
    Task<StayOrLeave> AskToLeave(CancellationToken ct);
    void BeginNextPass();
    // False where another tab has closed the celebration.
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
