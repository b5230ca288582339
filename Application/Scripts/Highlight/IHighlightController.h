#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Tasks/Task.h"

#include <string>
#include <vector>

namespace Corvalenta
{
class UIElement;
}

namespace Corvalenta::Application
{
// Darkens the screen except for the elements that the player should touch next, until the highlight is removed or the
// last of these elements is gone. While another screen or an older highlight covers them, the darkness waits.
// The shell, each game and the meta screen have a controller each, and end only their own highlights.
class IHighlightController
{
public:
    // Highlights all elements that have a `UIElementIdentifier` with one of these ids. If any of them is an
    // `IHighlightable`, only those are highlighted, and there is no overlay. Returns when the overlay has closed.
    virtual Task<> HighlightFromIds(CancellationToken ct, std::vector<std::string> ids) = 0;
    // `wayOut` is another element that can be touched, but to which no hand points.
    virtual Task<> Highlight(CancellationToken ct, std::vector<Ref<UIElement>> areas, Ref<UIElement> wayOut = {}) = 0;
    // Closes all overlays of this controller.
    virtual void RemoveHighlight() = 0;

protected:
    ~IHighlightController() = default;
};
}
