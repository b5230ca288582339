/*
 * Places the symbols and sprites of a text in lines, in pixels with y pointing up. The tags are
 * read once; then the symbols are measured, broken into lines and placed, and all of this is
 * repeated at a smaller scale while the text is too large and may shrink. Pieces point into the
 * list of symbols and lines are views of the pieces, so both lists must stay unchanged until the
 * layout is filled. The finished layout refers to neither.
 */
#include "Engine/Drawing/TextLayout.h"

#include "Engine/Drawing/RichText.h"

#include <algorithm>
#include <span>

namespace Corvalenta
{
namespace
{
constexpr float SpriteSize = 1.1f;         // in em
// Wider than the sprite itself, which leaves 0.1 em free on both sides.
constexpr float SpriteAdvance = 1.3f;      // in em
constexpr float MiddleOfCapitals = 0.365f; // in em above the baseline
constexpr float ShrinkStep = 0.94f;        // factor, applied until the text fits or has its smallest size

// A symbol with its own width, not yet placed.
struct Piece
{
    const RichSymbol* Source = nullptr;
    Glyph Shape{};
    float Size = 0;
    float Advance = 0;

    bool IsSpace() const { return Source->Character == ' '; }
    bool IsLineFeed() const { return Source->Character == '\n'; }
};

struct Line
{
    std::span<const Piece> Pieces;
    float Width = 0;
    float Size = 0; // of its largest symbol
};

// Line feeds stay in the list with no width, because `BreakLines` needs them.
std::vector<Piece> MeasurePieces(const Fonts& fonts, std::span<const RichSymbol> symbols, float scale)
{
    std::vector<Piece> pieces;
    pieces.reserve(symbols.size());
    for (const RichSymbol& symbol : symbols)
    {
        Piece piece{.Source = &symbol, .Size = symbol.Size * scale};
        if (!symbol.Sprite.empty())
        {
            piece.Advance = SpriteAdvance * piece.Size;
        }
        else if (!piece.IsLineFeed())
        {
            piece.Shape = fonts.Find(symbol.Character, symbol.IsBold);
            piece.Advance = piece.Shape.Advance * piece.Size;
            // Kerning goes into the advance of the previous piece, which is still the last one in
            // the list here. Spaces, line feeds and sprites, whose character is 0, take no part.
            if (!pieces.empty() && pieces.back().Source->Character > ' ' && symbol.Character > ' ')
            {
                pieces.back().Advance += fonts.Kerning(pieces.back().Shape, piece.Shape) * piece.Size;
            }
        }
        pieces.push_back(piece);
    }
    return pieces;
}

// Spaces at the end would shift a centered or right-aligned line, so they are cut off. A line with
// nothing left takes the default size and so keeps its height.
Line MakeLine(std::span<const Piece> pieces, float defaultSize)
{
    while (!pieces.empty() && (pieces.back().IsSpace() || pieces.back().IsLineFeed()))
    {
        pieces = pieces.first(pieces.size() - 1);
    }
    Line line{.Pieces = pieces, .Size = pieces.empty() ? defaultSize : 0};
    for (const Piece& piece : pieces)
    {
        line.Width += piece.Advance;
        line.Size = std::max(line.Size, piece.Size);
    }
    return line;
}

// A word longer than the width gets a line of its own and sticks out.
std::vector<Line> BreakLines(std::span<const Piece> pieces, float maxWidth, float defaultSize)
{
    std::vector<Line> lines;
    std::size_t start = 0;
    std::size_t wordStart = 0;
    float width = 0;
    // The end is exclusive, and the next line starts there. A space or line feed before it stays
    // with the finished line, where `MakeLine` removes it.
    const auto endLine = [&](std::size_t end)
    {
        lines.push_back(MakeLine(pieces.subspan(start, end - start), defaultSize));
        start = end;
    };
    for (std::size_t i = 0; i < pieces.size(); ++i)
    {
        width += pieces[i].Advance;
        if (pieces[i].IsSpace())
        {
            wordStart = i + 1;
        }
        else if (pieces[i].IsLineFeed())
        {
            endLine(i + 1);
            wordStart = i + 1;
            width = 0;
        }
        else if (maxWidth > 0 && width > maxWidth && wordStart > start)
        {
            endLine(wordStart);
            width = 0;
            for (std::size_t k = wordStart; k <= i; ++k)
            {
                width += pieces[k].Advance;
            }
        }
    }
    // Runs even without pieces left, so an empty text has one line, and a line feed at the end
    // adds an empty one.
    endLine(pieces.size());
    return lines;
}

void PlaceLine(const Line& line, Vector2 pen, TextLayout& layout)
{
    for (const Piece& piece : line.Pieces)
    {
        if (!piece.Source->Sprite.empty())
        {
            const float margin = (SpriteAdvance - SpriteSize) / 2;
            // Centers the sprite on the middle of the capitals: its lower edge lies 0.365 - 0.55 =
            // -0.185 em from the baseline.
            const Vector2 min = pen + Vector2(margin, MiddleOfCapitals - SpriteSize / 2) * piece.Size;
            layout.Sprites.push_back({piece.Source->Sprite, min, SpriteSize * piece.Size});
        }
        else if (!piece.IsSpace())
        {
            layout.Symbols.push_back({piece.Shape, pen, piece.Size, piece.Source->Tint});
        }
        pen.x += piece.Advance;
    }
}

// Sums up the size first, because the alignment of each line depends on the widest one. Only the
// horizontal alignment matters here.
TextLayout LayOut(const Fonts& fonts, std::span<const RichSymbol> symbols, const TextStyle& style, float scale,
                  float maxWidth)
{
    const std::vector<Piece> pieces = MeasurePieces(fonts, symbols, scale);
    const std::vector<Line> lines = BreakLines(pieces, maxWidth, style.Size * scale);

    TextLayout layout;
    for (const Line& line : lines)
    {
        layout.Size = {std::max(layout.Size.x, line.Width), layout.Size.y + line.Size * style.LineHeight};
    }
    float top = layout.Size.y;
    for (const Line& line : lines)
    {
        // In em below the top of the line. The letters lie in the middle of the line's height.
        const float baseline = (style.LineHeight - Fonts::Ascent - Fonts::Descent) / 2 + Fonts::Ascent;
        // With a widest line of 200, a line of 120 and an alignment of 0.5, the pen starts at 40.
        PlaceLine(line, {(layout.Size.x - line.Width) * style.Alignment.x, top - baseline * line.Size}, layout);
        top -= line.Size * style.LineHeight;
    }
    return layout;
}
}

TextStyle TextStyle::Outlined() const
{
    TextStyle style = *this;
    style.Outline = 0.09f;
    style.Shadow = 0.06f;
    return style;
}

TextLayout LayOutText(const Fonts& fonts, std::string_view text, const TextStyle& style, Vector2 bounds)
{
    const std::vector<RichSymbol> symbols = ReadRichText(text, style.Size, style.IsBold);
    const float maxWidth = style.Wraps ? bounds.x : 0;
    // A style of size 32 with a `MinSize` of 16 may shrink to 0.5. Without a `MinSize` this is 1,
    // so the first layout is returned even if it doesn't fit.
    const float minScale = style.MinSize > 0 ? style.MinSize / style.Size : 1;
    float scale = 1;
    while (true)
    {
        TextLayout layout = LayOut(fonts, symbols, style, scale, maxWidth);
        // The width counts even for a style that doesn't wrap, so a single long line can shrink
        // too.
        const bool fits = (bounds.x <= 0 || layout.Size.x <= bounds.x) && (bounds.y <= 0 || layout.Size.y <= bounds.y);
        if (fits || scale <= minScale)
        {
            return layout;
        }
        // Never goes below the smallest scale but does reach it exactly, which ends the loop.
        scale = std::max(scale * ShrinkStep, minScale);
    }
}
}
