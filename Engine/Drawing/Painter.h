#pragma once

#include "Engine/Drawing/ShapeLayer.h"
#include "Engine/Drawing/TextLayout.h"
#include "Engine/Fields/FunctionRef.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Rect.h"
#include "Engine/Math/Vector.h"

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

namespace Corvalenta
{
struct BoxStyle
{
    Color Tint = Color::White;
    std::optional<Color> BottomTint{}; // the colour runs from `Tint` at the top to this one
    float Radius = 0;                  // of the corners; never more than half the shorter side
    float Outline = 0;                 // width, inwards
    Color OutlineTint = Color::White;
    float Softness = 0; // width of the blurred edge
    ShapeFill Fill{};
};

// Draws flat things into a layer, each over the ones before. Rectangles are in the pixels of the current matrix.
class Painter
{
public:
    Painter(const Fonts& fonts, ShapeLayer& layer);

    // From the pixels of what follows to those of the layer: an element's place, turn and scale.
    void SetMatrix(const Matrix4& matrix) { _matrix = matrix; }

    // Calls `paint` with everything turned about a point, to the left.
    void Turned(Vector2 center, float degrees, FunctionRef<void()> paint);
    // Multiplied into what follows: the opacity of a group, the grey of a disabled button.
    void SetTint(Color tint) { _tint = tint; }

    // How much of the colours what follows loses, from 0 to 1: 1 is grey.
    void SetFaded(float share) { _faded = share; }

    // What follows shows only inside this rectangle, and inside those pushed before it. Clips are never turned.
    void PushClip(const Rect& area, float radius = 0);
    void PopClip();

    void Box(const Rect& area, const BoxStyle& style);

    // To be drawn before the box that throws it.
    void Shadow(const Rect& area, float radius, float softness, float opacity = 0.3f);

    // Darkens all of the clip, or everything if there is none, but a rectangle.
    void CoverAllBut(const Rect& hole, float radius, Color tint);

    // Placed in the rectangle by the style's alignment, wrapped and shrunk to fit as the style says.
    void Text(const Rect& area, std::string_view text, const TextStyle& style);
    void Text(const Rect& area, const TextLayout& layout, const TextStyle& style);

    // One symbol of the fonts, as large as fits. The outline is a share of the shorter side.
    void Icon(const Rect& area, char32_t symbol, const BoxStyle& style);

    // The colourful picture made for that name; every name gives one.
    void Picture(const Rect& area, std::string_view name);

    void Texture(const Rect& area, std::shared_ptr<const RenderTexture> texture, const BoxStyle& style = {});

private:
    Shape& Add(const Rect& area, const BoxStyle& style);
    void AddSymbols(const TextLayout& layout, Vector2 offset, const TextStyle& style, float outline,
                    std::optional<Color> tint);
    Color Shown(Color color) const;
    Vector2 ToLayer(Vector2 point) const { return _matrix * Vector4(point, 0, 1); }

    const Fonts& _fonts;
    ShapeLayer& _layer;
    Matrix4 _matrix{1};
    Color _tint = Color::White;
    float _faded = 0;
    std::vector<int> _clips;
};
}
