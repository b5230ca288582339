#pragma once

#include <string>
#include <vector>

namespace Corvalenta::ZiviVevuzer
{
inline constexpr const char* RecordFile = "zivivevuzer.json";

// The text of a record. `resources` and `levels` are the members of their maps, without braces. The rows lie around the
// middle of the ground, the farthest first:
//   H town hall   W woodcutter   G grove   Q quarry   S sawmill   M market   F field   O well   Y statue   p palm   r
//   rock 1, 2, 3 a stack of clay huts   s, t one or two stone houses   a, b one or two painted houses
std::string TownRecord(const std::vector<std::string>& rows, const std::string& resources = {},
                       const std::string& levels = {});

// 90 blocks, of which 15 produce, and houses for 20 villagers. The last upgrade of the town hall can be paid.
std::string FullestTown();
}
