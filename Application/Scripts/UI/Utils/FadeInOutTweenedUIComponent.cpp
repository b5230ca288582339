/*
 * Fades a group to full opacity or to none, each time with one tween that the returned task waits
 * for.
 */
#include "Application/Scripts/UI/Utils/FadeInOutTweenedUIComponent.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/UITweens.h"

namespace Corvalenta::Application
{
COMPONENT(FadeInOutTweenedUIComponent, Component, _inDuration, _inEase, _inDelay, _outDuration, _outEase, _outDelay)

Task<> FadeInOutTweenedUIComponent::Show(CancellationToken ct)
{
    co_await FadeTo(*Get<UIGroup>(), 1, _inDuration).From(0).Eased(_inEase).Delayed(_inDelay).On(TimeBase::Unscaled);
}

Task<> FadeInOutTweenedUIComponent::Hide(CancellationToken ct)
{
    // Begins at the present opacity, unlike `Show`, which sets it to 0 first.
    co_await FadeTo(*Get<UIGroup>(), 0, _outDuration).Eased(_outEase).Delayed(_outDelay).On(TimeBase::Unscaled);
}
}
