/*
 * Holds the table of performance goals and hands it out as a read-only view. Each row joins a
 * readable text to the name of a measurement, an optional base to divide it by, and a limit with
 * its unit.
 */
#include "Benchmarks/Aim.h"

namespace Corvalenta::Benchmarks
{
namespace
{
constexpr double Millisecond = 1e-3;
constexpr double Nanosecond = 1e-9;

// The last number turns the limit into seconds: 0.1 ms is 0.1 * 1e-3 = 1e-4 s. Ratios and counters
// take 1, and so does "StartToCover.Best ms", whose counter is in milliseconds already.
constexpr Aim AllAims[] = {
    {"10,000 empty updates / virtual calls", "EmptyUpdates10k", "VirtualCalls10k", 3, "x", 1},
    {"moving a parent of 1,000 nodes, all positions read", "MoveParentOf1000", "", 0.1, "ms", Millisecond},
    {"a frame of 10,000 waiting tasks", "WaitingTasks10k", "", 2, "ms", Millisecond},
    {"a copy of a template, 50 nodes with 81 components", "InstantiateScreen", "", 0.2, "ms", Millisecond},
    {"a step of 1,000 falling nodes / the library alone", "NodeHeap1k", "LibraryHeap1k", 1.2, "x", 1},
    {"start of the program to the first picture", "StartToFirstFrame.Best ms", "", 500, "ms", 1},
    {"start of the program to the cover", "StartToCover.Best ms", "", 500, "ms", 1},
    {"memory of an empty engine without drawing", "StartWithoutDrawing.MB", "", 30, "MB", 1},
    {"2,000 boxes and 100 texts without a graphics processor", "DrawBoxes2000Texts100", "", 100, "ms", Millisecond},
    {"100 people at 570 x 1015, likewise", "DrawPeople100", "", 16, "ms", Millisecond},
    {"500 people at 570 x 1015, likewise", "DrawPeople500", "", 50, "ms", Millisecond},
    {"the ways of a town of 100 x 100 after one new house", "RebuildTownAfterOneHouse", "", 16, "ms", Millisecond},
    {"co_await on a finished task", "AwaitFinishedTask", "", 50, "ns", Nanosecond},
};
}

std::span<const Aim> Aims()
{
    // The view stays valid for the whole run, because the array has static storage.
    return AllAims;
}
}
