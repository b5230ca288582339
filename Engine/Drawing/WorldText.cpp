/*
 * Shows a text in the world as a flat sign, with an optional plate behind it. Text is laid out at
 * a fixed 64 pixels per em, and the sign's matrix scales it to the font size in units. Bounds and
 * drawing use the same layout and alignment, and both lay the text out anew on each call.
 */
#include "Engine/Drawing/WorldText.h"

#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/Painter.h"
#include "Engine/Fields/Fields.h"

#include <glm/gtc/matrix_transform.hpp>

namespace Corvalenta
{
namespace
{
// The text is laid out in pixels of its own.
constexpr float PixelsPerEm = 64;
constexpr Vector2 PlateMargin{24, 8};
}

COMPONENT(WorldText, Renderer, _text, _size, _color, _background, _alignment, _width, _isOutlined, _facesCamera,
          _isInFront)

TextStyle WorldText::Style() const
{
    const TextStyle style{.Size = PixelsPerEm, .Tint = _color * GetTint(), .IsBold = true, .Alignment = _alignment};
    return _isOutlined ? style.Outlined() : style;
}

TextLayout WorldText::LayOut() const
{
    // Turns the width from units into layout pixels: a width of 2 at size 0.5 gives 256. A width
    // of 0 stays 0, which means no limit, as for the height.
    return LayOutText(Drawing::Current().GetFonts(), _text, Style(), {_width / _size * PixelsPerEm, 0});
}

Bounds WorldText::LocalBounds() const
{
    const Vector2 size = LayOut().Size * (_size / PixelsPerEm);
    // Center and half size. With an alignment of 0 the center lies at half the size, so the text
    // reaches from the node to the right and up.
    return {Vector3((Vector2(0.5f) - _alignment) * size, 0), Vector3(size * 0.5f, 0)};
}

void WorldText::Draw(DrawList& frame) const
{
    if (_text.empty())
    {
        return;
    }
    DrawnSign sign{.Matrix = glm::scale(GetNode().ShownMatrix(), Vector3(_size / PixelsPerEm)),
                   .Layer = GetNode().Layer(),
                   .SortingOrder = SortingOrder(),
                   .IsInFront = _isInFront,
                   .FacesCamera = _facesCamera};
    const TextLayout layout = LayOut();
    // Puts the aligned point of the text at the origin, and so at the node.
    const Rect area{-layout.Size * _alignment, layout.Size};
    Painter painter(Drawing::Current().GetFonts(), sign.Shapes);
    if (_background.A > 0)
    {
        const Rect plate{area.Min - PlateMargin, area.Size + PlateMargin * 2.0f};
        // Painted before the text, since later shapes cover earlier ones. Half the height as
        // radius makes the ends round.
        painter.Box(plate, {.Tint = _background * GetTint(), .Radius = plate.Size.y / 2});
    }
    painter.Text(area, layout, Style());
    frame.Signs.push_back(std::move(sign));
}
}
