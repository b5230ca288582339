#include "Engine/Drawing/WorldShape.h"

#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/Painter.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"

#include <algorithm>

#include <glm/gtc/matrix_transform.hpp>

namespace Corvalenta
{
namespace
{
// Pictures are painted in pixels of their own.
constexpr float PixelsPerUnit = 100;
// Raises a flat shape above the floor that it lies on, which would otherwise flicker through it.
constexpr float Lift = 0.02f;

// The style of a band along the edge, or of the whole box if `width` is 0.
BoxStyle Band(Color color, float radius, float width)
{
    return {.Tint = width > 0 ? color.WithAlpha(0) : color,
            .Radius = radius * PixelsPerUnit,
            .Outline = width * PixelsPerUnit,
            .OutlineTint = color};
}

Rect AroundOrigin(Vector2 size)
{
    return {size * (-0.5f * PixelsPerUnit), size * PixelsPerUnit};
}
}

COMPONENT(WorldShape, Renderer, _size, _radius, _ring, _color, _background, _border, _borderColor, _fill,
          _fillDirection, _picture, _pictureSize, _facing, _isInFront)

void WorldShape::SetFill(float share)
{
    _fill = Clamp01(share);
}

Matrix4 WorldShape::Placement() const
{
    return _facing == ShapeFacing::Up
               ? glm::translate(Matrix4(1), Axis::Up * Lift) * glm::mat4_cast(FromEuler(90, 0, 0))
               : Matrix4(1);
}

Bounds WorldShape::LocalBounds() const
{
    return Bounds{Vector3(0), Vector3(_size * 0.5f + _border, 0)}.Transformed(Placement());
}

void WorldShape::Paint(ShapeLayer& layer) const
{
    Painter painter(Drawing::Current().GetFonts(), layer);
    painter.SetTint(GetTint());
    if (_background.A > 0)
    {
        painter.Box(AroundOrigin(_size), Band(_background, _radius, _ring));
    }
    if (_color.A > 0)
    {
        BoxStyle filled = Band(_color, _radius, _ring);
        filled.Fill = {_fillDirection, _fill};
        painter.Box(AroundOrigin(_size), filled);
    }
    if (_border > 0)
    {
        // The border overlaps the shape a little. Between two soft edges that only touch, the world would shine
        // through.
        painter.Box(AroundOrigin(_size + 2 * _border), Band(_borderColor, _radius + _border, _border * 1.25f));
    }
    if (!_picture.empty())
    {
        painter.Picture(AroundOrigin(Vector2(std::min(_size.x, _size.y) * _pictureSize)), _picture);
    }
}

void WorldShape::Draw(DrawList& frame) const
{
    DrawnSign sign{.Matrix = glm::scale(GetNode().ShownMatrix() * Placement(), Vector3(1 / PixelsPerUnit)),
                   .Layer = GetNode().Layer(),
                   .SortingOrder = SortingOrder(),
                   .IsInFront = _isInFront,
                   .FacesCamera = _facing == ShapeFacing::Camera,
                   .IsOnFloor = _facing == ShapeFacing::Up};
    Paint(sign.Shapes);
    frame.Signs.push_back(std::move(sign));
}
}
