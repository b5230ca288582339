/*
 * Counts up the reward and then waits for a single click. Continuing ends with `Skipped`, while
 * the doubling button runs the advertisement and, if it was watched, counts on to twice the
 * amount. Only the display changes here; the outcome leaves through `Handle().Result`. The tweens
 * and delays use unscaled time, so they run on even if the game's time is slowed or stopped.
 */
#include "Games/RiruRazadav/Scripts/UI/RiruRazadavVictoryUI.h"

#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Shared/Scripts/MultiplyRewardsByAd/IMultiplyRewardsByAdController.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::RiruRazadav
{
using ResultType = RiruRazadavVictoryUIHandle::ResultType;

COMPONENT(RiruRazadavVictoryUIRoot, UIRoot, _continueButtonWithAds, _continueButtonWithoutAds, _doubleRewardsButton,
          _softCurrencyRewardText, _bottomButtonsWithAds, _bottomButtonsWithoutAds, _bottomButtonsCanvasGroup,
          _doubleRewardsIcon, _softCurrencyParticles, _soundGenerator, _victorySound)

void RiruRazadavVictoryUIRoot::Init()
{
    // Asked only once, so the choice of buttons stays the same while the screen is open.
    const bool hasAd = Handle().ExtraRewardsByAdsHandler->IsReadyToShow();
    _bottomButtonsWithAds->SetActive(hasAd);
    _bottomButtonsWithoutAds->SetActive(!hasAd);
    _counting =
        CountTo(*_softCurrencyRewardText, 0, Handle().SoftCurrencyAmount, 1).Delayed(0.25).On(TimeBase::Unscaled);
}

Task<> RiruRazadavVictoryUIRoot::Show(CancellationToken ct)
{
    _soundGenerator->Play(_victorySound);
    return {};
}

Task<> RiruRazadavVictoryUIRoot::Idle(CancellationToken ct)
{
    // All three buttons are awaited although only one group is shown, because the back button
    // clicks the one without ads even when it is hidden.
    if (co_await FirstClick(_continueButtonWithAds, _doubleRewardsButton, _continueButtonWithoutAds) ==
        _doubleRewardsButton)
    {
        co_await HandleDoubleRewards(ct);
    }
    else
    {
        Handle().Result.Set(ResultType::Skipped);
    }
}

bool RiruRazadavVictoryUIRoot::HandleAndroidBackButton()
{
    _continueButtonWithoutAds->Click(); // does the same as the other one, even while it is hidden
    return true;
}

Task<> RiruRazadavVictoryUIRoot::HandleDoubleRewards(CancellationToken ct)
{
    FadeBottomCanvasGroup();
    const bool watched = co_await Handle().ExtraRewardsByAdsHandler->HandleRewards("tb_level_completed", ct);
    // The result is set before the celebration, so whoever watches it learns the outcome while
    // this task still runs for about 0.6 seconds.
    Handle().Result.Set(watched ? ResultType::Watched : ResultType::WatchError);
    if (!watched)
    {
        co_return;
    }
    co_await Delay(0.1, TimeBase::Unscaled);
    _doubleRewardsIcon->SetActive(true);
    PunchRewardsIconScale();
    _softCurrencyParticles->Emit(50);
    TweenCurrency(Handle().SoftCurrencyAmount);
    // Keeps `Idle` from ending before the icon's punch of 0.25 seconds is over.
    co_await Delay(0.5, TimeBase::Unscaled);
}

void RiruRazadavVictoryUIRoot::FadeBottomCanvasGroup()
{
    FadeTo(*_bottomButtonsCanvasGroup, 0, 0.5).On(TimeBase::Unscaled);
}

void RiruRazadavVictoryUIRoot::PunchRewardsIconScale()
{
    PunchScale(*_doubleRewardsIcon, {0.2f, -0.2f, 0.2f}, 0.25, /*vibration=*/1, /*elasticity=*/0.2f)
        .On(TimeBase::Unscaled);
}

void RiruRazadavVictoryUIRoot::TweenCurrency(int currentSoftCurrency)
{
    // A reward of 50 counts on to 100. A sum too large for an int stops at the largest one instead
    // of turning negative.
    const int doubled = Utils::AddSaturated(currentSoftCurrency, currentSoftCurrency);
    _counting = CountTo(*_softCurrencyRewardText, currentSoftCurrency, doubled, 1).On(TimeBase::Unscaled);
}
}
