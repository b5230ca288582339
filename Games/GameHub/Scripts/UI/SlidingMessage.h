#pragma once

#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"

#include <string>

namespace Corvalenta::GameHub
{
// A line that slides down from its place while it fades in, stays, and goes back the same way. The container has a
// `UIElement` at position 0.
Task<> ShowSlidingMessage(UIGroup& container, Text& label, std::string message, double staySeconds,
                          CancellationToken ct);

// Fades a group and moves it to `y` above its place, together.
Tween FadeAndSlide(UIGroup& group, float opacity, float y, double seconds);
}
