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
// Dims the screen but for what the player shall touch next.
class IHighlightController
{
public:
    // Elements by the id of their `UIElementIdentifier`. Done when the overlay has closed.
    virtual Task<> HighlightFromIds(CancellationToken ct, std::vector<std::string> ids) = 0;
    // `wayOut` can be touched too, but no hand points at it.
    virtual Task<> Highlight(CancellationToken ct, std::vector<Ref<UIElement>> areas, Ref<UIElement> wayOut = {}) = 0;
    // Closes all overlays.
    virtual void RemoveHighlight() = 0;

protected:
    ~IHighlightController() = default;
};
}
