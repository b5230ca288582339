#pragma once

#include "Engine/Math/Vector.h"

namespace Corvalenta
{
class FieldVisitor;

// How a camera turns what lies in front of it into a picture.
struct CameraLens
{
    bool IsOrthographic = false;
    float FieldOfView = 60; // degrees from the lower to the upper edge
    float HalfHeight = 5;   // of an orthographic picture, in units; perspective pictures ignore it
    float Near = 0.3f;      // in units; nothing nearer to the camera is drawn
    float Far = 1000;       // in units; nothing farther away is drawn

    // Takes points in the camera's space, with x right, y up and z forward. `aspect` is the picture's width divided by
    // its height.
    Matrix4 Projection(float aspect) const;

    void Fields(FieldVisitor& visit);

    bool operator==(const CameraLens&) const = default;
};
}
