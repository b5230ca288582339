/*
 * Combines the defaults of a `TextSort` with the component's own settings into a style, then
 * measures and draws the text with it. `ContentSize` and `Paint` fill separate parts of `_cache`
 * when they need them, although both are const. `Changed` empties all of it, so that a new text is
 * laid out afresh.
 */
#include "Engine/UI/Text.h"

#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/Painter.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Palette.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta
{
namespace
{
// Sizes are made for a screen of 1080 x 1920. Outlines, shadows and line heights are fractions of the size.
TextStyle StyleOf(TextSort sort)
{
    const TextStyle plain{.Size = 44, .Tint = Color::White, .Outline = 0.09f, .OutlineTint = Palette::Ink};
    switch (sort)
    {
    case TextSort::Plain:
        return plain;
    case TextSort::Title:
        return {.Size = 84, .Tint = Color::White, .Outline = 0.08f, .OutlineTint = Palette::Ink, .Shadow = 0.07f};
    case TextSort::Heading:
        return {.Size = 56, .Tint = Palette::Ink};
    case TextSort::Body:
        return {.Size = 40, .Tint = Palette::Ink, .IsBold = false, .LineHeight = 1.3f};
    case TextSort::Caption:
        return {.Size = 34, .Tint = Palette::InkSoft, .IsBold = false, .LineHeight = 1.25f};
    case TextSort::Label:
        return {.Size = 48, .Tint = Color::White, .OutlineTint = Palette::Ink.WithAlpha(0.4f), .Shadow = 0.06f};
    case TextSort::Number:
        return {.Size = 48, .Tint = Palette::Ink};
    }
    return plain;
}

// Sums of lengths may fall short by rounding: a text still fits into its own size.
constexpr float Slack = 0.5f;
}

COMPONENT(Text, Graphic, _text, _sort, _size, _alignment, _bold, _wraps, _smallest)

void Text::Set(std::string text)
{
    // Setting the same text again keeps the cache, so doing that in every frame costs no new
    // layout.
    if (_text != text)
    {
        _text = std::move(text);
        Changed();
    }
}

float Text::FontSize() const
{
    return _size > 0 ? _size : StyleOf(_sort).Size;
}

void Text::Changed()
{
    _cache = {};
    const UIElement& element = *Get<UIElement>();
    // An element whose size does not come from its content stays as large as it was, whatever the
    // text.
    if (element.HasWidthOfContent() || element.HasHeightOfContent())
    {
        UISystem::Current().MarkChanged();
    }
}

Color Text::DefaultColor() const
{
    return StyleOf(_sort).Tint;
}

TextStyle Text::Style() const
{
    TextStyle style = StyleOf(_sort);
    style.Size = FontSize();
    style.Tint = GetColor();
    style.IsBold = _bold.value_or(style.IsBold);
    style.Wraps = _wraps;
    style.MinSize = style.Size * _smallest;
    style.Alignment = _alignment.Share;
    return style;
}

Vector2 Text::SizeWithin(float maxWidth) const
{
    TextStyle style = Style();
    // What is wanted here is the size before the text is made smaller to fit.
    style.MinSize = 0;
    return LayOutText(Drawing::Current().GetFonts(), _text, style, {maxWidth, 0}).Size;
}

Vector2 Text::ContentSize(float maxWidth) const
{
    if (!_cache.Size)
    {
        _cache.Size = SizeWithin(0);
    }
    // The unbroken size serves whenever it fits. A text 300.3 wide still fits into 300, thanks to
    // `Slack`.
    if (!_wraps || maxWidth <= 0 || _cache.Size->x <= maxWidth + Slack)
    {
        return *_cache.Size;
    }
    // `BrokenAt` starts at -1, which cannot equal a width that gets here, since those are above 0.
    if (_cache.BrokenAt != maxWidth)
    {
        _cache.BrokenAt = maxWidth;
        _cache.BrokenSize = SizeWithin(maxWidth);
    }
    return _cache.BrokenSize;
}

void Text::Paint(Painter& painter, const Rect& area) const
{
    const TextStyle style = Style();
    // `DrawnRoom` starts negative, a size that no real area has, so the first call lays the text
    // out. Later calls do so only after the text or the size of the area has changed.
    if (_cache.DrawnRoom != area.Size)
    {
        _cache.DrawnRoom = area.Size;
        _cache.Drawn = LayOutText(Drawing::Current().GetFonts(), _text, style, area.Size + Slack);
    }
    painter.Text(area, _cache.Drawn, style);
}
}
