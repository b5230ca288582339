/*
 * Checks that a LookRig turns the head to its target bit by bit, stops at `maxAngle`, and gives
 * the head back to the animator when the target is destroyed. Each phase changes the target, runs
 * frames and measures the head.
 */
#include "Engine/Animation/LookRig.h"

#include "Engine/Content/Assets.h"
#include "Engine/Content/Template.h"
#include "Engine/Engine.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <fstream>
#include <gtest/gtest.h>

namespace Corvalenta
{
TEST(LookRig, TurnsAnAnimatedHeadSmoothlyAndNoFartherThanItMay)
{
    const TemporaryFolder folder;
    std::ofstream(folder.Path() / "Owl.json") << R"([
      { "key": "Nodding", "AnimatorTable": { "states": [ { "name": "Nod", "isLooping": true,
        "tracks": [ { "path": "_head", "property": "RotationZ", "values": [[0, 10], [1, 10]] } ] } ] } },
      { "key": "Owl", "template": { "Animator": { "table": "Nodding" }, "LookRig": { "maxAngle": 60 },
        "children": [ { "name": "_head" }, { "name": "_target", "position": [5, 0, 5] } ] } } ])";
    Engine engine;
    const auto advance = [&engine](int frames)
    {
        for (int i = 0; i < frames; ++i)
        {
            engine.RunFrame();
        }
    };
    Assets::Current().AddFolder({folder.Path(), {"Engine"}});
    const auto asset = Assets::Current().Load<Node>("Owl");
    advance(1);
    const Node& owl = Template<Node>(asset).Instantiate();
    const Node& head = *owl.FindBelow("_head");
    const Quaternion nodding = FromEuler(0, 0, 10); // as the animator leaves it

    advance(3);
    // After three frames the head is on its way: a snap would already show 45 degrees.
    EXPECT_GT(Yaw(head.Forward()), 5);
    EXPECT_LT(Yaw(head.Forward()), 30);
    advance(90);
    EXPECT_NEAR(Yaw(head.Forward()), 45, 0.5f);

    // The target now lies about 101 degrees to the other side, past the limit of 60, which is
    // measured from the animated pose.
    owl.FindBelow("_target")->SetPosition({-5, 0, -1}); // farther round than the head may turn
    advance(90);
    EXPECT_NEAR(Angle(head.Rotation(), nodding), 60, 0.5f);

    Destroy(*owl.FindBelow("_target"));
    advance(90);
    EXPECT_NEAR(Angle(head.Rotation(), nodding), 0, 0.5f);
}
}
