#pragma once

#include "Engine/Drawing/Renderer.h"

#include <vector>

namespace Corvalenta
{
// A line through points in its node's space, for ropes, aiming lines and connections.
class Line final : public Renderer
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetPoints(std::vector<Vector3> points) { _points = std::move(points); }

    Bounds LocalBounds() const override { return Bounds::Of(_points); }
    void Draw(DrawList& frame) const override;

private:
    std::vector<Vector3> _points;
    float _width = 0.1f; // in units of the world, whatever the node's scale
    Color _color = Color::White;
};
}
