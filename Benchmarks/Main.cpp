// Prints Google Benchmark's table, and below it how the results stand against what the engine aims at.
#include "Benchmarks/Aim.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <map>
#include <unistd.h>

namespace Corvalenta::Benchmarks
{
namespace
{
class Reporter final : public benchmark::ConsoleReporter
{
public:
    Reporter() : ConsoleReporter(isatty(STDOUT_FILENO) ? OO_ColorTabular : OO_Tabular) {}

    void ReportRuns(const std::vector<Run>& runs) override
    {
        ConsoleReporter::ReportRuns(runs);
        for (const Run& run : runs)
        {
            _seconds[run.benchmark_name()] = run.GetAdjustedCPUTime() / benchmark::GetTimeUnitMultiplier(run.time_unit);
        }
    }

    void Finalize() override
    {
        ConsoleReporter::Finalize();
        fmt::print("\n{:<52} {:>12} {:>12}\n", "Aim", "at most", "reached");
        for (const Aim& aim : Aims())
        {
            const auto measured = _seconds.find(aim.Benchmark);
            const auto base = _seconds.find(aim.Base);
            if (measured == _seconds.end() || (!aim.Base.empty() && base == _seconds.end()))
            {
                continue;
            }
            const double reached = measured->second / (aim.Base.empty() ? aim.Unit : base->second);
            fmt::print("{:<52} {:>9.4g} {:<2} {:>9.4g} {:<2}{}\n", aim.Text, aim.Limit, aim.UnitName, reached,
                       aim.UnitName, reached <= aim.Limit ? "" : "  missed");
        }
    }

private:
    std::map<std::string, double, std::less<>> _seconds;
};
}
}

int main(int argc, char** argv)
{
    benchmark::Initialize(&argc, argv);
    if (benchmark::ReportUnrecognizedArguments(argc, argv))
    {
        return 1;
    }
    Corvalenta::Benchmarks::Reporter reporter;
    benchmark::RunSpecifiedBenchmarks(&reporter);
    return 0;
}
