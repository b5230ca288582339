#pragma once

#include <string_view>

namespace Corvalenta::Benchmarks
{
// For each game of the shell whose name contains `part`: what it pays in a minute, how long its missions take, and how
// fast somebody gets on who plays nothing else.
void PrintEarningsTable(std::string_view part);
}
