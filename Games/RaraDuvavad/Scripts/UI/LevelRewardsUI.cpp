/*
 * Shows the rewards of a finished level and lets the player continue or double the coins by
 * watching an advertisement. Init fills in the numbers, Show plays the entrance, and
 * IdleWithResult waits for a click, runs the doubling if asked for and plays the exit. The screen
 * only displays the doubled amount and returns a result.
 */
#include "Games/RaraDuvavad/Scripts/UI/LevelRewardsUI.h"

#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

COMPONENT(LevelRewardsUIRoot, UIRootWithResult, _animator, _gameCurrencyAmount, _buildingCountLabel,
          _bottomButtonsWithAds, _bottomButtonsWithoutAds, _continueButtonWithAds, _doubleRewardsButton,
          _continueButtonWithoutAds, _gameCurrencyParticles, _victoryClip, _doubleClip)

void LevelRewardsUIRoot::Init()
{
    const bool hasAd = Handle().AreAdsAvailable;
    // Exactly one of the two button groups is active, so FirstClick can wait for the buttons of
    // both.
    _bottomButtonsWithAds->GetNode().SetActive(hasAd);
    _bottomButtonsWithoutAds->SetActive(!hasAd);
    _buildingCountLabel->Set(Handle().BuildingCount);
    _gameCurrencyAmount->Set(Handle().GameCurrency);
}

Task<> LevelRewardsUIRoot::Show(CancellationToken ct)
{
    Services().Sounds.Play(_victoryClip);
    co_await _animator->AwaitState();
}

Task<LevelRewardsUIResult> LevelRewardsUIRoot::IdleWithResult(CancellationToken ct)
{
    auto result = LevelRewardsUIResult::Skipped;
    if (co_await FirstClick(_continueButtonWithAds, _doubleRewardsButton, _continueButtonWithoutAds) ==
        _doubleRewardsButton)
    {
        result = co_await HandleDoubleRewards(ct);
    }
    _continueButtonWithAds->SetInteractable(false);
    _animator->SetTrigger("HideContent");
    _animator->SetTrigger("Disappear");
    // Held until the task returns, so no touch gets through while the content disappears.
    const auto block = Services().UIBlocker.AddUIBlock(UIBlockType::Blocked);
    co_await _animator->AwaitState();
    co_return result;
}

Task<LevelRewardsUIResult> LevelRewardsUIRoot::HandleDoubleRewards(CancellationToken ct)
{
    // Comes before the advertisement, so a second click cannot start another one.
    _bottomButtonsWithAds->SetInteractable(false);
    FadeTo(*_bottomButtonsWithAds, 0, 1);
    if (!co_await Handle().Callbacks.OnWatchAd(ct))
    {
        // Skips the doubling, but the caller still plays the exit and returns this result.
        co_return LevelRewardsUIResult::WatchError;
    }
    const auto block = Services().UIBlocker.AddUIBlock(UIBlockType::Blocked);
    co_await Delay(0.1);
    _animator->SetTrigger("DoubleRewards");
    _gameCurrencyParticles->Emit(100);
    Services().Sounds.Play(_doubleClip);
    const int amount = Handle().GameCurrency;
    // Counts from 250 to 500 for an amount of 250. The saturated sum stops at the largest int for
    // very large amounts, where a plain addition would overflow.
    co_await CountTo(*_gameCurrencyAmount, amount, Utils::AddSaturated(amount, amount), 1);
    co_await Delay(0.5);
    co_return LevelRewardsUIResult::Watched;
}
}
