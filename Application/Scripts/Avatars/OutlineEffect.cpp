#include "Application/Scripts/Avatars/OutlineEffect.h"

#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Drawing/ModelRenderer.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
namespace
{
constexpr float UnitsPerWidth = 0.01f;

void SetOutline(Renderer* renderer, float width, Color color)
{
    if (auto* const mesh = dynamic_cast<MeshRenderer*>(renderer))
    {
        mesh->SetOutline(width, color);
    }
    else if (auto* const model = dynamic_cast<ModelRenderer*>(renderer))
    {
        model->SetOutline(width, color);
    }
}
}

REGISTER(OutlineEffect)

void OutlineEffect::Apply(const OutlineSetup& setup)
{
    TakeOff();
    for (Renderer* const renderer : GetNode().GetAllBelow<Renderer>(Search::All))
    {
        SetOutline(renderer, static_cast<float>(setup.OutlineWidth) * UnitsPerWidth, setup.OutlineColor);
        _outlined.emplace_back(renderer);
    }
}

void OutlineEffect::TakeOff()
{
    for (const Ref<Renderer>& renderer : std::exchange(_outlined, {}))
    {
        SetOutline(renderer.Get(), 0, Color::White);
    }
}
}
