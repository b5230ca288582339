/*
 * Hands its points to the frame as one ribbon, moved into the world by the node's shown matrix,
 * while the width is passed on unscaled.
 */
#include "Engine/Particles/Line.h"

#include "Engine/Drawing/DrawList.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta
{
COMPONENT(Line, Renderer, _points, _width, _color)

void Line::Draw(DrawList& frame) const
{
    DrawnRibbon ribbon{.Layer = GetNode().Layer()};
    const Matrix4 place = GetNode().ShownMatrix();
    for (const Vector3& point : _points)
    {
        ribbon.Points.push_back({place * Vector4(point, 1), _width, _color * GetTint()});
    }
    frame.Ribbons.push_back(std::move(ribbon));
}
}
