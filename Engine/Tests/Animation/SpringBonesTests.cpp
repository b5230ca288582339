/*
 * Moves a body by 50 units at once and checks that its leg swings behind, within a limit, and
 * returns to its own pose, both at 60 frames a second and in frames of 0.2 seconds.
 */
#include "Engine/Animation/SpringBones.h"

#include "Engine/Engine.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
TEST(SpringBones, ALegTrailsBehindItsBodyAndComesToRestInItsOwnPose)
{
    for (const double frameTime : {1.0 / 60, 0.2})
    {
        EngineOptions options;
        options.Clock.FrameTime = frameTime;
        Engine engine{options};
        Node& body = Node::Create("Body");
        Node& leg = Node::Create("Leg", &body);
        const Quaternion pose = FromEuler(20, 0, 0);
        leg.SetLocalRotation(pose);
        Node& lostLeg = Node::Create("Lost", &body);
        body.Add<SpringBones>().SetRoots({leg, lostLeg});
        // A root that is destroyed before the first frame must not disturb the other.
        Destroy(lostLeg);
        engine.RunFrame();

        body.SetPosition({50, 0, 0});
        engine.RunFrame();
        EXPECT_LE(Angle(leg.LocalRotation(), pose), 60.1f) << "the farthest that a leg may swing";
        if (frameTime < 0.1) // in a longer frame the leg has time to swing back
        {
            // The pose turns only about X, so at rest the foot's x would be 50.
            EXPECT_LT(leg.ToWorldPoint({0, -1, 0}).x, 49.5f) << "the foot is still behind";
        }

        for (double time = 0; time < 6; time += frameTime)
        {
            engine.RunFrame();
        }
        EXPECT_LT(Angle(leg.LocalRotation(), pose), 0.5f);
    }
}
}
