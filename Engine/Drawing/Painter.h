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
    std::optional<Color> BottomTint{}; // the color runs from `Tint` at the top to this one
    float Radius = 0;                  // of the corners; never more than half the shorter side
    float Outline = 0;                 // width of the border, which lies inside the box
    Color OutlineTint = Color::White;
    float Softness = 0; // width of the blurred edge
    ShapeFill Fill{};
};

// Draws flat shapes into a layer, each one over those drawn before. Rectangles are in the pixels of the current matrix.
class Painter
{
public:
    Painter(const Fonts& fonts, ShapeLayer& layer);

    // Sets where, how large and at which angle all later shapes are drawn: the matrix takes their pixels to those of
    // the layer.
    void SetMatrix(const Matrix4& matrix) { _matrix = matrix; }

    // Calls `paint`, and turns all that it draws about `center`, counterclockwise.
    void Turned(Vector2 center, float degrees, FunctionRef<void()> paint);
    // A color that is multiplied into all later shapes, for example the opacity of a group.
    void SetTint(Color tint) { _tint = tint; }

    // How much color all later shapes lose, from 0 (none) to 1 (gray).
    void SetFaded(float share) { _faded = share; }

    // Until `PopClip`, shapes are visible only inside this rectangle and all rectangles pushed before it. A clip is
    // always upright, even if the matrix turns.
    void PushClip(const Rect& area, float radius = 0);
    void PopClip();

    void Box(const Rect& area, const BoxStyle& style);

    // Draws the soft shadow of a box. Call this before drawing the box itself.
    void Shadow(const Rect& area, float radius, float softness, float opacity = 0.3f);

    // Fills the current clip, or everything if there is none, except for a rectangle. For tutorials that point at one
    // element.
    void CoverAllBut(const Rect& hole, float radius, Color tint);

    // Draws a text, aligned in the rectangle, wrapped and shrunk as the style says.
    void Text(const Rect& area, std::string_view text, const TextStyle& style);
    void Text(const Rect& area, const TextLayout& layout, const TextStyle& style);

    // Draws one symbol of the fonts as large as fits into the rectangle. The style's `Outline` is a fraction of the
    // rectangle's shorter side here, not a width in pixels.
    void Icon(const Rect& area, char32_t symbol, const BoxStyle& style);

    // Draws the colorful picture that belongs to a name. Every name gives some picture: see `PaintPicture`.
    void Picture(const Rect& area, std::string_view name);

    void Texture(const Rect& area, std::shared_ptr<const RenderTexture> texture, const BoxStyle& style = {});

private:
    Shape& Add(const Rect& area, const BoxStyle& style);
    // Without a `tint`, each symbol has its own or the style's.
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
