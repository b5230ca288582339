/*
 * Sets outlines on renderers and remembers which ones, so that they can be removed later.
 */
#include "Application/Scripts/Avatars/OutlineEffect.h"

#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
namespace
{
// A width of 3 thus becomes 0.03 units.
constexpr float UnitsPerWidth = 0.01f;
}

REGISTER(OutlineEffect)

void OutlineEffect::Apply(const OutlineSetup& setup)
{
    // Clears renderers outlined earlier that may no longer be below this node.
    TakeOff();
    for (Renderer* const renderer : GetNode().GetAllBelow<Renderer>(Search::All))
    {
        renderer->SetOutline(static_cast<float>(setup.OutlineWidth) * UnitsPerWidth, setup.OutlineColor);
        _outlined.emplace_back(renderer);
    }
}

void OutlineEffect::TakeOff()
{
    // The list is emptied first, so a repeated call does nothing.
    for (const Ref<Renderer>& renderer : std::exchange(_outlined, {}))
    {
        // Null if the renderer was destroyed meanwhile.
        if (renderer)
        {
            renderer->SetOutline(0);
        }
    }
}
}
