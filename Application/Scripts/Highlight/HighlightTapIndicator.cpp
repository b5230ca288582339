/*
 * Keeps a tapping hand at the center of a target element. Each late update moves the hand there
 * and turns on one of four versions, chosen by the part of the screen in which the target lies. A
 * second component animates the hand itself in a loop.
 */
#include "Application/Scripts/Highlight/HighlightTapIndicator.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/UITweens.h"
#include "Engine/Window/Screen.h"

namespace Corvalenta::Application
{
COMPONENT(HighlightTapIndicator, Component, _versionBottomRight, _versionBottomLeft, _versionTopRight, _versionTopLeft,
          _screenSlice)

void HighlightTapIndicator::Setup(Ref<UIElement> target)
{
    _target = std::move(target);
    Follow();
}

void HighlightTapIndicator::Follow()
{
    // If the target is gone, the hand stays where it was.
    if (!_target)
    {
        return;
    }
    const Vector2 center = _target->ScreenCenter();
    Get<UIElement>()->SetScreenPosition(center);
    const Vector2 slice = _screenSlice * Vector2(Screen::Current().Size.Get());
    const bool isRight = center.x > slice.x;
    const bool isTop = center.y > slice.y;
    // On a screen of 1000 by 2000 pixels with a slice of 0.5, a target at (200, 1500) is left and
    // top, so the hand stands at its bottom right.
    _versionBottomRight->SetActive(!isRight && isTop);
    _versionBottomLeft->SetActive(isRight && isTop);
    _versionTopRight->SetActive(!isRight && !isTop);
    _versionTopLeft->SetActive(isRight && !isTop);
}

REGISTER(HighlightTapIndicatorVersionVisuals)

void HighlightTapIndicatorVersionVisuals::OnCreated()
{
    constexpr Vector2 away(0, -75);
    UIElement& element = *Get<UIElement>();
    // Not the image's color alone: its outline would be there at once, without the hand.
    FadeTo(element, 1, 0.1).From(0).On(TimeBase::Unscaled);
    element.SetAnchoredPosition(away);
    // One round takes 2.15 seconds. It starts and ends away from the target at full size, so the
    // repetition has no jump.
    Sequence tapping{*this};
    tapping.AppendInterval(0.5).Append(AnchoredMoveTo(element, Vector2(0), 0.3).From(away)).AppendInterval(0.15);
    tapping.Append(ScaleTo(*this, 0.9f, 0.15)).Append(ScaleTo(*this, 1, 0.1)).AppendInterval(0.15);
    tapping.Append(AnchoredMoveTo(element, away, 0.3)).AppendInterval(0.5);
    tapping.On(TimeBase::Unscaled).Repeated();
}
}
