#pragma once

#include "Engine/Drawing/Fonts.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Vector.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta
{
struct TextStyle
{
    float Size = 32; // pixels of an em; capitals are about 0.7 of that high
    Color Tint = Color::White;
    bool IsBold = true;
    bool Wraps = true;             // breaks lines between words if the text is wider than its room
    float MinSize = 0;             // if above 0, a text that is too large for its room shrinks, down to this size
    float LineHeight = 1.2f;       // in em
    Vector2 Alignment{0.5f, 0.5f}; // 0 is left and bottom, 1 right and top
    float Outline = 0;             // width in em, up to 0.12
    Color OutlineTint{0.13f, 0.1f, 0.2f, 1};
    float Shadow = 0; // how far the shadow lies below the text, in em

    // The same style with an outline and a shadow, so that it is readable over the world.
    TextStyle Outlined() const;

    bool operator==(const TextStyle&) const = default;
};

// A text broken into lines, with the place of everything in it; (0, 0) is the lower left corner.
//
// Texts may hold line feeds and <color=#FFBB00>, <color=green>, <size=55>, <size=150%>, <b>, each up to its closing
// tag, and <sprite name="Coin">. Anything else between angle brackets is text.
struct TextLayout
{
    struct Symbol
    {
        Glyph Shape;
        Vector2 Pen{0}; // the start of the symbol on the baseline
        float Size = 0;
        std::optional<Color> Tint; // empty for the style's tint
    };

    struct Sprite
    {
        std::string Name;
        Vector2 Min{0};
        float Size = 0;
    };

    Vector2 Size{0}; // of the whole text: the widest line, and the height of all lines
    std::vector<Symbol> Symbols;
    std::vector<Sprite> Sprites;
};

// `bounds` is the room for the text: its width limits lines, and a style with `MinSize` shrinks the text until it fits
// both width and height. 0 means no limit.
TextLayout LayOutText(const Fonts& fonts, std::string_view text, const TextStyle& style, Vector2 bounds = Vector2(0));
}
