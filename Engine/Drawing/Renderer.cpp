#include "Engine/Drawing/Renderer.h"

#include "Engine/Drawing/Drawing.h"
#include "Engine/Fields/Fields.h"

#include <optional>

namespace Corvalenta
{
FIELDS(Renderer, _tint, _sortingOrder)

void Renderer::OnEnabled()
{
    Drawing::Current().Add(*this);
}

void Renderer::OnDisabled()
{
    Drawing::Current().Remove(*this);
}

Bounds RendererBounds(const Node& node, Search search)
{
    std::optional<Bounds> all;
    for (const Renderer* renderer : node.GetAllBelow<Renderer>(search))
    {
        if (renderer->IsSolid())
        {
            const Bounds bounds = renderer->WorldBounds();
            all = all ? all->Joined(bounds) : bounds;
        }
    }
    return all.value_or(Bounds{node.Position()});
}
}
