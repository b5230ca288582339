#include "Games/TownMerge/Scripts/Scene/Lagoon.h"

#include "Engine/Drawing/ModelRenderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"

namespace Corvalenta::TownMerge
{
namespace
{
constexpr float BandDepth = 0.5f;
constexpr float Horizon = 150;
}

COMPONENT(Lagoon, Component, _colors, _bands, _glints, _glintsPerLayer, _glintArea)

void Lagoon::OnCreated()
{
    if (!_colors.empty())
    {
        PaintBands();
        ScatterGlints();
    }
}

void Lagoon::PaintBands()
{
    std::vector<ModelPart> bands;
    const auto add = [&](float from, float to)
    {
        bands.push_back({.Shape = Primitive::Plane,
                         .Center = {0, 0, (from + to) / 2},
                         .Size = {2 * Horizon, 1, to - from + 0.01f}, // a bit deeper, so that no gap shows
                         .Tint = ColorAt(_colors, (from + to) / 2)});
    };
    float z = _colors.front().Time;
    add(-Horizon, z);
    for (; z < _colors.back().Time; z += BandDepth)
    {
        add(z, z + BandDepth);
    }
    add(z, Horizon);
    _bands->SetParts(std::move(bands));
}

void Lagoon::ScatterGlints()
{
    // A random generator of its own: drawing from the shared one would change the crates that the player gets.
    Random random{7};
    for (const Ref<ModelRenderer>& layer : _glints)
    {
        std::vector<ModelPart> glints;
        for (int i = 0; i < _glintsPerLayer; ++i)
        {
            const Vector3 place{random.Float(-1, 1) * _glintArea.x, 0.015f, random.Float(-1, 1) * _glintArea.y};
            // A glint takes its color from the brighter water farther back.
            const Color light = Lerp(ColorAt(_colors, place.z + 6), Color{1, 0.93f, 0.85f}, random.Float(0.15f, 0.45f));
            glints.push_back({.Shape = Primitive::Plane,
                              .Center = place,
                              .Size = {random.Float(0.3f, 1.2f), 1, 0.06f},
                              .Tint = light,
                              .IsUnlit = true});
        }
        layer->SetParts(std::move(glints));
    }
}
}
