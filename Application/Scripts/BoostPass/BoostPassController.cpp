/*
 * Runs the player's visits to the boost pass: shows the screen, asks before a finished pass is
 * left, begins the next one and answers the buttons. What the screen shows comes largely from the
 * progress service. Changes leave as save state commands, either sent directly or attached to a
 * payment or a reward, and the progress service follows them through its subscriptions. The button
 * callbacks can't wait, so they start tasks that run on with the application's token.
 */
#include "Application/Scripts/BoostPass/BoostPassController.h"

#include "Application/Scripts/BoostPass/BoostPassAnalyticsController.h"
#include "Application/Scripts/BoostPass/BoostPassCommands.h"
#include "Application/Scripts/BoostPass/BoostPassProgress.h"
#include "Application/Scripts/BoostPass/BoostPassTierOffer.h"
#include "Application/Scripts/BoostPass/UI/BoostPassNotices.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/PremiumCurrency/IShopConnectedPremiumCurrencyController.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"

namespace Corvalenta::Application
{
BoostPassController::BoostPassController(BoostPassProgress& progress, BoostPassTierOffer& tierOffer,
                                         BoostPassAnalyticsController& analytics, IBoostTokensController& boostTokens,
                                         IHighlightController& highlights, IPremiumCurrencyController& premiumCurrency,
                                         IRewardsController& rewards, ISaveStateController& saveState,
                                         IShopConnectedPremiumCurrencyController& shopConnectedCurrency,
                                         ITweenedIconsController& tweenedIcons, IUIController& ui,
                                         CancellationToken applicationToken)
    : _progress(progress),
      _tierOffer(tierOffer),
      _analytics(analytics),
      _boostTokens(boostTokens),
      _highlights(highlights),
      _premiumCurrency(premiumCurrency),
      _rewards(rewards),
      _saveState(saveState),
      _shopConnectedCurrency(shopConnectedCurrency),
      _tweenedIcons(tweenedIcons),
      _ui(ui),
      _applicationToken(std::move(applicationToken))
{
}

const ReadOnlyProperty<int>& BoostPassController::CurrentPoints() const
{
    return _progress.Points();
}

const ReadOnlyProperty<std::shared_ptr<const IBoostPassStep>>& BoostPassController::CurrentStep() const
{
    return _progress.CurrentStep();
}

const ReadOnlyProperty<int>& BoostPassController::ClaimableRewardsCount() const
{
    return _progress.ClaimableRewardsCount();
}

bool BoostPassController::IsFirstRewardTutorialRequired() const
{
    return _progress.IsFirstRewardTutorialRequired();
}

// The progress service has no steps to offer before this has loaded the configuration.
Task<> BoostPassController::Setup(CancellationToken ct)
{
    return _progress.Setup(std::move(ct));
}

Task<> BoostPassController::ShowUI(GameId gameId, Utils::BreadCrumb breadCrumb, CancellationToken ct)
{
    const auto ask = [this, ct] { return AskToLeave(ct); };
    // The player is away from this visit's screen until the pass is opened again.
    const auto isAway = [this, visit = ++_visits] { return visit == _visits; };
    TabExit exit = co_await Visit(gameId, breadCrumb, ct);
    // This is a loop because the player can finish the next pass during the same visit too. Each
    // round completes one pass, celebrates and opens the screen again with the new steps.
    while (exit == TabExit::Closed && _progress.HasClaimedEverything())
    {
        BeginNextPass();
        // The new pass has already begun at this point, so there is nothing left to ask if another
        // tab has closed the popup.
        if (!co_await ShowCelebration(ct))
        {
            co_return;
        }
        exit = co_await Visit(gameId, breadCrumb.Append("new_road"), ct);
    }
    // The last check is needed although the question was answered. `AskToLeave` also returns
    // `Leave` for an unfinished pass, which must not be completed. The state may also have changed
    // while the answer was awaited, and completing the pass twice would throw away the progress of
    // the new one.
    if (exit == TabExit::OtherTab && co_await AskAboveTabs(ask, isAway) && _progress.HasClaimedEverything())
    {
        // Tokens that the player spends from now on already count for the next pass, which is shown at the next visit.
        BeginNextPass();
    }
}

Task<TabExit> BoostPassController::Visit(GameId gameId, Utils::BreadCrumb source, CancellationToken ct)
{
    const auto handle = MakeScreenHandle();
    // Without steps there is no current step, and the event is skipped because it needs one.
    if (const auto step = CurrentStep().Get())
    {
        _analytics.SendPassUIOpen(_progress.PassIndex(), gameId, source, *step);
    }
    // The task is not awaited here, because the code below follows the screen through its handle
    // instead.
    _ui.ShowUI(handle, ct).Forget();
    co_await handle->WaitUntilHide(ct);
    // If `ct` has closed the screen, the player has not chosen to leave, and a finished pass must not be completed.
    ct.ThrowIfCancelled();
    // The step is read again, because the player may have gained points while the screen was open.
    if (const auto step = CurrentStep().Get())
    {
        _analytics.SendPassUIClose(_progress.PassIndex(), gameId, source, *step);
    }
    if (handle->Exit == TabExit::OtherTab)
    {
        co_await handle->WaitUntilHidden(ct);
    }
    co_return handle->Exit;
}

// The steps are built once for each screen and stay with it, so `Claim` has to mark them for the
// open screen to follow. The cast is done here because the callbacks are a private base, which
// `std::make_shared` could not convert to by itself.
std::shared_ptr<BoostPassUIHandle> BoostPassController::MakeScreenHandle()
{
    return std::make_shared<BoostPassUIHandle>(
        BoostPassUIData{
            .CurrentPoints = CurrentPoints(),
            .CurrentStep = CurrentStep(),
            .CurrentPremiumCurrency = _shopConnectedCurrency.CurrentAmount(),
            .CurrentBoostTokens = _boostTokens.TokensCount(),
            .CurrentPurchaseTier = _progress.Tier(),
            .Steps = _progress.BuildSteps(),
            .IsHighlightOfFirstRewardRequired = IsFirstRewardTutorialRequired(),
            .HighlightController = _highlights,
            .TweenedIconsController = _tweenedIcons,
            .BoostTokensTargetKey = _boostTokens.GenericTweenedIconsTargetKey(),
            .BoostTokensSourceKey = _boostTokens.GenericTweenedIconsSourceKey(),
            .PremiumCurrencyTargetKey = _premiumCurrency.GenericTweenedIconsTargetKey(),
            .PremiumCurrencySourceKey = _premiumCurrency.GenericTweenedIconsSourceKey(),
        },
        static_cast<ICallbacks&>(*this));
}

void BoostPassController::BeginNextPass()
{
    _saveState.ModifyState(BoostPassCompleteCommand{});
    // The index is read after the command has raised it, so the event names the new pass.
    // Completing the first pass reports "Boost Pass 2".
    _analytics.SendNewPassGenerated(_progress.PassIndex());
}

Task<bool> BoostPassController::ShowCelebration(CancellationToken ct)
{
    // The index is kept, so that both events name the same pass whatever happens while the popup
    // is open.
    const int passIndex = _progress.PassIndex();
    _analytics.SendNewPassPopupOpen(passIndex);
    const auto celebration = std::make_shared<BoostPassCompletionCelebrationUIHandle>();
    co_await _ui.AwaitUI(celebration, ct);
    _analytics.SendNewPassPopupClose(passIndex);
    co_return !celebration->HasTabClosed;
}

// Only decides whether the screen may close. The pass itself is completed by `ShowUI`, once the
// screen has been closed.
Task<bool> BoostPassController::OnCloseButton(CancellationToken ct)
{
    co_return co_await AskToLeave(ct) == StayOrLeave::Leave;
}

// `HasClaimedEverything` looks only at rewards that the current tier allows. A player without a
// paid tier who has claimed all the free rewards is therefore asked, while one with `PremiumPlus`
// has nothing left to lose and is not.
Task<StayOrLeave> BoostPassController::AskToLeave(CancellationToken ct)
{
    // The only rewards that the player could lose by leaving are those of a tier that was not bought.
    if (!_progress.HasClaimedEverything() || _progress.Tier() == BoostPassPurchaseTier::PremiumPlus)
    {
        co_return StayOrLeave::Leave;
    }
    _analytics.SendCompletePassConfirmationOpen(_progress.PassIndex());
    const auto question = std::make_shared<BoostPassCloseConfirmationUIHandle>();
    co_await _ui.AwaitUI(question, ct);
    const StayOrLeave answer = question->Decision();
    _analytics.SendCompletePassConfirmationClose(_progress.PassIndex(), answer == StayOrLeave::Leave);
    co_return answer;
}

void BoostPassController::OnPurchaseButton()
{
    _tierOffer.ShowPurchasePopup("purchase-button", _applicationToken).Forget();
}

void BoostPassController::OnFreeRewardButton(IBoostPassStep& step)
{
    const Utils::BreadCrumb source{"free-reward"};
    // The claim is looked up in the saved record. A reward that is already claimed is treated like
    // one that is not reached yet: both lead to the tutorial overlay.
    if (step.IsCompletedAt(CurrentPoints()) && !_progress.Record().IsFreeTierRewardClaimed(step.Index()))
    {
        Claim(step, /*isFreeTier=*/true, source);
    }
    else
    {
        OnLockedButton(step, source);
    }
}

// The order of the checks decides what the player sees. A step that is not completed shows the
// tutorial overlay even if its tier is missing as well; the offer to buy appears only for a
// completed step. If the reward is already claimed, nothing happens.
void BoostPassController::OnPremiumRewardButton(IBoostPassStep& step)
{
    const Utils::BreadCrumb source{step.Config().IsPremiumPlus() ? "premium-plus-reward" : "premium-reward"};
    if (!step.IsCompletedAt(CurrentPoints()))
    {
        OnLockedButton(step, source);
    }
    else if (step.IsPurchaseRequired(_progress.Tier()))
    {
        _tierOffer.ShowPurchasePopup(source, _applicationToken).Forget();
    }
    else if (!_progress.Record().IsPremiumTierRewardClaimed(step.Index()))
    {
        Claim(step, /*isFreeTier=*/false, source);
    }
}

void BoostPassController::OnInstantCompleteButton(const IBoostPassStep& step)
{
    // The points are read once, so that the gain and its price are worked out from the same
    // amount.
    const int points = CurrentPoints();
    if (step.IsCompletedAt(points))
    {
        return;
    }
    // The gain is not applied here but handed to the payment as a command. It carries the current
    // game and its own source, because the subscribers report both to analytics.
    const BoostPassGainPointsCommand gain{step.GetRemainingPointsAt(points),
                                          _saveState.GetCurrentState().GetCurrentGame(), "skip-step"};
    _shopConnectedCurrency
        .TrySpend(step.GetInstantCompleteCostAt(points), "a_bp_instant_complete", {gain}, _applicationToken)
        .Forget();
}

void BoostPassController::OnLockedButton(const IBoostPassStep& step, Utils::BreadCrumb source)
{
    ShowTutorialOverlay(std::move(source), _applicationToken).Forget();
}

// `source` is taken by value, because the callers don't wait for this task and it is needed again
// after the overlay has closed.
Task<> BoostPassController::ShowTutorialOverlay(Utils::BreadCrumb source, CancellationToken ct)
{
    _analytics.SendPassTutorialOverlayOpen(source);
    co_await _ui.AwaitUI(std::make_shared<BoostPassTutorialOverlayUIHandle>(), ct);
    _analytics.SendPassTutorialOverlayClose(source);
}

void BoostPassController::Claim(IBoostPassStep& step, bool isFreeTier, const Utils::BreadCrumb& source)
{
    // Marks the step that the open screen holds. The saved record changes separately, through the
    // command that goes along with the reward.
    step.MarkAsClaimed(isFreeTier);
    _analytics.SendClaimReward(_progress.PassIndex(), step, !isFreeTier, source, _progress.CompletedStepsCount());
    if (isFreeTier)
    {
        // Only premium rewards are ever replaced by others, so the free one can be taken from the
        // step as it is.
        Pay(step.Config().FreeTierReward(), "a_bp_free_tier", BoostPassClaimFreeTierRewardCommand{step.Index()},
            _applicationToken)
            .Forget();
    }
    else
    {
        // The reward is looked up anew, because `step` is as old as the open screen: a chest may have given the player
        // the same look since then. The reference outlives the returned steps, because rewards are assets.
        const IRewardConfig& reward = _progress.StepConfigs()[step.Index()].PremiumTierReward();
        Pay(reward, "a_bp_premium_tier", BoostPassClaimPremiumTierRewardCommand{step.Index()}, _applicationToken)
            .Forget();
    }
}

// `source` and `claim` are taken by value, because `Claim` returns without waiting for the
// payment.
Task<> BoostPassController::Pay(const IRewardConfig& reward, std::string source, SaveStateCommand claim,
                                CancellationToken ct)
{
    co_await _rewards.ClaimReward(reward, std::move(source), {std::move(claim)}, ct);
    // The progress service does not subscribe to the claim commands. Without this call the number
    // of claimable rewards would still include the one just paid.
    _progress.UpdateStatus();
}
}
