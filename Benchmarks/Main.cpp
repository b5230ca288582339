// The program behind `Scripts/benchmark`, which lists its arguments. Without any it prints the table of the games, then
// Google Benchmark's, and how the results stand against what the engine aims at.
#include "Benchmarks/Aim.h"
#include "Benchmarks/ChildProgram.h"
#include "Benchmarks/GameTable.h"
#include "Benchmarks/LongPlayTable.h"
#include "Benchmarks/Pace/EarningsTable.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <map>
#include <string>
#include <unistd.h>

namespace Corvalenta::Benchmarks
{
namespace
{
// Prints Google Benchmark's usual table, and keeps each result by name so that Finalize can
// compare them with the aims. An aim is either a limit for one value, or for its ratio to another
// benchmark's value.
class Reporter final : public benchmark::ConsoleReporter
{
public:
    Reporter() : ConsoleReporter(isatty(STDOUT_FILENO) ? OO_ColorTabular : OO_Tabular) {}

    void ReportRuns(const std::vector<Run>& runs) override
    {
        ConsoleReporter::ReportRuns(runs);
        for (const Run& run : runs)
        {
            const bool isReal = run.benchmark_name().ends_with("_time"); // "Start/manual_time", "Draw/real_time"
            const double time = isReal ? run.GetAdjustedRealTime() : run.GetAdjustedCPUTime();
            // Cuts off what the library appends: "DrawPeople100/real_time" becomes
            // "DrawPeople100". If several runs share the part before the slash, the last one's
            // value stays.
            const std::string name = run.benchmark_name().substr(0, run.benchmark_name().find('/'));
            // The adjusted time is in the benchmark's own unit, and the multiplier is that unit's
            // count per second: 4 ms become 4 / 1000 = 0.004 s.
            _values[name] = time / benchmark::GetTimeUnitMultiplier(run.time_unit);
            for (const auto& [counter, value] : run.counters)
            {
                _values[name + "." + counter] = value;
            }
        }
    }

    void Finalize() override
    {
        ConsoleReporter::Finalize();
        fmt::print("\n{:<52} {:>12} {:>12}\n", "Aim", "at most", "reached");
        for (const Aim& aim : Aims())
        {
            const auto measured = _values.find(aim.Measured);
            const auto base = _values.find(aim.Base);
            // An aim is left out if its benchmark, or the one it is compared with, has not run, as
            // happens with a filter.
            if (measured == _values.end() || (!aim.Base.empty() && base == _values.end()))
            {
                continue;
            }
            // With a base the units cancel out: 300 µs against 20 µs give 15. Without one, 0.004 s
            // with a unit of 0.001 give 4.
            const double reached = measured->second / (aim.Base.empty() ? aim.Unit : base->second);
            fmt::print("{:<52} {:>9.4g} {:<2} {:>9.4g} {:<2}{}\n", aim.Text, aim.Limit, aim.UnitName, reached,
                       aim.UnitName, reached <= aim.Limit ? "" : "  missed");
        }
    }

private:
    std::map<std::string, double, std::less<>> _values; // seconds, and counters as "Benchmark.counter"
};
}
}

int main(int argc, char** argv)
{
    // Must come before all other arguments are looked at, since a child gets the name of its
    // measurement where the parent expects a command.
    if (Corvalenta::Benchmarks::ChildProgram::RunIfAsked(argc, argv))
    {
        return 0;
    }
    if (argc > 1 && argv[1] == std::string_view("earnings"))
    {
        Corvalenta::Benchmarks::PrintEarningsTable(argc > 2 ? argv[2] : "");
        return 0;
    }
    if (argc > 1 && argv[1] == std::string_view("long"))
    {
        constexpr int usualMinutes = 120;
        Corvalenta::Benchmarks::PrintLongPlayTable(argc > 2 ? argv[2] : "",
                                                   argc > 3 ? std::stoi(argv[3]) : usualMinutes);
        return 0;
    }
    // The games come first: each runs in a copy of this process, which must not have drawn or grown yet.
    if (argc == 1 || argv[1] == std::string_view("games"))
    {
        const bool haveAllRun = Corvalenta::Benchmarks::PrintGameTable(argc > 2 ? argv[2] : "");
        // "games" ends here in any case. Without arguments the program goes on to Google
        // Benchmark, but only if every game has run.
        if (argc > 1 || !haveAllRun)
        {
            return haveAllRun ? 0 : 1;
        }
    }
    // Takes the library's own flags out of the arguments, so that whatever is left over is an
    // error.
    benchmark::Initialize(&argc, argv);
    if (benchmark::ReportUnrecognizedArguments(argc, argv))
    {
        return 1;
    }
    Corvalenta::Benchmarks::Reporter reporter;
    benchmark::RunSpecifiedBenchmarks(&reporter);
    return 0;
}
