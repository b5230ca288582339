/*
 * Lets agents walk in a running engine. The surface makes a walkable mesh from the boxes under
 * Ground, agents plan their paths on it, and their nodes move as frames go by. A test adds boxes
 * and agents, rebuilds the surface where the boxes have changed, gives destinations and lets time
 * pass with Advance, then looks at positions, remaining distances and paths.
 */
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Engine.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Tasks/Flows.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
class NavigationAgentTest : public testing::Test
{
protected:
    NavigationAgentTest()
    {
        // Its top lies at -0.5 + 1 / 2 = 0, the height at which agents are expected to stand.
        AddBox({0, -0.5f, 0}, {20, 1, 20});
        Surface = &Ground.Add<NavigationSurface>();
    }

    // The box becomes a child of Ground, which puts it among the shapes of the surface there. Once
    // the mesh is built, a new box changes no path until the next rebuild.
    Node& AddBox(Vector3 center, Vector3 size)
    {
        Node& node = Node::Create("Box", &Ground);
        node.SetPosition(center);
        node.Add<BoxCollider>().SetShape({.Size = size});
        return node;
    }

    NavigationAgent& AddAgent(Vector3 position)
    {
        Node& node = Node::Create("Agent");
        node.SetPosition(position);
        return node.Add<NavigationAgent>();
    }

    void Advance(double seconds)
    {
        // A microsecond less keeps rounding errors in the summed time from adding one more frame.
        const double end = Game.GetClock().Now() + seconds - 1e-6;
        while (Game.GetClock().Now() < end)
        {
            Game.RunFrame();
        }
    }

    // Must be declared before Ground, whose initializer creates a node and needs an engine for it.
    Engine Game;
    Node& Ground = Node::Create("Ground");
    NavigationSurface* Surface;
};
}

TEST_F(NavigationAgentTest, WalksToItsDestinationAndTurnsThere)
{
    NavigationAgent& agent = AddAgent({-5, 0.4f, 0});
    EXPECT_EQ(agent.GetNode().Position(), Vector3(-5, 0, 0)) << "stands on the floor next to it";

    const Vector3 goal{5, 0, 0};
    agent.SetSpeed(2);
    agent.SetDestination(goal);
    EXPECT_NEAR(agent.RemainingDistance(), 10, 1e-3);
    // At a speed of 2, three seconds cover 6 of the 10 units, from -5 to 1. The next three would
    // lead beyond the goal, where the agent has to stop.
    Advance(3);
    EXPECT_NEAR(agent.GetNode().Position().x, 1, 0.05f);
    EXPECT_NEAR(agent.Velocity().x, 2, 0.01f);
    EXPECT_NEAR(Yaw(agent.GetNode().Forward()), 90, 0.1f);
    Advance(3);
    EXPECT_LT(glm::distance(agent.GetNode().Position(), goal), 1e-3f);
    EXPECT_FALSE(agent.HasPath());
    EXPECT_EQ(agent.Velocity(), Vector3(0));
}

TEST_F(NavigationAgentTest, GoesOnFromWhereItsNodeIsPut)
{
    const Vector3 goal{5, 0, 0};
    NavigationAgent& agent = AddAgent({-5, 0, 0});
    agent.SetDestination(goal);
    Advance(0.5);
    agent.GetNode().SetPosition({4, 0, 3});
    Advance(0.1);
    // From {4, 0, 3} to the goal it is the root of 1 + 9, about 3.2. The wide tolerance allows for
    // what was walked in the meantime.
    EXPECT_NEAR(agent.RemainingDistance(), 3.2f, 0.5f);
    Advance(2);
    EXPECT_LT(glm::distance(agent.GetNode().Position(), goal), 1e-3f);

    const Vector3 seat{5.5f, 0.5f, 0};
    // The agent has arrived and has no path left, so it must leave its node wherever others put
    // it.
    agent.GetNode().SetPosition(seat);
    Advance(0.5);
    EXPECT_EQ(agent.GetNode().Position(), seat) << "it should not be pulled down to the floor";

    EXPECT_TRUE(agent.Warp({1, 0, 1}));
    EXPECT_EQ(agent.GetNode().Position(), Vector3(1, 0, 1));
    // The floor ends at x = 10, far from this point, and Warp reports that it found no place.
    EXPECT_FALSE(agent.Warp({50, 0, 0}));
}

TEST_F(NavigationAgentTest, RebuildRequestsOfAFrameAreMergedAndAgentsPlanAnew)
{
    NavigationAgent& agent = AddAgent({0, 0, -5});
    agent.SetDestination({0, 0, 5});
    // Reaches from x = -10 to 8, so the only way past is the 2 units left at the right.
    Node& wall = AddBox({-1, 1, 0}, {18, 2, 0.5f});
    const int version = Surface->Mesh().Version();
    Surface->RequestRebuild();
    Surface->RequestRebuild();
    // A request alone changes nothing yet; the old path is valid until the next frame does the
    // rebuild.
    EXPECT_NEAR(agent.RemainingDistance(), 10, 1e-3);
    Game.RunFrame();
    EXPECT_EQ(Surface->Mesh().Version(), version + 1);
    // Straight to x = 8 and back is 2 * sqrt(8 * 8 + 5 * 5), about 18.9.
    EXPECT_GT(agent.RemainingDistance(), 18) << "round the right end of the wall";

    Destroy(wall);
    // Unlike a request, this acts at once: the agent's distance is right again without a frame in
    // between, and the destroyed wall no longer counts.
    Surface->Rebuild();
    EXPECT_NEAR(agent.RemainingDistance(), 10, 0.1f);
    EXPECT_TRUE(HasCompletePath({0, 0, -5}, {0, 0, 5}));
}

TEST_F(NavigationAgentTest, ABlockCanBeWalkedOnUnlessItIsAnObstacle)
{
    Node& stage = AddBox({5, 0.5f, 5}, {4, 1, 4});
    const Vector3 top{5, 1, 5};
    Surface->Rebuild();
    // The search goes no further than 0.5, so the floor 1 unit below can't be found in place of
    // the top.
    EXPECT_TRUE(NearestWalkablePoint(top, 0.5f));

    stage.Add<NavigationObstacle>();
    Surface->Rebuild();
    EXPECT_FALSE(NearestWalkablePoint(top, 0.5f));
}

TEST_F(NavigationAgentTest, AnAgentWaitsWhileItsSurfaceIsDisabled)
{
    const Vector3 goal{0, 0, 5};
    NavigationAgent& agent = AddAgent({0, 0, -5});
    agent.SetDestination(goal);
    Surface->SetEnabled(false);
    EXPECT_FALSE(agent.IsOnSurface());
    // The destination is kept as a pending path, and the agent sets out when the surface is back
    // without being told again.
    EXPECT_TRUE(agent.IsPathPending());

    Surface->SetEnabled(true);
    Advance(4);
    EXPECT_LT(glm::distance(agent.GetNode().Position(), goal), 1e-3f);
}

TEST_F(NavigationAgentTest, ADisabledAgentKeepsItsOrdersForLater)
{
    NavigationAgent& agent = AddAgent({-5, 0, 0});
    agent.SetEnabled(false);
    EXPECT_TRUE(agent.Warp({0, 0, 0}));
    agent.SetDestination({0, 0, 5});
    Destroy(*Surface);
    Advance(1);
    const Vector3 goal{5, 0, 0};
    // Replaces the destination given before the surface was destroyed, and is the one the agent
    // must follow once it is enabled.
    agent.SetDestination(goal);
    EXPECT_EQ(agent.GetNode().Position(), Vector3(0)) << "a disabled agent should stand still";

    // This is a new surface, so the agent must not hold on to the one it knew before.
    Ground.Add<NavigationSurface>();
    agent.SetEnabled(true);
    Advance(2);
    EXPECT_LT(glm::distance(agent.GetNode().Position(), goal), 1e-3f);
}

TEST_F(NavigationAgentTest, FortyGoThroughADoorWithoutWagging)
{
    // A wall with a door 1.6 wide.
    AddBox({-5.4f, 1, 0}, {9.2f, 2, 0.5f});
    AddBox({5.4f, 1, 0}, {9.2f, 2, 0.5f});
    Surface->Rebuild();
    struct Guest
    {
        NavigationAgent& Agent;
        float Turn = 0; // in degrees, the last one that was more than a degree
    };
    std::vector<Guest> guests;
    // Five rows of eight, one unit apart.
    for (int i = 0; i < 40; ++i)
    {
        guests.push_back({AddAgent({i % 8 - 3.5f, 0, -3 - i / 8})});
        // As 3 and 8 have no common factor, i * 3 % 8 gives every guest of a row a column of its
        // own, but in another order, so their ways cross: the second starts at -2.5 and goes to
        // 0.5. The front row gets the farthest goals and leaves room for those behind.
        guests.back().Agent.SetDestination({3.5f - i * 3 % 8, 0, 8 - i / 8});
    }
    Game.GetClock().SetFrameTime(0.02); // a step in each frame
    int steps = 0;
    int reversals = 0;
    for (int frame = 0; frame < 400; ++frame)
    {
        std::vector<float> yaws;
        std::ranges::transform(guests, std::back_inserter(yaws),
                               [](const Guest& guest) { return Yaw(guest.Agent.GetNode().Forward()); });
        Game.RunFrame();
        for (std::size_t i = 0; i < guests.size(); ++i)
        {
            const float turn = DeltaAngle(yaws[i], Yaw(guests[i].Agent.GetNode().Forward()));
            // Adds one for each guest still on its way, as the measure for the reversals below.
            steps += guests[i].Agent.HasPath();
            // Small turns end the condition early and so don't replace the remembered one. For
            // larger ones std::exchange stores the new turn and returns the last: 5 followed by -3
            // gives -15, a reversal. The first turn is multiplied by 0 and doesn't count.
            reversals += std::abs(turn) > 1 && std::exchange(guests[i].Turn, turn) * turn < 0;
        }
    }
    EXPECT_TRUE(std::ranges::none_of(guests, [](const Guest& guest) { return guest.Agent.HasPath(); }));
    EXPECT_LT(reversals, steps / 50);
}

TEST_F(NavigationAgentTest, TenWithOneGoalAllReachItAndThenStandApart)
{
    const Vector3 goal{0, 0, 4};
    const Vector3 onTheirWay{0, 0, -2};
    // It comes to rest on the straight line from the others' start at z = -8 to their goal at z =
    // 4, so they have to get round it.
    NavigationAgent& bystander = AddAgent({0, 0, -3});
    bystander.SetDestination(onTheirWay);
    std::vector<NavigationAgent*> agents;
    for (int i = 0; i < 10; ++i)
    {
        // They begin on the very same point, where no direction leads away from the others.
        agents.push_back(&AddAgent({0, 0, -8}));
        agents.back()->SetDestination(goal);
    }
    Advance(9);
    std::vector<Vector3> places;
    for (const NavigationAgent* agent : agents)
    {
        const Vector3 place = agent->GetNode().Position();
        // Only one fits on the goal itself, so the rest must give up their destination close to it
        // instead of pushing on forever.
        EXPECT_FALSE(agent->HasDestination());
        EXPECT_LT(glm::distance(place, goal), 1.5f);
        // Holds only the places of earlier agents, so each pair is compared once and none with
        // itself.
        EXPECT_TRUE(std::ranges::all_of(places, [&](Vector3 other) { return glm::distance(place, other) > 0.5f; }));
        places.push_back(place);
    }
    EXPECT_LT(glm::distance(bystander.GetNode().Position(), onTheirWay), 1e-3f) << "those who pass push nobody";
    Advance(1);
    EXPECT_EQ(agents[0]->GetNode().Position(), places[0]) << "at rest";
}
}
