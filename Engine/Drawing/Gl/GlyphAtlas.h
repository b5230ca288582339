#pragma once

#include "Engine/Drawing/Fonts.h"
#include "Engine/Drawing/Gl/GlObject.h"
#include "Engine/Math/Rect.h"

#include <unordered_map>

namespace Corvalenta
{
// One texture that holds the distance fields of all glyphs drawn so far.
class GlyphAtlas
{
public:
    static constexpr int Size = 2048; // pixels along each side

    struct Cell
    {
        Rect Texture; // in shares of the texture
        Rect Extents; // in em, counted from the pen
    };

    explicit GlyphAtlas(const Fonts& fonts);

    // Draws the glyph into the texture on first use. The cell is valid until the next call of `Tidy`. A glyph for which
    // the texture has no room left gets an empty cell in this frame.
    const Cell& Find(const Glyph& glyph);

    // Call between two frames: empties the texture if the last frame's glyphs did not fit.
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
