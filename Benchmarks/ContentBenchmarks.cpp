/*
 * Times the copying of a loaded screen into the scene, and the search for keys in a folder of 200
 * screens. ScreenJson builds the text for both from the field names of Shape and Mover, so a
 * renamed field has to change there too. The files are written before the loops, outside the
 * measured time.
 */
#include "Engine/Content/Assets.h"
#include "Engine/Content/Template.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <benchmark/benchmark.h>
#include <fstream>

namespace Corvalenta::Benchmarks
{
namespace
{
class Shape final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    Vector3 _size{1};
    float _weight = 1;
    int _count = 0;
    bool _isRound = false;
    std::string _caption;
    Ref<Node> _target;
};
COMPONENT(Shape, Component, _size, _weight, _count, _isRound, _caption, _target)

class Mover final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    float _speed = 1;
    std::vector<float> _stops;
    Ref<Shape> _shape;
    Ref<Mover> _next;
};
COMPONENT(Mover, Component, _speed, _stops, _shape, _next)

// 50 nodes with 81 components: a root and its children.
std::string ScreenJson(int number)
{
    std::string children;
    // The root and these 49 rows each have a Shape. Five of every eight rows also have a Mover: 30
    // among rows 0 to 47, and row 48, so 50 + 31 = 81 components.
    for (int i = 0; i < 49; ++i)
    {
        children += fmt::format(
            R"({}{{"name":"Row{}","position":[{},0,0],"Shape":{{"_count":{},"_caption":"Row","_target":"."}})",
            i == 0 ? "" : ",", i, i, i);
        // The text above leaves the row's brace open. Either ending must close it, the longer one
        // after closing Mover too.
        children += i % 8 < 5 ? R"(,"Mover":{"_speed":2,"_stops":[1,2,3],"_shape":".","_next":null}})" : "}";
    }
    return fmt::format(R"({{"key":"Screen{}","template":{{"Shape":{{"_target":null}},"children":[{}]}}}})", number,
                       children);
}

void InstantiateScreen(benchmark::State& state)
{
    Engine engine;
    TemporaryFolder folder;
    std::ofstream{folder.Path() / "Screen.json"} << ScreenJson(0);
    auto& assets = engine.Get<Assets>();
    assets.AddFolder({folder.Path(), {"Benchmarks"}});
    const auto screen = assets.Load<Shape>("Screen0");
    engine.RunFrame();
    const Template<Shape> original{screen};
    state.counters["nodes"] = static_cast<double>(screen->GetNode().ChildCount()) + 1;
    for (auto _ : state)
    {
        Shape& copy = original.Instantiate();
        // Only Instantiate is timed, so the clock stands still while the copy is cleared away.
        state.PauseTiming();
        Destroy(copy.GetNode());
        engine.RunFrame();
        state.ResumeTiming();
    }
}
BENCHMARK(InstantiateScreen)->Unit(benchmark::kMicrosecond);

// Every start reads all keys: some 200 screens of 50 nodes.
void FindAssetsOf200Screens(benchmark::State& state)
{
    Engine engine;
    TemporaryFolder folder;
    for (int i = 0; i < 200; ++i)
    {
        std::ofstream{folder.Path() / fmt::format("Screen{}.json", i)} << ScreenJson(i);
    }
    for (auto _ : state)
    {
        // A new object for each iteration holds no keys from the one before.
        Assets assets;
        assets.AddFolder({folder.Path(), {"Benchmarks"}});
    }
}
BENCHMARK(FindAssetsOf200Screens)->Unit(benchmark::kMillisecond);
}
}
