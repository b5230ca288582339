#pragma once

namespace Corvalenta::Benchmarks
{
// Plays the play-through of every game of the shell, and prints what it brings into the common wallet in a minute.
void PrintEarningsTable();
}
