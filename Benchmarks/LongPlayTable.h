#pragma once

#include <string_view>

namespace Corvalenta::Benchmarks
{
// Plays each `LongPlay` whose name holds `part` for so many minutes, and prints a row for every twenty of them.
void PrintLongPlayTable(std::string_view part, int minutes);
}
