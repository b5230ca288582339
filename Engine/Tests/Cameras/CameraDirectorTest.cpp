/*
 * Runs a whole engine frame by frame and checks what the director makes of the virtual cameras
 * around it: which one is live, how long a blend takes and where the picture stands meanwhile. A
 * test changes priorities, targets or positions and then calls Advance, because the director takes
 * such changes up when a frame runs. The default clock gives 60 frames a second, so frame counts
 * stand for times: 30 frames are half a second.
 */
#include "Engine/Cameras/CameraDirector.h"
#include "Engine/Engine.h"
#include "Engine/Tasks/Flows.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
class CameraDirectorTest : public testing::Test
{
protected:
    VirtualCamera& AddCamera(const char* name, int priority, Vector3 position = Vector3(0))
    {
        Node& node = Node::Create(name);
        node.SetPosition(position);
        auto& camera = node.Add<VirtualCamera>();
        camera.SetPriority(priority);
        return camera;
    }

    void Advance(int frames)
    {
        for (int i = 0; i < frames; ++i)
        {
            Game.RunFrame();
        }
    }

    Engine Game;
    // Declared after Game, since members are built in this order and a node needs a running
    // engine.
    CameraDirector& Director = Node::Create("Camera").Add<CameraDirector>();
};
}

TEST_F(CameraDirectorTest, TheHighestPriorityIsLiveAndAmongEqualsTheOneActivatedLast)
{
    auto& a = AddCamera("A", 1);
    auto& b = AddCamera("B", 2);
    auto& c = AddCamera("C", 3);
    // Each step builds on the one before. C stays inactive from the second step on, and once A and
    // B both have priority 1, only the order of activation decides between them.
    const struct
    {
        const char* Name;
        std::function<void()> Change;
        VirtualCamera& Live;
    } steps[] = {
        {"all active", [] {}, c},
        {"C deactivated", [&] { c.GetNode().SetActive(false); }, b},
        {"B's priority 0", [&] { b.SetPriority(0); }, a},
        {"B as high as A", [&] { b.SetPriority(1); }, b},
        {"A activated again", [&] { a.SetEnabled(false), a.SetEnabled(true); }, a},
        {"A destroyed", [&] { Destroy(a.GetNode()); }, b},
    };
    for (const auto& step : steps)
    {
        SCOPED_TRACE(step.Name);
        step.Change();
        Advance(1);
        EXPECT_EQ(Director.LiveCamera(), &step.Live);
        EXPECT_TRUE(step.Live.IsLive());
    }
    EXPECT_FALSE(c.IsLive());
}

TEST_F(CameraDirectorTest, AWaitForABlendBegunInTheSameFrameEndsWithTheBlend)
{
    auto& near = AddCamera("Near", 1);
    auto& far = AddCamera("Far", 0, {0, 0, -10});
    Advance(2);

    // A blend begins at the end of the frame in which the priorities change, so the wait takes one frame more.
    const struct
    {
        float BlendSeconds;
        int Frames;
    } cases[] = {{0.5f, 30 + 1}, {0, 1}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.BlendSeconds);
        Director.SetBlendSeconds(c.BlendSeconds);
        // Stays -1 if the flow does not get past its wait, which matches no case.
        int frames = -1;
        Start(Director,
              [&](CancellationToken ct) -> Task<>
              {
                  co_await NextFrame();
                  const auto begin = Game.GetClock().FrameCount();
                  // Swaps the two: 1 and 0 become 0 and 1. The second line reads Near's priority
                  // after its change, and the next case swaps them back.
                  near.SetPriority(1 - near.Priority());
                  far.SetPriority(1 - near.Priority());
                  co_await Director.WaitForBlend();
                  EXPECT_FALSE(Director.IsBlending());
                  frames = static_cast<int>(Game.GetClock().FrameCount() - begin);
              });
        // More than a case needs, so the flow ends while the locals it captures by reference still
        // exist.
        Advance(60);
        EXPECT_EQ(frames, c.Frames);
    }
}

TEST_F(CameraDirectorTest, ABlendGoesSmoothlyFromOnePoseToTheOther)
{
    AddCamera("Near", 1);
    Advance(1);
    // Added once Near is live, so there is a pose to blend from.
    auto& far = AddCamera("Far", 2, {0, 0, -10});
    Director.SetBlendSeconds(1);

    Advance(1);
    EXPECT_EQ(Director.GetNode().Position().z, 0);
    Advance(30);
    EXPECT_NEAR(Director.GetNode().Position().z, -5, 0.01f) << "half way after half the time";

    // A blend that is given up half way goes back from there.
    far.SetPriority(0);
    Advance(1);
    EXPECT_NEAR(Director.GetNode().Position().z, -5, 0.01f);
    Advance(60);
    EXPECT_EQ(Director.GetNode().Position().z, 0);
}

TEST_F(CameraDirectorTest, ACameraFollowsItsTargetAndLooksAtIt)
{
    Node& walker = Node::Create("Walker");
    auto& camera = AddCamera("Follow", 1);
    camera.SetFollow(&walker);
    camera.SetFollowOffset({0, 10, -10});
    camera.SetLookAt(&walker);
    walker.SetPosition({5, 0, 20});

    Advance(1);
    // The walker's (5, 0, 20) plus the offset (0, 10, -10).
    EXPECT_EQ(Director.GetNode().Position(), Vector3(5, 10, 10));
    EXPECT_LT(glm::distance(Director.GetNode().Forward(), Normalized(Vector3(0, -1, 1))), 1e-5f);

    camera.SetDamping(0.5f);
    walker.SetPosition({15, 0, 20});
    Advance(15);
    // 15 frames are a quarter of a second, in which x covers 9 of the 10 units from 5 to 15.
    EXPECT_NEAR(Director.GetNode().Position().x, 14, 0.05f) << "nine tenths of the way in half the time";
    camera.Snap();
    EXPECT_EQ(camera.GetNode().Position().x, 15);
}
}
