/*
 * Plays short scenes in a running engine and checks which collision messages nodes hear, what rays
 * and overlaps find, and where bodies end up. Ear components turn messages into text and append it
 * to the string behind `journal`, which is the fixture's log or, in the load tests, a local one. A
 * typical test builds nodes, plays frames with `Run` or `HearNext`, then compares text or
 * positions, so the order of the messages counts too. Tests that depend on the frame rate build a
 * second engine and drive it by their own loop.
 */
#include "Engine/Content/Assets.h"
#include "Engine/Content/Template.h"
#include "Engine/Engine.h"
#include "Engine/Math/MeshData.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Link.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Wheel.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <ctime>
#include <fstream>

namespace Corvalenta
{
namespace
{
// Must point to a living string before an Ear speaks, since `Write` follows it unchecked. The
// fixture's constructor and `PlayHunt` set it.
std::string* journal = nullptr;

// The comma goes only between entries, so four messages give three commas. The test with the pads
// counts them that way.
void Write(const std::string& line)
{
    *journal += (journal->empty() ? "" : ", ") + line;
}

// Notes what its node hears.
class Ear final : public Component
{
public:
    void OnTriggerEnter(Collider& other) override { Hear("enters", other); }
    void OnTriggerExit(Collider& other) override { Hear("leaves", other); }
    // Solid contacts are noted only when they begin: two solids that part leave no text, unlike a
    // trigger that is left.
    void OnContactBegin(const Contact& contact) override { Hear("hits", contact.Other); }

    // Runs after a message has been noted. It may throw, or destroy or hide a node, to test how
    // the delivery of the remaining messages copes.
    std::function<void()> Act;

private:
    void Hear(std::string_view what, const Collider& other)
    {
        // Written before `Act` runs, so the message stays in the log even if `Act` throws.
        Write(fmt::format("{} {} {}", GetNode().Name(), what, other.GetNode().Name()));
        if (Act)
        {
            Act();
        }
    }
};

// Moves things from within a frame: `Each` gets the time of the frame's clock, `EachStep` that of
// the fixed steps. One left empty is skipped.
class Mover final : public Component
{
public:
    void OnUpdate() override { Call(Each, Engine::Current().GetClock().Now()); }
    void OnFixedUpdate() override { Call(EachStep, Engine::Current().GetClock().Now(TimeBase::Fixed)); }

    std::function<void(float)> Each;
    std::function<void(float)> EachStep;

private:
    static void Call(const std::function<void(float)>& call, double time)
    {
        if (call)
        {
            call(static_cast<float>(time));
        }
    }
};

class NodePhysics : public testing::Test
{
protected:
    NodePhysics() { journal = &_log; }

    // The position is local, so below a parent it is relative to the parent's place, turn and
    // scale.
    static Node& Create(const std::string& name, Vector3 position, Node* parent = nullptr)
    {
        Node& node = Node::Create(name, parent);
        node.SetLocalPosition(position);
        node.Add<Ear>();
        return node;
    }

    // The sphere's default radius is 0.5 at scale 1, and the distances in the tests build on it:
    // balls 1 apart just touch.
    static Node& CreateBall(const std::string& name, Vector3 position, Node* parent = nullptr)
    {
        Node& node = Create(name, position, parent);
        node.Add<SphereCollider>();
        return node;
    }

    static Body& AddKinematic(Node& node)
    {
        Body& body = node.Add<Body>();
        body.SetKinematic(true);
        return body;
    }

    void Run(double seconds)
    {
        // The small margin keeps rounding in the summed frame times from adding one more frame.
        // Only whole frames are played, so the end may lie a little later than asked.
        for (const double end = _game.GetClock().Now() + seconds - 1e-6; _game.GetClock().Now() < end;)
        {
            _game.RunFrame();
        }
    }

    // At least one step passes.
    std::string HearNext()
    {
        // Taking the text out also empties the log, so each comparison sees just what happened
        // since the last call.
        Run(0.04);
        return std::exchange(_log, {});
    }

    // The ray starts 50 above the point and gives the first node it meets, or null if it meets
    // none. No frame is played, so it sees the world as it is right now.
    static Node* HitFromAbove(Vector3 point)
    {
        const auto hit = Physics::Current().Raycast({point + Axis::Up * 50.0f, -Axis::Up});
        return hit ? &hit->GetNode() : nullptr;
    }

    Engine _game;

private:
    std::string _log;
};
}

TEST_F(NodePhysics, AZoneShownAroundAStandingPlayerIsEnteredEachTimeAndNeverLeftByHiding)
{
    AddKinematic(CreateBall("player", {0, 0, 0}));
    Node& zone = Create("zone", {0, 0, 0});
    // Hidden before it gets its collider, so the first round of frames must pass in silence
    // although the player stands inside.
    zone.SetActive(false);
    zone.Add<BoxCollider>().SetTrigger(true);
    EXPECT_EQ(HearNext(), "");
    for (int i = 0; i < 2; ++i)
    {
        zone.SetActive(true);
        EXPECT_EQ(HearNext(), "player enters zone, zone enters player");
        // Hiding sends no exit, yet it must end the overlap: otherwise the second showing would
        // count as a continued stay and bring no new enter messages.
        zone.SetActive(false);
        EXPECT_EQ(HearNext(), "");
    }
}

TEST_F(NodePhysics, TriggersSpeakToTheirOwnNodeAndSolidsToTheirBody)
{
    Node& raft = Create("raft", {0, 0, 0});
    // The raft has a body but no collider. The plank and the detector have colliders but no body,
    // so they belong to the raft's.
    AddKinematic(raft);
    CreateBall("plank", {2, 0, 0}, &raft);
    CreateBall("detector", {4, 0, 0}, &raft).Get<Collider>()->SetTrigger(true);
    Node& swimmer = CreateBall("swimmer", {2.5f, 0, 0});
    AddKinematic(swimmer);
    // The swimmer covers 2 to 3 and overlaps the plank, which ends at 2.5, but not the detector,
    // which starts at 3.5. The raft hears for its plank, while the swimmer is told the exact
    // collider.
    EXPECT_EQ(HearNext(), "raft hits swimmer, swimmer hits plank");

    std::vector<std::string> heard;
    const Collider::Events& contacts = raft.FindBelow("detector")->Get<Collider>()->Contacts();
    const auto subscription =
        contacts.Enter.Subscribe([&](Collider* other) { heard.push_back("in " + other->GetNode().Name()); });
    {
        // This subscription ends with the block, before the swimmer leaves the detector, so "out"
        // must not be heard. The one for Enter lives on.
        const auto dropped = contacts.Exit.Subscribe([&] { heard.emplace_back("out"); });
        // Inside the detector the swimmer no longer touches the plank. The message goes to the
        // detector's own node, not to the raft.
        swimmer.SetPosition({4, 0, 0});
        EXPECT_EQ(HearNext(), "detector enters swimmer, swimmer enters detector");
    }
    swimmer.SetPosition({9, 0, 0});
    EXPECT_EQ(HearNext(), "detector leaves swimmer, swimmer leaves detector");
    EXPECT_EQ(heard, std::vector<std::string>{"in swimmer"});
}

TEST_F(NodePhysics, AShotThatTouchesTwoBlocksAndVanishesDamagesOne)
{
    for (const bool isDestroyed : {true, false})
    {
        Node& first = CreateBall("first", {0, 0, 0});
        Node& second = CreateBall("second", {0.5f, 0, 0});
        // The shot covers -0.3 to 0.7 and so overlaps both blocks, which end at 0.5 and start at
        // 0. Both contacts arise in the same step.
        Node& shot = CreateBall("shot", {0.2f, 0, 0});
        AddKinematic(shot);
        shot.Get<Collider>()->SetTrigger(true);
        // The first listener takes the shot away while messages are still waiting. What was due to
        // the second block and to the shot itself must then be dropped, whether the shot is
        // destroyed or merely hidden.
        first.Get<Ear>()->Act = [&]
        {
            if (isDestroyed)
            {
                Destroy(shot);
            }
            else
            {
                shot.SetActive(false);
            }
        };
        EXPECT_EQ(HearNext(), "first enters shot");
        // Clears the place for the next round, where the same names and positions are used again.
        Destroy(first);
        Destroy(second);
    }
}

TEST_F(NodePhysics, AListenerThatFailsKeepsNobodyElseFromHearing)
{
    Node& player = CreateBall("player", {0, 0, 0});
    AddKinematic(player);
    // Set before the second Ear is added, so it is the first of the two that throws. Its line is
    // already written by then; the second Ear and the zone must still get theirs.
    player.Get<Ear>()->Act = [] { throw std::runtime_error("no ear for this"); };
    player.Add<Ear>();
    CreateBall("zone", {0, 0, 0}).Get<Collider>()->SetTrigger(true);
    EXPECT_EQ(HearNext(), "player enters zone, player enters zone, zone enters player");
}

TEST_F(NodePhysics, APlaceThatIsNoNumberIsRefusedAndSpoilsNothing)
{
    Node& ball = CreateBall("ball", {0, 0, 0});
    // The refusal must come before anything is stored: the ball is still found at its old place
    // and can be moved afterwards.
    EXPECT_THROW(ball.SetPosition({std::nanf(""), 0, 0}), std::invalid_argument);
    EXPECT_EQ(HitFromAbove({0, 0, 0}), &ball);
    ball.SetPosition({3, 0, 0});
    EXPECT_EQ(HitFromAbove({3, 0, 0}), &ball);
}

TEST_F(NodePhysics, AMeshWithoutTrianglesTouchesNothing)
{
    // The shape holds a mesh, but one with no vertices or triangles. Setting it must not fail, and
    // the ray must pass.
    Create("road", {0, 0, 0}).Add<MeshCollider>().SetShape({std::make_shared<MeshData>()});
    EXPECT_EQ(HitFromAbove({0, 0, 0}), nullptr);
}

TEST_F(NodePhysics, ComeFromJsonAndStayWithEveryCopy)
{
    const TemporaryFolder folder;
    // The stream is a temporary, so the file is closed at the end of this statement, before the
    // assets look into the folder.
    std::ofstream{folder.Path() / "Buoy.json"} << R"({ "key": "Buoy", "template": {
        "Body": { "isKinematic": true, "frozenRotation": [true, false, true] },
        "SphereCollider": { "radius": 2, "isTrigger": true },
        "children": [ { "name": "Top", "position": [0, 5, 0], "scale": [1, 2, 1],
                        "MeshRenderer": { "shape": "Cone", "size": [2, 2, 2] }, "HullCollider": {} } ] } })";
    Assets& assets = _game.Get<Assets>();
    assets.AddFolder({folder.Path(), {"Engine"}});
    const auto buoy = assets.Load<Node>("Buoy");
    _game.RunFrame();
    const Node& first = Template<Node>{buoy}.Instantiate();
    // A copy of a copy: the settings have to survive both the instantiation and the cloning. It
    // moves 10 aside so that queries there cannot find the first one.
    Node& copy = Clone(first);
    copy.SetPosition({10, 0, 0});

    EXPECT_EQ(copy.Get<Body>()->Settings().FrozenRotation, (std::array{true, false, true}));
    // The cone is 2 wide and 4 high, so 0.01 beside its axis the surface lies about 0.04 below the
    // tip, at 6.96. The tolerance of 0.05 takes that in.
    const auto tip = Physics::Current().Raycast({{10.01f, 50, 0}, -Axis::Up});
    ASSERT_TRUE(tip);
    EXPECT_EQ(&tip->GetNode(), &copy.Child(0));
    EXPECT_NEAR(tip->Point.y, 5 + 2, 0.05f) << "the cone's middle is at 5, and it is 4 high";
    // Touches the sphere only if its radius of 2 was read from the file: the small probe lies
    // between 1.85 and 1.95 from the middle, far outside the default 0.5.
    EXPECT_EQ(Physics::Current().OverlapSphere({10, 0, 1.9f}, 0.05f, {.IncludesTriggers = true}).size(), 1u);
}

// No frame is played in this test. Each query must see the change made just before it, through two
// levels of parents.
TEST_F(NodePhysics, CollidersFollowEveryChangeOfTheirNodeAtOnce)
{
    Node& crane = Node::Create("crane");
    Node& hook = Node::Create("hook", &crane);
    hook.SetLocalPosition({0, 0, 5});
    Node& load = CreateBall("load", {0, 0, 1}, &hook);
    EXPECT_EQ(HitFromAbove({0, 0, 6}), &load);

    crane.SetRotation(FromEuler(0, 90, 0)); // to the right
    EXPECT_EQ(HitFromAbove({6, 0, 0}), &load);
    // The ball reaches only to 6.5 here. The same kind of ray hits at 12.9 once the scale has
    // doubled both the distance, to 12, and the radius, to 1.
    EXPECT_EQ(HitFromAbove({7.4f, 0, 0}), nullptr);

    crane.SetLocalScale(2);
    EXPECT_EQ(HitFromAbove({12.9f, 0, 0}), &load) << "the load has grown too: it reaches to 13";

    // The same with a body in between, whose turn the collider shares.
    AddKinematic(crane);
    EXPECT_EQ(HitFromAbove({12.9f, 0, 0}), &load);
    // With the hook in the crane's middle only the load's own offset of 1 is left, doubled by the
    // scale and turned to the right: 2.
    hook.SetLocalPosition({0, 0, 0});
    EXPECT_EQ(HitFromAbove({2, 0, 0}), &load);

    // A change of parent keeps the place in the world, so the load stays at 2 while the crane goes
    // to 100. Taken up again there, it lies 98 to the left of the crane.
    load.SetParent(nullptr);
    crane.SetPosition({100, 0, 0});
    EXPECT_EQ(HitFromAbove({2, 0, 0}), &load) << "it should not follow the crane any more";
    load.SetParent(&crane);
    crane.SetPosition({0, 0, 0});
    EXPECT_EQ(HitFromAbove({-98, 0, 0}), &load) << "it should follow the crane again, by 100 to the left";

    // Bit n of the mask stands for layer n, so 0b1000 finds layer 3 and 0b0001 does not.
    load.SetLayer(3);
    EXPECT_TRUE(Physics::Current().OverlapSphere(load.Position(), 1, {.Layers = 0b0001}).empty());
    EXPECT_EQ(&Physics::Current().OverlapSphere(load.Position(), 1, {.Layers = 0b1000}).at(0).GetNode(), &load);
    Destroy(load);
    EXPECT_EQ(HitFromAbove({-98, 0, 0}), nullptr);
}

TEST_F(NodePhysics, SimulatedBodiesBelowASimulatedBodyMoveOnTheirOwn)
{
    Node& parent = CreateBall("parent", {0, 0, 0});
    Node& child = CreateBall("child", {5, 0, 0}, &parent);
    Node& grandchild = CreateBall("grandchild", {5, 0, 0}, &child);
    // The bodies are added from the bottom up, so each node gets its own while its parent has none
    // yet.
    grandchild.Add<Body>();
    child.Add<Body>().SetVelocity({0, 0, 3});
    parent.Add<Body>().SetVelocity({-2, 0, 0});
    Run(1);
    // If the child followed its parent, its x would be 3 rather than 5. Gravity is on, and equal
    // heights show that no fall is added to another.
    EXPECT_NEAR(parent.Position().x, -2, 0.05f);
    EXPECT_NEAR(child.Position().x, 5, 1e-3f);
    EXPECT_NEAR(child.Position().z, 3, 0.07f);
    EXPECT_NEAR(grandchild.Position().x, 10, 1e-3f);
    EXPECT_NEAR(grandchild.Position().y, parent.Position().y, 1e-3f);
}

TEST_F(NodePhysics, ABodyIsPushedWithTheSpeedOfThePusherWhoeverMovesItAndHoweverOften)
{
    constexpr float speed = 2;
    for (const int framesPerSecond : {15, 30, 60})
    {
        for (const bool isMovedInSteps : {false, true})
        {
            SCOPED_TRACE(testing::Message() << framesPerSecond << " per second, in steps: " << isMovedInSteps);
            // The test relies on this engine becoming the current one, because `Node::Create` and
            // `Physics::Current` are not told which engine to use.
            Engine game{{.Clock = {.FrameTime = 1.0 / framesPerSecond}}};
            Physics::Current().SetGravity({0, 0, 0});
            Node& pushed = CreateBall("pushed", {1.5f, 0, 0});
            pushed.Add<Body>();
            Node& pusher = CreateBall("pusher", {0, 0, 0});
            AddKinematic(pusher);
            // The gap of 0.5 closes after 0.25 seconds. The pusher stops at time 1, and without
            // gravity the pushed ball glides on, so its speed can be read at leisure. At 15 frames
            // per second the pusher jumps 0.133 per frame; taken as the way of a single step of
            // 0.02 seconds, that would push at 6.7 instead of 2.
            const auto move = [&](float time) { pusher.SetPosition({speed * std::min(time, 1.0f), 0, 0}); };
            Mover& mover = pusher.Add<Mover>();
            (isMovedInSteps ? mover.EachStep : mover.Each) = move;
            while (game.GetClock().Now() < 1.4)
            {
                game.RunFrame();
            }
            EXPECT_NEAR(pushed.Get<Body>()->Velocity().x, speed, 0.4f) << "a little more if both have overlapped";
        }
    }
}

TEST_F(NodePhysics, WhatIsPlacedAfterItsCreationHasNotMovedThere)
{
    Physics::Current().SetGravity({0, 0, 0});
    Node& neighbor = CreateBall("neighbor", {20, 0, 0});
    neighbor.Add<Body>();
    CreateBall("pad", {10, 0, 0}).Get<Collider>()->SetTrigger(true);
    Run(0.1);
    Node& shot = CreateBall("shot", {0, 0, 0});
    BodySettings settings;
    settings.IsKinematic = settings.IsSwept = true;
    shot.Add<Body>().SetSettings(settings);
    // The first placing after the body was added must count as a start, not as a way travelled. A
    // sweep from 0 to 19.1 would cross the pad at 10 and strike the neighbor at enormous speed,
    // whereas the overlap of 0.1 only nudges it.
    shot.SetPosition({19.1f, 0, 0});
    EXPECT_EQ(HearNext(), "neighbor hits shot, shot hits neighbor") << "but nobody enters the pad on the way";
    EXPECT_LT(neighbor.Get<Body>()->Velocity().x, 0.5f);
}

TEST_F(NodePhysics, ARunnerThroughPadsHearsEachOfThemOnceAndInOrder)
{
    for (const int framesPerSecond : {15, 30, 60})
    {
        SCOPED_TRACE(framesPerSecond);
        Engine game{{.Clock = {.FrameTime = 1.0 / framesPerSecond}}};
        // The farther pad is created first, so the right order of messages cannot come from the
        // order of creation.
        for (const auto& [name, place] : {std::pair{"second", 20.5f}, std::pair{"first", 20.0f}})
        {
            BoxCollider& pad = Node::Create(name).Add<BoxCollider>();
            pad.SetShape({.Size = {3, 3, 0.2f}});
            pad.SetTrigger(true);
            pad.GetNode().SetPosition({0, 0, place});
        }
        Node& runner = CreateBall("runner", {0, 0, 0});
        Body& body = AddKinematic(runner);
        // Starts from the body's present settings, so that replacing them keeps it kinematic.
        BodySettings settings = body.Settings();
        settings.IsSwept = true;
        body.SetSettings(settings);
        // At 15 frames per second the ball moves 4.33 per frame but touches a pad along only 1.2
        // of its way, its width plus the pad's depth. Without the sweep it could jump over both.
        runner.Add<Mover>().Each = [&](float time) { runner.SetPosition({0, 0, 65 * time}); };
        while (game.GetClock().Now() < 1)
        {
            game.RunFrame();
        }
        // `HearNext` would play the fixture's engine, so the text is taken here directly. The pads
        // have no Ear; the three commas stand for two enters and two exits.
        const std::string heard = std::exchange(*journal, {});
        EXPECT_TRUE(heard.starts_with("runner enters first, runner enters second, runner leaves")) << heard;
        EXPECT_EQ(std::ranges::count(heard, ','), 3);
    }
}

TEST_F(NodePhysics, ALinkOutlivesTheAbsenceOfItsBodies)
{
    Physics::Current().SetGravity({0, 0, 0});
    Node& left = CreateBall("left", {0, 0, 0});
    Node& right = CreateBall("right", {3, 0, 0});
    Link& link = left.Add<Link>();
    constexpr float distance = 1.5f;
    // Ties a point 1.5 to the right of the left ball to the middle of the right one, which is
    // therefore drawn in from 3. The balls touch only at 1, so they do not disturb this.
    link.SetAnchors({distance, 0, 0}, {0, 0, 0});
    link.SetOther(&right.Add<Body>());
    Run(0.5);
    EXPECT_NEAR(right.Position().x - left.Position().x, distance, 0.01f);

    right.SetActive(false);
    // Moved away while hidden: without gravity it would stay at 3 if the link had been forgotten,
    // so coming back to 1.5 proves that the link works again.
    right.SetPosition({3, 0, 0});
    Run(0.1);
    right.SetActive(true);
    Run(0.5);
    EXPECT_NEAR(right.Position().x - left.Position().x, distance, 0.01f);

    // The link still refers to the destroyed body. Nothing is measured; the frames just have to
    // pass.
    Destroy(right);
    Run(0.1);
}

TEST_F(NodePhysics, ACarDrivesForwardTurnsRightAndStops)
{
    Create("ground", {0, -0.5f, 0}).Add<BoxCollider>().SetShape({.Size = {400, 1, 400}});
    Node& car = Create("car", {0, 1, 0});
    car.Add<BoxCollider>().SetShape({.Center = {0, 0.3f, 0}, .Size = {1.8f, 0.8f, 4}});
    BodySettings settings;
    settings.Mass = 1500;
    car.Add<Body>().SetSettings(settings);
    std::vector<Wheel*> wheels;
    for (const Vector3& place : {Vector3{-0.8f, 0, 1.3f}, {0.8f, 0, 1.3f}, {-0.8f, 0, -1.3f}, {0.8f, 0, -1.3f}})
    {
        Node& node = Node::Create("wheel", &car);
        node.SetLocalPosition(place);
        wheels.push_back(&node.Add<Wheel>());
    }
    // Each call sets all three values on every wheel, so a field left out falls back to its
    // default and does not keep the last value. Only the front wheels, at positive z, steer.
    const auto control = [&](const WheelControls& controls)
    {
        for (Wheel* wheel : wheels)
        {
            const bool isInFront = wheel->GetNode().LocalPosition().z > 0;
            wheel->SetTorque(controls.Torque);
            wheel->SetBrake(controls.Brake);
            wheel->SetSteering(isInFront ? controls.Steering : 0);
        }
    };
    // Time to drop onto the ground and settle. The ground's top is at 0, so a standing wheel has
    // its middle one radius above it.
    Run(2);
    const Vector3 start = car.Position();
    EXPECT_NEAR(start.z, 0, 0.05f);
    EXPECT_NEAR(wheels[0]->WheelPose().Position.y, WheelSettings().Radius, 0.02f);

    control({.Torque = 400});
    Run(2);
    EXPECT_GT(car.Position().z, 3);
    EXPECT_NEAR(car.Position().x, 0, 0.2f);

    control({.Steering = 20});
    Run(1);
    EXPECT_GT(Yaw(car.Forward()), 20);
    // An upward part above 0.95 means that the car leans by less than about 18 degrees in the
    // curve.
    EXPECT_GT(car.Up().y, 0.95f);

    control({.Brake = 3000});
    Run(2);
    EXPECT_LT(glm::length(WithY(car.Get<Body>()->Velocity(), 0)), 0.1f);

    // Wheels sink through what the car does not touch.
    const float height = car.Position().y;
    Physics::Current().SetLayersTouch(0, 9, false);
    // The slab under the car is 0.2 high. Wheels that rode on it would lift the car by about that
    // much, ten times the tolerance.
    Node& litter = Create("litter", WithY(car.Position(), 0.1f));
    litter.SetLayer(9);
    litter.Add<BoxCollider>().SetShape({.Size = {10, 0.2f, 10}});
    control({.Torque = 1}); // wakes the car
    Run(1);
    EXPECT_NEAR(car.Position().y, height, 0.02f);
}

namespace
{
// Enemies that are nodes, each hunting the player by its own update.
std::string PlayHunt(int enemyCount, double seconds)
{
    std::string log;
    journal = &log;
    Engine game;
    Physics::Current().SetLayersTouch(1, 1, false);
    BoxCollider& floor = Node::Create("floor").Add<BoxCollider>();
    floor.SetShape({.Center = {0, -0.5f, 0}, .Size = {200, 1, 200}});
    Node& player = Node::Create("player");
    player.Add<CapsuleCollider>().SetShape({.Center = {0, 1, 0}});
    player.Add<Body>().SetKinematic(true);
    // Circles at radius 8 with 40 degrees per second, about 5.6 units per second. The enemies walk
    // at 2, so they meet the player by cutting across.
    player.Add<Mover>().Each = [&](float time) { player.SetPosition(DirectionOfYaw(time * 40) * 8.0f); };
    Node& reach = Node::Create("reach", &player);
    // The only Ear in this scene, so the log holds just what enters and leaves the reach.
    reach.Add<Ear>();
    reach.Add<SphereCollider>().SetShape({.Radius = 3});
    reach.Get<Collider>()->SetTrigger(true);

    std::vector<Node*> enemies;
    for (int i = 0; i < enemyCount; ++i)
    {
        Node& enemy = Node::Create(fmt::format("enemy {}", i));
        constexpr float goldenAngle = 137.5f; // spreads any number of things evenly round a center
        enemy.SetPosition(DirectionOfYaw(static_cast<float>(i) * goldenAngle) * (10 + static_cast<float>(i) * 0.1f));
        enemy.SetLayer(1);
        enemy.Add<CapsuleCollider>().SetShape({.Center = {0, 1, 0}, .Radius = 0.3f});
        Body& body = enemy.Add<Body>();
        body.SetSettings({.FrozenRotation = {true, true, true}});
        enemy.Add<Mover>().Each = [&](float)
        {
            const Vector3 way = Normalized(player.Position() - enemy.Position()) * 2.0f;
            // Keeps the vertical speed, so that gravity still acts on an enemy while its walk is
            // set anew each frame.
            body.SetVelocity(WithY(way, body.Velocity().y));
        };
        enemies.push_back(&enemy);
    }
    while (game.GetClock().Now() < seconds)
    {
        game.RunFrame();
    }
    for (const Node* enemy : enemies)
    {
        // Hexadecimal floats are written without rounding, so a difference in the last bit shows
        // in the text.
        log += fmt::format("\n{:a} {:a} {:a}", enemy->Position().x, enemy->Position().y, enemy->Position().z);
    }
    return log;
}
}

TEST(NodePhysicsLoad, TheSamePlayTwiceIsTheSameToTheBit)
{
    const std::string first = PlayHunt(60, 5);
    // Makes sure that something happened, since two empty plays would be equal as well.
    EXPECT_NE(first.find("reach enters enemy"), std::string::npos);
    EXPECT_TRUE(first == PlayHunt(60, 5));
}

TEST(NodePhysicsLoad, TwentySecondsWithFiveHundredEnemiesTakeLessThanTen)
{
    const std::clock_t start = std::clock(); // processor time: the machine may be busy
    PlayHunt(500, 20);
    EXPECT_LT(std::clock() - start, 10 * CLOCKS_PER_SEC);
}
}
