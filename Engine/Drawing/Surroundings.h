#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Math/Vector.h"

namespace Corvalenta
{
class FieldVisitor;

// The light, sky and fog of a scene. The defaults look like a mild late morning.
struct Surroundings
{
    Color SkyTop{0.36f, 0.66f, 0.93f};
    Color SkyBottom{0.86f, 0.94f, 0.97f}; // at the angle `SkyAngles.x` and below
    // Angles above the horizon, in degrees, at which the sky has exactly `SkyBottom` (x) and `SkyTop` (y). A camera
    // that looks down needs negative ones to see any of the gradient.
    Vector2 SkyAngles{0, 23.6f};
    Vector3 LightDirection{0.4f, -1, 0.6f}; // the direction in which the light travels
    // Together with `AmbientTop`, lights level ground with about 1, so that surfaces show their own colors.
    Color LightTint{0.80f, 0.76f, 0.68f};
    Color AmbientTop{0.70f, 0.72f, 0.78f};
    Color AmbientBottom{0.70f, 0.65f, 0.66f};
    float Shadow = 0.45f; // darkness of shadows, from 0 (none) to 1
    Color FogTint{0.86f, 0.94f, 0.97f};
    float FogStart = 0; // units from the camera
    float FogEnd = 0;   // where nothing but fog is left; 0: no fog

    void Fields(FieldVisitor& visit);

    bool operator==(const Surroundings&) const = default;
};
}
