/*
 * Runs one flight of icons in a screen of its own. The handle carries source, target and amount to
 * the root, which clones the target, lets the copy play the flight and then disposes of it. Source
 * and target may be destroyed before that, so the root asks the handle for them only when it
 * becomes idle.
 */
#include "Application/Scripts/TweenedIcons/TweenedIconsUI.h"

#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Window/Screen.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
Vector2 ScreenCenterTweenedIconsSource::ScreenPosition() const
{
    return Vector2(Screen::Current().Size.Get()) * 0.5f;
}

// A source that is no `Object` leaves `_sourceObject` null. Its end can't be noticed, so it must
// outlive its use here.
TweenedIconsUIHandle::TweenedIconsUIHandle(ITweenedIconsSource& source, ITweenedIconsTarget& target, int amount)
    : Amount(amount),
      _source(&source),
      _sourceObject(dynamic_cast<Object*>(&source)),
      _lastSource(source.ScreenPosition()),
      _target(&target),
      _targetObject(dynamic_cast<Object*>(&target))
{
}

ITweenedIconsSource& TweenedIconsUIHandle::Source()
{
    return _sourceObject.State() == RefState::Destroyed ? _lastSource : *_source;
}

COMPONENT(TweenedIconsUIRoot, UIRoot, _renderer)

Task<> TweenedIconsUIRoot::Idle(CancellationToken ct)
{
    const auto fluent = Services().FrameRates.AddTarget(FrameRate::High);
    const ITweenedIconsTarget* const target = Handle().Target();
    if (ITweenedIconsTargetClone* const copy = target ? target->Clone(*_renderer) : nullptr)
    {
        const Utils::Scope end{[copy] { copy->Dispose(); }};
        co_await copy->TweenIcons(*_renderer, Handle().Source(), Handle().Amount, ct);
    }
}
}
