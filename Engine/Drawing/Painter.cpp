/*
 * Turns calls for boxes, texts, icons and textures into shapes appended to a layer, where later
 * shapes cover earlier ones. Nearly all of them pass through `Add`, which applies the current
 * matrix, tint, fading and clip; callers then adjust the shape it returns. That state is read when
 * a shape is added, so changing it later leaves shapes already in the layer alone.
 */
#include "Engine/Drawing/Painter.h"

#include "Engine/Drawing/Pictures.h"

#include <algorithm>
#include <glm/ext/matrix_transform.hpp>
#include <utility>

namespace Corvalenta
{
namespace
{
// An empty clip is moved here, outside of every picture: its smooth edges would still show a line at its real place.
const Rect Nowhere{Vector2(-1e6f), Vector2(0)};
}

Painter::Painter(const Fonts& fonts, ShapeLayer& layer) : _fonts(fonts), _layer(layer) {}

void Painter::PushClip(const Rect& area, float radius)
{
    const Vector2 a = ToLayer(area.Min);
    const Vector2 b = ToLayer(area.Max());
    // A turned or mirrored matrix can swap the corners, so they are sorted again before the clip
    // is built.
    Vector2 min = glm::min(a, b);
    Vector2 max = glm::max(a, b);
    if (!_clips.empty())
    {
        // The innermost clip is already cut by those around it, so comparing with that one is
        // enough.
        const Rect& outer = _layer.Clips[_clips.back()].Area;
        min = glm::max(min, outer.Min);
        max = glm::min(max, outer.Max());
    }
    const bool isEmpty = max.x <= min.x || max.y <= min.y;
    _clips.push_back(static_cast<int>(_layer.Clips.size()));
    // The radius is scaled by the length of the matrix's x axis: at double scale, 8 becomes 16.
    _layer.Clips.push_back({isEmpty ? Nowhere : Rect{min, max - min}, radius * glm::length(Vector2(_matrix[0]))});
}

void Painter::PopClip()
{
    // Only the index goes. The clip itself stays in the layer, since shapes added under it refer
    // to it by position.
    _clips.pop_back();
}

void Painter::Box(const Rect& area, const BoxStyle& style)
{
    Add(area, style);
}

void Painter::Shadow(const Rect& area, float radius, float softness, float opacity)
{
    // With a softness of 10, the shadow reaches 2.5 beyond the box at left and right and 6 below
    // it, and its top ends 1 lower than the box's.
    const Rect lower{area.Min - Vector2(softness * 0.25f, softness * 0.6f), area.Size + Vector2(softness * 0.5f)};
    Add(lower, {.Tint = Color{0.08f, 0.06f, 0.2f, opacity}, .Radius = radius, .Softness = softness});
}

void Painter::CoverAllBut(const Rect& hole, float radius, Color tint)
{
    Add(hole, {.Tint = tint, .Radius = radius}).Kind = ShapeKind::Hole;
}

void Painter::Text(const Rect& area, std::string_view text, const TextStyle& style)
{
    Text(area, LayOutText(_fonts, text, style, area.Size), style);
}

void Painter::Text(const Rect& area, const TextLayout& layout, const TextStyle& style)
{
    // Puts the same relative point of text and area on top of each other: an alignment of 0.5
    // brings their centers together.
    const Vector2 offset = area.PointAt(style.Alignment) - layout.Size * style.Alignment;
    // In a text that fades, shadow and outline would shine through the letters and make them dark. So they fade sooner.
    Color outlineTint = style.OutlineTint;
    // At half opacity, the outline keeps only 0.125 of its own alpha.
    outlineTint.A *= style.Tint.A * style.Tint.A * style.Tint.A;
    // All outlines are drawn before the letters, so that no outline covers the letter before it.
    if (style.Shadow > 0)
    {
        AddSymbols(layout, offset - Vector2(0, style.Shadow * style.Size), style, style.Outline, outlineTint);
    }
    if (style.Outline > 0)
    {
        AddSymbols(layout, offset, style, style.Outline, outlineTint);
    }
    AddSymbols(layout, offset, style, 0, std::nullopt);
    for (const TextLayout::Sprite& sprite : layout.Sprites)
    {
        Picture({sprite.Min + offset, Vector2(sprite.Size)}, sprite.Name);
    }
}

void Painter::Icon(const Rect& area, char32_t symbol, const BoxStyle& style)
{
    const Glyph glyph = _fonts.Find(symbol, /*isBold=*/true);
    const Rect extents = _fonts.Extents(glyph);
    const float outline = style.Outline * std::min(area.Size.x, area.Size.y);
    const Vector2 room = glm::max(area.Size - 2 * outline, Vector2(0));
    // In an area of 100 x 50 with an outline of 0.1, the border takes 5 on each side and leaves 90
    // x 40. A glyph of 0.5 x 0.8 then gets the size min(180, 50) = 50. The lower limit of 0.01
    // avoids dividing by zero for a glyph without extent.
    const float size = std::min(room.x / std::max(extents.Size.x, 0.01f), room.y / std::max(extents.Size.y, 0.01f));
    if (size <= 0)
    {
        return;
    }
    const auto add = [&](const BoxStyle& look, float fatness)
    {
        Shape& shape = Add(area, look);
        shape.Kind = ShapeKind::Symbol;
        shape.Symbol = glyph;
        // Centers the visible extents of the glyph rather than its origin, which may lie off to
        // one side.
        shape.Center = ToLayer(area.Center() - extents.Center() * size);
        shape.Right *= size;
        shape.Up *= size;
        // Replaces the value that `Add` copied from the style, which is a fraction of the area
        // here.
        shape.Outline = fatness;
    };
    if (outline > 0)
    {
        // The outline is a fatter copy beneath the symbol. Its width is divided by `size` because
        // the shape's axes are already multiplied by it: 5 at size 50 gives 0.1.
        add({.Tint = style.OutlineTint}, outline / size);
    }
    add(style, 0);
}

void Painter::Turned(Vector2 center, float degrees, FunctionRef<void()> paint)
{
    const Matrix4 straight = _matrix;
    const Vector3 pivot(center, 0);
    // Read from the right: moves the pivot to the origin, turns, and moves it back, all before the
    // previous matrix applies. Calls can therefore be nested.
    _matrix = glm::translate(glm::rotate(glm::translate(_matrix, pivot), glm::radians(degrees), Axis::Forward), -pivot);
    paint();
    _matrix = straight;
}

void Painter::Picture(const Rect& area, std::string_view name)
{
    PaintPicture(*this, area, name);
}

void Painter::Texture(const Rect& area, std::shared_ptr<const RenderTexture> texture, const BoxStyle& style)
{
    Shape& shape = Add(area, style);
    shape.Kind = ShapeKind::Texture;
    shape.Texture = std::move(texture);

    // Without the shape, nothing has to be drawn into a texture that was scrolled out of its list.
    const Vector2 reach = glm::abs(shape.Right) * shape.HalfSize.x + glm::abs(shape.Up) * shape.HalfSize.y;
    // `reach` is half the upright box around the shape, so the test also holds for a turned one.
    if (shape.Clip >= 0 && !_layer.Clips[shape.Clip].Area.Overlaps({shape.Center - reach, reach * 2.0f}))
    {
        // Removes the right shape only because `Add` has just put it last. `shape` must not be
        // used after this.
        _layer.Shapes.pop_back();
    }
}

Shape& Painter::Add(const Rect& area, const BoxStyle& style)
{
    // The reference holds only until the next shape is added, as the vector may then move its
    // contents.
    Shape& shape = _layer.Shapes.emplace_back();
    shape.Center = ToLayer(area.Center());
    shape.Right = _matrix[0];
    shape.Up = _matrix[1];
    shape.HalfSize = area.Size * 0.5f;
    // A box of 40 x 10 with radius 8 gets 5. The inner `max` keeps the upper limit from falling
    // below zero for negative sizes, which `clamp` does not allow.
    shape.Radius = std::clamp(style.Radius, 0.0f, std::max(0.0f, std::min(shape.HalfSize.x, shape.HalfSize.y)));
    shape.Softness = style.Softness;
    shape.Outline = style.Outline;
    shape.Top = Shown(style.Tint);
    shape.Bottom = Shown(style.BottomTint.value_or(style.Tint));
    shape.OutlineTint = Shown(style.OutlineTint);
    shape.Fill = style.Fill;
    shape.Clip = _clips.empty() ? -1 : _clips.back();
    return shape;
}

Color Painter::Shown(Color color) const
{
    if (_faded > 0)
    {
        const float brightness = 0.3f * color.R + 0.59f * color.G + 0.11f * color.B;
        // A cool gray, which looks less dirty than a neutral one.
        color = Lerp(color, {brightness * 0.97f, brightness * 0.95f, brightness * 1.07f, color.A}, _faded);
    }
    // Multiplied in after the graying, so the group's tint keeps its full color even when shapes
    // are faded.
    return color * _tint;
}

void Painter::AddSymbols(const TextLayout& layout, Vector2 offset, const TextStyle& style, float outline,
                         std::optional<Color> tint)
{
    for (const TextLayout::Symbol& symbol : layout.Symbols)
    {
        Shape& shape =
            Add({symbol.Pen + offset, Vector2(0)}, {.Tint = tint.value_or(symbol.Tint.value_or(style.Tint))});
        // The shape has no size of its own; its scaled axes alone decide how large the glyph
        // appears, starting from the pen position.
        shape.Kind = ShapeKind::Symbol;
        shape.Symbol = symbol.Shape;
        shape.Right *= symbol.Size;
        shape.Up *= symbol.Size;
        shape.Outline = outline + symbol.Shape.Fatness;
    }
}
}
