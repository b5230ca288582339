/*
 * Opens highlight overlays and closes them again. A search by identifier either lets elements
 * highlight themselves or passes the plain ones on to an overlay. Each overlay gets its own flag,
 * which closes it, but all share one list of elements, so a new call also changes the overlays
 * that are still open.
 */
#include "Application/Scripts/Highlight/HighlightController.h"

#include "Application/Scripts/Highlight/IHighlightable.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIElementIdentifier.h"

#include <algorithm>

namespace Corvalenta::Application
{
COMPONENT(EnableHighlightsBehaviour, Component, _highlightObjects)

void EnableHighlightsBehaviour::Highlight()
{
    for (const Ref<Node>& object : _highlightObjects)
    {
        object->SetActive(true);
    }
}

Task<> HighlightController::HighlightFromIds(CancellationToken ct, std::vector<std::string> ids)
{
    std::vector<IHighlightable*> highlightables;
    std::vector<Ref<UIElement>> areas;
    for (const std::string& id : ids)
    {
        for (const UIElementIdentifier* const identifier : UIElementIdentifier::FindAll(id))
        {
            if (auto* const highlightable = identifier->Get<IHighlightable>())
            {
                highlightables.push_back(highlightable);
            }
            else if (auto* const element = identifier->Get<UIElement>())
            {
                areas.emplace_back(*element);
            }
        }
    }
    std::ranges::for_each(highlightables, &IHighlightable::Highlight);
    // Plain elements found beside an `IHighlightable` are dropped. If nothing was found, the
    // returned task has nothing to do.
    return highlightables.empty() && !areas.empty() ? Highlight(std::move(ct), std::move(areas), {}) : Task<>{};
}

Task<> HighlightController::Highlight(CancellationToken ct, std::vector<Ref<UIElement>> areas, Ref<UIElement> wayOut)
{
    *_areas = std::move(areas);
    const auto isShown = std::make_shared<Property<bool>>(true);
    _openHighlights.push_back(isShown);
    const auto fluent = _targetFrameRateController.AddTarget(FrameRate::High);
    co_await _uiController.ShowUI(std::make_shared<HighlightUIHandle>(*isShown, _areas, std::move(wayOut)), ct);
}

void HighlightController::RemoveHighlight()
{
    // The list is emptied first, so a highlight opened in response to a flag would not disturb
    // this loop.
    for (const auto& isShown : std::exchange(_openHighlights, {}))
    {
        isShown->Set(false);
    }
}
}
