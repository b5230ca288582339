/*
 * Drives the screens after a run: the retry screen, the rewards with an offer to double them, and
 * the choice of what comes next. `Init` fills a screen from its handle, and its idle task then
 * waits for the player's click. The choice leaves through the handle's `Result` or as the task's
 * return value.
 */
#include "Games/DodorEvovuv/Scripts/UI/ResultUIs.h"

#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Shared/Scripts/MultiplyRewardsByAd/IMultiplyRewardsByAdController.h"
#include "Utils/Values/AddSaturated.h"

#include <fmt/format.h>

namespace Corvalenta::DodorEvovuv
{
namespace
{
constexpr const char* ANIM_TRIGGER_DISAPPEAR = "Disappear";
constexpr const char* ANIM_TRIGGER_WAIT = "HideContent";
constexpr const char* ANIM_TRIGGER_DOUBLE = "DoubleRewards";
constexpr int DoublingParticles = 100;

// Emits the particles at once and returns the tween, so that the caller can await the count. An
// amount of 40 runs from 40 to 80 within a second, and a very large one stops at the limit of
// `int`.
Tween CountToDouble(Text& label, ParticleEmitter& particles, int amount)
{
    particles.Emit(DoublingParticles);
    return CountTo(label, amount, Utils::AddSaturated(amount, amount), 1).On(TimeBase::Unscaled);
}

Color CaptionColor(bool isEnabled)
{
    return Color::White.WithAlpha(isEnabled ? 1 : 0.5f);
}
}

COMPONENT(GameOverUIRoot, UIRoot, _advice, _retryButton, _buttonCanvasGroup, _soundGenerator, _failClip)

void GameOverUIRoot::Init()
{
    _advice->Set(Handle().Advice);
    _buttonCanvasGroup->SetOpacity(0);
    // The button is disabled as well as transparent until `Idle` has awaited `ShowExperience`.
    _retryButton->SetInteractable(false);
}

Task<> GameOverUIRoot::Show(CancellationToken ct)
{
    _soundGenerator->Play(_failClip);
    return {};
}

Task<> GameOverUIRoot::Idle(CancellationToken ct)
{
    co_await Handle().ShowExperience(ct);
    // The fade is not awaited, so the button can be clicked while it is still appearing.
    FadeTo(*_buttonCanvasGroup, 1, 0.25).On(TimeBase::Unscaled);
    _retryButton->SetInteractable(true);
    co_await NextClick(_retryButton);
}

bool GameOverUIRoot::HandleAndroidBackButton()
{
    // The key counts as a click on retry, which is what `Idle` waits for.
    _retryButton->Click();
    // Passed on, but no screen below reacts to the key during a run.
    return false;
}

COMPONENT(LevelCompletedUIRoot, UIRoot, _continueButtonWithAds, _doubleRewardButton, _gameCurrencyAmountLabel,
          _softCurrencyAmountLabel, _bottomButtonsWithAds, _bottomButtonsWithoutAds, _continueButtonWithoutAds,
          _gameCurrencyParticles, _softCurrencyParticles, _soundGenerator, _levelCompleteClip)

void LevelCompletedUIRoot::Init()
{
    // Asked only once, so the buttons do not change under the player's finger if an advertisement
    // becomes ready later.
    const bool hasAd = Handle().ExtraAdRewardsHandler->IsReadyToShow();
    _bottomButtonsWithAds->GetNode().SetActive(hasAd);
    _bottomButtonsWithoutAds->SetActive(!hasAd);
    _animator = Get<Animator>();
    _gameCurrencyAmountLabel->Set(Handle().GameCurrencyAmount);
    _softCurrencyAmountLabel->Set(Handle().SoftCurrencyAmount);
}

Task<> LevelCompletedUIRoot::Idle(CancellationToken ct)
{
    _soundGenerator->Play(_levelCompleteClip);
    co_await _animator->AwaitState();
    // One wait serves both button layouts, of which only one is active. Either continue button
    // means that the player skips the doubling.
    if (co_await FirstClick(_continueButtonWithAds, _doubleRewardButton, _continueButtonWithoutAds) ==
        _doubleRewardButton)
    {
        co_await DoubleRewards(ct);
    }
    else
    {
        Handle().Result.Set(LevelCompletedUIHandle::ResultType::Skipped);
    }
    _continueButtonWithAds->SetInteractable(false);
    _animator->SetTrigger(ANIM_TRIGGER_WAIT);
    // The content is told to hide before the experience opens, and the screen disappears only
    // after that has returned. The last wait keeps `Idle` from ending before the animator is done.
    co_await Handle().OpenExperience();
    _animator->SetTrigger(ANIM_TRIGGER_DISAPPEAR);
    co_await _animator->AwaitState();
}

// Only shows the doubled numbers. `HandleRewards` has paid them already.
Task<> LevelCompletedUIRoot::DoubleRewards(CancellationToken ct)
{
    using enum LevelCompletedUIHandle::ResultType;
    // Disabled first, because the fade takes a second in which another tap could land.
    _bottomButtonsWithAds->SetInteractable(false);
    FadeTo(*_bottomButtonsWithAds, 0, 1).On(TimeBase::Unscaled);
    const bool isWatched = co_await Handle().ExtraAdRewardsHandler->HandleRewards("mr_level_completed", ct);
    // Set before the numbers start to count, so that a listener does not have to wait for the
    // animation.
    Handle().Result.Set(isWatched ? Watched : WatchError);
    if (!isWatched)
    {
        // The labels keep their single amounts, and `Idle` goes on to close the screen as usual.
        co_return;
    }
    co_await Delay(0.1, TimeBase::Unscaled);
    _animator->SetTrigger(ANIM_TRIGGER_DOUBLE);
    // The counts run one after the other. With the pauses of 0.1 and 0.5 seconds, the show takes
    // about 2.6 seconds.
    co_await CountToDouble(*_gameCurrencyAmountLabel, *_gameCurrencyParticles, Handle().GameCurrencyAmount);
    co_await CountToDouble(*_softCurrencyAmountLabel, *_softCurrencyParticles, Handle().SoftCurrencyAmount);
    co_await Delay(0.5, TimeBase::Unscaled);
}

bool LevelCompletedUIRoot::HandleAndroidBackButton()
{
    // This button may be hidden, but `Idle` waits for it in any case.
    _continueButtonWithoutAds->Click();
    return true;
}

COMPONENT(PostGameUIRoot, UIRootWithResult, _nextLevelLabel, _goHomeButton, _playAgainButton, _chestNotification,
          _unlockNotification, _levelUpNotification, _homeImage, _goHomeButtonText, _playAgainButtonText)

void PostGameUIRoot::Init()
{
    const PostGameOptions& options = Handle().Options;
    _nextLevelLabel->Set(fmt::format("Level {}", options.NextLevelNumber));
    ShowChestNotification(options.ShouldShowChestNotification);
    ShowUnlockNotification(options.ShouldShowUnlockNotification);
    _levelUpNotification->SetActive(options.IsGoHomeEnabled && options.HasPendingLevel);

    _goHomeButton->SetInteractable(options.IsGoHomeEnabled);
    // Image and captions get their colour separately from the buttons' state: full opacity if
    // enabled, half if not.
    _homeImage->SetColor(CaptionColor(options.IsGoHomeEnabled));
    _goHomeButtonText->SetColor(CaptionColor(options.IsGoHomeEnabled));
    _playAgainButton->SetInteractable(options.IsPlayAgainEnabled);
    _playAgainButtonText->SetColor(CaptionColor(options.IsPlayAgainEnabled));
}

Task<PostGameUIResult> PostGameUIRoot::IdleWithResult(CancellationToken ct)
{
    // Only two buttons are awaited, so any click other than home means play again.
    const bool goesHome = co_await FirstClick(_goHomeButton, _playAgainButton) == _goHomeButton;
    co_return goesHome ? PostGameUIResult::GoHome : PostGameUIResult::PlayAgain;
}
}
