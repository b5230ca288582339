#pragma once

#include "Engine/Drawing/Fonts.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Rect.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace Corvalenta
{
// A picture that a camera or a canvas is drawn into, and that shapes show. It lasts as long as somebody holds it.
struct RenderTexture
{
    Vector2Int Size{0};
};

enum class FillDirection : std::uint8_t
{
    Right, // grows from the left edge to the right one
    Up,
    Clockwise, // around the middle, from the top
};

// How much of a shape is drawn, for progress bars and cooldowns.
struct ShapeFill
{
    FillDirection Direction = FillDirection::Right;
    float Share = 1;

    bool operator==(const ShapeFill&) const = default;
};

enum class ShapeKind : std::uint8_t
{
    Box,
    Hole, // all of the clip but the box
    Symbol,
    Texture,
};

struct Shape
{
    ShapeKind Kind = ShapeKind::Box;
    Vector2 Center{0};   // of a symbol: the pen on the baseline
    Vector2 Right{1, 0}; // the layer's vector for one unit of the shape; of a symbol: for one em
    Vector2 Up{0, 1};
    Vector2 HalfSize{0};
    float Radius = 0;   // of the corners
    float Softness = 0; // width of the blurred edge
    float Outline = 0;  // of a box: width inwards; of a symbol: how much fatter it is, in em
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

// Flat shapes, drawn one over the other in this order. Pixels count from the lower left. A `Painter` fills it.
struct ShapeLayer
{
    std::vector<Shape> Shapes;
    std::vector<ShapeClip> Clips;

    bool operator==(const ShapeLayer&) const = default;
};
}
