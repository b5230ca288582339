/*
 * Runs three screens: an offer of a boost or money for watching an ad, a countdown before an ad,
 * and the victory screen. Each fills in its texts in `Init` and then waits in its idle task. They
 * answer in different ways: the offer returns a bool, the countdown raises an event in its handle,
 * and the victory screen sets a result there.
 */
#include "Games/RovivOvoduze/Scripts/UI/ReserveScreens.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Beat.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UITweens.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Shared/Scripts/MultiplyRewardsByAd/IMultiplyRewardsByAdController.h"

#include <fmt/format.h>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

FIELDS(RewardedAdBoosterVariant, BoosterType, Picture, Title, Subtitle)

COMPONENT(RewardedAdBoosterUIRoot, UIRootWithResult, _closeButton, _adButton, _timeContainer, _title, _subtitle,
          _amountText, _variants, _tweenScaleTarget, _tweenDuration)

void RewardedAdBoosterUIRoot::Init()
{
    for (const RewardedAdBoosterVariant& variant : _variants)
    {
        // A variant without a type is never shown, even if the handle has no type either.
        const bool isShown = !variant.BoosterType.empty() && variant.BoosterType == Handle().BoosterType;
        variant.Picture->SetActive(isShown);
        if (isShown)
        {
            Present(variant);
        }
    }
}

void RewardedAdBoosterUIRoot::Present(const RewardedAdBoosterVariant& variant)
{
    const bool isMoney = variant.BoosterType == DudodEvodavConsts::MoneyPowerup;
    _title->Set(variant.Title);
    _subtitle->Set(variant.Subtitle);
    // Money is given as a plain amount, so it has no running time to show. Boosts are shown as a
    // percentage: 0.5 becomes "50%".
    _timeContainer->SetActive(!isMoney);
    _amountText->Set(isMoney ? fmt::to_string(Handle().Amount) : fmt::format("{}%", ToInt(Handle().Amount * 100)));
    // Unscaled time keeps the picture moving even when the game's time is stopped.
    _pulse =
        ScaleTo(*variant.Picture, _tweenScaleTarget, _tweenDuration).Eased(Ease::Linear).Yoyo().On(TimeBase::Unscaled);
}

Task<bool> RewardedAdBoosterUIRoot::IdleWithResult(CancellationToken ct)
{
    // Waits for whichever button comes first; closing the screen counts as a no.
    const bool wantsToWatchAd = co_await FirstClick(_adButton, _closeButton) == _adButton;
    _pulse.Kill();
    co_return wantsToWatchAd;
}

COMPONENT(InterstitialAdCountdownUIRoot, UIRoot, _bar, _countdownText, _rewardText)

void InterstitialAdCountdownUIRoot::Init()
{
    _rewardText->Set(fmt::format("Reward <color=green> +{}", Handle().RewardAmount));
}

Task<> InterstitialAdCountdownUIRoot::Idle(CancellationToken ct)
{
    // The bar and the numbers share unscaled time, so a paused game does not hold them up.
    FillTo(*_bar, 0, Handle().Duration).From(1).Eased(Ease::Linear).On(TimeBase::Unscaled);
    Beat second{TimeBase::Unscaled};
    // Rounds up to whole seconds: a duration of 2.5 shows 3, 2 and 1 for a second each, while the
    // bar is empty after 2.5. With a duration of zero the loop is skipped and the event follows at
    // once.
    for (int left = CeilToInt(Handle().Duration); left > 0; --left)
    {
        _countdownText->Set(fmt::format("Ad in {}", left));
        co_await second.Next(1);
    }
    _countdownText->Set("Ad in 0");
    Handle().CountDownFinished.Raise();
}

RovivOvoduzeVictoryUIHandle::RovivOvoduzeVictoryUIHandle(
    int softCurrencyAmount, int nextLevelIndex, std::shared_ptr<Shared::IExtraRewardsByAdsHandler> extraRewards)
    : SoftCurrencyAmount(softCurrencyAmount),
      NextLevelIndex(nextLevelIndex),
      ExtraRewardsByAdsHandler(std::move(extraRewards))
{
}

COMPONENT(RovivOvoduzeVictoryUIRoot, UIRoot, _amountText, _closeButton, _continueButton)

void RovivOvoduzeVictoryUIRoot::Init()
{
    _amountText->Set(fmt::format(R"(<sprite name="Coin">{})", Handle().SoftCurrencyAmount));
}

Task<> RovivOvoduzeVictoryUIRoot::Idle(CancellationToken ct)
{
    // Both buttons lead to the same result, so it does not matter which was clicked.
    co_await FirstClick(_continueButton, _closeButton);
    Handle().Result.Set(RovivOvoduzeVictoryUIHandle::ResultType::Skipped);
}
}
