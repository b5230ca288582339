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
constexpr const char* Folders[] = {
    "/usr/share/fonts/truetype/dejavu",
    "/usr/share/fonts/truetype/font-awesome",
    "/usr/share/fonts/truetype/liberation",
    "/usr/share/fonts/truetype/freefont",
    "/usr/share/fonts/dejavu",
    "/usr/share/fonts/dejavu-sans-fonts",
    "/usr/share/fonts/fontawesome",
    "/usr/share/fonts/TTF",
    "/usr/local/share/fonts",
};

constexpr float UnknownAdvance = 0.6f;

struct FaceFiles
{
    const char* Name;
    std::vector<const char*> Files; // the best one first
};

const FaceFiles& FilesOf(FontFace face)
{
    static const FaceFiles faces[] = {
        {"regular text", {"DejaVuSans.ttf", "LiberationSans-Regular.ttf", "FreeSans.ttf"}},
        {"bold text", {"DejaVuSans-Bold.ttf", "LiberationSans-Bold.ttf", "FreeSansBold.ttf"}},
        {"icons", {"fontawesome-webfont.ttf", "FontAwesome.ttf"}},
    };
    return faces[static_cast<int>(face)];
}

std::string FindFile(const FaceFiles& face)
{
    for (const char* file : face.Files)
    {
        for (const char* folder : Folders)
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
    stbtt_fontinfo Info{};
    float EmPerUnit = 0;

    float Scale() const { return EmPerUnit * FieldPixels; }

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

Fonts::Fonts()
{
    for (const FontFace face : {FontFace::Regular, FontFace::Bold, FontFace::Icons})
    {
        const FaceFiles& wanted = FilesOf(face);
        const std::string path = FindFile(wanted);
        auto& file = _files[static_cast<int>(face)];
        file = path.empty() ? nullptr : File::Open(path);
        if (!file)
        {
            _problems.push_back(fmt::format("No font for {}: install one that has {}, or add its folder to {}.",
                                            wanted.Name, wanted.Files.front(), "Engine/Drawing/Fonts.cpp"));
        }
    }
}

Fonts::~Fonts() = default;

Glyph Fonts::Find(char32_t symbol, bool isBold) const
{
    const FontFace text = isBold ? FontFace::Bold : FontFace::Regular;
    const FontFace otherText = isBold ? FontFace::Regular : FontFace::Bold;
    const auto find = [&](FontFace face) -> std::optional<Glyph>
    {
        const File* file = FileOf(face);
        const int index = file ? stbtt_FindGlyphIndex(&file->Info, static_cast<int>(symbol)) : 0;
        return index != 0 ? std::optional(Glyph{face, index, file->Advance(index)}) : std::nullopt;
    };
    for (const FontFace face : {IsIcon(symbol) ? FontFace::Icons : text, text, otherText})
    {
        if (const auto glyph = find(face))
        {
            return *glyph;
        }
    }
    return {text, 0, FileOf(text) ? FileOf(text)->Advance(0) : UnknownAdvance};
}

float Fonts::Kerning(const Glyph& first, const Glyph& second) const
{
    const File* file = first.Face == second.Face ? FileOf(first.Face) : nullptr;
    return file ? static_cast<float>(stbtt_GetGlyphKernAdvance(&file->Info, first.Index, second.Index)) * file->EmPerUnit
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
    const File* file = FileOf(glyph.Face);
    int left = 0;
    int top = -static_cast<int>(FieldPixels * UnknownAdvance);
    int right = -top;
    int bottom = 0;
    if (file)
    {
        stbtt_GetGlyphBitmapBox(&file->Info, glyph.Index, file->Scale(), file->Scale(), &left, &top, &right, &bottom);
    }
    if (left == right || top == bottom)
    {
        return {};
    }

    GlyphField field;
    field.Width = right - left + 2 * FieldReach;
    field.Height = bottom - top + 2 * FieldReach;
    field.Offset = Vector2(left - FieldReach, -bottom - FieldReach) / static_cast<float>(FieldPixels);

    std::vector<std::uint8_t> coverage(static_cast<std::size_t>(field.Width) * field.Height);
    std::uint8_t* inner = coverage.data() + FieldReach * field.Width + FieldReach;
    if (file)
    {
        stbtt_MakeGlyphBitmap(&file->Info, inner, right - left, bottom - top, field.Width, file->Scale(), file->Scale(),
                              glyph.Index);
    }
    else
    {
        for (int row = 0; row < bottom - top; ++row)
        {
            std::fill_n(inner + row * field.Width, right - left, std::uint8_t{255});
        }
    }
    for (int row = 0; row < field.Height / 2; ++row)
    {
        const auto line = coverage.begin() + row * field.Width;
        std::swap_ranges(line, line + field.Width, coverage.end() - (row + 1) * field.Width);
    }
    field.Distances = ToDistanceField(coverage, field.Width, field.Height, FieldReach);
    return field;
}
}
