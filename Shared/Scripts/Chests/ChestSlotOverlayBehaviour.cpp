/*
 * Shows one chest slot as a small timer or a bubble, and keeps both in step with the slot. `Setup`
 * subscribes to the slot, and changes lead through `OnChestChanged`, which picks the state and
 * starts the countdown if the chest has an end time and a duration. `StartTimer` cancels the
 * previous countdown before it starts another, and `Timer` moves the box from waiting to ready.
 * Taps only raise events, so the owner decides what they do.
 */
#include "Shared/Scripts/Chests/ChestSlotOverlayBehaviour.h"

#include "Engine/Math/Numbers.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Shared/Scripts/Motions/Squash.h"
#include "Utils/Values/TimerText.h"

#include <algorithm>
#include <string>
#include <utility>

namespace Corvalenta::Shared
{
namespace
{
constexpr float TimerRise = 200; // how far the small timer moves up when the bubble takes its place

void PlayTextTween(Text& text)
{
    CompleteTweens(text);
    Squash(text);
}

std::string PriceText(const std::optional<int>& cost)
{
    // An empty optional compares as less than 0, so a missing price reads "Free", just like a
    // price of 0. A price of 5 reads "5".
    return cost > 0 ? std::to_string(*cost) : "Free";
}
}

COMPONENT(ChestSlotOverlayBehaviour, Component, _timerRectTransform, _timerText, _timerFillImage,
          _timerTransitionContainer, _bubbleRectTransform, _progressTransform, _progressText, _progressSlider,
          _progressTransformWithAdButton, _progressTextWithAdButton, _progressSliderWithAdButton, _openNowButton,
          _openNowText, _openNowCurrencyContainer, _openNowCurrencyText, _openText, _openButtonHighlightRect,
          _totalTimerAmount, _startTimerButtonsContainer, _startOpenContainer, _blockedOpenContainer, _startOpenButton,
          _closeButton, _watchAdButton, _adWatchedNotice, _isReadyAtOnce)

void ChestSlotOverlayBehaviour::Setup(const Application::IChestUnlockSlotHandle& slot,
                                      Application::ITimeController& time, const Stream<bool>& hasAnyRunningChestTimer,
                                      const ReadOnlyProperty<bool>& isAdAvailable)
{
    _slot = &slot;
    _time = &time;
    _isAdAvailable = isAdAvailable;
    // The bubble starts at no size, so that it grows from nothing when `SetMinimized` first shows
    // it.
    _bubbleRectTransform->SetLocalScale(0);

    _startOpenButton->Clicked.Subscribe(this, [this] { StartOpenButtonClicked.Raise(); });
    _openNowButton->Clicked.Subscribe(this, [this] { OpenNowButtonClicked.Raise(); });
    _closeButton->Clicked.Subscribe(this, [this] { CloseButtonClicked.Raise(); });
    _watchAdButton->Clicked.Subscribe(this, [this] { WatchAdButtonClicked.Raise(); });

    _openNowCurrencyText->Follow(slot.PremiumCurrencyCost(), PriceText);
    // No advertisement shortens the timer of a chest that is free to open.
    _watchAdButton->GetNode().ActiveWhile(
        Map(slot.PremiumCurrencyCost(), [](const std::optional<int>& cost) { return cost > 0; }));
    slot.EndTime().Subscribe(this, &ChestSlotOverlayBehaviour::OnEndTimeChanged);
    // `OnChestChanged` must run after `OnEndTimeChanged`: it replaces the countdown by one that is measured against the
    // chest's whole duration.
    slot.EndTime().Subscribe(this, &ChestSlotOverlayBehaviour::OnChestChanged);
    slot.HasChest().OnChange(this, &ChestSlotOverlayBehaviour::OnChestChanged);
    slot.Duration().OnChange(this, &ChestSlotOverlayBehaviour::OnChestChanged);
    // Whether the parts with the advertisement button are shown is decided only in `UpdateUI`, so
    // a change here has to go through the whole update.
    isAdAvailable.OnChange(this, &ChestSlotOverlayBehaviour::OnChestChanged);
    _startOpenContainer->ActiveWhile(NotLatest(hasAnyRunningChestTimer));
    _blockedOpenContainer->ActiveWhile(hasAnyRunningChestTimer);

    _adWatchedNotice->GetNode().SetActive(false);
    CompleteTweens(*_progressText);
    CompleteTweens(*_progressTextWithAdButton);
}

void ChestSlotOverlayBehaviour::OnEndTimeChanged(const std::optional<UtcTime>& endTime)
{
    if (endTime)
    {
        const TimeSpan remaining = TimeUntil(*endTime);
        _progressText->Set(Utils::ToShortenedTimerString(remaining));
        _progressTextWithAdButton->Set(_progressText->Value());
        StartTimer(*endTime, remaining);
    }
}

void ChestSlotOverlayBehaviour::OnChestChanged()
{
    if (!_slot->HasChest())
    {
        // Otherwise a countdown that is still running would later show an empty slot as ready.
        _runningTimer.Cancel();
        UpdateUI(State::NoChest);
        return;
    }
    // This is what remains if no timer runs. With an end time and a duration, the countdown below
    // goes on to `Waiting`.
    UpdateUI(State::NotStarted);
    if (const std::optional<TimeSpan> duration = _slot->Duration().Get())
    {
        _totalTimerAmount->Set(Utils::ToShortenedTimerString(*duration));
        if (const std::optional<UtcTime> endTime = _slot->EndTime().Get())
        {
            StartTimer(*endTime, *duration);
        }
    }
}

void ChestSlotOverlayBehaviour::UpdateUI(State state)
{
    const bool isReady = state == State::Ready;
    const bool hasProgress = state != State::NotStarted;
    // A ready chest has no time left to shorten, so it goes back to the plain progress parts even
    // while an advertisement is available.
    const bool offersAd = _isAdAvailable && !isReady;
    _timerRectTransform->SetActive(state == State::Waiting);
    _bubbleRectTransform->SetActive(state != State::NoChest);
    _startTimerButtonsContainer->SetActive(state == State::NotStarted);
    _progressTransform->SetActive(hasProgress && !offersAd);
    _progressTransformWithAdButton->SetActive(hasProgress && offersAd);
    _openNowText->SetActive(!isReady);
    _openNowCurrencyContainer->SetActive(!isReady);
    _openText->SetActive(isReady);
    if (isReady)
    {
        PlayTextTween(*_progressText);
        PlayTextTween(*_progressTextWithAdButton);
        // With `_isReadyAtOnce` the countdown stops before it draws its last step, so the final
        // values are set here.
        _timerFillImage->SetFill(0);
        _progressSlider->SetFill(1);
        // The text beside the advertisement button needs no such change, because its container is
        // hidden in this state.
        _progressText->Set("Chest Ready!");
    }
}

void ChestSlotOverlayBehaviour::StartTimer(UtcTime endTime, TimeSpan totalDuration)
{
    // Puts a fresh source in place before the old one is cancelled. The new countdown must not get
    // a token that is cancelled already, which is also what `OnChestChanged` leaves behind for an
    // empty slot.
    std::exchange(_runningTimer, {}).Cancel();
    Timer(endTime, totalDuration, _runningTimer.Token()).Forget();
    PlayTextTween(*_progressText);
    PlayTextTween(*_progressTextWithAdButton);
}

Task<> ChestSlotOverlayBehaviour::Timer(UtcTime endTime, TimeSpan totalDuration, CancellationToken ct)
{
    UpdateUI(State::Waiting);
    for (bool isOver = false; !isOver;)
    {
        const TimeSpan remaining = TimeUntil(endTime);
        // `TimeUntil` never returns less than zero, so this comparison also holds if the end
        // passed between two looks at the clock.
        isOver = remaining == TimeSpan{};
        // Without `_isReadyAtOnce`, the last pass still shows a countdown of zero and waits 0.1
        // seconds before the chest becomes ready.
        if (isOver && _isReadyAtOnce)
        {
            break;
        }
        const float done = ShowTimeLeft(remaining, totalDuration);
        if (_isAdAvailable)
        {
            // Waiting for this tween makes a step last about 0.6 seconds instead of 0.1.
            co_await FillTo(*_progressSliderWithAdButton, done, 0.5).Eased(Ease::OutQuad);
        }
        co_await Delay(0.1);
    }
    UpdateUI(State::Ready);
}

TimeSpan ChestSlotOverlayBehaviour::TimeUntil(UtcTime endTime) const
{
    return std::max(endTime - _time->UtcNow(), TimeSpan{});
}

float ChestSlotOverlayBehaviour::ShowTimeLeft(TimeSpan remaining, TimeSpan total)
{
    const std::string text = Utils::ToShortenedTimerString(remaining);
    _timerText->Set(text);
    _progressText->Set(text);
    _progressTextWithAdButton->Set(text);

    // With 4 of 10 minutes left this is 0.4: the small timer is filled to 0.4 and the sliders to
    // 0.6. A total of zero counts as done instead of being divided by, and the clamp covers a
    // clock that was set back.
    const float left = total > TimeSpan{} ? Clamp01(static_cast<float>(remaining / total)) : 0;
    _timerFillImage->SetFill(left);
    _progressSlider->SetFill(1 - left);
    _progressSliderWithAdButton->SetFill(1 - left);
    return 1 - left;
}

void ChestSlotOverlayBehaviour::SetMinimized(bool isMinimized)
{
    UIGroup& badge = _timerTransitionContainer->GetNode().GetOrAdd<UIGroup>();
    // Tweens from the last switch may still be running, and would pull the same values the other
    // way if the player taps quickly.
    KillTweens(badge);
    KillTweens(*_timerTransitionContainer);
    KillTweens(*_bubbleRectTransform);
    FadeTo(badge, isMinimized ? 1 : 0, 0.3);
    // The small timer rests at 0, and slides up by `TimerRise` while it fades out to make room for
    // the bubble.
    AnchoredMoveYTo(*_timerTransitionContainer, isMinimized ? 0 : TimerRise, 0.5);
    ScaleTo(*_bubbleRectTransform, isMinimized ? 0.0f : 1.0f, 0.3).Eased(isMinimized ? Ease::OutQuad : Ease::OutBack);
}

// Shows only the notice. The shorter time itself reaches the box through the slot's `EndTime`.
void ChestSlotOverlayBehaviour::AdWatched(bool result)
{
    if (result)
    {
        _adWatchedNotice->GetNode().SetActive(true);
        _adWatchedNotice->SetTrigger("Complete");
        PlayTextTween(*_progressTextWithAdButton);
    }
}
}
