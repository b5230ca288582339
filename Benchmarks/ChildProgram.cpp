#include "Benchmarks/ChildProgram.h"

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <iostream>
#include <memory>
#include <string>
#include <string_view>
#include <utility>

namespace Corvalenta::Benchmarks
{
namespace
{
// The most memory that this process has had, in MB. What the parent learns of a child also counts its own.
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

const ChildProgram* all = nullptr;
}

ChildProgram::ChildProgram(const char* name, void (*run)()) : _name(name), _run(run), _next(std::exchange(all, this)) {}

bool ChildProgram::RunIfAsked(int argc, char** argv)
{
    for (const ChildProgram* program = all; program; program = program->_next)
    {
        if (argc == 2 && argv[1] == std::string_view(program->_name))
        {
            program->_run();
            std::cout << MostMemory() << std::endl;
            return true;
        }
    }
    return false;
}

void ChildProgram::Measure(benchmark::State& state) const
{
    const std::string path = std::filesystem::read_symlink("/proc/self/exe");
    for (auto _ : state)
    {
        const auto start = std::chrono::steady_clock::now();
        const std::unique_ptr<FILE, int (*)(FILE*)> child(popen(fmt::format("exec {} {}", path, _name).c_str(), "r"),
                                                          pclose);
        double memory = 0;
        if (!child || std::fscanf(child.get(), "%lf", &memory) != 1)
        {
            state.SkipWithError("The child program failed.");
            return;
        }
        state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        state.counters["MB"] = memory;
    }
}
}
