#pragma once

#include <string_view>

namespace Corvalenta::Benchmarks
{
// Plays each game whose name holds `part`, and prints a row for every twenty minutes.
void PrintLongPlayTable(std::string_view part, int minutes);
}
