#pragma once

#include "Engine/Drawing/Fonts.h"
#include "Engine/Drawing/Gl/GlObject.h"
#include "Engine/Math/Rect.h"

#include <unordered_map>

namespace Corvalenta
{
// One texture with the distance fields of all glyphs seen so far.
class GlyphAtlas
{
public:
    static constexpr int Size = 2048;

    struct Cell
    {
        Rect Texture; // in shares of the texture
        Rect Extents; // in em, counted from the pen
    };

    explicit GlyphAtlas(const Fonts& fonts);

    // Draws the glyph on first use. Valid until the next call of `Tidy`.
    const Cell& Find(const Glyph& glyph);

    // Between two frames: starts anew if the last one did not fit.
    void Tidy();

    std::uint32_t Texture() const { return _texture.Name(); }

private:
    Cell Add(const Glyph& glyph);

    const Fonts& _fonts;
    GlObject _texture;
    std::unordered_map<std::uint32_t, Cell> _cells;
    Vector2Int _next{0};
    int _rowHeight = 0;
    bool _isFull = false;
};
}
