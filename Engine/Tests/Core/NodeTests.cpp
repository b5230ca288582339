/*
 * Moves nodes and components through their lives in an engine and compares the exact order of the
 * calls they get. Recorders write lines such as "created A" through a global pointer into the
 * fixture's log, and TakeLog empties it, so a check covers what has happened since the last one.
 * Hooks on a recorder change the tree in the middle of a call. Other tests cover destruction that
 * is completed later in the frame, coroutines tied to components, searches, poses and the clock.
 */
#include "Engine/Engine.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Flows.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

namespace
{
// Components are added by type alone and cannot be handed a log, so each Nodes fixture points this
// at its own.
std::vector<std::string>* journal = nullptr;

class Recorder : public Component
{
public:
    void OnCreated() override
    {
        Write("created");
        if (WhenCreated)
        {
            WhenCreated();
        }
    }
    void OnEnabled() override
    {
        Write("enabled");
        if (WhenEnabled)
        {
            WhenEnabled();
        }
    }
    void OnStart() override { Write("start"); }
    void OnUpdate() override { Write("update"); }
    void OnDisabled() override
    {
        Write("disabled");
        // Taken out before it is called, so it runs once: the hook may show the node again, and a
        // later disabling must not repeat that.
        if (auto call = std::exchange(WhenDisabled, nullptr))
        {
            call();
        }
    }
    void OnDestroyed() override { Write("destroyed"); }

    std::function<void()> WhenCreated;
    std::function<void()> WhenEnabled;
    std::function<void()> WhenDisabled;

protected:
    void Write(std::string_view what) { journal->push_back(fmt::format("{} {}", what, GetNode().Name())); }
};

class EarlyRecorder final : public Recorder
{
public:
    static constexpr int UpdateOrder = -1;
};

class Idle final : public Component
{
};

class Nodes : public testing::Test
{
protected:
    Nodes() { journal = &Log; }
    std::vector<std::string> TakeLog() { return std::exchange(Log, {}); }

    static constexpr Node* NoParent = nullptr;

    using Lines = std::vector<std::string>;
    Lines Log;
    // Declared after the log and so destroyed before it; what components write while the engine
    // ends still has a place to go.
    Engine Game;
};
}

TEST_F(Nodes, LifeBeginsInTreeOrderAndWithoutHiddenNodes)
{
    Node& root = NodeBuilder::CreateAsleep("A", NoParent);
    NodeBuilder::AddAsleep(root, ComponentTypeOf<Recorder>());
    Node& child = NodeBuilder::CreateAsleep("B", &root);
    NodeBuilder::AddAsleep(child, ComponentTypeOf<Recorder>());
    Node& hidden = NodeBuilder::CreateAsleep("C", &root);
    hidden.SetActive(false);
    NodeBuilder::AddAsleep(hidden, ComponentTypeOf<Recorder>());
    EXPECT_TRUE(Log.empty());

    // Waking goes through the tree once for created and once for enabled, so every shown recorder
    // is created before the first is enabled. Start waits for the next frame, and the hidden C
    // gets nothing until it is shown.
    NodeBuilder::Wake(root);
    EXPECT_EQ(TakeLog(), (Lines{"created A", "created B", "enabled A", "enabled B"}));
    Game.RunFrame();
    EXPECT_EQ(TakeLog(), (Lines{"start A", "start B", "update A", "update B"}));

    hidden.SetActive(true);
    EXPECT_EQ(TakeLog(), (Lines{"created C", "enabled C"}));
    child.SetActive(false);
    EXPECT_EQ(TakeLog(), (Lines{"disabled B"}));
    Game.RunFrame();
    EXPECT_EQ(TakeLog(), (Lines{"start C", "update A", "update C"}));
}

TEST_F(Nodes, WhatLifeCycleCallsShowOrAddDoesNotUpsetTheirOrder)
{
    Node& root = NodeBuilder::CreateAsleep("A", NoParent);
    auto& first = static_cast<Recorder&>(NodeBuilder::AddAsleep(root, ComponentTypeOf<Recorder>()));
    NodeBuilder::AddAsleep(NodeBuilder::CreateAsleep("B", &root), ComponentTypeOf<Recorder>());
    // Hiding and showing the root in the midst of the created calls must leave no trace: nobody is
    // enabled early or twice, and no "disabled" is written.
    first.WhenCreated = [&]
    {
        root.Add<Idle>();
        root.SetActive(false);
        root.SetActive(true);
    };
    NodeBuilder::Wake(root);
    EXPECT_EQ(TakeLog(), (Lines{"created A", "created B", "enabled A", "enabled B"}));

    // The hook undoes the hiding while it is under way. B is shown again before its turn, so it
    // hears of neither change.
    first.WhenDisabled = [&] { root.SetActive(true); };
    root.SetActive(false);
    EXPECT_EQ(TakeLog(), (Lines{"disabled A", "enabled A"}));
}

TEST_F(Nodes, WhatIsHiddenBeforeItsTurnComesToLifeWhenALaterCallShowsIt)
{
    Node& root = NodeBuilder::CreateAsleep("A", NoParent);
    NodeBuilder::AddAsleep(root, ComponentTypeOf<Recorder>());
    for (const char* name : {"B", "C", "D"})
    {
        NodeBuilder::AddAsleep(NodeBuilder::CreateAsleep(name, &root), ComponentTypeOf<Recorder>());
    }
    root.Get<Recorder>()->WhenCreated = [&]
    {
        root.Child(0).SetActive(false);
        root.Child(1).SetActive(false);
    };
    root.Child(2).Get<Recorder>()->WhenCreated = [&] { root.Child(0).SetActive(true); };
    root.Get<Recorder>()->WhenEnabled = [&] { root.Child(1).SetActive(true); };

    NodeBuilder::Wake(root);
    // A's created call hides B and C, so D is next, and D shows B, which is created on the spot.
    // In the second pass A's enabled call shows C, which is created and enabled at once; B and D
    // then follow in tree order.
    EXPECT_EQ(TakeLog(), (Lines{"created A", "created D", "created B", "enabled A", "created C", "enabled C",
                                "enabled B", "enabled D"}));
    Game.RunFrame();
    EXPECT_EQ(TakeLog(),
              (Lines{"start A", "start B", "start C", "start D", "update A", "update B", "update C", "update D"}));
}

TEST_F(Nodes, NothingIsAddedToWhatIsDestroyed)
{
    Node& node = Node::Create("Node");
    Destroy(node);
    EXPECT_THROW(Node::Create("Child", &node), std::logic_error);
    EXPECT_THROW(node.Add<Idle>(), std::logic_error);
}

TEST_F(Nodes, UpdatesRunByOrderThenByCreation)
{
    Node::Create("1").Add<Recorder>();
    Node::Create("2").Add<EarlyRecorder>();
    Node::Create("3").Add<Recorder>();
    Game.RunFrame();
    TakeLog();
    Game.RunFrame();
    EXPECT_EQ(TakeLog(), (Lines{"update 2", "update 1", "update 3"}));
}

TEST_F(Nodes, DestroyedIsGoneAtOnceAndEndsInTheLastPhase)
{
    Node& root = Node::Create("Root");
    for (const char* name : {"a", "b", "c"})
    {
        Node::Create(name, &root).Add<Recorder>();
    }
    // Both are taken before the destruction, to see what a reference says afterwards: it tests as
    // false, and its use throws an error that still names the path Root/b.
    Ref<Node> middle = root.Child(1);
    Ref<Recorder> component = *middle->Get<Recorder>();
    TakeLog();

    Destroy(*middle);
    EXPECT_EQ(root.ChildCount(), 2);
    EXPECT_EQ(middle.State(), RefState::Destroyed);
    EXPECT_FALSE(component);
    EXPECT_TRUE(Log.empty());
    try
    {
        component->GetNode();
        FAIL();
    }
    catch (const EmptyRefError& error)
    {
        EXPECT_NE(std::string(error.what()).find("Root/b"), std::string::npos) << error.what();
    }

    // b has not been started, so it gets neither start nor update, just its two closing calls
    // after the updates of the others.
    Game.RunFrame();
    EXPECT_EQ(TakeLog(), (Lines{"start a", "start c", "update a", "update c", "disabled b", "destroyed b"}));
}

TEST_F(Nodes, CellsRebuiltWithinOneCallAreCountedRight)
{
    Node& grid = Node::Create("Grid");
    for (int pass = 0; pass < 5; ++pass)
    {
        // Ends only because Destroy lowers the count at once. No frame runs between the passes, so
        // the 36 cells destroyed by the last one must not be counted, even if they still wait for
        // their end.
        while (grid.ChildCount() > 0)
        {
            Destroy(grid.Child(0));
        }
        for (int i = 0; i < 9; ++i)
        {
            Node::Create("Cell", &grid);
        }
        EXPECT_EQ(grid.ChildCount(), 9);
    }
}

namespace
{
class Waiter final : public Component
{
public:
    Task<> Wait(CancellationToken)
    {
        struct Guard
        {
            Waiter& Owner;
            ~Guard()
            {
                Owner._text += "released";
                *Owner.Result = Owner._text;
            }
        } guard{*this};
        co_await NextFrame(); // comes before the component's end
        *Result = "went on";
    }
    std::string* Result = nullptr;

private:
    std::string _text; // the clean-up writes into it, so the component must still be in memory
};
}

TEST_F(Nodes, ACoroutineOutlivesItsComponentOnlyToUnwind)
{
    std::string result;
    CancellationSource foreign;
    Node& node = Node::Create("Node");
    Waiter& waiter = node.Add<Waiter>();
    waiter.Result = &result;
    Ref<Waiter> ref = waiter;
    // This token's source is not cancelled in the test, so the component's end has to end the
    // wait. Destroy alone does not unwind it; the frame does.
    waiter.Wait(foreign.Token()).Forget();

    Destroy(node);
    EXPECT_FALSE(ref);
    EXPECT_EQ(result, "");
    Game.RunFrame();
    EXPECT_EQ(result, "released");
}

TEST_F(Nodes, RoutinesEndWithActivityAndWithTheRoutineThatWaitsForThem)
{
    Node& node = Node::Create("Node");
    Idle& owner = node.Add<Idle>();
    Routine inner;
    // The outer routine runs at once up to its wait, so inner is set when this returns. Stopping
    // outer has to stop inner too, without outer going on after the co_await.
    const auto startOuter = [&]
    {
        return owner.StartRoutine(
            [&](CancellationToken) -> Task<>
            {
                inner = owner.StartRoutine([](CancellationToken) -> Task<> { co_await Forever(); });
                co_await inner;
                ADD_FAILURE() << "a stopped routine went on";
            });
    };

    Routine outer = startOuter();
    EXPECT_TRUE(inner.IsRunning());
    outer.Stop();
    EXPECT_FALSE(outer.IsRunning());
    EXPECT_FALSE(inner.IsRunning());

    outer = startOuter();
    node.SetActive(false);
    EXPECT_FALSE(outer.IsRunning());
    EXPECT_FALSE(inner.IsRunning());
}

TEST_F(Nodes, SearchesFollowDocumentOrder)
{
    Node& first = Node::Create("First");
    Node& second = Node::Create("Second");
    // Added first yet found second: the search goes through First and all below it before Second.
    // FindInSceneRoots looks at the roots alone, so it passes over the one on Deep.
    Idle& late = second.Add<Idle>();
    Node& deep = Node::Create("Deep", &Node::Create("Child", &first));
    Idle& early = deep.Add<Idle>();

    EXPECT_EQ(FindInScenes<Idle>(Search::Active), &early);
    EXPECT_EQ(FindInSceneRoots<Idle>(Search::Active), &late);

    first.SetActive(false);
    EXPECT_EQ(FindInScenes<Idle>(Search::Active), &late);
    EXPECT_EQ(FindAllInScenes<Idle>(Search::All), (std::vector<Idle*>{&early, &late}));
}

TEST_F(Nodes, ANameBelowMeansAChildBeforeAGrandchild)
{
    Node& body = Node::Create("Body");
    Node& arm = Node::Create("Arm", &body);
    Node& hand = Node::Create("Hand", &arm);
    EXPECT_EQ(body.FindBelow("Hand"), &hand);
    // Created after the arm, yet it wins over the hand below the arm, which a plain depth-first
    // search would meet first. A path with a slash goes step by step, and a missing step gives
    // null.
    Node& own = Node::Create("Hand", &body);
    EXPECT_EQ(body.FindBelow("Hand"), &own);
    EXPECT_EQ(Node::Create("Body").FindBelow("Hand"), nullptr);

    EXPECT_EQ(body.FindBelow("Arm/Hand"), &hand);
    EXPECT_EQ(body.FindBelow("Leg/Hand"), nullptr);
}

TEST_F(Nodes, ReparentingKeepsTheWorldPose)
{
    Node& frame = Node::Create("Frame");
    frame.SetLocalPose({{3, -2, 5}, FromEuler(20, 130, 45)});
    frame.SetLocalScale(2.5f);
    Node& node = Node::Create("Node");
    const Pose pose{{1, 2, 3}, FromEuler(10, 20, 30)};
    node.SetWorldPose(pose);
    // Goes into the frame and out again; the cast gives both elements of the list one type. Within
    // the frame, scaled by 2.5, a world scale of 1 means a local scale of 0.4.
    for (Node* parent : {&frame, static_cast<Node*>(nullptr)})
    {
        node.SetParent(parent);
        EXPECT_LT(glm::distance(node.Position(), pose.Position), 1e-5f);
        EXPECT_LT(Angle(node.Rotation(), pose.Rotation), 0.1f);
        EXPECT_LT(glm::distance(node.WorldScale(), Vector3(1)), 1e-5f);
    }
}

TEST_F(Nodes, ObserversHearEveryMovementAboveThem)
{
    struct Observer final : NodeObserver
    {
        void OnTransformChanged() override { Positions.push_back(Watched->Position().x); }
        Node* Watched;
        std::vector<float> Positions;
    } observer;
    Node& root = Node::Create("Root");
    Node& node = Node::Create("Node", &Node::Create("Middle", &root));
    observer.Watched = &node;
    node.AddObserver(observer);

    root.SetPosition({1, 0, 0});
    root.SetPosition({2, 0, 0});
    node.SetLocalPosition({3, 0, 0});
    // The root is two levels up and is still heard. The last value is the local 3 below a root at
    // 2.
    EXPECT_EQ(observer.Positions, (std::vector<float>{1, 2, 5}));
    // The observer is a local and ends with this test body, while the node lives on in the
    // fixture's engine.
    node.RemoveObserver(observer);
}

TEST_F(Nodes, ASecondEngineStartsClean)
{
    Node::Create("Left over").Add<Recorder>();
    {
        // While it exists, searches look in this engine only; afterwards the node of the first one
        // is found again.
        Engine other;
        EXPECT_EQ(FindInScenes<Recorder>(Search::All), nullptr);
    }
    EXPECT_NE(FindInScenes<Recorder>(Search::All), nullptr);
}

TEST(Node, BelowAMirroredOneEverythingIsItsMirrorImage)
{
    Engine game;
    Node& figure = Node::Create("Figure");
    Node& arm = Node::Create("Arm", &figure);
    arm.SetLocalRotation(FromEuler(10, 30, 50));
    const Vector3 hand = arm.ToWorldPoint({1, 2, 3});

    figure.SetLocalScale({-1, 1, 1});
    EXPECT_LT(glm::distance(arm.ToWorldPoint({1, 2, 3}), WithX(hand, -hand.x)), 1e-4f);
    // Writes back the rotation just read, which must change nothing: reading and setting have to
    // treat the mirroring alike.
    arm.SetRotation(arm.Rotation());
    EXPECT_LT(glm::distance(arm.ToWorldPoint({1, 2, 3}), WithX(hand, -hand.x)), 1e-4f);
}

TEST(Clock, HalfTheTimeScaleIsHalfTheTime)
{
    // Two seconds before the end of 28 February in a leap year. The 300 frames below make 5 s
    // unscaled, which leads three seconds into the 29th, and 2.5 s at half the scale.
    Engine game{{.Clock = {.Start = DateTime(2024, 2, 28, 23, 59, 58)}}};
    int steps = 0;
    game.OnPhase(Phase::Bodies, [&steps] { ++steps; });
    game.GetClock().SetTimeScale(0.5);
    for (int frame = 0; frame < 5 * 60; ++frame)
    {
        game.RunFrame();
    }

    EXPECT_NEAR(game.GetClock().Now(), 2.5, 1e-9);
    EXPECT_NEAR(game.GetClock().Now(TimeBase::Unscaled), 5, 1e-9);
    EXPECT_EQ(steps, 125) << "2.5 s in steps of 0.02 s";
    EXPECT_EQ(game.GetClock().UtcNow().ToString(), "2024-02-29T00:00:03Z") << "the date has no time scale";
}
