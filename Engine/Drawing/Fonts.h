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
    Rounded, // the house face; the first two stand in for the letters that it lacks
};

struct Glyph
{
    FontFace Face = FontFace::Regular;
    int Index = 0; // within the face
    float Advance = 0;
    float Fatness = 0; // added to its outline on every side

    bool operator==(const Glyph&) const = default;
};

// How far each pixel of a grid around a glyph is from its outline.
struct GlyphField
{
    int Width = 0;
    int Height = 0;
    Vector2 Offset{0};                   // from the pen's place on the baseline to the lower left corner, in em
    std::vector<std::uint8_t> Distances; // 128 on the outline, more inside; rows from the bottom up
};

// The fonts found on this system: the text faces and the icons. Needs no window.
// Lengths are in em: multiply them by the size of the text.
class Fonts
{
public:
    static constexpr int FieldPixels = 64; // in an em
    static constexpr int FieldReach = 10;  // pixels from the outline to where the distances end

    // From the baseline to the upper and the lower end of letters.
    static constexpr float Ascent = 0.93f;
    static constexpr float Descent = 0.24f;

    // Looks through these folders, in this order.
    explicit Fonts(const std::vector<std::string>& folders = SystemFolders());
    ~Fonts();

    // One line for each face that was not found. Another face stands in for it, or empty boxes if there is none.
    const std::vector<std::string>& Problems() const { return _problems; }

    // A symbol that no face has gives the mark for unknown symbols.
    Glyph Find(char32_t symbol, bool isBold) const;

    // To be added to the advance of the first.
    float Kerning(const Glyph& first, const Glyph& second) const;

    // What the glyph covers, counted from the pen on the baseline.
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
