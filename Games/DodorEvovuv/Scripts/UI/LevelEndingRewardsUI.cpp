/*
 * Opens and closes a reward panel by playing a clip for each. `OpenEndRewards` keeps both amounts,
 * and `ClaimEndRewards` later raises `OnClosed` with them, so a claim without an opening would
 * report zeros.
 */
#include "Games/DodorEvovuv/Scripts/UI/LevelEndingRewardsUI.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::DodorEvovuv
{
namespace
{
constexpr double AppearSeconds = 0.22; // the length of `AppearTimeline`
}

FIELDS(LevelEndRewardsUIPackage, LevelRewardAmountText, EndRewardsDirector, InteractionBlocker, AppearTimeline,
       RemoveTimeline)
COMPONENT(LevelEndingRewardsUI, Component, _package, _softcurrencyRewardAmountText)

Task<> LevelEndingRewardsUI::OpenEndRewards(int levelReward, int softCurrency, float openingDelay, CancellationToken ct)
{
    _softcurrencyRewardAmountText->Set(softCurrency);
    _package.LevelRewardAmountText->Set(levelReward);
    // Set before the delay, so that touches are already stopped while the panel has yet to appear.
    _package.InteractionBlocker->SetActive(true);
    _levelRewardAmount = levelReward;
    _softCurrencyAmount = softCurrency;
    co_await Delay(openingDelay);
    _package.EndRewardsDirector->Play(*_package.AppearTimeline);
    // The clip itself is not awaited, so `AppearSeconds` must change together with it.
    co_await Delay(AppearSeconds);
}

void LevelEndingRewardsUI::ClaimEndRewards()
{
    _package.InteractionBlocker->SetActive(false);
    _package.EndRewardsDirector->Play(*_package.RemoveTimeline);
    // Raised when the closing clip starts, not when it has ended.
    OnClosed.Raise(_levelRewardAmount, _softCurrencyAmount);
}
}
