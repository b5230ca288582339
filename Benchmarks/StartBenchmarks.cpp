#include "Benchmarks/ChildProgram.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/DrawingDevice.h"
#include "Engine/Session.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <benchmark/benchmark.h>

namespace Corvalenta::Benchmarks
{
namespace
{
// From the start of a program, with its libraries and the search for assets, to the picture of a scene.
const ChildProgram FirstFrame("first-frame",
                              []
                              {
                                  const Session session({}, "Empty");
                                  benchmark::DoNotOptimize(Drawing::Current().Capture());
                              });

void StartToFirstFrame(benchmark::State& state)
{
    FirstFrame.Measure(state);
}
BENCHMARK(StartToFirstFrame)->Iterations(10)->UseManualTime()->Unit(benchmark::kMillisecond);

// The same for the whole product, whose first picture is its cover.
const ChildProgram Cover("cover",
                         []
                         {
                             const TemporaryFolder folder;
                             const Session session({.DataFolder = folder.Path()});
                             benchmark::DoNotOptimize(Drawing::Current().Capture());
                         });

void StartToCover(benchmark::State& state)
{
    Cover.Measure(state);
}
BENCHMARK(StartToCover)->Iterations(10)->UseManualTime()->Unit(benchmark::kMillisecond);

// For the memory of a running engine (the counter "MB"), not for its time.
const ChildProgram EmptyEngine("empty-engine",
                               []
                               {
                                   const Session session({}, "Empty");
                                   for (int i = 0; i < 60; ++i)
                                   {
                                       session.GetEngine().RunFrame();
                                   }
                               });

void StartWithoutDrawing(benchmark::State& state)
{
    EmptyEngine.Measure(state);
}
BENCHMARK(StartWithoutDrawing)->Iterations(10)->UseManualTime()->Unit(benchmark::kMillisecond);
}
}
