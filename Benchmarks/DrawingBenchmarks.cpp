/*
 * Times the two halves of a picture apart: collecting 2000 boxes into a draw list, and drawing
 * such a list together with 100 texts. Both benchmarks share the scene from AddFullScene. The
 * second collects only once, before its loop, and adds the texts to that list, so its time holds
 * drawing, copying and presenting alone.
 */
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/DrawingDevice.h"
#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Drawing/Painter.h"
#include "Engine/Engine.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Window/Window.h"

#include <benchmark/benchmark.h>

namespace Corvalenta::Benchmarks
{
namespace
{
void AddFullScene()
{
    Camera& camera = Node::Create("Camera").Add<Camera>();
    camera.GetNode().SetWorldPose({{0, 14, -16}, FromEuler(42, 0, 0)});
    for (int i = 0; i < 2000; ++i)
    {
        Node& box = Node::Create("Box");
        // A grid of 40 columns and 50 rows. The whole division i / 40 comes first and gives the
        // row: box 79 is in column 39 of row 1, at x = 9.5 and z = -7.5.
        box.SetPosition({i % 40 * 0.5f - 10, 0, i / 40 * 0.5f - 8});
        box.SetLocalScale(0.4f);
        box.Add<MeshRenderer>().SetColor(Color::FromHsv({static_cast<float>(i) / 2000, 0.5f, 1}));
    }
}

void CollectBoxes2000(benchmark::State& state)
{
    Engine engine;
    AddFullScene();
    for (auto _ : state)
    {
        benchmark::DoNotOptimize(engine.Get<Drawing>().Collect());
    }
}
BENCHMARK(CollectBoxes2000)->Unit(benchmark::kMicrosecond);

void DrawBoxes2000Texts100(benchmark::State& state)
{
    Engine engine;
    AddFullScene();
    auto& drawing = engine.Get<Drawing>();
    DrawList frame = drawing.Collect();
    Painter painter(drawing.GetFonts(), frame.Canvases.emplace_back().Shapes);
    for (int i = 0; i < 100; ++i)
    {
        // Five columns of 210 and 20 rows of 90 stay within the screen: text 99 starts at (840,
        // 1710) and ends at (1050, 1800).
        painter.Text({{i % 5 * 210, i / 5 * 90}, {210, 90}}, fmt::format("Text {}", i), {.Size = 40});
    }
    const Vector2Int screen(1080, 1920);
    Window window({.Size = screen, .IsHidden = true});
    const auto ignoreProblem = [](const std::string&) {};
    DrawingDevice device(drawing.GetFonts(), DrawingQuality::Fast, ignoreProblem);
    device.Draw(frame, screen); // makes the letters
    for (auto _ : state)
    {
        device.Draw(frame, screen);
        device.CopyToWindow(screen);
        window.Present();
    }
}
BENCHMARK(DrawBoxes2000Texts100)->Unit(benchmark::kMillisecond)->UseRealTime();
}
}
