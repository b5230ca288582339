#pragma once

#include <map>
#include <string>
#include <vector>

namespace Corvalenta::ZiviVevuzer
{
inline constexpr const char* RecordFile = "zivivevuzer.json";

// Amounts of resources or levels of buildings, such as {{"Wood", 45}}.
using ByName = std::map<std::string, int>;

// The text of a saved state. The rows lie around the middle of the ground, the farthest first. Their letters mean: H
// town hall, W woodcutter, G grove, Q quarry, S sawmill, M market, F field, O well, Y statue, p palm, r rock; 1, 2, 3 a
// stack of so many clay huts; s, t one or two stone houses; a, b one or two painted houses.
std::string TownRecord(const std::vector<std::string>& rows, const ByName& resources = {}, const ByName& levels = {});

// A saved town of 90 blocks, with 15 generators and houses for 27 villagers. The player can pay for the last upgrade of
// the town hall.
std::string FullestTown();
}
