/*
 * Tests small helpers of the prototypes, each in a bare scene that the test fills itself.
 * `HelperTest` gives them a tall screen and two additional templates, and `Add` waits until a
 * template is loaded. Most tests then set something, let the game run for a while and compare
 * positions or colors, since the components react in their updates rather than at once.
 */
#include "Engine/Cameras/CameraDirector.h"
#include "Engine/Cameras/CameraDrag.h"
#include "Engine/Content/Loading.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/UI/Canvas.h"
#include "Legacy/Scripts/Cameras/CameraPanner.h"
#include "Legacy/Scripts/Foundation/DeviceUtils.h"
#include "Legacy/Scripts/Foundation/Layers.h"
#include "Legacy/Scripts/Menus/BideBySafeArea.h"
#include "Legacy/Scripts/Player/PlayerGroundDetection.h"
#include "Legacy/Scripts/Scenes/ParticleAttractor.h"
#include "Legacy/Scripts/World/CurveOffset.h"
#include "Legacy/Scripts/World/Indicator.h"
#include "Legacy/Scripts/World/MatchCurvedPosition.h"

namespace Corvalenta::Legacy
{
namespace
{
// The key is taken by value, so the task owns it while it waits. `node` is a reference and must
// live until the load is done.
Task<> Load(std::string key, Ref<Node>& node, CancellationToken token)
{
    node = co_await InstantiateAsync<Node>(key);
}

// `Add` loads these by their keys, just as it loads the game's own templates. "View" has a camera
// that hangs on a pivot, and "Sign" has a lamp whose colors are animated while a batcher sets its
// outline.
constexpr const char* Things = R"([
    { "key": "View", "template": { "children": [
        { "name": "Pivot" }, { "name": "Camera", "Camera": {}, "IngameCamera": { "_parent": "Pivot" } },
        { "name": "Canvas", "Canvas": {},
          "children": [ { "name": "Area", "UIElement": { "anchors": "Fill" }, "CameraAdjust": {} } ] } ] } },
    { "key": "Sign", "template": {
        "AnimateMultiTexture": { "_animatedLayers": [ { "target": "Lamp", "colors": ["#000000", "#FFFFFF"] } ] },
        "MaterialBatcher": { "_properties": { "Outline": 0.5 } },
        "children": [ { "name": "Lamp", "MeshRenderer": { "color": "#FF0000" } } ] } } ])";

class HelperTest : public testing::Test
{
protected:
    HelperTest() { Game.AddAssets(Things); }

    Node& Add(std::string key)
    {
        Ref<Node> node;
        Load(std::move(key), node, {}).Forget();
        // Keeps `node` alive until the task has written to it; returning earlier would leave the
        // task with a dangling reference.
        Game.Await([&] { return static_cast<bool>(node); }, "the template was there");
        return *node;
    }

    GameTest Game{"Empty", {.ScreenSize = {1080, 2400}}};
};

// `top` is the middle of the surface.
void AddFloor(Vector3 top, Vector3 size, const char* tag)
{
    Node& floor = Node::Create("Floor");
    // The box is centred on its node, so the node lies half the height below the surface. A top at
    // 0.5 with a height of 0.5 puts it at 0.25, and the box reaches from 0 to 0.5.
    floor.SetPosition(top - Axis::Up * (size.y / 2));
    floor.SetLayer(GroundLayer);
    floor.SetTag(tag);
    floor.Add<BoxCollider>().SetShape({.Size = size});
}

TEST_F(HelperTest, AFingerTurnsTheCameraAroundThePlayerWithinItsLimits)
{
    AddFloor({0, 0, 0}, {40, 1, 40}, "");
    const Node& player = Add("Legacy/Player");
    Add("View");
    // A pixel turns the camera by 0.15 degrees. Each way begins where the last one has left the camera.
    const struct
    {
        Vector2 Way;
        float Pitch; // from 5 to 70
        float Yaw;
    } cases[] = {{{0, 0}, 20, 0}, {{200, -100}, 35, 30}, {{0, 1000}, 5, 30}, {{-400, -1000}, 70, -30}};
    // The second way adds 200 * 0.15 = 30 to the yaw and 100 * 0.15 = 15 to the pitch, which makes
    // 35. The third would lower the pitch by 150 and stops at 5. The last would raise it to 155
    // and stops at 70, while the yaw goes from 30 to -30.
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Pitch);
        const Vector2 start(600, 1200);
        Game.Drag(start, start + c.Way);
        // The camera needs time to settle before its place is compared.
        Game.Advance(4);
        const Vector3 watchedPoint = player.Position() + Vector3(0, 1.5f, 0);
        const Vector3 eightAhead = FromEuler(c.Pitch, c.Yaw, 0) * Vector3(0, 0, 8);
        // The camera stands 8 units behind a point 1.5 above the player's position and looks at
        // it.
        const Vector3 place = watchedPoint - eightAhead;
        EXPECT_LT(glm::distance(Camera::Main()->GetNode().Position(), place), 0.1f);
    }
}

TEST_F(HelperTest, TheTouchThatOpenedAViewDoesNotMoveIt)
{
    Node::Create("Camera").Add<CameraDirector>();
    auto& view = Node::Create("View").Add<VirtualCamera>();
    Node& pivot = Node::Create("Pivot");
    view.SetFollow(&pivot);
    view.SetFollowOffset({0, 20, -20});
    view.SetLookAt(&pivot);
    pivot.Add<CameraPanner>();
    pivot.Get<CameraDrag>()->SetCamera(&view);

    // Comes right after the view was made, so it counts as the touch that opened it and the pivot
    // must stay.
    Game.Drag(Vector2(300, 900), Vector2(700, 900));
    EXPECT_EQ(pivot.Position(), Vector3(0));

    Game.Advance(1);
    // The same drag works a second later. The finger goes right and the pivot goes left, as if the
    // ground were pulled along.
    Game.Drag(Vector2(300, 900), Vector2(700, 900));
    EXPECT_LT(pivot.Position().x, -1);
}

TEST_F(HelperTest, ThePlayerClimbsStepsAndComesBackToFirmGround)
{
    // The step begins at z = 1, so the player stands 0.2 in front of it and is expected to be
    // lifted to its top at 0.5.
    constexpr Vector3 beforeStep{0, 0, 0.8f};
    constexpr Vector3 onFirmGround{0, 0, -2};
    // The floor ends at x = 5, so there is nothing below this point.
    constexpr Vector3 belowTheWorld{30, -5, 0};
    AddFloor({0, 0, 0}, {10, 1, 10}, "");
    AddFloor({0, 0.5f, 2}, {4, 0.5f, 2}, "Climbable");
    Node& player = Add("Legacy/Player");
    auto& ground = *player.Get<PlayerGroundDetection>();
    int falls = 0;
    ground.FallingOff.Subscribe(Game.GetEngine().EndToken(), [&] { ++falls; });

    player.SetPosition(beforeStep);
    Game.Advance(0.1);
    EXPECT_NEAR(player.Position().y, 0.5f, 0.1f);

    player.SetPosition(onFirmGround);
    // Time for the ground detection to remember this place, to which the reset must lead back.
    Game.Advance(1);
    EXPECT_EQ(falls, 0);
    player.SetPosition(belowTheWorld);
    Game.Advance(0.05);
    // The number of reports is left open, as a fall may be reported in more than one frame.
    EXPECT_GT(falls, 0);
    ground.ResetToLastSafePosition();
    EXPECT_LT(glm::distance(player.Position(), onFirmGround), 0.1f);
}

TEST_F(HelperTest, ScreensFitIntoWhatTheDeviceLeavesFree)
{
    auto& canvas = Node::Create("Canvas").Add<Canvas>();
    // Set to a value first, so that the check below can see the adjustment remove it.
    canvas.SetMatchedHeight(1);
    DeviceUtils::TryApplyNarrowDisplayDeviceAdjustments(&canvas);
    EXPECT_EQ(canvas.MatchedHeight(), std::nullopt) << "the screen is narrow";

    Node& screen = Node::Create("Screen", &canvas.GetNode());
    screen.Add<BideBySafeArea>();
    const auto& element = *screen.Get<UIElement>();
    Game.Advance(0.1);
    EXPECT_EQ(element.ScreenRect().Size, Vector2(1080, 2400));

    // Leaves out 60 pixels at one end and 2400 - 2280 = 120 at the other, so mixing up the ends
    // would fail the checks.
    Game.GetEngine().Get<SafeArea>().Pixels = Rect{{0, 60}, {1080, 2220}};
    Game.Advance(0.1);
    EXPECT_NEAR(element.ScreenRect().Min.y, 60, 0.1f);
    EXPECT_NEAR(element.ScreenRect().Max().y, 2280, 0.1f);
}

TEST_F(HelperTest, AnIndicatorStandsWhereTheBentWorldShowsItsNode)
{
    Node& camera = Node::Create("Camera");
    camera.SetPosition({0, 5, -10});
    camera.Add<Camera>();
    auto& curve = Node::Create("Curve").Add<CurveOffset>();
    Node& tree = Node::Create("Tree");
    tree.SetPosition({2, 0, 20});
    auto& indicator = Node::Create("Indicator", &Node::Create("Canvas").Add<Canvas>().GetNode()).Add<Indicator>();
    indicator.SetPosition(&tree);
    // Lets `CurveOffset` start before the bend is set, because its start would overwrite the new
    // values.
    Game.Advance(0.1);
    curve.SetBendParams(-5, 0);
    Game.Advance(0.1);
    const Vector2 place = indicator.Get<UIElement>()->ScreenCenter();
    EXPECT_LT(glm::distance(place, MatchCurvedPosition::GetCurvedUIPosition(tree.Position())), 0.5f);
    // Without this, the test would also pass if nothing were bent and both places were the same.
    EXPECT_GT(glm::distance(place, Vector2(Camera::Main()->WorldToScreen(tree.Position()))), 20)
        << "in a flat world, the tree would be there";

    // The node counts as a part of the UI now, whose positions are pixels.
    indicator.SetUseWorldPos(false);
    tree.SetPosition({300, 400, 20});
    Game.Advance(0.1);
    EXPECT_EQ(Vector2(indicator.GetNode().Position()), Vector2(300, 400));
}

TEST_F(HelperTest, ParticlesFlyOnlyToADestinationThatIsNear)
{
    Node& purse = Node::Create("Purse");
    Node& coins = Node::Create("Coins");
    auto& emitter = coins.Add<ParticleEmitter>();
    coins.Add<ParticleAttractor>().SetDestination(&purse);
    int arrivals = 0;
    emitter.Arrived.Subscribe(Game.GetEngine().EndToken(), [&] { ++arrivals; });
    constexpr float reach = 0.5f;
    for (const float distance : {0.4f, 3.0f})
    {
        SCOPED_TRACE(distance);
        // Both rounds share one emitter and one counter.
        arrivals = 0;
        purse.SetPosition({distance, 0, 0});
        Game.Advance(0.1);
        emitter.Emit(3);
        Game.Advance(1.2);
        // At 0.4 all three particles arrive, each counted once; at 3 none does.
        EXPECT_EQ(arrivals, distance < reach ? 3 : 0);
    }
}

TEST_F(HelperTest, ColorsRunOverASurfaceAndLeaveItsOtherPropertiesAlone)
{
    Node& sign = Add("Sign");
    const auto& lamp = *sign.FindBelow("Lamp")->Get<MeshRenderer>();
    // The animation changes only the tint, so the lamp keeps its own red and the outline from the
    // batcher.
    EXPECT_EQ(lamp.GetColor(), (Color{1, 0, 0}));
    EXPECT_EQ(lamp.Outline(), 0.5f);
    const auto isBright = [&] { return lamp.GetTint().R > 0.9f; };
    const auto isDark = [&] { return lamp.GetTint().R < 0.1f; };
    ASSERT_TRUE(Game.AdvanceUntil(isBright, 0.6));
    ASSERT_TRUE(Game.AdvanceUntil(isDark, 0.6));
    // Bright a second time shows that the colors run in a circle and do not stop after one round.
    ASSERT_TRUE(Game.AdvanceUntil(isBright, 0.6));
    // Switched off while the lamp is bright, so the black below must come from a reset.
    sign.SetActive(false);
    EXPECT_EQ(lamp.GetTint(), Color::Black) << "the first of its colors";
}
}
}
