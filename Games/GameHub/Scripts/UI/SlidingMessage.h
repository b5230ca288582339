#pragma once

#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"

#include <string>

namespace Corvalenta::GameHub
{
// Shows a line of text for some seconds. It slides down while it fades in, and goes back the same way. The node of
// `container` needs a `UIElement` at position 0.
Task<> ShowSlidingMessage(UIGroup& container, Text& label, std::string message, double staySeconds,
                          CancellationToken ct);

// Fades a group while moving it to the height `y` above its place.
Tween FadeAndSlide(UIGroup& group, float opacity, float y, double seconds);
}
