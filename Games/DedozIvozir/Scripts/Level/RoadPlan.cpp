/*
 * Translates lines of text into pieces on a section's node. `Build` keeps a running row number: a
 * line is placed there and then moves it on by the rows it takes, and the final number sets the
 * length of the road beneath. A line that makes `at` or `std::stoi` throw ends the build with an
 * error that quotes it, and the pieces of earlier lines exist by then.
 */
#include "Games/DedozIvozir/Scripts/Level/RoadPlan.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"

#include <fmt/format.h>

#include <sstream>
#include <stdexcept>
#include <string>
#include <string_view>

namespace Corvalenta::DedozIvozir
{
using DedozIvozirStatic::DEFAULT_X_DISTANCE;
using DedozIvozirStatic::DEFAULT_Z_DISTANCE;

namespace
{
constexpr int LaneCount = 5;
constexpr float MiddleOfHalf = 1.25f; // from the middle of the road to that of its left or right half
constexpr int RowsPerScenery = 4;

// For example, 'o' is at index 2 and becomes color 3. Callers use `NoColor` to tell gems and level
// walls from colored pieces.
PlayColor ColorOf(char letter)
{
    const auto index = std::string_view{"gboy"}.find(letter); // in the order of `PlayColor`
    return index == std::string_view::npos ? PlayColor::NoColor : static_cast<PlayColor>(index + 1);
}
}

FIELDS(RoadKit, Road, Ramp, Collectables, Gate, WideGate, SizeGate, Wall, Traps, Scenery)
REGISTER(RoadKit)

COMPONENT(RoadPlan, Component, Required(_kit), _rows, _content)

template <class T>
T& RoadPlan::Place(const Template<T>& piece, float x, int row)
{
    return piece.Instantiate(*_content, {_content->ToWorldPoint({x, 0, row * DEFAULT_Z_DISTANCE}), FromEuler(0, 0, 0)});
}

void RoadPlan::Build()
{
    // Leave the first row empty, so that nothing stands on the joint between two sections.
    int row = 1;
    for (const std::string& line : _rows)
    {
        try
        {
            row += BuildLine(line, row);
        }
        catch (const std::logic_error&) // from `at` or `std::stoi`
        {
            throw std::runtime_error{fmt::format("{}: the line \"{}\" means nothing", GetNode().Path(), line)};
        }
    }
    BuildRoad(row);
}

int RoadPlan::BuildLine(const std::string& line, int row)
{
    std::string kind, first, second;
    std::istringstream{line} >> kind >> first >> second;
    if (kind == "gap")
    {
        return std::stoi(first);
    }
    if (kind == "ramp")
    {
        Place(_kit->Ramp, 0, row);
        // Takes no rows, so the lines that follow are placed over the ramp.
        return 0;
    }
    if (kind == "trap")
    {
        Place(_kit->Traps.at(first), second == "left" ? -MiddleOfHalf : MiddleOfHalf, row)
            .Configure(line.ends_with("middle"), line.ends_with("reverse"));
        return 1;
    }
    // Must come before the next test, which expects two words and would fail on the empty second
    // one.
    if (kind == "gate" && second.empty())
    {
        Place(_kit->WideGate, 0, row).Configure(ColorOf(first.at(0)));
        return 1;
    }
    if (kind == "gate" || kind == "size" || kind == "wall")
    {
        BuildHalf(kind, first, -MiddleOfHalf, row);
        BuildHalf(kind, second, MiddleOfHalf, row);
        return 1;
    }
    const int count = first.empty() ? 1 : std::stoi(first);
    for (int index = 0; index < count; ++index)
    {
        BuildCollectables(kind, row + index);
    }
    return count;
}

// The lanes lie around the middle: lane 0 is two steps to the left, lane 2 in the center and lane
// 4 two steps to the right. Fewer than five characters throw; further ones are ignored.
void RoadPlan::BuildCollectables(const std::string& lanes, int row)
{
    for (int lane = 0; lane < LaneCount; ++lane)
    {
        if (const char letter = lanes.at(lane); letter != '.')
        {
            const PlayColor color = ColorOf(letter);
            const auto& piece = _kit->Collectables.at(color == PlayColor::NoColor ? std::string{letter} : "figure");
            Place(piece, (lane - LaneCount / 2) * DEFAULT_X_DISTANCE, row).Configure(color);
        }
    }
}

void RoadPlan::BuildHalf(const std::string& kind, const std::string& word, float x, int row)
{
    if (word == "-")
    {
        return;
    }
    const PlayColor color = ColorOf(word.at(0));
    if (kind == "gate")
    {
        Place(_kit->Gate, x, row).Configure(color);
    }
    else if (kind == "size")
    {
        SizeColorGateVisual& gate = Place(_kit->SizeGate, x, row);
        gate.Configure(color);
        gate.SetSizeScore(std::stoi(word.substr(1)));
    }
    else
    {
        // The word "4" has no color and gives level 4; "g" gives a colored wall, whose level stays
        // 0.
        Place(_kit->Wall, x, row).Configure(color, color == PlayColor::NoColor ? std::stoi(word) : 0);
    }
}

void RoadPlan::BuildRoad(int rows)
{
    // Seven rows are 17.5 long, so the road, centered at 8.75, runs from 0 to 17.5.
    const float length = rows * DEFAULT_Z_DISTANCE;
    Node& road = _kit->Road.Instantiate(GetNode());
    road.SetLocalPosition({0, 0, length / 2});
    road.SetLocalScale({1, 1, length});
    // With 10 rows and three templates, rows 2 and 6 get those at index 1 and 2. The test for an
    // empty list also prevents a division by zero.
    for (int row = RowsPerScenery / 2; row < rows && !_kit->Scenery.empty(); row += RowsPerScenery)
    {
        // Adding the length lets sections of different lengths begin with different scenery.
        Place(_kit->Scenery[(row / RowsPerScenery + rows) % _kit->Scenery.size()], 0, row);
    }
}
}
