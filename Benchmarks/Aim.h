#pragma once

#include <span>
#include <string_view>

namespace Corvalenta::Benchmarks
{
// What a benchmark should reach: a time, or a ratio to another one that does the same without the engine.
struct Aim
{
    std::string_view Text;
    std::string_view Benchmark;
    std::string_view Base; // empty: a time
    double Limit;
    std::string_view UnitName;
    double Unit; // in seconds
};

std::span<const Aim> Aims();
}
