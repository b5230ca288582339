#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Math/Vector.h"

namespace Corvalenta
{
class FieldVisitor;

// Light, sky and air around everything. The defaults are a mild late morning.
struct Surroundings
{
    Color SkyTop{0.36f, 0.66f, 0.93f};
    Color SkyBottom{0.86f, 0.94f, 0.97f}; // on the horizon
    // Degrees above the horizon at which the lower and the upper color lie: negative for a camera that looks down.
    Vector2 SkyAngles{0, 23.6f};
    Vector3 LightDirection{0.4f, -1, 0.6f}; // the way it shines
    Color LightTint{0.80f, 0.76f, 0.68f};   // with the ambient light from above about 1: tints look as they were chosen
    Color AmbientTop{0.70f, 0.72f, 0.78f};
    Color AmbientBottom{0.70f, 0.65f, 0.66f};
    float Shadow = 0.45f; // how dark: 0 none
    Color FogTint{0.86f, 0.94f, 0.97f};
    float FogStart = 0;
    float FogEnd = 0; // 0: no fog

    void Fields(FieldVisitor& visit);

    bool operator==(const Surroundings&) const = default;
};
}
