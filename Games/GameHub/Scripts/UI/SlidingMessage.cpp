/*
 * Shows a line of text for a while by fading and sliding its container, and offers that movement
 * for other screens to use.
 */
#include "Games/GameHub/Scripts/UI/SlidingMessage.h"

#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UITweens.h"

#include <utility>

namespace Corvalenta::GameHub
{
namespace
{
constexpr float SlideDistance = 100;
constexpr double SlideSeconds = 0.3;
}

Task<> ShowSlidingMessage(UIGroup& container, Text& label, std::string message, double staySeconds,
                          CancellationToken ct)
{
    label.Set(std::move(message));
    co_await FadeAndSlide(container, 1, -SlideDistance, SlideSeconds);
    co_await Delay(staySeconds);
    co_await FadeAndSlide(container, 0, 0, SlideSeconds);
}

Tween FadeAndSlide(UIGroup& group, float opacity, float y, double seconds)
{
    // `Join` runs the move alongside the fade, so the whole takes `seconds`, not twice that.
    return Sequence(group)
        .Append(FadeTo(group, opacity, seconds))
        .Join(AnchoredMoveYTo(*group.Get<UIElement>(), y, seconds));
}
}
