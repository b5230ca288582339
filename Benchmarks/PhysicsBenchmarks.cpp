#include "Engine/Engine.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"

#include <benchmark/benchmark.h>
#include <btBulletDynamicsCommon.h>

namespace Corvalenta
{
namespace
{
constexpr float Step = 0.02f;
constexpr int StepsUntilHeap = 100;
constexpr int MeasuredSteps = 200;

// 1,000 boxes that fall into a heap.
template <class Add>
void DropBoxes(Add add)
{
    for (int i = 0; i < 1000; ++i)
    {
        const int layer = i / 25;
        const float shift = 0.1f * static_cast<float>(layer % 7);
        add(Vector3{1.1f * static_cast<float>(i % 5) + shift, 1 + 1.2f * static_cast<float>(layer),
                    1.1f * static_cast<float>(i / 5 % 5) - shift});
    }
}

template <class StepOnce>
void MeasureSteps(benchmark::State& state, StepOnce step)
{
    for (int i = 0; i < StepsUntilHeap; ++i)
    {
        step();
    }
    for (auto _ : state)
    {
        step();
    }
}

// What the physics library needs by itself: the yardstick for the nodes.
void LibraryHeap1k(benchmark::State& state)
{
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
    btBoxShape floorShape{{50, 0.5f, 50}};
    btCollisionObject floor;
    floor.setCollisionShape(&floorShape);
    floor.getWorldTransform().setOrigin({0, -0.5f, 0});
    world.addCollisionObject(&floor);
    btBoxShape shape{{0.5f, 0.5f, 0.5f}};
    btVector3 inertia;
    shape.calculateLocalInertia(1, inertia);
    std::vector<std::unique_ptr<btRigidBody>> boxes;
    DropBoxes(
        [&](Vector3 place)
        {
            boxes.push_back(std::make_unique<btRigidBody>(1, nullptr, &shape, inertia));
            boxes.back()->setFriction(0.7f);
            boxes.back()->getWorldTransform().setOrigin({place.x, place.y, place.z});
            world.addRigidBody(boxes.back().get());
        });
    MeasureSteps(state, [&] { world.stepSimulation(Step, 0); });
    for (const auto& box : boxes)
    {
        world.removeRigidBody(box.get());
    }
    world.removeCollisionObject(&floor);
}
BENCHMARK(LibraryHeap1k)->Iterations(MeasuredSteps)->Unit(benchmark::kMillisecond);

void NodeHeap1k(benchmark::State& state)
{
    Engine game{{.Clock = {.FrameTime = Step}}};
    Node& floor = Node::Create("Floor");
    floor.Add<BoxCollider>().SetShape({.Center = {0, -0.5f, 0}, .Size = {100, 1, 100}});
    DropBoxes(
        [&](Vector3 place)
        {
            Node& box = Node::Create("Box");
            box.SetPosition(place);
            box.Add<Body>();
            box.Add<BoxCollider>();
        });
    MeasureSteps(state, [&] { game.RunFrame(); });
}
BENCHMARK(NodeHeap1k)->Iterations(MeasuredSteps)->Unit(benchmark::kMillisecond);
}
}
