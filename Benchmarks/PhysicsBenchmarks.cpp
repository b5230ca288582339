/*
 * Times physics steps in several scenes. The same heap of boxes runs once on Bullet alone and once
 * on nodes, so that the two results show what the nodes add. The other scenes each stress one
 * thing, such as fast triggers or a turning parent, and most change after every frame. Scenes are
 * built before the timed loop, so their construction does not count.
 */
#include "Engine/Engine.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"

#include <benchmark/benchmark.h>
#include <btBulletDynamicsCommon.h>

namespace Corvalenta::Benchmarks
{
namespace
{
constexpr float Step = 0.02f;
// Two seconds of falling, which are not measured.
constexpr int StepsUntilHeap = 100;
// Fixed for both heaps, because a step's cost changes as the boxes settle. If the library chose
// the number, the two might be measured over different stages.
constexpr int MeasuredSteps = 200;

// 1,000 boxes that fall into a heap.
template <class Add>
void DropBoxes(Add add)
{
    for (int i = 0; i < 1000; ++i)
    {
        // 40 layers of 5 by 5, each shifted against the one below so that they do not stand as
        // straight columns. Box 37 is in layer 1 with a shift of 0.1, at x = 2.2 + 0.1 = 2.3, y =
        // 2.2 and z = 2.2 - 0.1 = 2.1.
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
    // These come before the world, which keeps pointers to them and so has to be destroyed first.
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
    // Bullet takes half the edges: this is a floor of 100 by 1 by 100 with its top at 0, the same
    // as in `NodeHeap1k`.
    btBoxShape floorShape{{50, 0.5f, 50}};
    btCollisionObject floor;
    floor.setCollisionShape(&floorShape);
    floor.getWorldTransform().setOrigin({0, -0.5f, 0});
    world.addCollisionObject(&floor);
    btBoxShape shape{{0.5f, 0.5f, 0.5f}};
    constexpr float mass = 1;
    btMotionState* const noMotionState = nullptr;
    btVector3 inertia;
    shape.calculateLocalInertia(mass, inertia);
    std::vector<std::unique_ptr<btRigidBody>> boxes;
    DropBoxes(
        [&](Vector3 place)
        {
            boxes.push_back(std::make_unique<btRigidBody>(mass, noMotionState, &shape, inertia));
            boxes.back()->setFriction(0.7f);
            // Set before the body joins the world, which works out its bounds from this place on
            // joining.
            boxes.back()->getWorldTransform().setOrigin({place.x, place.y, place.z});
            world.addRigidBody(boxes.back().get());
        });
    constexpr int subSteps = 0; // the whole time in a single step
    MeasureSteps(state, [&] { world.stepSimulation(Step, subSteps); });
    // The world does not own the bodies. `boxes` is destroyed before `world`, whose destructor
    // would otherwise reach for bodies that are gone.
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

Node& AddShape(const ColliderShape& shape, Vector3 place, Node* parent = nullptr)
{
    Node& node = Node::Create("Shape", parent);
    node.SetLocalPosition(place);
    if (const auto* box = std::get_if<BoxShape>(&shape))
    {
        node.Add<BoxCollider>().SetShape(*box);
    }
    else if (const auto* sphere = std::get_if<SphereShape>(&shape))
    {
        node.Add<SphereCollider>().SetShape(*sphere);
    }
    else
    {
        // `std::get` throws for any other kind, so a new shape needs a branch of its own.
        node.Add<RingSectorCollider>().SetShape(std::get<RingSectorShape>(shape));
    }
    return node;
}

Node& AddTrigger(const ColliderShape& shape, Vector3 place)
{
    Node& node = AddShape(shape, place);
    node.Get<Collider>()->SetTrigger(true);
    return node;
}

// Frames of one step each. After each of them, `move` changes the scene.
template <class Move>
void MeasureFrames(benchmark::State& state, Engine& game, Move move)
{
    int frame = 0;
    for (auto _ : state)
    {
        game.RunFrame();
        // Within the timed loop, so the cost of the changes is part of the result.
        move(frame++);
    }
}

void ShotsAgainstBlocks(benchmark::State& state)
{
    Engine game{{.Clock = {.FrameTime = Step}}};
    for (int i = 0; i < 60; ++i)
    {
        // Ten rows of six blocks, from z = 10 to z = 55, across the way of the shots.
        AddShape(BoxShape{}, {i % 6 * 1.5f, 0, 10 + i / 6 * 5});
    }
    std::vector<Node*> shots;
    for (int i = 0; i < 300; ++i)
    {
        Node& shot = AddTrigger(SphereShape{.Radius = 0.1f}, {});
        BodySettings settings;
        // A shot moves 0.8 in a frame, four times its diameter, so its path between two places
        // matters too.
        settings.IsKinematic = settings.IsSwept = true;
        shot.Add<Body>().SetSettings(settings);
        shots.push_back(&shot);
    }
    MeasureFrames(state, game,
                  [&](int frame)
                  {
                      for (int i = 0; i < 300; ++i)
                      {
                          // Ten rows of 30 shots, ten frames apart, fly from 0 to 79.2 and begin
                          // again. Shot 65 in frame 3 is at x = 5 * 0.3 = 1.5 and z = (3 + 20) *
                          // 0.8 = 18.4.
                          shots[i]->SetPosition({i % 30 * 0.3f, 0, (frame + i / 30 * 10) % 100 * 0.8f});
                      }
                  });
}
BENCHMARK(ShotsAgainstBlocks)->Unit(benchmark::kMillisecond);

void TurningRings(benchmark::State& state)
{
    Engine game{{.Clock = {.FrameTime = Step}}};
    Node& stack = Node::Create("Stack");
    for (int i = 0; i < 400; ++i)
    {
        // Six sectors of 60 degrees close a ring, so 400 make 66 whole rings and four sectors of
        // another. Rings of height 0.3 at a distance of 0.5 leave gaps of 0.2.
        const float yaw = 60.0f * static_cast<float>(i % 6);
        AddShape(RingSectorShape{.OuterRadius = 2, .Height = 0.3f, .FromYaw = yaw, .ToYaw = yaw + 60},
                 {0, -0.5f * static_cast<float>(i / 6), 0}, &stack);
    }
    Node& ball = AddTrigger(SphereShape{}, {0, 0, 1.5f});
    ball.Add<Body>().SetKinematic(true);
    MeasureFrames(state, game,
                  [&](int frame)
                  {
                      // Turning the parent moves all 400 colliders at once, although none of them
                      // is touched itself.
                      stack.SetRotation(AngleAxis(static_cast<float>(frame), Axis::Up));
                      // The ball sinks by 0.1 a frame down to -29.9, then jumps back to the top.
                      ball.SetPosition({0, -0.1f * static_cast<float>(frame % 300), 1.5f});
                  });
}
BENCHMARK(TurningRings)->Unit(benchmark::kMillisecond);

void BlocksTurnIntoTriggers(benchmark::State& state)
{
    Engine game{{.Clock = {.FrameTime = Step}}};
    std::vector<Node*> blocks;
    for (int i = 0; i < 150; ++i)
    {
        blocks.push_back(&AddShape(BoxShape{}, {i % 15 * 1.1f, 0, i / 15 * 1.1f}));
    }
    // Lies over the middle of the 15 by 10 blocks, so that many of them touch it while they
    // change.
    AddShape(SphereShape{.Radius = 4}, {8, 0, 5}).Add<Body>().SetKinematic(true);
    MeasureFrames(state, game,
                  [&](int frame)
                  {
                      for (Node* block : blocks)
                      {
                          // Frame 0 makes them triggers, frame 1 solid again, so each frame finds
                          // them different from the one before.
                          block->Get<Collider>()->SetTrigger(frame % 2 == 0);
                      }
                  });
}
BENCHMARK(BlocksTurnIntoTriggers)->Unit(benchmark::kMillisecond);

void LogsInAMagnet(benchmark::State& state)
{
    Engine game{{.Clock = {.FrameTime = Step}}};
    AddShape(BoxShape{.Size = {100, 1, 100}}, {0, -0.5f, 0});
    for (int i = 0; i < 100; ++i)
    {
        // A grid of 10 by 10 logs that do not touch: 0.3 wide at a distance of 1, and 1 long at a
        // distance of 1.5. They start 0.35 above the floor.
        AddShape(BoxShape{.Size = {0.3f, 0.3f, 1}}, {i % 10, 0.5f, i / 10 * 1.5f}).Add<Body>();
    }
    AddTrigger(SphereShape{.Radius = 10000}, {0, 0, 0}); // the magnet: it reaches logs at any distance
    MeasureFrames(state, game, [](int) {});
}
BENCHMARK(LogsInAMagnet)->Unit(benchmark::kMillisecond);
}
}
