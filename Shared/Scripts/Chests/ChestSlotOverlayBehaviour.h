#pragma once

#include "Application/Scripts/ChestUnlockSlots/IChestUnlockSlotsController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/TimeSpan.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"

#include <optional>

namespace Corvalenta::Shared
{
// The box over one chest: a small timer, or a bubble with the buttons. The template is "Shared/ChestSlotOverlay".
class ChestSlotOverlayBehaviour final : public Component
{
public:
    enum class State
    {
        NoChest = 0,
        NotStarted = 1,
        Waiting = 2,
        Ready = 3
    };

    void Fields(FieldVisitor& visit) override;

    Event<> StartOpenButtonClicked;
    Event<> OpenNowButtonClicked;
    Event<> CloseButtonClicked;
    Event<> WatchAdButtonClicked;

    // `slot` and `time` must outlive this component.
    void Setup(const Application::IChestUnlockSlotHandle& slot, Application::ITimeController& time,
               const Stream<bool>& hasAnyRunningChestTimer, const ReadOnlyProperty<bool>& isAdAvailable);
    // True shows the small timer, false the bubble.
    void SetMinimized(bool isMinimized);
    // Must be called with the outcome after `WatchAdButtonClicked`. True means that the timer has been shortened, and
    // shows a notice.
    void AdWatched(bool result);
    UIElement& OpenButtonHighlightRect() const { return *_openButtonHighlightRect; }

private:
    void OnEndTimeChanged(const std::optional<UtcTime>& endTime);
    void OnChestChanged();
    void UpdateUI(State state);
    void StartTimer(UtcTime endTime, TimeSpan totalDuration);
    Task<> Timer(UtcTime endTime, TimeSpan totalDuration, CancellationToken ct);
    TimeSpan TimeUntil(UtcTime endTime) const;
    // Returns which share of `total` has passed, from 0 to 1.
    float ShowTimeLeft(TimeSpan remaining, TimeSpan total);

    Ref<Node> _timerRectTransform;
    Ref<Text> _timerText;
    Ref<Image> _timerFillImage;
    Ref<UIElement> _timerTransitionContainer;
    Ref<Node> _bubbleRectTransform;
    // While an advertisement is available and the timer runs, the parts named `...WithAdButton` take the place of these
    // three.
    Ref<Node> _progressTransform;
    Ref<Text> _progressText;
    Ref<Image> _progressSlider;
    Ref<Node> _progressTransformWithAdButton;
    Ref<Text> _progressTextWithAdButton;
    Ref<Image> _progressSliderWithAdButton;
    Ref<Button> _openNowButton;
    Ref<Node> _openNowText;
    Ref<Node> _openNowCurrencyContainer;
    Ref<Text> _openNowCurrencyText;
    Ref<Node> _openText;
    Ref<UIElement> _openButtonHighlightRect;
    Ref<Text> _totalTimerAmount;
    Ref<Node> _startTimerButtonsContainer;
    Ref<Node> _startOpenContainer;
    Ref<Node> _blockedOpenContainer;
    Ref<Button> _startOpenButton;
    Ref<Button> _closeButton;
    Ref<Button> _watchAdButton;
    Ref<Animator> _adWatchedNotice;
    // If false, a chest whose time is up already still shows its countdown for a moment before it shows as ready.
    bool _isReadyAtOnce = false;

    const Application::IChestUnlockSlotHandle* _slot = nullptr;
    Application::ITimeController* _time = nullptr;
    ReadOnlyProperty<bool> _isAdAvailable{false};
    CancellationSource _runningTimer;
};
}
