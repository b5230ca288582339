#include "Benchmarks/ChildProgram.h"

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <fmt/format.h>
#include <fstream>
#include <iostream>
#include <memory>
#include <string>
#include <string_view>
#include <unistd.h>
#include <utility>

namespace Corvalenta::Benchmarks
{
namespace
{
const ChildProgram* all = nullptr; // the newest one; its `_next` leads to the others
}

double ProcessorSeconds()
{
    std::timespec time{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

// `getrusage` would include memory of the parent that has started this process.
double MostMemory()
{
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;)
    {
        if (word == "VmHWM:")
        {
            double kilobytes = 0;
            status >> kilobytes;
            return kilobytes / 1024;
        }
    }
    return 0;
}

ChildProgram::ChildProgram(const char* name, void (*run)()) : _name(name), _run(run), _next(std::exchange(all, this)) {}

bool ChildProgram::RunIfAsked(int argc, char** argv)
{
    for (const ChildProgram* program = all; program; program = program->_next)
    {
        if (argc == 2 && argv[1] == std::string_view(program->_name))
        {
            program->_run();
            std::cout << ProcessorSeconds() << " " << MostMemory() << std::endl;
            return true;
        }
    }
    return false;
}

void ChildProgram::Measure(benchmark::State& state) const
{
    // This program's own path could hold characters that the shell misreads.
    const std::string command = fmt::format("exec /proc/{}/exe {}", getpid(), _name);
    double best = 1e9; // what the program needs when the machine has time for it
    for (auto _ : state)
    {
        const std::unique_ptr<FILE, int (*)(FILE*)> child(popen(command.c_str(), "r"), pclose);
        double seconds = 0;
        double memory = 0;
        if (!child || std::fscanf(child.get(), "%lf %lf", &seconds, &memory) != 2)
        {
            state.SkipWithError("The child program failed.");
            return;
        }
        state.SetIterationTime(seconds);
        best = std::min(best, seconds);
        state.counters["Best ms"] = best * 1000;
        state.counters["MB"] = memory;
    }
}
}
