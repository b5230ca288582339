/*
 * Runs the overlay from fade-in to fade-out. While it is open, each late update takes over a
 * changed list of elements and checks whether other screens cover them, in which case the
 * overlay's children are turned off and touches pass through. The bright areas, the touchable
 * elements and the tapping hands are replaced together, so that they match. The overlay closes
 * when its flag turns false or its last element is gone.
 */
#include "Application/Scripts/Highlight/HighlightUI.h"

#include "Application/Scripts/Highlight/HighlightBackground.h"
#include "Application/Scripts/Highlight/HighlightTapIndicator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/UISystem.h"
#include "Engine/UI/UITweens.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
constexpr float FadeSeconds = 0.3f;

// Whether a touch on the element would reach another screen. A screen above the overlay does not count, because the
// player can deal with it, and neither does an older overlay that still fades out.
bool IsCovered(const UIElement& element, const Canvas& overlay)
{
    const UIElement* const touched = UISystem::Current().HitTest(element.ScreenRect().Center(), &overlay);
    const Canvas* const screen = touched ? &touched->GetCanvas()->Outermost() : nullptr;
    const auto* const older = screen ? screen->Get<HighlightUIRoot>() : nullptr;
    // An element with nothing at its center, or with its own screen there, is not covered.
    return screen && screen != &element.GetCanvas()->Outermost() && (!older || older->IsShown());
}
}

COMPONENT(HighlightUIRoot, UIRoot, _background, _tapIndicator)

Task<> HighlightUIRoot::Show(CancellationToken ct)
{
    _isFollowing = true;
    ShowHighlights(*Handle().Areas);
    // The alpha is read before the fade starts from 0, so the fade ends at the background's own
    // value.
    co_await FadeTo(*_background, _background->GetColor().A, FadeSeconds).From(0).On(TimeBase::Unscaled);
}

Task<> HighlightUIRoot::Idle(CancellationToken ct)
{
    // Without its elements the overlay would leave nothing to touch.
    const auto areGone = [this] { return std::ranges::none_of(*Handle().Areas, &Ref<UIElement>::operator bool); };
    co_await Race(First(Handle().IsShown, std::logical_not<>{}), WaitUntil(areGone));
    // Must come before the clearing. Otherwise the next late update would see a difference from
    // the handle's list and show the highlights again.
    _isFollowing = false;
    ShowHighlights({});
}

Task<> HighlightUIRoot::Hide(CancellationToken ct)
{
    co_await FadeTo(*_background, 0, FadeSeconds).On(TimeBase::Unscaled);
}

void HighlightUIRoot::OnLateUpdate()
{
    if (!_isFollowing)
    {
        return;
    }
    if (_shown != *Handle().Areas)
    {
        ShowHighlights(*Handle().Areas);
    }
    // The test for an empty list is needed because `all_of` is true for one. A single uncovered or
    // missing element keeps the overlay visible.
    _isCovered = !_shown.empty() && std::ranges::all_of(_shown, [this](const Ref<UIElement>& area)
                                                        { return area && IsCovered(*area, *Get<Canvas>()); });
    // The root itself stays active, so this method keeps running and can bring the children back.
    for (Node* const part : GetNode().Children())
    {
        part->SetActive(!_isCovered);
    }
}

void HighlightUIRoot::ShowHighlights(const HighlightedAreas& areas)
{
    for (const Ref<HighlightTapIndicator>& indicator : std::exchange(_tapIndicators, {}))
    {
        Destroy(indicator->GetNode());
    }
    _shown = _touchable = areas;
    const Ref<UIElement> wayOut = areas.empty() ? Ref<UIElement>{} : Handle().WayOut;
    if (wayOut)
    {
        _touchable.push_back(wayOut);
    }
    _background->SetHighlights(areas, wayOut);
    for (const Ref<UIElement>& area : areas)
    {
        HighlightTapIndicator& indicator = _tapIndicator.Instantiate(GetNode());
        indicator.Setup(area);
        _tapIndicators.emplace_back(indicator);
    }
}

bool HighlightUIRoot::CatchesAt(Vector2 pixel) const
{
    const auto isAt = [&](const Ref<UIElement>& area) { return area && area->ScreenRect().Contains(pixel); };
    return !_isCovered && std::ranges::none_of(_touchable, isAt);
}
}
