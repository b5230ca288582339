/*
 * Gives the screen's widgets their behaviour over time: a button that repeats, a sound that holds
 * back, a notice that leaves by itself and a bubble's plate that keeps to the screen. They share
 * no state, but work with their neighbours. The button passes each touch on to the `Button` on its
 * node, and a notice plays the `WidgetSound` there if it has one.
 */
#include "Games/TownMerge/Scripts/UI/Widgets.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UITweens.h"

#include <algorithm>

namespace Corvalenta::TownMerge
{
namespace
{
constexpr float ScreenMargin = 24; // at least, between a speech bubble's plate and the side of the screen
constexpr float TailRoom = 80;     // at least, between a speech bubble's tail and the side of its plate
constexpr float SoftVolume = 0.4f;
}

COMPONENT(TownMergeButton, Component, _seconds)

Button& TownMergeButton::GetButton() const
{
    return *Get<Button>();
}

void TownMergeButton::OnPress(const PointerEvent& event)
{
    GetButton().OnPress(event);
    _repeating.Stop();
    _repeating = StartRoutine([this](CancellationToken ct) { return RepeatWhileHeld(ct); });
}

void TownMergeButton::OnLeave(const PointerEvent& event)
{
    // The routine goes on: a finger that slides off the button still counts as holding it until
    // the release.
    GetButton().OnLeave(event);
}

void TownMergeButton::OnReturn(const PointerEvent& event)
{
    GetButton().OnReturn(event);
}

void TownMergeButton::OnRelease(const PointerEvent& event)
{
    GetButton().OnRelease(event);
    _repeating.Stop();
}

Task<> TownMergeButton::RepeatWhileHeld(CancellationToken ct)
{
    while (true)
    {
        RepeatingAction.Raise();
        co_await Delay(_seconds);
    }
}

COMPONENT(WidgetSound, Component, _clip, _pause, _softSeconds)

void WidgetSound::Play()
{
    if (const double now = GetClock().Now(TimeBase::Unscaled); now >= _silentUntil)
    {
        Get<Application::SoundGeneratorBehaviour>()->Play(_clip, now < _softUntil ? SoftVolume : 1);
        _silentUntil = now + _pause;
        _softUntil = now + _softSeconds;
    }
}

COMPONENT(Notice, Component, _seconds)

void Notice::Show()
{
    Node& node = GetNode();
    node.SetActive(false);
    node.SetActive(true);
    _leaving = FadeTo(node, 0, 0.4).From(1).Delayed(_seconds).OnDone([&node] { node.SetActive(false); });
    if (WidgetSound* const sound = Get<WidgetSound>())
    {
        sound->Play();
    }
}

REGISTER(BubblePlate)

void BubblePlate::OnLateUpdate()
{
    UIElement& plate = *Get<UIElement>();
    const Node& bubble = *GetNode().Parent();
    const float half = plate.Size().x / 2;
    const float room = std::max(bubble.Parent()->Get<UIElement>()->Size().x / 2 - half - ScreenMargin, 0.0f);
    const float tail = bubble.LocalPosition().x;
    const float reach = std::max(half - TailRoom, 0.0f);
    // With a parent 1080 wide and a plate of 400, `room` is 316 and `reach` 120. A tail at 400
    // shifts the plate by -84, to 24 from the side. A tail at 450 would need -134 but gets -120:
    // staying over the tail goes before the margin.
    plate.SetAnchoredPosition({std::clamp(std::clamp(tail, -room, room) - tail, -reach, reach), 0});
}
}
