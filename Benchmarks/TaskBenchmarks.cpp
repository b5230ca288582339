#include "Engine/Engine.h"
#include "Engine/Tasks/Waits.h"

#include <benchmark/benchmark.h>

namespace Corvalenta::Benchmarks
{
namespace
{
Task<> WaitEveryFrame(CancellationToken ct)
{
    while (true)
    {
        co_await NextFrame();
    }
}

void WaitingTasks10k(benchmark::State& state)
{
    Engine engine;
    for (int i = 0; i < 10'000; ++i)
    {
        WaitEveryFrame(engine.EndToken()).Forget();
    }
    for (auto _ : state)
    {
        engine.RunFrame();
    }
}
BENCHMARK(WaitingTasks10k)->Unit(benchmark::kMicrosecond);

Task<int> Answer(int value)
{
    co_return value;
}

Task<> AwaitFinished(benchmark::State& state)
{
    Task<int> finished = Answer(42);
    int count = 0;
    for (auto _ : state)
    {
        // A new frame now and then: so many waits within one frame count as a loop that never ends.
        if (++count % 50'000 == 0)
        {
            state.PauseTiming();
            co_await NextFrame();
            state.ResumeTiming();
        }
        benchmark::DoNotOptimize(co_await finished);
    }
}

void AwaitFinishedTask(benchmark::State& state)
{
    Engine engine;
    const Task<> run = AwaitFinished(state);
    while (!run.IsDone())
    {
        engine.RunFrame();
    }
}
BENCHMARK(AwaitFinishedTask);

void CallTaskWithoutWaits(benchmark::State& state)
{
    // What a coroutine costs by itself: its frame, promise and result.
    Engine engine;
    for (auto _ : state)
    {
        benchmark::DoNotOptimize(Answer(42));
    }
}
BENCHMARK(CallTaskWithoutWaits);
}
}
