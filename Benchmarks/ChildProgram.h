#pragma once

#include <benchmark/benchmark.h>

namespace Corvalenta::Benchmarks
{
// Of all threads since the start. The real time would tell more of what else the machine does.
double ProcessorSeconds();
// The most memory that this process has had, in MB.
double MostMemory();

// Something that is measured from the start of a program to its end, by a second run of this one.
class ChildProgram
{
public:
    ChildProgram(const char* name, void (*run)());

    // The processor time is the iteration time. Counters tell the best one and the most memory that was in use.
    void Measure(benchmark::State& state) const;

    // In the child: does its work and returns true.
    static bool RunIfAsked(int argc, char** argv);

private:
    const char* _name;
    void (*_run)();
    const ChildProgram* _next;
};
}
