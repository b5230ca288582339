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
    bool Wraps = true;             // between words, where the given width ends
    float MinSize = 0;             // above 0: a text too large for its rectangle shrinks, down to this size
    float LineHeight = 1.2f;       // in em
    Vector2 Alignment{0.5f, 0.5f}; // 0 is left and bottom, 1 right and top
    float Outline = 0;             // width in em, up to 0.12
    Color OutlineTint{0.13f, 0.1f, 0.2f, 1};
    float Shadow = 0; // length downwards in em

    // Readable on any ground, for text above the world.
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
        Vector2 Pen{0}; // on the baseline
        float Size = 0;
        std::optional<Color> Tint; // empty: the style's
    };

    struct Sprite
    {
        std::string Name;
        Vector2 Min{0};
        float Size = 0;
    };

    Vector2 Size{0}; // of the block: from the widest line and the number of lines
    std::vector<Symbol> Symbols;
    std::vector<Sprite> Sprites;
};

// `bounds` is the room for wrapping (width) and shrinking (both); 0 is no limit.
TextLayout LayOutText(const Fonts& fonts, std::string_view text, const TextStyle& style, Vector2 bounds = Vector2(0));
}
