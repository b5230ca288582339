/*
 * Turns a map of letters into the JSON text of a saved town, from which a test can start its game.
 * `TownRecord` looks up each letter in `Legend` and writes one entry for each storey, then adds
 * the resources and levels. Names go into the text without escaping, so they must not contain
 * quotes or backslashes.
 */
#include "Games/ZiviVevuzer/Testing/Towns.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace Corvalenta::ZiviVevuzer
{
namespace
{
// What one letter stands for. An entry without a height is a single block.
struct Stack
{
    const char* Kind;
    int Height = 1;
};

const std::map<char, Stack> Legend{{'H', {"Town Hall"}},      {'W', {"Woodcutter"}},    {'G', {"Date Grove"}},
                                   {'Q', {"Quarry"}},         {'S', {"Sawmill"}},       {'M', {"Market"}},
                                   {'F', {"Melon Field"}},    {'O', {"Well"}},          {'Y', {"Statue"}},
                                   {'p', {"Palm"}},           {'r', {"Rock"}},          {'1', {"Clay Hut"}},
                                   {'2', {"Clay Hut", 2}},    {'3', {"Clay Hut", 3}},   {'s', {"Stone House"}},
                                   {'t', {"Stone House", 2}}, {'a', {"Painted House"}}, {'b', {"Painted House", 2}}};

// Records name a resource by its identifier.
const ByName Identifiers{{"Wood", 1}, {"Stone", 2}, {"Dates", 3}, {"Planks", 4}, {"Gold", 5}};
}

std::string TownRecord(const std::vector<std::string>& rows, const ByName& resources, const ByName& levels)
{
    std::vector<std::string> blocks;
    for (int row = 0; row < std::ssize(rows); ++row)
    {
        for (int column = 0; column < std::ssize(rows[row]); ++column)
        {
            const auto stack = Legend.find(rows[row][column]);
            // A letter that the legend lacks, such as the dot, leaves its cell empty.
            for (int storey = 0; stack != Legend.end() && storey < stack->second.Height; ++storey)
            {
                // In three rows of three letters, the first letter of all lies at x = 0 - 1 = -1
                // and z = 1 - 0 = 1. Each row is centred by its own length, so rows of unequal
                // length would shift against each other.
                blocks.push_back(fmt::format(R"({{"Coordinates": {{"x": {}, "y": {}, "z": {}}}, "Name": "{}"}})",
                                             column - std::ssize(rows[row]) / 2, storey, std::ssize(rows) / 2 - row,
                                             stack->second.Kind));
            }
        }
    }
    std::vector<std::string> amounts;
    for (const auto& [name, amount] : resources)
    {
        // `at` throws for a resource without an identifier, whereas the kinds below are written
        // unchecked.
        amounts.push_back(fmt::format(R"("{}": {})", Identifiers.at(name), amount));
    }
    std::vector<std::string> kinds;
    for (const auto& [kind, level] : levels)
    {
        kinds.push_back(fmt::format(R"("{}": {})", kind, level));
    }
    return fmt::format(R"({{"Resources": {{{}}}, "Blocks": [{}], "BuildingLevels": {{{}}}}})", fmt::join(amounts, ", "),
                       fmt::join(blocks, ", "), fmt::join(kinds, ", "));
}

// Eleven rows of eleven letters cover the whole land, with the hall at 0, 0, 0. A test counts the
// blocks, so a change of the map changes its numbers too.
std::string FullestTown()
{
    // clang-format off
    return TownRecord({"p.pr.p.p.rr",
                       ".p.3.2.t..p",
                       "r.2.t.b.3r.",
                       ".b1.G.G.2t.",
                       ".2.W.M.Q.b.",
                       ".t.G.H.S.1.",
                       "p1.W.O.Q.2p",
                       ".b.G.M.S.t.",
                       "r2.W.G.G.ap",
                       ".s2.F.F.1sr",
                       ".p12.Y.t1rp"},
                      {{"Wood", 5200}, {"Stone", 3100}, {"Dates", 4800}, {"Planks", 1700}, {"Gold", 950}},
                      {{"Town Hall", 4}, {"Woodcutter", 3}, {"Date Grove", 2}, {"Quarry", 1}, {"Sawmill", 2},
                       {"Market", 2}});
    // clang-format on
}
}
