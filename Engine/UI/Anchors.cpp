/*
 * Converts anchors, alignments and margins to JSON and back, and ties each pair of functions to
 * its type through FieldTypeOf. An alignment passes through the anchors functions as an area whose
 * two corners coincide, so both types share names and number forms. Input with an unknown name or
 * a wrong count of numbers ends in a JsonError.
 */
#include "Engine/UI/Anchors.h"

#include "Engine/Fields/ValueKind.h"
#include "Engine/UI/Alignment.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta
{
namespace
{
struct NamedAnchors
{
    std::string_view Name;
    Anchors Value;
};

// Searched by value when writing and by name when reading. Both must stay unique, since the first
// match wins.
constexpr NamedAnchors Names[] = {
    {"Center", {{0.5f, 0.5f}, {0.5f, 0.5f}}},
    {"Top", {{0.5f, 1}, {0.5f, 1}}},
    {"Bottom", {{0.5f, 0}, {0.5f, 0}}},
    {"Left", {{0, 0.5f}, {0, 0.5f}}},
    {"Right", {{1, 0.5f}, {1, 0.5f}}},
    {"TopLeft", {{0, 1}, {0, 1}}},
    {"TopRight", {{1, 1}, {1, 1}}},
    {"BottomLeft", {{0, 0}, {0, 0}}},
    {"BottomRight", {{1, 0}, {1, 0}}},
    {"Fill", {{0, 0}, {1, 1}}},
    {"FillTop", {{0, 1}, {1, 1}}},
    {"FillBottom", {{0, 0}, {1, 0}}},
    {"FillLeft", {{0, 0}, {0, 1}}},
    {"FillRight", {{1, 0}, {1, 1}}},
    {"FillWidth", {{0, 0.5f}, {1, 0.5f}}},
    {"FillHeight", {{0.5f, 0}, {0.5f, 1}}},
};

std::vector<float> ReadNumbers(const Json& json)
{
    std::vector<float> numbers;
    std::ranges::transform(json.AsList(), std::back_inserter(numbers), &Json::AsFloat);
    return numbers;
}

Json WriteAnchors(const Anchors& anchors, const JsonFormat&)
{
    // Floats are compared exactly. A point without a name is written with four numbers: (0.25,
    // 0.5) becomes [0.25, 0.5, 0.25, 0.5].
    const auto* named = std::ranges::find(Names, anchors, &NamedAnchors::Value);
    return named != std::end(Names) ? Json{std::string(named->Name)}
                                    : Json{Json::List{anchors.Min.x, anchors.Min.y, anchors.Max.x, anchors.Max.y}};
}

Anchors ReadAnchors(const Json& json)
{
    if (json.IsList())
    {
        const std::vector<float> n = ReadNumbers(json);
        if (n.size() != 2 && n.size() != 4)
        {
            throw JsonError{fmt::format("expected 2 or 4 numbers, found {}", n.size())};
        }
        // With two numbers, n.size() - 2 is 0, so the point serves as both corners. With four, the
        // second corner is n[2], n[3].
        return {{n[0], n[1]}, {n[n.size() - 2], n[n.size() - 1]}};
    }
    const auto* named = std::ranges::find(Names, json.AsText(), &NamedAnchors::Name);
    if (named == std::end(Names))
    {
        throw JsonError{fmt::format("there are no anchors '{}'", json.AsText())};
    }
    return named->Value;
}

Json WriteAlignment(const Alignment& alignment, const JsonFormat& format)
{
    return WriteAnchors({alignment.Share, alignment.Share}, format);
}

Alignment ReadAlignment(const Json& json)
{
    const Anchors anchors = ReadAnchors(json);
    // Names like "Fill" or "FillTop" are found in the shared table, but have two different corners
    // and are refused here.
    if (anchors.Min != anchors.Max)
    {
        throw JsonError{"it is an area, not a point"};
    }
    return {anchors.Min};
}

Json WriteMargin(const Margin& margin, const JsonFormat&)
{
    return Json::List{margin.Left, margin.Right, margin.Top, margin.Bottom};
}

Margin ReadMargin(const Json& json)
{
    // A bare number is treated like a list of one: 5 and [5] give the same margin.
    const std::vector<float> n = json.IsList() ? ReadNumbers(json) : std::vector{json.AsFloat()};
    switch (n.size())
    {
    case 1:
        return {n[0], n[0], n[0], n[0]};
    case 2:
        // Margin's fields run left, right, top, bottom, so [8, 4] gives 8 at both sides and 4 at
        // top and bottom.
        return {n[0], n[0], n[1], n[1]};
    case 4:
        return {n[0], n[1], n[2], n[3]};
    default:
        throw JsonError{fmt::format("expected 1, 2 or 4 numbers, found {}", n.size())};
    }
}
}

const FieldType& FieldTypeOf(const Anchors*)
{
    // The pointer parameter only selects the overload and is not read.
    static constinit const ValueKind<Anchors> type{WriteAnchors, ReadAnchors};
    return type;
}

const FieldType& FieldTypeOf(const Alignment*)
{
    static constinit const ValueKind<Alignment> type{WriteAlignment, ReadAlignment};
    return type;
}

const FieldType& FieldTypeOf(const Margin*)
{
    static constinit const ValueKind<Margin> type{WriteMargin, ReadMargin};
    return type;
}
}
