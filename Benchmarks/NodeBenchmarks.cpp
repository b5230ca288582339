/*
 * Measures what the engine adds to the bare cost of updating many objects, and what it takes to
 * move a parent with 1000 children. Idle and Plain have equally empty updates, one run by the
 * engine's frame and the other by a plain loop, so the difference between their times is the
 * engine's share.
 */
#include "Engine/Engine.h"
#include "Engine/Scene/Component.h"

#include <benchmark/benchmark.h>

namespace Corvalenta::Benchmarks
{
namespace
{
// 100 µs for one iteration thus mean 10 ns for each update.
constexpr int ComponentCount = 10'000;

class Idle final : public Component
{
public:
    // Keeps the compiler from dropping the empty update.
    void OnUpdate() override { benchmark::DoNotOptimize(this); }
};

class IPlain
{
public:
    virtual ~IPlain() = default;
    virtual void Update() = 0;
};

class Plain final : public IPlain
{
public:
    void Update() override { benchmark::DoNotOptimize(this); }
};

// The least that as many updates can cost. `EmptyUpdates10k` is measured against it.
void VirtualCalls10k(benchmark::State& state)
{
    std::vector<std::unique_ptr<IPlain>> objects;
    for (int i = 0; i < ComponentCount; ++i)
    {
        objects.push_back(std::make_unique<Plain>());
    }
    for (auto _ : state)
    {
        for (const auto& object : objects)
        {
            object->Update();
        }
    }
}
BENCHMARK(VirtualCalls10k)->Unit(benchmark::kMicrosecond);

void EmptyUpdates10k(benchmark::State& state)
{
    Engine engine;
    for (int i = 0; i < ComponentCount; ++i)
    {
        Node::Create("Idle").Add<Idle>();
    }
    // The first frame after the components were added stays out of the time.
    engine.RunFrame();
    for (auto _ : state)
    {
        engine.RunFrame();
    }
}
BENCHMARK(EmptyUpdates10k)->Unit(benchmark::kMicrosecond);

void MoveParentOf1000(benchmark::State& state)
{
    Engine engine;
    Node& parent = Node::Create("Parent");
    for (int i = 0; i < 1000; ++i)
    {
        Node::Create("Child", &parent).SetLocalPosition(Vector3(i, 1, 0));
    }
    float x = 0;
    for (auto _ : state)
    {
        // A new place each time, so that no child's position from the iteration before is still
        // right. Reading them all below brings the cost into the time, whether it arises on moving
        // or on reading.
        parent.SetPosition(Vector3(++x, 0, 0));
        for (const Node* child : parent.Children())
        {
            benchmark::DoNotOptimize(child->Position());
        }
    }
}
BENCHMARK(MoveParentOf1000)->Unit(benchmark::kMicrosecond);
}
}
