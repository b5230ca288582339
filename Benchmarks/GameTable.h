#pragma once

#include <string_view>

namespace Corvalenta::Benchmarks
{
// Runs the benchmarks of the games whose name holds `part`, and prints a row for each. False if one has failed.
bool PrintGameTable(std::string_view part);
}
