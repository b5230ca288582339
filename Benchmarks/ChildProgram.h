#pragma once

#include <benchmark/benchmark.h>

namespace Corvalenta::Benchmarks
{
// Something that is measured from the start of a program to its end, by a second run of this one.
class ChildProgram
{
public:
    ChildProgram(const char* name, void (*run)());

    // As manual time; the most memory that was in use is the counter "MB".
    void Measure(benchmark::State& state) const;

    // In the child: does its work and returns true.
    static bool RunIfAsked(int argc, char** argv);

private:
    const char* _name;
    void (*_run)();
    const ChildProgram* _next;
};
}
