#pragma once

#include "Engine/Math/Rect.h"
#include "Engine/Math/Vector.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Corvalenta
{
enum class FontFace : std::uint8_t
{
    Regular,
    Bold,
    Icons,
    Rounded, // for all texts; `Regular` and `Bold` supply the letters that it lacks
};

struct Glyph
{
    FontFace Face = FontFace::Regular;
    int Index = 0; // the glyph's index within its face
    float Advance = 0;
    float Fatness = 0; // how far the outline is moved outwards on every side, in em

    bool operator==(const Glyph&) const = default;
};

// A grid of pixels around a glyph, each with its distance to the glyph's outline.
struct GlyphField
{
    int Width = 0;
    int Height = 0;
    Vector2 Offset{0};                   // from the pen's place on the baseline to the lower left corner, in em
    std::vector<std::uint8_t> Distances; // 128 on the outline, more inside; rows from the bottom up
};

// The text and icon fonts found on this system. Works without a window. All lengths are in em: multiply them by the
// font size.
class Fonts
{
public:
    static constexpr int FieldPixels = 64; // per em
    static constexpr int FieldReach = 10;  // pixels; distances further from the outline are cut off

    // Distances from the baseline to the upper and to the lower end of letters.
    static constexpr float Ascent = 0.93f;
    static constexpr float Descent = 0.24f;

    // Searches the folders in the given order.
    explicit Fonts(const std::vector<std::string>& folders = SystemFolders());
    ~Fonts();

    // One line for each face that was not found. Its letters are taken from another face, or shown as boxes if there is
    // none.
    const std::vector<std::string>& Problems() const { return _problems; }

    // Returns the mark for unknown symbols if no face has the symbol.
    Glyph Find(char32_t symbol, bool isBold) const;

    // The correction that must be added to the first glyph's advance if the second one follows it.
    float Kerning(const Glyph& first, const Glyph& second) const;

    // The rectangle that the glyph covers, relative to the pen's place on the baseline.
    Rect Extents(const Glyph& glyph) const;

    GlyphField Draw(const Glyph& glyph) const;

private:
    struct File;

    static const std::vector<std::string>& SystemFolders();

    const File* FileOf(FontFace face) const { return _files[static_cast<int>(face)].get(); }

    std::unique_ptr<File> _files[4];
    std::vector<std::string> _problems;
};
}
