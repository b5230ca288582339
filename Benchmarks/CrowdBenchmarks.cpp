/*
 * Measures how long a picture of 100 or 500 people takes from collecting the scene to presenting
 * it in a hidden window. AddCrowd builds the scene once, and DrawCrowd then shows the same
 * unchanged crowd in each iteration. Besides the mean of Google Benchmark it reports the shortest
 * frame and the processor time of all threads.
 */
#include "Engine/Content/Assets.h"
#include "Engine/Content/Template.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/DrawingDevice.h"
#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Math/Palette.h"
#include "Engine/Window/Window.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>
#include <cmath>
#include <ctime>

namespace Corvalenta::Benchmarks
{
namespace
{
// The people stand on a lawn, all in sight, and fill the picture.
void AddCrowd(Engine& engine, int count)
{
    const auto person = engine.Get<Assets>().Load<Node>("Models/Person");
    engine.RunFrame();
    // About twice as many rows as columns: 100 people give 7 columns and 15 rows, the last with 2
    // people. The count must be at least 2, or there would be no column to divide by.
    const int columns = static_cast<int>(std::sqrt(count / 2.0));
    const auto width = static_cast<float>(columns);
    for (int i = 0; i < count; ++i)
    {
        Node& figure = Template<Node>(person).Instantiate();
        // Centres the columns on x = 0: seven of them stand at -3 to 3.
        figure.SetWorldPose({{i % columns - (width - 1) / 2, 0, 1.3f * (i / columns)}, FromEuler(0, 47.0f * i, 0)});
        figure.FindBelow("Body")->Get<Renderer>()->SetTint(Color::FromHsv({i % 7 / 7.0f, 0.6f, 1}));
    }
    Node& lawn = Node::Create("Lawn");
    lawn.SetLocalScale(300);
    auto& grass = lawn.Add<MeshRenderer>();
    grass.SetPrimitive(Primitive::Plane);
    grass.SetColor(Palette::Grass);
    grass.SetCastsShadow(false);
    // The camera's height and distance grow with the width of the crowd, so that 100 and 500
    // people fill the picture alike.
    Node::Create("Camera").Add<Camera>().GetNode().SetWorldPose({Vector3(0, 1.7f, -0.6f) * width, FromEuler(48, 0, 0)});
}

void DrawCrowd(benchmark::State& state, int count)
{
    const Vector2Int screen(570, 1015);
    Engine engine({.ScreenSize = screen});
    AddCrowd(engine, count);
    auto& drawing = engine.Get<Drawing>();
    Window window({.Size = screen, .IsHidden = true});
    const auto ignoreProblem = [](const std::string&) {};
    DrawingDevice device(drawing.GetFonts(), DrawingQuality::Fast, ignoreProblem);
    // Returns the milliseconds that it took.
    const auto showFrame = [&]
    {
        const auto begin = std::chrono::steady_clock::now();
        device.Draw(drawing.Collect(), screen);
        device.CopyToWindow(screen);
        window.Present();
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
    };
    // The first frames compile shaders and fetch memory.
    double best = std::min({showFrame(), showFrame(), showFrame()});
    // Taken after the first frames, so that their work on shaders is not in the sum. The clock
    // counts all threads and can run faster than real time.
    const std::clock_t start = std::clock();
    for (auto _ : state)
    {
        best = std::min(best, showFrame());
    }
    state.counters["Best ms"] = best; // tells more than the mean if the machine is busy
    // Two processor seconds over 100 iterations give 20 ms.
    state.counters["ms of all cores"] = {1e3 * (std::clock() - start) / CLOCKS_PER_SEC,
                                         benchmark::Counter::kAvgIterations};
}

void DrawPeople100(benchmark::State& state)
{
    DrawCrowd(state, 100);
}
BENCHMARK(DrawPeople100)->Unit(benchmark::kMillisecond)->UseRealTime();

void DrawPeople500(benchmark::State& state)
{
    DrawCrowd(state, 500);
}
BENCHMARK(DrawPeople500)->Unit(benchmark::kMillisecond)->UseRealTime();
}
}
