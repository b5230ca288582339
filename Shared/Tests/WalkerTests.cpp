/*
 * Plays a yard scene the way a user would: the stick is pushed, the walker is sent to named nodes
 * and time is advanced, then his place, the cameras, the seats and the compass markers are
 * compared with expected values. Every test makes its own YardTest, and several make a fresh one
 * per case, so no scene state leaks between them. Nodes are looked up by name and controllers come
 * from the yard's kit, so both must match the scene. Simulated time moves on only through the
 * yard, which is why a check that depends on movement, sitting or fading comes after a wait long
 * enough for it to finish.
 */
#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterCustomizationController.h"
#include "Application/Scripts/CharacterVisuals/PlayerCharacterVisuals.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Content/Clone.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Physics/Body.h"
#include "Engine/UI/UIElementIdentifier.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UISystem.h"
#include "Shared/Scripts/Camera/CameraInstaller.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/PlayerCharacter/CharacterInterActionPoint.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Shared/Scripts/PlayerCharacter/NearbyInteractionPoints.h"
#include "Shared/Scripts/PlayerCharacter/PlayerCharacterInstaller.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideCompassUITarget.h"
#include "Shared/Tests/YardTest.h"

#include <gtest/gtest.h>

namespace Corvalenta::Shared
{
using namespace Application;

namespace
{
// Pixels. The marker tests measure from these, so the middle of the screen is at x = 540.
constexpr float ScreenWidth = 1080, ScreenHeight = 1920;
constexpr float WalkingSpeed = 5; // units per second
// High enough to need a hop, whereas the kerb below must be taken without leaving the ground.
constexpr float LedgeHeight = 1.2f;
constexpr float KerbHeight = 0.1f;
// The compass markers, in the order in which the yard adds their targets.
constexpr int GateMarker = 0, WellMarker = 1, AddedMarker = 2;

// The named camera must still exist, because the result of the lookup is dereferenced unchecked.
bool IsLive(const char* camera)
{
    return FindNode(camera)->Get<VirtualCamera>()->IsLive();
}

// Turns a frame rate into the length of a frame in seconds: 30 gives about 0.033. The parameter is
// a double, so the division is never an integer one.
ShellOptions At(double framesPerSecond)
{
    return {.Engine = {.Clock = {.FrameTime = 1 / framesPerSecond}}};
}

// The index counts through the active markers in search order, so it fits the constants above only
// while no earlier marker is inactive or destroyed.
WaypointGuideCompassUITarget& Marker(int index)
{
    return *FindAllInScenes<WaypointGuideCompassUITarget>(Search::Active).at(static_cast<std::size_t>(index));
}
}

TEST(Walker, GoesRoundTheWallHopsUpSitsAndLiesDown)
{
    YardTest yard;
    auto& character = yard.Kit<IPlayerCharacterController>();
    yard.SavePicture("YardStart");

    // Half way round the wall, a picture is taken while he walks.
    EXPECT_FALSE(yard.FindWayTo(
        *FindNode("Gate"), {.Until = [] { return YardTest::Place().x * YardTest::Place().x > 2; }, .LetsGo = false}));
    // The walk above ends once x squared exceeds 2, about 1.41 to either side, so it does not
    // matter round which end of the wall the way leads. It reports false because he has not
    // arrived, and the stick is still held for the picture.
    yard.SavePicture("YardWalking");
    EXPECT_TRUE(yard.FindWayTo(*FindNode("Gate"), {.Limit = 3}));
    yard.WalkTo(*FindNode("Ledge"), {.Limit = 3});
    // Gives the hop time to end, so that the height is read when he is at rest.
    yard.Stand(0.5);
    EXPECT_NEAR(yard.Place().y, LedgeHeight, 0.05f);
    yard.SavePicture("YardLedge");

    // The bench has to come last: the check after the loop is about leaving the seat he sat on
    // most recently.
    for (const char* const name : {"Bed", "Bench"})
    {
        SCOPED_TRACE(name);
        const Node& point = *FindNode(name);
        // Stops one unit short with the stick still held, so the indicator can be seen before he
        // sits down. Only the wait that follows lets him sit.
        yard.FindWayTo(point, {.Distance = 1, .LetsGo = false});
        EXPECT_TRUE(point.FindBelow("_indicator")->IsActive());
        yard.SavePicture(std::string("YardNear") + name);
        yard.Stand(1.5);
        yard.SavePicture(std::string("Yard") + name);
        EXPECT_EQ(character.CurrentInteractionPoint().Get().Get(), point.Get<ICharacterInterActionPoint>());
        EXPECT_LT(glm::distance(yard.Place(), point.Position()), 0.01f);
        EXPECT_LT(Angle(character.GetCharacterTransform()->Rotation(), point.Rotation()), 1);
        EXPECT_TRUE(IsLive("FocusCamera"));
    }

    // The seat that he has just left is not offered again before he has been away.
    yard.Steer(0.2f, 0);
    // At 5 units per second he gets at most 1 unit away in this time, so he is still close to the
    // bench when he stops.
    yard.Advance(0.2);
    // One second is enough for him to get onto the bed in another test, so an empty point here
    // means that the seat is withheld, not merely late.
    yard.Stand(1);
    EXPECT_FALSE(character.CurrentInteractionPoint().Get());
    EXPECT_TRUE(IsLive("FollowCamera"));
}

TEST(Walker, WalksOnAtOnceIfHeIsSteeredBeforeHeSits)
{
    YardTest yard;
    yard.FindWayTo(*FindNode("Bench"), {.Distance = 1, .LetsGo = false});
    // Long enough to let go of the stick, but too short to be seated.
    yard.Stand(0.1);
    const float start = yard.Place().x;
    yard.Steer(1, 0);
    yard.Advance(0.2);
    // A full second-fifth at walking speed covers 1 unit. Asking for half of that leaves room for
    // getting under way, but not for a pause.
    EXPECT_GT(yard.Place().x, start + 0.5f);
}

TEST(Walker, StepsDownWhereHeCameFromWhenHisSeatIsMovedOrTurnedOrGone)
{
    // IsLost tells whether the change costs him the seat. Raising the bed by one unit does not,
    // while moving it away, turning it by 90 degrees or destroying it does.
    const struct
    {
        const char* Name;
        std::function<void(Node& bed)> Change;
        bool IsLost;
    } cases[] = {{"lifted", [](Node& bed) { bed.SetPosition(bed.Position() + Axis::Up); }, false},
                 {"moved", [](Node& bed) { bed.SetPosition({5, 0, -5}); }, true},
                 {"turned", [](Node& bed) { bed.SetRotation(FromEuler(0, 90, 0)); }, true},
                 {"stored", [](Node& bed) { Destroy(bed); }, true}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        YardTest yard;
        auto& character = yard.Kit<IPlayerCharacterController>();
        Node& bed = *FindNode("Bed");
        yard.FindWayTo(bed, {.LetsGo = false});
        // Taken while he still stands beside the bed, since this is where he must be put back if
        // the seat is lost.
        const Vector3 before = yard.Place();
        yard.Stand(1);
        // An assertion that ends the test, because the checks below mean nothing if he never got
        // onto the bed.
        ASSERT_GT(yard.Place().y, 0.3f);
        character.SetBuilderMode(true);
        // Starts as true, so it stays right in the lifted case even if the subscription never
        // reports anything. A lost seat must report an empty point to turn it false.
        bool isToldToSit = true;
        const Subscription listening =
            character.CurrentInteractionPoint().Subscribe([&](const auto& point) { isToldToSit = point.Get(); });
        // The last use of bed, as the stored case destroys the node it refers to.
        c.Change(bed);
        yard.Advance(0.5);
        EXPECT_EQ(isToldToSit, !c.IsLost);
        // Both sides are compared as truth values: a lost seat must bring him back to within 0.1
        // of where he stood, and a kept one must not.
        EXPECT_EQ(glm::distance(yard.Place(), before) < 0.1f, c.IsLost);
        EXPECT_EQ(IsLive("FollowCamera"), c.IsLost);
        EXPECT_TRUE(FindNode("Character")->Get<Body>()->IsKinematic()) << "nothing may push him while he builds";
    }
}

TEST(Walker, WalksOnInTheLookThatHeChoseInTheWardrobe)
{
    YardTest yard{
        {.SavedState = R"("AvatarsSaveState": { "UnlockedAvatars": ["default", "panda"], "Current": "default" })"}};
    const auto& visuals = *FindNode("Character")->Get<PlayerCharacterVisuals>();
    // Held as a Ref, because it is tested again at the end: it must have become empty once the old
    // avatar has been replaced.
    const Ref<IAvatarBehaviour> before = visuals.Avatar();
    ASSERT_TRUE(before);

    // The task is kept rather than finished here, so that the taps can be made while the wardrobe
    // is open. It is finished after the close button has been tapped.
    Task<> wardrobe = yard.Get<IPlayerCharacterCustomizationController>().ShowPlayerCustomizationUI(
        /*areThereHatNotifications=*/false, {});
    yard.Tap("PlayerCharacterCustomizationUI/_skinsTabButton");
    yard.Tap("PlayerCharacterCustomizationUI/panda");
    yard.Tap("PlayerCharacterCustomizationUI/_closeButton");
    yard.Finish(std::move(wardrobe));
    // The stick stays pushed after arrival, which keeps the new avatar in its running state for
    // the last check.
    yard.WalkTo({0, 0, -3}, {.LetsGo = false});
    yard.SavePicture("YardNewLook");

    EXPECT_FALSE(before);
    EXPECT_EQ(visuals.Avatar()->GameObject()->Get<Animator>()->State(), "Run");
}

TEST(Walker, SlidesAlongAWallAndStaysOnTheGroundAtAKerb)
{
    YardTest yard;
    // Together these have length 1 (0.36 + 0.64), so the stick is pushed fully and its parts can
    // be multiplied by the walking speed.
    constexpr float alongWall = 0.6f, intoWall = 0.8f;
    constexpr float wallFront = 3.75f, radius = 0.4f;
    yard.WalkTo({-2, 0, 2.5f}, {.Distance = 0.2f});
    yard.Steer(alongWall, intoWall);
    // He starts about 0.85 from touching the wall and nears it at 4 units per second, so he
    // reaches it in roughly 0.2 seconds and only slides afterwards.
    yard.Advance(0.4);
    const Vector3 atWall = yard.Place();
    yard.Advance(0.5);
    // Half a second along the wall gives 0.6 * 5 * 0.5 = 1.5 units, so touching the wall must not
    // slow him down.
    EXPECT_NEAR(yard.Place().x - atWall.x, alongWall * WalkingSpeed * 0.5f, 0.15f);
    EXPECT_NEAR(yard.Place().z, wallFront - radius, 0.05f);

    // The walker also stays on the ground if the joystick is let go just as the walker steps onto the kerb, at z = -3.
    float highest = 0;
    // Watches every frame, since a short hop at the kerb would be over before a check at the end
    // of a walk.
    yard.OnFrame = [&] { highest = std::max(highest, yard.Place().y); };
    // Four stops lie just before or at the kerb's edge, and the last lets him walk well past it.
    for (const float stop : {-2.7f, -2.8f, -2.9f, -3.0f, -6.0f})
    {
        yard.WalkTo({0, 0, -1}, {.Distance = 0.2f});
        yard.WalkTo({0, 0, -9}, {.Until = [&] { return yard.Place().z < stop; }});
        yard.Stand(0.5);
    }
    // The tolerance works both ways: he must have been on the kerb, and never more than 0.05 above
    // it.
    EXPECT_NEAR(highest, KerbHeight, 0.05f);
}

TEST(Walker, HopsOnlyOntoWhatIsClimbableAtEveryFrameRate)
{
    // The distance covered per frame differs widely, from about 0.33 units at 15 frames per second
    // to 0.08 at 60, and the outcome must not depend on it.
    for (const double framesPerSecond : {15, 30, 60})
    {
        SCOPED_TRACE(framesPerSecond);
        YardTest yard{At(framesPerSecond)};
        yard.Steer(0, 1);
        yard.Advance(1.5);
        EXPECT_NEAR(yard.Place().y, 0, 0.05f) << "the wall is not climbable";

        constexpr Vector3 ledge{7, 0, 7};
        // Goes back and sideways first, so that he meets the ledge head on along z and does not
        // run into the wall.
        yard.WalkAlong({{0, 0, -1}, {7, 0, -1}, ledge}, {.Limit = 5});
        yard.Stand(0.5);
        EXPECT_NEAR(yard.Place().y, LedgeHeight, 0.05f);
    }
}

TEST(Walker, IsSeenAtAnEvenPace)
{
    for (const double framesPerSecond : {30, 60})
    {
        SCOPED_TRACE(framesPerSecond);
        YardTest yard{At(framesPerSecond)};
        const Node& character = *FindNode("Character");
        const Node& needle = *FindNode("_compassNeedle");
        yard.WalkTo({0, 0, -2});
        yard.Steer(1, 0);
        // Lets his pace and the following camera settle before the reference pixel is taken.
        yard.Advance(1);
        const float pixel = Camera::Main()->WorldToScreen(character.ShownPosition()).x;
        for (int frame = 0; frame < 12; ++frame)
        {
            const float before = character.ShownPosition().x;
            yard.Advance(0.001); // one frame
            // At 30 frames per second a frame must show a step of 0.167 units, at 60 one of 0.083.
            // A stutter would show as uneven steps even if the average were right.
            EXPECT_NEAR(character.ShownPosition().x - before, WalkingSpeed / framesPerSecond, 0.005);
            EXPECT_NEAR(needle.ShownPosition().x, character.ShownPosition().x, 0.005);
            // He keeps his place on the screen, so the camera has to move as evenly as he does.
            EXPECT_NEAR(Camera::Main()->WorldToScreen(character.ShownPosition()).x, pixel, 1);
        }
    }
}

TEST(Walker, OnlyTurnsInBuilderModeWhereTheWorldCanBeTapped)
{
    // Declared before the yard and the subscription, so it outlives the callback that writes to
    // it.
    Vector2 tapped{0};
    YardTest yard;
    yard.Kit<IPlayerCharacterController>().SetBuilderMode(true);
    yard.Steer(-1, 0);
    yard.Advance(0.5);
    yard.Stand(0.1);
    // Half a second of walking would have taken him 2.5 units away.
    EXPECT_NEAR(yard.Place().x, 0, 0.01f);
    EXPECT_NEAR(FindNode("Character")->Forward().x, -1, 0.01f);

    const Subscription listening =
        yard.Kit<IJoystickController>().Tap().Subscribe([&](Vector2 pixel) { tapped = pixel; });
    yard.TapWorld(*FindNode("Wall"));
    EXPECT_NEAR(tapped.y, Camera::Main()->WorldToScreen(FindNode("Wall")->Position()).y, 1);
}

TEST(Walker, IsOfferedTheNearestOfSeveralPointsButNotTheLastOfTwo)
{
    YardTest yard;
    const auto seatAt = [](float x) -> CharacterInterActionPoint&
    {
        auto& seat = Clone(*FindNode("Bench")->Get<CharacterInterActionPoint>(), nullptr);
        seat.GetNode().SetPosition({x, 0, -12});
        return seat;
    };
    CharacterInterActionPoint &left = seatAt(-1), &right = seatAt(1), &far = seatAt(3);
    NearbyInteractionPoints points;
    // The far seat goes in first and the left one before the right, which decides both the first
    // offer and the tie below.
    for (auto* const seat : {&far, &left, &right})
    {
        points.Add(*seat);
    }
    EXPECT_EQ(points.Offered(), &far) << "it was added first";

    points.OfferNearest({0, 0, -12});
    EXPECT_EQ(points.Offered(), &left) << "the right one is as near, but was added later";
    EXPECT_FALSE(far.GetNode().FindBelow("_indicator")->IsActive());

    // Destroyed without being removed from the points, so the next search must pass over a seat
    // that no longer exists.
    Destroy(left.GetNode());
    points.OfferNearest({0, 0, -12});
    EXPECT_EQ(points.Offered(), &right);

    // Leaves only the far seat in the list, and that one is not offered.
    points.Remove(right);
    points.OfferNearest({0, 0, -12});
    EXPECT_EQ(points.Offered(), nullptr);
}

TEST(Walker, ThatHasLostItsCamerasOrHasGoneDoesNoHarm)
{
    YardTest yard;
    auto& character = yard.Kit<IPlayerCharacterController>();
    Destroy(*FindNode("FollowCamera"));
    Destroy(*FindNode("FocusCamera"));
    yard.WalkTo(*FindNode("Bench"));
    EXPECT_TRUE(character.CurrentInteractionPoint().Get());
    Destroy(*FindNode("Camera"));
    yard.Steer(1, 0);
    yard.Stand(0.2);

    Destroy(*FindNode("Player"));
    yard.Steer(1, 0);
    // Still answered with the player's node gone, while the position comes back empty and the
    // transform null.
    EXPECT_TRUE(character.IsCharacterMoving());
    EXPECT_FALSE(character.GetCharacterPosition());
    EXPECT_EQ(character.GetCharacterTransform(), nullptr);
}

TEST(Waypoints, TheNeedlePointsToTheOldestAndShrinksAwayNearIt)
{
    YardTest yard;
    const Node& needle = *FindNode("_compassNeedle");
    EXPECT_NEAR(Yaw(needle.Forward()), 0, 1);

    // The needle hides when the gate is nearer than 2.5, and returns when it is farther than 3.
    const struct
    {
        float Distance;
        float Scale;
    } stops[] = {{2.75f, 1}, {2, 0}, {2.75f, 0}, {3.2f, 1}};
    // The order of the stops matters, because 2.75 lies between the two limits: the needle stays
    // shown when he comes from outside, and stays hidden when he comes from 2.
    for (const auto& stop : stops)
    {
        FindNode("Character")->Get<Body>()->Teleport(FindNode("Gate")->Position() - stop.Distance * Axis::Forward);
        // The scale is compared exactly, so the shrinking or growing must be completely over.
        yard.Advance(1.2);
        EXPECT_EQ(needle.LocalScale().x, stop.Scale) << stop.Distance;
    }

    // Taken before the gate is destroyed, because it is still needed afterwards to remove the
    // waypoint.
    const Ref gate{*FindNode("Gate")->Get<IWaypointGuideTarget>()};
    auto& guide = yard.Kit<IWaypointGuideController>();
    guide.AddWaypoint(*gate);
    EXPECT_EQ(yard.CountLogged("Target had already been added to dictionary"), 1);
    Destroy(*FindNode("Gate"));
    yard.Advance(0.1);
    // The destroyed gate still counts as the oldest target, so the needle hides and does not turn
    // to the well until the gate is removed.
    EXPECT_FALSE(needle.IsActive());

    guide.RemoveWaypoint(gate);
    yard.Advance(0.1);
    EXPECT_TRUE(needle.IsActive());
    EXPECT_NEAR(Yaw(needle.Forward()), Yaw(FindNode("Well")->Position() - yard.Place()), 1);
    EXPECT_EQ(FindAllInScenes<WaypointGuideCompassUITarget>(Search::All).size(), 1u) << "only the well has a marker";
}

TEST(Waypoints, MarkersShowAtTheEdgeOnlyWhatIsOutOfSight)
{
    constexpr float margin = 100; // between the screen's edge and a marker's middle
    YardTest yard;
    // Behind the camera, and to its left.
    yard.Kit<YardController>().AddWaypoint({-30, 0, -40});
    yard.Advance(1.5);
    const auto opacity = [](int marker) { return Marker(marker).Get<UIGroup>()->Opacity(); };
    // The marker's up axis after rotation, so (1, 0) means that it points right. An x above 0.9
    // allows about 26 degrees of deviation.
    const auto heading = [](int marker)
    { return Marker(marker).GetNode().FindBelow("_rotatingTransform")->LocalRotation() * Axis::Up; };

    EXPECT_NEAR(opacity(GateMarker), 0, 0.01f);

    EXPECT_NEAR(opacity(WellMarker), 1, 0.01f);
    EXPECT_NEAR(Marker(WellMarker).Get<UIElement>()->ScreenCenter().x, ScreenWidth - margin, 1);
    EXPECT_GT(heading(WellMarker).x, 0.9f);

    EXPECT_NEAR(Marker(AddedMarker).Get<UIElement>()->ScreenCenter().x, margin, 1);
    EXPECT_LT(heading(AddedMarker).x, -0.5f);
    EXPECT_LT(heading(AddedMarker).y, 0);
}

TEST(Waypoints, MarkersKeepClearOfWhatTheMetaScreenShows)
{
    for (const auto& [x, id] : {std::pair{-60.0f, "SideDisplay"}, {60.0f, "SideButton"}})
    {
        SCOPED_TRACE(id);
        YardTest yard;
        yard.Kit<YardController>().AddWaypoint({x, 0, 60});
        yard.Advance(2);
        // The mission's panel has hidden itself by now.
        FindNode("_missionSystemDisplay")->SetActive(true);
        yard.Advance(1);
        const Rect marker = Marker(AddedMarker).Get<UIElement>()->ScreenRect();
        // Screen y grows upwards, so the smallest Min.y is the lowest edge. Inactive elements are
        // ignored, and with none active the limit stays at the top of the screen.
        float lowest = ScreenHeight;
        for (const UIElementIdentifier* const element : UIElementIdentifier::FindAll(id))
        {
            const float bottom = element->Get<UIElement>()->ScreenRect().Min.y;
            lowest = element->GetNode().IsActive() ? std::min(lowest, bottom) : lowest;
        }
        EXPECT_LT(marker.Max().y, lowest);
        // With a lowest edge at 1200, for example, the marker's top must lie between 1100 and
        // 1200.
        EXPECT_GT(marker.Max().y, lowest - 100) << "it takes the room below them";
        EXPECT_EQ(marker.Center().x > ScreenWidth / 2, x > 0) << "it stays on its target's side";
    }
}
}
