#pragma once

#include <span>
#include <string_view>

namespace Corvalenta::Benchmarks
{
// What a benchmark should reach: a time, one of its counters ("Benchmark.counter"), or a ratio to another one that does
// the same without the engine.
struct Aim
{
    std::string_view Text;
    std::string_view Measured;
    std::string_view Base; // empty: no ratio
    double Limit;
    std::string_view UnitName;
    double Unit; // the limit's unit in seconds; 1 for a counter or a ratio
};

std::span<const Aim> Aims();
}
