/*
 * Packs glyph images into one texture, in rows from left to right, each row starting below the
 * tallest glyph of the one before. `Find` returns a remembered cell or has `Add` draw and upload
 * the glyph. Once a glyph does not fit, new ones get empty cells until `Tidy` starts over.
 */
#include "Engine/Drawing/Gl/GlyphAtlas.h"

#include <algorithm>

#include <epoxy/gl.h>

namespace Corvalenta
{
GlyphAtlas::GlyphAtlas(const Fonts& fonts) : _fonts(fonts), _texture(GlKind::Texture)
{
    glBindTexture(GL_TEXTURE_2D, _texture.Name());
    glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, Size, Size, 0, GL_RED, GL_UNSIGNED_BYTE, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

const GlyphAtlas::Cell& GlyphAtlas::Find(const Glyph& glyph)
{
    // The face takes the top 8 bits and the index the rest: face 1 with index 5 gives 0x01000005.
    const std::uint32_t key = static_cast<std::uint32_t>(glyph.Face) << 24 | static_cast<std::uint32_t>(glyph.Index);
    const auto found = _cells.find(key);
    return found != _cells.end() ? found->second : _cells.emplace(key, Add(glyph)).first->second;
}

void GlyphAtlas::Tidy()
{
    if (_isFull)
    {
        // This also forgets the empty cells, so that their glyphs are tried again.
        _cells.clear();
        _next = Vector2Int(0);
        _rowHeight = 0;
        _isFull = false;
    }
}

GlyphAtlas::Cell GlyphAtlas::Add(const Glyph& glyph)
{
    const GlyphField field = _fonts.Draw(glyph);
    // At x 2000, a glyph 60 wide would end at 2060, beyond 2048, and opens a new row.
    if (_next.x + field.Width > Size)
    {
        _next = {0, _next.y + _rowHeight};
        _rowHeight = 0;
    }
    _isFull = _isFull || _next.y + field.Height > Size;
    if (field.Width == 0 || _isFull)
    {
        return {};
    }

    glBindTexture(GL_TEXTURE_2D, _texture.Name());
    // Rows follow each other without padding. By default the driver would read a row of 30 bytes
    // as 32.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, _next.x, _next.y, field.Width, field.Height, GL_RED, GL_UNSIGNED_BYTE,
                    field.Distances.data());
    const Vector2 size(field.Width, field.Height);
    const Cell cell{{Vector2(_next) / static_cast<float>(Size), size / static_cast<float>(Size)},
                    {field.Offset, size / static_cast<float>(Fonts::FieldPixels)}};
    _next.x += field.Width;
    _rowHeight = std::max(_rowHeight, field.Height);
    return cell;
}
}
