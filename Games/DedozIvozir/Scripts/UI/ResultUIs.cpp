/*
 * Plays out the two ends of a level: a win, whose reward an advertisement can multiply, and a
 * defeat, which the player can undo within a countdown. For each screen, `Init` fills in the texts
 * and connects the buttons, while `Idle` runs until the outcome is settled. The buttons start
 * tasks of their own beside `Idle`, and the two sides meet in shared flags: `_active` tells a
 * button whether a tap still counts, and the others keep one choice from overtaking another.
 */
#include "Games/DedozIvozir/Scripts/UI/ResultUIs.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Math/Vector.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Time/Standstill.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/UITweens.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirState.h"
#include "Shared/Scripts/RewardWheel/RewardWheel.h"
#include "Utils/Scope.h"

#include <fmt/format.h>

#include <cstdint>
#include <string>
#include <utility>

namespace Corvalenta::DedozIvozir
{
namespace
{
constexpr float NeedleSwing = 90; // degrees, to either side
constexpr int ParticlesOfClaim = 30;
constexpr int ParticlesOfMultipliedClaim = 50;

std::string DescribeFlight(int diamonds, float multiplier)
{
    // Not as a calculation: the reward is rounded, so "3 X1.5 = 4" would look wrong.
    return diamonds == 0
               ? fmt::format("The boss flew to X{}", multiplier)
               : fmt::format("{} {}, boss flew to X{}", diamonds, diamonds == 1 ? "diamond" : "diamonds", multiplier);
}

std::string AdviceAfterDeath(const DedozIvozirState& game)
{
    switch (game.KilledBy)
    {
    case DeathSource::boss:
    {
        // The size score counts from 0, but levels are shown from 1. A score of 2 against a boss
        // of 4 gives Lv. 3 and the advice to gather; a score of 3 makes the levels equal, so the
        // advice is to tap faster.
        const int level = game.PlayerSizeScore.Get() + 1;
        return fmt::format("You Lv. {}, boss Lv. {}: {}", level, game.BossSize,
                           level < game.BossSize ? "gather more of your colour!" : "tap faster!");
    }
    case DeathSource::wall:
        return "Too small for that wall: gather more of your colour!";
    case DeathSource::wall_colored:
        return "Pick the wall of your colour!";
    default:
        return "Steer round the traps!";
    }
}
}

COMPONENT(DedozIvozirWinScreenUiRoot, DedozIvozirUiRoot, _wheel, _arrowTransform, _multiplierButton, _baseClaimButton,
          _baseClaimText, _multipliedClaimButton, _adButtonText, _multipliedRewardAmountText,
          _multipliedRewardClaimButtonAmountText, _distanceText, _baseRewardAmountText, _rewardParticles,
          _soundGenerator, _victoryClip, _confettiClip, _coinRewardSound)

void DedozIvozirWinScreenUiRoot::Init()
{
    _active = true;
    // Gives `_multiplier` and the texts that depend on it their first values, without waiting for
    // the tween's first step.
    ShowNeedleAt(NeedleSwing);
    _arrowTween =
        TweenValue<float>(
            *this, [] { return NeedleSwing; }, [this](const float& degrees) { ShowNeedleAt(degrees); }, -NeedleSwing, 1)
            .Eased(Ease::InOutSine)
            .Yoyo()
            .On(TimeBase::Unscaled);
    _distanceText->Set(DescribeFlight(Game().CoinsCollected.Get(), Handle().Multiplier));
    CountReward(Game().CoinsCollected.Get(), Handle().CoinAmount);
    if (Handle().CoinAmount == 0)
    {
        // Without coins there is nothing to multiply.
        _wheel->SetActive(false);
        _multiplierButton->GetNode().SetActive(false);
        _baseClaimText->Set("Continue");
    }
    // `_claimed` matters here because an advertisement may finish loading after `Claim` has
    // switched the buttons off; without it this button would come back to life.
    Handle().AdLoaded.Subscribe(this, [this](bool isLoaded)
                                { _multiplierButton->SetInteractable(isLoaded && _active && !_claimed); });
    _multiplierButton->Clicked.Subscribe(this, [this] { ShowMultiplierAd().Forget(); });
    _baseClaimButton->Clicked.Subscribe(this, [this] { Claim(ParticlesOfClaim).Forget(); });
    _multipliedClaimButton->Clicked.Subscribe(this, [this] { Claim(ParticlesOfMultipliedClaim).Forget(); });
}

Task<> DedozIvozirWinScreenUiRoot::Show(CancellationToken ct)
{
    _soundGenerator->Play(_victoryClip);
    _soundGenerator->Play(_confettiClip);
    return {};
}

// Ends when the claim has been handed over, but also when `LevelStarted` turns false or the screen
// is closing. Clearing `_active` then keeps a `Claim` that still waits for its particles from
// reporting to the callbacks.
Task<> DedozIvozirWinScreenUiRoot::Idle(CancellationToken ct)
{
    co_await WaitUntil([this] { return !Game().LevelStarted.Get() || _claimDeclaredToControl || IsClosing(); });
    _active = false;
}

void DedozIvozirWinScreenUiRoot::ShowNeedleAt(float degrees)
{
    _arrowTransform->SetLocalRotation(FromEuler(0, 0, degrees));
    _multiplier = Shared::RewardWheelFactor(degrees);
    _adButtonText->Set(fmt::format("Claim X{}", _multiplier));
    _multipliedRewardAmountText->Set(std::int64_t{_multiplier} * Handle().CoinAmount);
}

void DedozIvozirWinScreenUiRoot::CountReward(int from, int to)
{
    _counting = CountTo(*_baseRewardAmountText, from, to, 0.8).On(TimeBase::Unscaled);
}

Task<> DedozIvozirWinScreenUiRoot::ShowMultiplierAd()
{
    // The exchange comes last so that `_showingAd` is set only if the advertisement really goes
    // ahead; a second tap finds it set and leaves.
    if (!_active || _claimed || std::exchange(_showingAd, true))
    {
        co_return;
    }
    // The needle has to stand still before the callback is called: `_multiplier` follows it, and
    // the factor handed over must still be the one used for the count afterwards.
    _arrowTween.Pause();
    _baseClaimButton->GetNode().SetActive(false);
    _multiplierButton->GetNode().SetActive(false);
    if (co_await Handle().Callbacks.MultipliedAdWatch(_multiplier))
    {
        _multipliedClaimButton->GetNode().SetActive(true);
        _multipliedRewardClaimButtonAmountText->Set(_multipliedRewardAmountText->Value());
        CountReward(Handle().CoinAmount, Handle().CoinAmount * _multiplier);
    }
    else
    {
        _baseClaimButton->GetNode().SetActive(true);
        _multiplierButton->GetNode().SetActive(true);
        _arrowTween.Resume();
    }
    _showingAd = false;
}

Task<> DedozIvozirWinScreenUiRoot::Claim(int particleCount)
{
    // The first tap wins: `_claimed` stays true, so hitting two buttons in quick succession still
    // makes one claim.
    if (!_active || std::exchange(_claimed, true))
    {
        co_return;
    }
    for (const Ref<Button>& button : {_baseClaimButton, _multiplierButton, _multipliedClaimButton})
    {
        button->SetInteractable(false);
    }
    if (Handle().CoinAmount > 0)
    {
        _rewardParticles->Emit(particleCount);
        _soundGenerator->Play(_coinRewardSound);
        co_await Delay(1.1, TimeBase::Unscaled);
    }
    if (_active)
    {
        Handle().Callbacks.WinScreenClaim().Forget();
        _claimDeclaredToControl = true;
    }
}

COMPONENT(DedozIvozirFailScreenUiRoot, DedozIvozirUiRoot, _advice, _reviveButton, _continueButton, _remainingTimeText,
          _stake, _stakeText, _heartFill, _heartTransform, _emojiTransform, _soundGenerator, _levelFailedClip,
          _waitTime)

void DedozIvozirFailScreenUiRoot::Init()
{
    _emojiTransform->SetLocalRotation(FromEuler(0, 0, -20));
    LocalRotateTo(*_emojiTransform, {0, 0, 20}, 1).Eased(Ease::InOutSine).Yoyo().On(TimeBase::Unscaled);
    Handle().AdLoaded.Subscribe(this,
                                [this](bool isLoaded)
                                {
                                    // The next advertisement may be loaded while the screen closes.
                                    _reviveButton->SetInteractable(isLoaded && !_reviveAdRewarded &&
                                                                   !_hasContinueButttonClicked);
                                });
    _advice->Set(AdviceAfterDeath(Game()));
    _heartFill->SetFill(1);
    _remainingTimeText->Set(_waitTime);
    const int coins = Game().CoinsCollected.Get();
    _stake->SetActive(coins > 0);
    _stakeText->Set(fmt::format("Revive to keep {}", coins));
    _reviveButton->Clicked.Subscribe(this, [this] { ShowReviveAd().Forget(); });
    _continueButton->Clicked.Subscribe(this, &DedozIvozirFailScreenUiRoot::OnFailScreenContinueClick);
}

Task<> DedozIvozirFailScreenUiRoot::Show(CancellationToken ct)
{
    _soundGenerator->Play(_levelFailedClip);
    return {};
}

// Taps count only from here until the countdown ends. A tap after the time has run out is ignored,
// so the two callbacks below cannot both be due. After a revival, or if the screen closes for
// another reason, neither is called.
Task<> DedozIvozirFailScreenUiRoot::Idle(CancellationToken ct)
{
    _active = true;
    const bool hasRunOut = co_await CountDown(ct);
    _active = false;
    _heartTween = ScaleTo(*_heartTransform, 0.0f, 0.4).On(TimeBase::Unscaled);
    co_await _heartTween.Get();
    if (_hasContinueButttonClicked)
    {
        Handle().Callbacks.FailScreenContinueClick();
    }
    else if (hasRunOut)
    {
        Handle().Callbacks.FailScreenAutomaticContinue();
    }
}

// Time rests while an advertisement is being shown or `Standstill` is on. The number shown is the
// seconds left, rounded down: once 10 has become 9.98, a 9 appears, and 0 stands for the whole
// last second. It drops by at most one a frame, so after a long frame it catches up over the next
// ones.
Task<bool> DedozIvozirFailScreenUiRoot::CountDown(CancellationToken ct)
{
    double remaining = _waitTime;
    int shown = _waitTime;
    while (remaining > 0 && Game().LevelStarted.Get() && !IsClosing() && !_reviveAdRewarded &&
           !_hasContinueButttonClicked)
    {
        if (!_showingAd && !Standstill::IsOn())
        {
            remaining -= GetClock().Delta(TimeBase::Unscaled);
            if (remaining < shown && shown > 0)
            {
                ShowSecond(--shown);
            }
        }
        // Ignore taps as soon as the time has run out, not only when this task goes on.
        _active = remaining > 0;
        co_await NextFrame();
    }
    co_return remaining <= 0;
}

// At 7 of 10 seconds the heart empties to 0.7; the casts keep this from being an integer division.
void DedozIvozirFailScreenUiRoot::ShowSecond(int second)
{
    FillTo(*_heartFill, static_cast<float>(second) / static_cast<float>(_waitTime), 0.8)
        .Eased(Ease::Linear)
        .On(TimeBase::Unscaled);
    // A punch lasts as long as the usual gap between two calls, so the last one may still be
    // running. Completing it first lets the new one start from the resting scale.
    _heartTween.Complete();
    _textTween.Complete();
    constexpr double seconds = 1;
    constexpr int swings = 1;
    _heartTween = PunchScale(*_heartTransform, Vector3{0.1f}, seconds, swings).On(TimeBase::Unscaled);
    _textTween = PunchScale(*_remainingTimeText, Vector3{0.2f}, seconds, swings).On(TimeBase::Unscaled);
    _remainingTimeText->Set(second);
}

Task<> DedozIvozirFailScreenUiRoot::ShowReviveAd()
{
    if (!_active || _hasContinueButttonClicked || std::exchange(_showingAd, true))
    {
        co_return;
    }
    _reviveButton->SetInteractable(false);
    _continueButton->SetInteractable(false);
    // Let the countdown go on even if the advertisement fails with an error.
    const Utils::Scope resume{[self = Ref{*this}]
                              {
                                  if (self)
                                  {
                                      self->_showingAd = false;
                                      // The continue button returns only if there was no revival.
                                      // The revive button is left to the `AdLoaded` subscription.
                                      self->_continueButton->SetInteractable(!self->_reviveAdRewarded);
                                  }
                              }};
    co_await Delay(1, TimeBase::Unscaled);
    // Don't show the advertisement below another screen: the player may have opened the list of games meanwhile.
    co_await Standstill::WaitForEnd();
    // `_active` is asked after the waits, since the screen may have ended meanwhile. The result is
    // stored before `resume` runs, which reads it.
    _reviveAdRewarded = _active && co_await Handle().Callbacks.ReviveAdWatch();
}

void DedozIvozirFailScreenUiRoot::OnFailScreenContinueClick()
{
    // Only the flag is set here: `CountDown` sees it at its next check, and `Idle` reports it once
    // the heart has shrunk. During a revival attempt the tap is dropped, so that it cannot settle
    // the defeat meanwhile.
    if (_active && !_showingAd)
    {
        _hasContinueButttonClicked = true;
        _reviveButton->SetInteractable(false);
        _continueButton->SetInteractable(false);
    }
}

// The back key takes the same path as a tap on the button. The result is true even if that tap is
// ignored.
bool DedozIvozirFailScreenUiRoot::HandleAndroidBackButton()
{
    _continueButton->Click();
    return true;
}
}
