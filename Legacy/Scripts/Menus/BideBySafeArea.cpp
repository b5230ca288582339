/*
 * Turns the safe area's pixels into anchors for the element, again in each frame to follow
 * changes.
 */
#include "Legacy/Scripts/Menus/BideBySafeArea.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Window/Screen.h"

namespace Corvalenta::Legacy
{
REGISTER(BideBySafeArea)

void BideBySafeArea::Apply()
{
    Anchors anchors = Anchors::Fill;
    if (const std::optional<Rect>& safe = Engine::Current().Get<SafeArea>().Pixels)
    {
        const Vector2 screen(Screen::Current().Size.Get());
        // With a height of 2000, safe pixels from 100 to 1900 give 0.05 and 0.95.
        anchors = {safe->Min / screen, safe->Max() / screen};
    }
    auto* element = Get<UIElement>();
    if (element->GetAnchors() != anchors)
    {
        element->SetAnchors(anchors);
    }
}
}
