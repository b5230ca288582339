/*
 * Checks the helpers for scenes. Scoped values and curved rays need no scene; the other tests run
 * frames by hand in an engine that the fixture creates anew for each test. Trigger changes and the
 * gliding bubble take effect over frames, so these tests must run some between a cause and its
 * check.
 */
#include "Engine/Engine.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/UIElement.h"
#include "Utils/Scene/CurvedSegmentRays.h"
#include "Utils/Scene/KeepOnScreen.h"
#include "Utils/Scene/Nodes.h"
#include "Utils/Scene/PlayerColliderTriggerBehaviour.h"
#include "Utils/Scene/ScopedValue.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Corvalenta::Utils
{
namespace
{
TEST(ScopedValue, NestedScopesGiveTheFirstValueBack)
{
    Property<int> property{1};
    {
        // The scope needs a name: a discarded one would end at once and put 1 back before the
        // checks.
        const Scope outer = ScopedValue(property, 2);
        {
            const Scope inner = ScopedValue(property, 3);
            EXPECT_EQ(property, 3);
        }
        EXPECT_EQ(property, 2);
    }
    EXPECT_EQ(property, 1);
}

TEST(CurvedSegmentRays, EachPieceEndsWhereTheNextBegins)
{
    // The shift grows with the square of the distance: 0.001 * 10 * 10 = 0.1 and 0.001 * 20 * 20 =
    // 0.4. What is drawn higher lies lower in truth, so the rays descend from 5 to 4.9 and 4.6.
    const WorldBend bend{.CurvedX = 1};
    const Ray level{{0, 5, 0}, Axis::Forward};
    std::vector<Vector3> starts;
    for (const Ray& ray : GetCurvedSegmentRays(bend, level, 10, 4))
    {
        starts.push_back(ray.Origin);
    }
    // The first ray only leads to the second. 10 units away the world is drawn 0.1 higher, 20 units away 0.4.
    EXPECT_THAT(starts,
                testing::ElementsAre(Vector3(0, 5, 0), Vector3(0, 5, 0), Vector3(0, 4.9f, 10), Vector3(0, 4.6f, 20)));
    EXPECT_TRUE(GetCurvedSegmentRays(bend, level, 10, 0).empty());
}

class InScene : public testing::Test
{
protected:
    void Run(int frames)
    {
        for (int i = 0; i < frames; ++i)
        {
            Game.RunFrame();
        }
    }

    Engine Game;
};

TEST_F(InScene, TheChildrenOfANodeThatIsGoneCanStillBeDestroyed)
{
    Node& parent = Node::Create("Parent");
    Node::Create("Child", &parent);
    Destroy(parent);
    // No frame has ended since, so the child is still counted. A loop that looked at the count
    // alone would not end.
    DestroyChildren(parent);
    EXPECT_TRUE(parent.IsDestroyed());
}

TEST_F(InScene, RandomPointsFillTheBoxAsItIsTurnedAndScaled)
{
    Node& node = Node::Create("Box");
    auto& box = node.Add<BoxCollider>();
    box.SetShape({.Center = {0, 1, 0}, .Size = {2, 2, 4}});
    node.SetLocalRotation(FromEuler(0, 90, 0));
    node.SetLocalScale(10);
    // With so many points the outermost ones miss the full width of 40 by only about 0.04 on
    // average, far less than the tolerance of 0.5.
    std::vector<Vector3> points(2000);
    std::ranges::generate(points, [&] { return GetRandomPointInsideCollider(box); });
    const Bounds seen = Bounds::Of(points);
    // The turn lays the box's z along x, so the size (2, 2, 4) becomes (4, 2, 2), and the scale
    // makes it (40, 20, 20). The centre rises from 1 to 10.
    EXPECT_LT(glm::distance(seen.Center, Vector3(0, 10, 0)), 0.5f);
    EXPECT_LT(glm::distance(seen.Size(), Vector3(40, 20, 20)), 0.5f);
}

TEST_F(InScene, ATriggerTellsOfThePlayerAloneAndNotOfMomentaryAbsences)
{
    Node& zone = Node::Create("Zone");
    zone.Add<BoxCollider>().SetTrigger(true);
    auto& trigger = zone.Add<PlayerColliderTriggerBehaviour>();
    std::vector<bool> told;
    trigger.IsPLayerInTrigger().Subscribe(&zone, [&](bool isInside) { told.push_back(isInside); });

    Node& character = Node::Create("Character");
    auto& collider = character.Add<SphereCollider>();
    character.Add<Body>().SetKinematic(true);
    Run(5);
    // This value comes from subscribing. The character already stands in the zone, but has no tag
    // yet.
    EXPECT_THAT(told, testing::ElementsAre(false));

    character.SetTag("Player");
    // The character entered before it had its tag, so the test reports the entry itself.
    trigger.OnTriggerEnter(collider);
    EXPECT_FALSE(trigger.IsPLayerInTrigger());
    Run(1);
    trigger.OnTriggerExit(collider);
    trigger.OnTriggerEnter(collider);
    Run(1);
    // Leaving and returning in one frame ends with true again, which is no change and is not told.
    EXPECT_THAT(told, testing::ElementsAre(false, true));

    // This time the engine itself must notice the exit, which is then published a frame late.
    character.SetPosition({0, 10, 0});
    Run(5);
    EXPECT_THAT(told, testing::ElementsAre(false, true, false));
}

TEST_F(InScene, ABubbleGlidesRoundAButtonThatItsPointPasses)
{
    const auto add = [](Node& parent, float size) -> UIElement&
    {
        auto& element = Node::Create("Element", &parent).Add<UIElement>();
        element.SetSize(Vector2(size));
        return element;
    };
    Node& screen = Node::Create("Screen").Add<Canvas>().GetNode();
    UIElement& button = add(screen, 200);
    UIElement& point = add(screen, 10);
    UIElement& bubble = add(point.GetNode(), 100);
    bubble.GetNode().Add<KeepOnScreen>().GiveWayTo(button);

    // The bubble is held back beside the button, until the way over the button is shorter.
    point.SetAnchoredPosition({-400, 60});
    // Lets the bubble appear, so that its first placement does not count as a step.
    Run(2);
    float longestStep = 0;
    // The centres must be 100 + 50 + 16 = 166 apart, sideways or upwards. Staying beside the
    // button moves the bubble by x + 166, going above it by 166 - 60 = 106. From x = -60 on the
    // second is shorter, and a jump there would cover 106 both ways, 150 in all.
    for (float x = -400; x <= 0; x += 10)
    {
        const Vector2 before = bubble.ScreenCenter();
        point.SetAnchoredPosition({x, 60});
        Run(1);
        longestStep = std::max(longestStep, glm::distance(before, bubble.ScreenCenter()));
    }
    EXPECT_LT(longestStep, 80) << "a jump from beside the button to above it would be 150";

    // Gives the glide time to come to rest above the button.
    Run(10);
    constexpr float gap = 16;
    EXPECT_NEAR(bubble.ScreenRect().Min.y, button.ScreenRect().Max().y + gap, 0.5f);
}
}
}
