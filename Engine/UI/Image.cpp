/*
 * Paints one kind of content: a texture comes before a picture, a picture before an icon, and the
 * box is left if there is none of them. The setters for picture and icon clear each other's name,
 * while a texture only covers them. A box is built from back to front out of shadow, lip and face.
 */
#include "Engine/UI/Image.h"

#include "Engine/Drawing/Icons.h"
#include "Engine/Drawing/Painter.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Palette.h"

#include <algorithm>

namespace Corvalenta
{
COMPONENT(Image, Graphic, _picture, _icon, _shade, _radius, _outline, _outlineColor, _softness, _shadow, _lip, _fill,
          _fillDirection)

void Image::SetPicture(std::string name)
{
    _picture = std::move(name);
    _icon.clear();
}

void Image::SetIcon(std::string name)
{
    _icon = std::move(name);
    _picture.clear();
}

void Image::SetFill(float share)
{
    _fill = std::clamp(share, 0.0f, 1.0f);
}

Color Image::BottomColor() const
{
    // A shade of -0.2 makes the lower end lighter by 0.2.
    return _shade >= 0 ? Darker(GetColor(), _shade) : Lighter(GetColor(), -_shade);
}

void Image::Paint(Painter& painter, const Rect& area) const
{
    const BoxStyle style{.Tint = GetColor(),
                         .BottomTint = BottomColor(),
                         .Outline = _outline,
                         .OutlineTint = _outlineColor,
                         .Fill = {_fillDirection, _fill}};
    if (_texture)
    {
        painter.Texture(area, _texture, style);
    }
    else if (!_picture.empty())
    {
        // Gets no style, so color, outline and fill do not affect a picture.
        painter.Picture(area, _picture);
    }
    else if (!_icon.empty())
    {
        painter.Icon(area, FindIcon(_icon), style);
    }
    else
    {
        PaintBox(painter, area);
    }
}

void Image::PaintBox(Painter& painter, Rect area) const
{
    const Color color = GetColor();
    const float opacity = color.A;
    if (_shadow > 0)
    {
        // Fades along with the box: a color with an opacity of 0.5 gives a shadow of 0.16.
        painter.Shadow(area, _radius, _shadow, 0.32f * opacity);
    }
    if (_lip > 0)
    {
        // The dark box takes the full area, and the face is then painted over all but its lowest
        // strip. With a height of 100 and a lip of 8, the face starts at 8 and is 92 high.
        painter.Box(area, {.Tint = Darker(BottomColor(), 0.34f), .Radius = _radius});
        area.Min.y += _lip;
        area.Size.y -= _lip;
    }
    ShapeFill fill{_fillDirection, _fill};
    if (_radius > 0 && fill.Direction == FillDirection::Right && fill.Share < 1)
    {
        // A bar with round ends grows instead of being cut off.
        const float shortest = std::min({2 * _radius, area.Size.x, area.Size.y});
        // Never narrower than its round ends need, except at 0, where it vanishes. A bar of 200 by
        // 20 with a radius of 10 is 110 wide at a share of 0.5, and 20 just above 0.
        area.Size.x = fill.Share > 0 ? glm::mix(shortest, area.Size.x, fill.Share) : 0;
        // The width already contains the share, so the fill must not cut the bar a second time.
        fill.Share = area.Size.x > 0 ? 1 : 0;
    }
    painter.Box(area, {.Tint = color,
                       .BottomTint = BottomColor(),
                       .Radius = _radius,
                       .Outline = _outline,
                       .OutlineTint = _outlineColor,
                       .Softness = _softness,
                       .Fill = fill});
}
}
