/*
 * Changes the look of surfaces while the game runs. AnimateMultiTexture moves each layer along its
 * band of colors, where Apply turns the place into a tint, and returns to the first color when
 * disabled. MaterialBatcher overwrites material properties on enabling and does not restore them.
 */
#include "Legacy/Scripts/Scenes/SurfaceLooks.h"

#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Time/Clock.h"

#include <cmath>

namespace Corvalenta::Legacy
{
FIELDS(AnimateMultiTexture::AnimationLayer, target, colors, uvAnimationRate, uvOffset)
COMPONENT(AnimateMultiTexture, Component, _animatedLayers)
FIELDS(MaterialBatcher::Properties, Tint, IsUnlit, Outline, OutlineTint)
COMPONENT(MaterialBatcher, Component, _properties)

void AnimateMultiTexture::AnimationLayer::Apply() const
{
    if (!target || colors.empty())
    {
        return;
    }
    const auto count = static_cast<float>(colors.size());
    // Subtracting the floor also brings negative offsets into the band: with 4 colors, -0.1
    // becomes 0.9 and then place 3.6, a blend of 60 percent from the last color towards the first.
    const float place = (uvOffset - std::floor(uvOffset)) * count;
    // The remainder makes the index after the last color wrap to the first.
    const auto color = [this](float index) { return colors[static_cast<std::size_t>(index) % colors.size()]; };
    target->SetTint(Lerp(color(place), color(place + 1), place - std::floor(place)));
}

void AnimateMultiTexture::OnLateUpdate()
{
    const auto seconds = static_cast<float>(GetClock().Delta());
    for (AnimationLayer& layer : _animatedLayers)
    {
        // Keeps the offset small however long the scene runs. The result has the sign of the sum,
        // so negative rates give negative offsets, which Apply handles.
        layer.uvOffset = std::fmod(layer.uvOffset + layer.uvAnimationRate * seconds, 1.0f);
        layer.Apply();
    }
}

void AnimateMultiTexture::OnDisabled()
{
    for (AnimationLayer& layer : _animatedLayers)
    {
        layer.uvOffset = 0;
        layer.Apply();
    }
}

void MaterialBatcher::OnEnabled()
{
    for (MeshRenderer* surface : GetNode().GetAllBelow<MeshRenderer>(Search::All))
    {
        const Material old = surface->GetMaterial();
        // An empty optional keeps the old value, whereas one holding false or 0 replaces it.
        surface->SetMaterial({.Tint = _properties.Tint.value_or(old.Tint),
                              .IsUnlit = _properties.IsUnlit.value_or(old.IsUnlit),
                              .Outline = _properties.Outline.value_or(old.Outline),
                              .OutlineTint = _properties.OutlineTint.value_or(old.OutlineTint)});
    }
}
}
