/*
 * Gathers finger movement and reports it once per fixed step. Drag events add pixels to `_way`,
 * `OnFixedUpdate` empties it, and the root passes each report to the handle's callbacks.
 */
#include "Shared/Scripts/Swipe/SwipeUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Window/Screen.h"

#include <cmath>

namespace Corvalenta::Shared
{
COMPONENT(SwipeBehaviour, Component, _minimumDelta)

void SwipeBehaviour::OnDragBegin(const PointerEvent& event)
{
    // The movement before the drag was recognized counts too: at 30 frames per second it is a large part of a short
    // swipe.
    _way += event.Position.x - event.Start.x - event.Movement.x;
    // Clears the last change, which the controller still holds if the control was disabled in the
    // middle of a swipe.
    HorizontalValueChanged.Raise(0);
}

void SwipeBehaviour::OnFixedUpdate()
{
    // With a swipe width of 500 pixels, a way of 10 gives 0.02. A way below the minimum is
    // dropped, not carried over to the next step.
    const float change = std::exchange(_way, 0.0f) / Screen::Current().SwipeWidth();
    const bool isDragging = std::abs(change) >= _minimumDelta;
    // The exchange must stand first: behind `||` it would be skipped while the finger moves, and
    // the closing 0 would never be raised.
    if (std::exchange(_wasDragging, isDragging) || isDragging)
    {
        HorizontalValueChanged.Raise(isDragging ? change : 0);
    }
}

COMPONENT(SwipeUIRoot, UIRoot, _tutorial, _swipeBehaviour)

void SwipeUIRoot::Init()
{
    _swipeBehaviour->HorizontalValueChanged.Subscribe(this, [this](float change)
                                                      { Handle().Callbacks.OnHorizontalValueChanged(change); });
    _swipeBehaviour->GetNode().ActiveWhile(Handle().EnableSwipe);
    _tutorial->ActiveWhile(AndLatest(Handle().ShouldShowSwipeTutorial, Handle().EnableSwipe));
}
}
