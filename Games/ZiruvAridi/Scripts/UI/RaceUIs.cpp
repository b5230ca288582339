/*
 * Runs the small screens around a race: start, countdown, knock-out count, glider timer and game
 * over. `Init` binds texts, images and buttons to the live values in the handle, and `Idle` waits
 * for the click or the condition that ends the screen. The knock-out screen has no `Idle` of its
 * own, so nothing here decides when it closes.
 */
#include "Games/ZiruvAridi/Scripts/UI/RaceUIs.h"

#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Engine/Animation/AnimationClip.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"

#include <fmt/format.h>

namespace Corvalenta::ZiruvAridi
{
COMPONENT(ZiruvAridiUIRoot, UIRoot, _startButton, _buttonText, _gliderLevelText, _gliderUpgradeCanvasGroup,
          _gliderAdUpgradeIcon, _adLoadingIndicator, _gliderBoostTokenUpgradeIcon)

void ZiruvAridiUIRoot::Init()
{
    _gliderLevelText->Set(fmt::format("Lv. {}", Handle().GliderLevel));
    Handle().RewardedAdLoaded.Subscribe(this, &ZiruvAridiUIRoot::ShowUpgrade);
    Handle().TokensCount.Subscribe(this, &ZiruvAridiUIRoot::ShowUpgrade);
    _startButton->InteractableWhile(Handle().IsStartInteractable);
    if (!Handle().IsStartInteractable.Get())
    {
        _buttonText->SetColor(_buttonText->GetColor().WithAlpha(0.5f));
    }
}

// A token comes before an advertisement. With 2 tokens the token icon shows and the group is
// usable, whether an advertisement is loaded or not. With 0 tokens the advertisement icon shows,
// and the group stays unusable, with the loading indicator on, until an advertisement is loaded.
void ZiruvAridiUIRoot::ShowUpgrade()
{
    const bool hasTokens = Handle().TokensCount.Get() > 0;
    const bool isAvailable = hasTokens || Handle().RewardedAdLoaded.Get();
    _gliderUpgradeCanvasGroup->SetInteractable(isAvailable);
    _gliderAdUpgradeIcon->SetColor(AdIconColor(isAvailable));
    _adLoadingIndicator->SetActive(!isAvailable);
    _gliderAdUpgradeIcon->GetNode().SetActive(!hasTokens);
    _gliderBoostTokenUpgradeIcon->SetActive(hasTokens);
}

Task<> ZiruvAridiUIRoot::Idle(CancellationToken ct)
{
    co_await FirstClick(_startButton);
}

COMPONENT(CountdownBehavior, Component, _animator, _generator, _countDownWaitClip, _countDownGoClip)

void CountdownBehavior::OnClipEvent(const ClipEvent& event)
{
    // The names must match the events in the clip exactly, and others are ignored. Without
    // `CountdownFinished` the countdown screen would never end its wait.
    if (event.Name == "PlayWaitSound")
    {
        PlayWaitSound();
    }
    else if (event.Name == "PlayGoSound")
    {
        PlayGoSound();
    }
    else if (event.Name == "CountdownFinished")
    {
        CountdownFinished();
    }
}

void CountdownBehavior::StartCountdown()
{
    // Scaled time, so that the countdown stops below a screen of the shell. Otherwise the player could miss the start.
    _animator->SetTimeBase(TimeBase::Scaled);
    _animator->SetTrigger("StartCountdown");
}

void CountdownBehavior::PlayWaitSound() const
{
    _generator->Play(_countDownWaitClip);
}

void CountdownBehavior::PlayGoSound() const
{
    _generator->Play(_countDownGoClip);
}

COMPONENT(CountdownUIRoot, UIRoot, _countdownBehavior)

Task<> CountdownUIRoot::Idle(CancellationToken ct)
{
    _countdownBehavior->StartCountdown();
    co_await WaitUntil([this] { return _countdownBehavior->IsCountDownFinished(); });
}

COMPONENT(ZiruvAridiKillCountUIRoot, UIRoot, _killCountText)

void ZiruvAridiKillCountUIRoot::Init()
{
    Handle().Count.Subscribe(this, [this](int count) { _killCountText->Set(count); });
    // Each change makes the number jump to 2.2 times its size and shrink back to 1 in 0.4 seconds.
    Handle().Count.OnChange(this, [this] { ScaleTo(*_killCountText, 1, 0.4).From(2.2f); });
}

COMPONENT(ZiruvAridiGliderUIRoot, UIRoot, _timerSlider)

void ZiruvAridiGliderUIRoot::Init()
{
    // The time left at opening counts as full. If it was 8 seconds, 2 seconds left fill a quarter
    // of the image.
    Handle().TimeLeft.Subscribe(this, [this, startTime = Handle().TimeLeft.Get()](float left)
                                { _timerSlider->SetFill(InverseLerp(0, startTime, left)); });
}

Task<> ZiruvAridiGliderUIRoot::Idle(CancellationToken ct)
{
    co_await WaitUntil([this] { return Handle().TimeLeft.Get() <= 0 || !Handle().IsPlayerFlying.Get(); });
}

COMPONENT(GameOverUIRoot, UIRoot, _continueButton, _canvasGroup, _titleTransform, _soundGenerator, _failSound)

void GameOverUIRoot::Init()
{
    // Unscaled time lets the fade and the punch below run even while the game's time is stopped.
    FadeTo(*_canvasGroup, 1, 1).On(TimeBase::Unscaled);
    PunchScale(*_titleTransform, Vector3{0.5f}, 0.5, /*vibration=*/1).On(TimeBase::Unscaled);
}

Task<> GameOverUIRoot::Show(CancellationToken ct)
{
    _soundGenerator->Play(_failSound);
    return {};
}

Task<> GameOverUIRoot::Idle(CancellationToken ct)
{
    co_await FirstClick(_continueButton);
}

bool GameOverUIRoot::HandleAndroidBackButton()
{
    // Goes through the button, so that the back key ends the wait in `Idle` in the same way as a
    // tap.
    _continueButton->Click();
    return true;
}
}
