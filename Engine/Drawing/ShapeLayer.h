#pragma once

#include "Engine/Drawing/Fonts.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Rect.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace Corvalenta
{
// A picture that a camera or a canvas draws into and that shapes can show. It lasts as long as somebody holds it.
struct RenderTexture
{
    Vector2Int Size{0};
};

enum class FillDirection : std::uint8_t
{
    Right, // grows from the left edge to the right one
    Up,
    Clockwise, // around the middle, starting at the top
};

// Draws only a part of a shape, for progress bars and cooldowns.
struct ShapeFill
{
    FillDirection Direction = FillDirection::Right;
    float Share = 1;

    bool operator==(const ShapeFill&) const = default;
};

enum class ShapeKind : std::uint8_t
{
    Box,
    Hole, // fills the whole clip except for the box
    Symbol,
    Texture,
};

// `Right` and `Up` are one unit of the shape, in pixels of the layer. All other lengths are in these units.
struct Shape
{
    ShapeKind Kind = ShapeKind::Box;
    Vector2 Center{0};   // in pixels of the layer; for a symbol: the pen's place on the baseline
    Vector2 Right{1, 0}; // for a symbol: one em
    Vector2 Up{0, 1};
    Vector2 HalfSize{0};
    float Radius = 0;   // of the corners
    float Softness = 0; // width of the blurred edge
    float Outline = 0;  // for a box: the width of its border, inwards; for a symbol: how much fatter it is, in em
    Color Top = Color::White;
    Color Bottom = Color::White;
    Color OutlineTint = Color::Clear;
    ShapeFill Fill{};
    int Clip = -1; // index into the layer's clips
    Glyph Symbol{};
    std::shared_ptr<const RenderTexture> Texture{};

    bool operator==(const Shape&) const = default;
};

struct ShapeClip
{
    Rect Area;
    float Radius = 0;

    bool operator==(const ShapeClip&) const = default;
};

// Flat shapes, drawn in this order, later ones over earlier ones. Pixels count from the lower left. Use a `Painter` to
// fill a layer.
struct ShapeLayer
{
    std::vector<Shape> Shapes;
    std::vector<ShapeClip> Clips;

    bool operator==(const ShapeLayer&) const = default;
};
}
