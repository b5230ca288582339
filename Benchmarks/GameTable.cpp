/*
 * Prints a table that holds each game's benchmark against common aims. Every game runs three
 * times, each time in a forked child: without drawing, with fine drawing and with fast drawing. A
 * child sends its GameResult back through a pipe, and PrintGameTable merges the three into one
 * row. A child that crashes thus costs its game's row, not the whole table.
 */
#include "Benchmarks/GameTable.h"

#include "Benchmarks/GameBenchmark.h"

#include <cstdio>
#include <cstdlib>
#include <fmt/format.h>
#include <optional>
#include <sys/wait.h>
#include <unistd.h>

namespace Corvalenta::Benchmarks
{
namespace
{
constexpr GameResult Aims{.FrameMilliseconds = 4,
                          .WorstFrameMilliseconds = 16,
                          .DrawingMilliseconds = 33,
                          .FastDrawingMilliseconds = 33,
                          .StartMilliseconds = 300,
                          .Megabytes = 100};

// In a process of its own, the memory that is measured is that of this run alone.
std::optional<GameResult> RunInOwnProcess(const GameBenchmark& benchmark, std::optional<DrawingQuality> quality)
{
    int ends[2];
    if (pipe(ends) != 0)
    {
        return std::nullopt;
    }
    // Text still in the buffer would be copied into the child, and could be printed twice.
    std::fflush(stdout);
    const pid_t child = fork();
    if (child == 0)
    {
        // The result crosses the pipe as raw bytes, so GameResult must hold plain values only: a
        // string or a vector would arrive as pointers into the child's memory.
        const GameResult result = benchmark.Run(quality);
        // Ends the child without the parent's exit handlers and destructors.
        std::_Exit(write(ends[1], &result, sizeof result) < 0);
    }
    // While the parent held this end open, a child that died without writing would leave the read
    // below waiting forever.
    close(ends[1]);
    GameResult result;
    const bool hasCome = read(ends[0], &result, sizeof result) == sizeof result;
    close(ends[0]);
    waitpid(child, nullptr, 0);
    return hasCome ? std::optional(result) : std::nullopt;
}

void PrintRow(std::string_view name, const GameResult& result)
{
    fmt::print("{:<24}", name);
    for (const auto figure :
         {&GameResult::FrameMilliseconds, &GameResult::WorstFrameMilliseconds, &GameResult::DrawingMilliseconds,
          &GameResult::FastDrawingMilliseconds, &GameResult::StartMilliseconds, &GameResult::Megabytes})
    {
        // The same member is read from the result and from the aims. A figure that just equals its
        // aim is not marked.
        fmt::print("{:>11.2f}{}", result.*figure, result.*figure > Aims.*figure ? '!' : ' ');
    }
    fmt::print("\n");
}
}

bool PrintGameTable(std::string_view part)
{
    fmt::print("{:<24}{:>11} {:>11} {:>11} {:>11} {:>11} {:>11}\n", "Game (! missed)", "frame ms", "worst ms",
               "drawing ms", "simpler ms", "start ms", "MB");
    PrintRow("at most", Aims);
    bool haveAllRun = true;
    for (const GameBenchmark* benchmark : GameBenchmark::All())
    {
        if (!std::string_view(benchmark->Name).contains(part))
        {
            continue;
        }
        std::optional<GameResult> result = RunInOwnProcess(*benchmark, std::nullopt);
        // Each run needs the success of the one before, so `fast` has a value only if all three
        // have.
        const auto fine = result ? RunInOwnProcess(*benchmark, DrawingQuality::Fine) : std::nullopt;
        const auto fast = fine ? RunInOwnProcess(*benchmark, DrawingQuality::Fast) : std::nullopt;
        if (!fast)
        {
            fmt::print("{:<24}failed\n", benchmark->Name);
            haveAllRun = false;
            continue;
        }
        result->DrawingMilliseconds = fine->DrawingMilliseconds;
        result->FastDrawingMilliseconds = fast->DrawingMilliseconds;
        PrintRow(benchmark->Name, *result);
    }
    return haveAllRun;
}
}
