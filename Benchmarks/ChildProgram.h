#pragma once

#include <benchmark/benchmark.h>

namespace Corvalenta::Benchmarks
{
// The processor time that all threads of this process have used since its start. Real time would also grow with what
// else the machine does.
double ProcessorSeconds();
// The most memory that this process has ever used at once, in MB.
double MostMemory();

// A measurement that needs a fresh process, such as that of a program's start. This program runs itself once more for
// each iteration, with the measurement's name as its only argument.
class ChildProgram
{
public:
    ChildProgram(const char* name, void (*run)());

    // In the parent: runs a child for each iteration, whose processor time is the iteration's time. The counter "Best
    // ms" holds the shortest of these times, and "MB" the most memory that the last child has used.
    void Measure(benchmark::State& state) const;

    // In the child: does the work that the arguments name, prints what it took, and returns true. Does nothing in any
    // other run, and returns false.
    static bool RunIfAsked(int argc, char** argv);

private:
    const char* _name;
    void (*_run)();
    const ChildProgram* _next;
};
}
