/*
 * Finds one font file for each face, reads it with stb_truetype, and turns symbols into glyphs,
 * metrics and distance fields. The constructor loads the files once; a face that cannot be loaded
 * stays null and leaves a line in the problems. Find picks the face for a symbol, and the
 * resulting glyph carries that face and its index to Kerning, Extents and Draw, which look up the
 * same file again. When the file is null, they fall back to a box or to zero.
 */
#include "Engine/Drawing/Fonts.h"

#include "Engine/Drawing/DistanceField.h"
#include "Engine/Drawing/Icons.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <optional>
#include <string>

#include <fmt/format.h>

#define STB_TRUETYPE_IMPLEMENTATION
#define STBTT_STATIC
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wunused-function"
#include <stb/stb_truetype.h>
#pragma clang diagnostic pop

namespace Corvalenta
{
namespace
{
// Width and height, in em, of the box that is drawn for a symbol whose font is missing.
constexpr float UnknownAdvance = 0.6f;
// The heaviest cut of the rounded face is right for running text, and too thin for titles and buttons.
constexpr float RoundedBoldFatness = 0.017f; // em

struct FaceFiles
{
    const char* Name;
    std::vector<const char*> Files; // the best one first
};

const FaceFiles& FilesOf(FontFace face)
{
    // Indexed by the value of FontFace, so the rows must stay in the order of that enum.
    static const FaceFiles faces[] = {
        {"regular text", {"DejaVuSans.ttf", "LiberationSans-Regular.ttf", "FreeSans.ttf"}},
        {"bold text", {"DejaVuSans-Bold.ttf", "LiberationSans-Bold.ttf", "FreeSansBold.ttf"}},
        {"icons", {"fontawesome-webfont.ttf", "FontAwesome.ttf"}},
        {"rounded text", {"Quicksand-Bold.ttf"}},
    };
    return faces[static_cast<int>(face)];
}

std::string FindFile(const FaceFiles& face, const std::vector<std::string>& folders)
{
    // The file name counts for more than the folder: DejaVuSans.ttf in the last folder wins over
    // LiberationSans-Regular.ttf in the first. An empty result means that none was found.
    for (const char* file : face.Files)
    {
        for (const std::string& folder : folders)
        {
            std::string path = fmt::format("{}/{}", folder, file);
            std::error_code ignored;
            if (std::filesystem::is_regular_file(path, ignored))
            {
                return path;
            }
        }
    }
    return {};
}
}

struct Fonts::File
{
    std::vector<unsigned char> Bytes;
    // Keeps a pointer into Bytes, which therefore must not change or go away after stbtt_InitFont.
    stbtt_fontinfo Info{};
    float EmPerUnit = 0;

    float Advance(int index) const
    {
        int advance = 0;
        int bearing = 0;
        stbtt_GetGlyphHMetrics(&Info, index, &advance, &bearing);
        return static_cast<float>(advance) * EmPerUnit;
    }

    static std::unique_ptr<File> Open(const std::string& path)
    {
        auto file = std::make_unique<File>();
        std::ifstream stream(path, std::ios::binary | std::ios::ate);
        // Opening at the end makes tellg return the file's size. A file that fails to open gives
        // no bytes, and so ends in the null result below.
        file->Bytes.resize(stream ? static_cast<std::size_t>(stream.tellg()) : 0);
        stream.seekg(0).read(reinterpret_cast<char*>(file->Bytes.data()), std::ssize(file->Bytes));
        const int start = file->Bytes.empty() ? -1 : stbtt_GetFontOffsetForIndex(file->Bytes.data(), 0);
        if (start < 0 || !stbtt_InitFont(&file->Info, file->Bytes.data(), start))
        {
            return nullptr;
        }
        file->EmPerUnit = stbtt_ScaleForMappingEmToPixels(&file->Info, 1);
        return file;
    }
};

const std::vector<std::string>& Fonts::SystemFolders()
{
    static const std::vector<std::string> folders = {
        "/usr/share/fonts/truetype/dejavu",
        "/usr/share/fonts/truetype/font-awesome",
        "/usr/share/fonts/truetype/quicksand",
        "/usr/share/fonts/truetype/liberation",
        "/usr/share/fonts/truetype/freefont",
        "/usr/share/fonts/dejavu",
        "/usr/share/fonts/dejavu-sans-fonts",
        "/usr/share/fonts/fontawesome",
        "/usr/share/fonts/TTF",
        "/usr/local/share/fonts",
    };
    return folders;
}

Fonts::Fonts(const std::vector<std::string>& folders)
{
    for (const FontFace face : {FontFace::Regular, FontFace::Bold, FontFace::Icons, FontFace::Rounded})
    {
        const FaceFiles& wanted = FilesOf(face);
        const std::string path = FindFile(wanted, folders);
        auto& file = _files[static_cast<int>(face)];
        file = path.empty() ? nullptr : File::Open(path);
        if (!file)
        {
            _problems.push_back(fmt::format("No font for {}: install one that has {}, or add its folder to {}.",
                                            wanted.Name, wanted.Files.front(), "Engine/Drawing/Fonts.cpp"));
        }
    }
}

// Defined here because the unique pointers need the complete File type to delete it.
Fonts::~Fonts() = default;

Glyph Fonts::Find(char32_t symbol, bool isBold) const
{
    const FontFace text = isBold ? FontFace::Bold : FontFace::Regular;
    const FontFace otherText = isBold ? FontFace::Regular : FontFace::Bold;
    const auto find = [&](FontFace face) -> std::optional<Glyph>
    {
        const File* file = FileOf(face);
        // stb_truetype returns 0 for a symbol that the font lacks, and a missing file is treated
        // alike, so both send the search on to the next face.
        const int index = file ? stbtt_FindGlyphIndex(&file->Info, static_cast<int>(symbol)) : 0;
        const float fatness = isBold && face == FontFace::Rounded ? RoundedBoldFatness : 0;
        return index != 0 ? std::optional(Glyph{face, index, file->Advance(index) + fatness, fatness}) : std::nullopt;
    };
    // Icons skip the rounded face. For other bold symbols the order is Rounded, Bold, Regular.
    for (const FontFace face : {IsIcon(symbol) ? FontFace::Icons : FontFace::Rounded, text, otherText})
    {
        if (const auto glyph = find(face))
        {
            return *glyph;
        }
    }
    // In every font, glyph 0 is the mark for unknown symbols.
    return {text, 0, FileOf(text) ? FileOf(text)->Advance(0) : UnknownAdvance};
}

float Fonts::Kerning(const Glyph& first, const Glyph& second) const
{
    // Indices mean something only within their own font, so a pair from two faces gets no
    // correction.
    const File* file = first.Face == second.Face ? FileOf(first.Face) : nullptr;
    return file
               ? static_cast<float>(stbtt_GetGlyphKernAdvance(&file->Info, first.Index, second.Index)) * file->EmPerUnit
               : 0;
}

Rect Fonts::Extents(const Glyph& glyph) const
{
    const File* file = FileOf(glyph.Face);
    if (!file)
    {
        return {{0, 0}, Vector2(UnknownAdvance)};
    }
    int left = 0;
    int bottom = 0;
    int right = 0;
    int top = 0;
    stbtt_GetGlyphBox(&file->Info, glyph.Index, &left, &bottom, &right, &top);
    return {Vector2(left, bottom) * file->EmPerUnit, Vector2(right - left, top - bottom) * file->EmPerUnit};
}

GlyphField Fonts::Draw(const Glyph& glyph) const
{
    // The glyph is drawn twice as large as the field.
    constexpr int pixels = 2 * FieldPixels;
    constexpr int border = 2 * FieldReach;
    const File* file = FileOf(glyph.Face);
    const float scale = file ? file->EmPerUnit * pixels : 1;
    int left = 0;
    // Rows count downwards from the baseline, so the top is negative. Without a font the box is
    // 128 * 0.6, cut to 76 pixels, wide and high.
    int top = -static_cast<int>(pixels * UnknownAdvance);
    int right = -top;
    int bottom = 0;
    if (file)
    {
        stbtt_GetGlyphBitmapBox(&file->Info, glyph.Index, scale, scale, &left, &top, &right, &bottom);
    }
    if (left == right || top == bottom)
    {
        return {};
    }

    const int glyphWidth = right - left;
    const int glyphHeight = bottom - top;
    // Rounded up to an even number, since two pixels become one in the field: a glyph 75 wide
    // needs 75 + 40 = 115 pixels and gets 116.
    const int width = (glyphWidth + 2 * border + 1) / 2 * 2;
    const int height = (glyphHeight + 2 * border + 1) / 2 * 2;
    std::vector<std::uint8_t> coverage(static_cast<std::size_t>(width) * height);
    // Measured from the last row, so that the margin below the glyph is exactly the border and an
    // extra row from rounding lands above it. The returned offset relies on this.
    std::uint8_t* inner = coverage.data() + (height - border - glyphHeight) * width + border;
    if (file)
    {
        stbtt_MakeGlyphBitmap(&file->Info, inner, glyphWidth, glyphHeight, width, scale, scale, glyph.Index);
    }
    for (int row = 0; row < glyphHeight && !file; ++row)
    {
        std::fill_n(inner + row * width, glyphWidth, std::uint8_t{255});
    }
    // The font library draws rows from the top down, and the field has them from the bottom up.
    for (int row = 0; row < height / 2; ++row)
    {
        const auto line = coverage.begin() + row * width;
        std::swap_ranges(line, line + width, coverage.end() - (row + 1) * width);
    }
    // The sign of bottom flips because the field counts upwards. For the box, left and bottom are
    // 0, so the offset is -20 / 128, about -0.16 em, on both axes.
    return {width / 2, height / 2, Vector2(left - border, -bottom - border) / static_cast<float>(pixels),
            ToDistanceField(coverage, width, height, FieldReach)};
}
}
