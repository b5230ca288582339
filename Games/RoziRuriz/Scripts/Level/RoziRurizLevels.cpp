/*
 * Holds the rules for the list of levels and picks the rivals for a match. Check throws a
 * JsonError at the first rule that is broken, with the name of the level where one is at fault.
 * RivalIn relies on two of these rules: the list of rivals is not empty, and no strength is
 * negative.
 */
#include "Games/RoziRuriz/Scripts/Level/RoziRurizLevels.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

namespace Corvalenta::RoziRuriz
{
FIELDS(LevelLayout, Name, Promise, Rows, DropInterval, DropInRandomOrder, Optional(Setting), Optional(Strength),
       HasBanks, TravelRange)
FIELDS(RoziRurizLevels, Levels, OpponentNames, Rivals)
REGISTER(RoziRurizLevels)

int LevelLayout::Count(std::string_view signs) const
{
    int count = 0;
    for (const std::string& row : Rows)
    {
        count += static_cast<int>(std::ranges::count_if(row, [&](char sign) { return signs.contains(sign); }));
    }
    return count;
}

const Template<Node>& RoziRurizLevels::RivalIn(const LevelLayout& level, int round) const
{
    // The index stops at the strongest rival: with 4 rivals and a strength of 2, round 1 gives
    // index 2, and rounds 2 and 3 both give 3.
    return Rivals[std::min(static_cast<std::size_t>(level.Strength + round - 1), Rivals.size() - 1)];
}

void RoziRurizLevels::Check() const
{
    if (Levels.empty())
    {
        throw JsonError{"there is no level"};
    }
    if (Rivals.empty())
    {
        throw JsonError{"there is no rival"};
    }
    for (const LevelLayout& level : Levels)
    {
        if (level.Strength < 0)
        {
            throw JsonError{fmt::format("'{}' has a negative strength", level.Name)};
        }
        if (level.Count("rR") == 0)
        {
            throw JsonError{fmt::format("'{}' has no opponent", level.Name)};
        }
        if (level.Count("ORSM") == 0)
        {
            throw JsonError{fmt::format("'{}' has no permanent floe", level.Name)};
        }
        // Each opponent takes its own entry of the names, by index, when a match is set up.
        if (std::cmp_greater(level.Count("rR"), OpponentNames.size()))
        {
            throw JsonError{fmt::format("there are too few names for '{}'", level.Name)};
        }
    }
}
}
