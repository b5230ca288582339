/*
 * Feeds finger events into a running engine and checks how a drag moves the pivot that the view
 * follows and looks at. Moving the pivot moves the view with it, so the tests read the pivot's
 * position, the distance, or the ground point that the main camera shows under a pixel. Post runs
 * one frame for each event; a test that needs two events in one frame posts the first to Input
 * directly.
 */
#include "Engine/Cameras/CameraDrag.h"
#include "Engine/Cameras/CameraDirector.h"
#include "Engine/Input/Input.h"
#include "Engine/Time/Standstill.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
class CameraDragTest : public testing::Test
{
protected:
    CameraDragTest()
    {
        View.SetFollow(&Drag.GetNode());
        View.SetFollowOffset({0, 20, -20});
        View.SetLookAt(&Drag.GetNode());
        Drag.SetCamera(&View);
        // Gives the main camera its pose, which GroundUnder needs before the first touch.
        Game.RunFrame();
    }

    void Post(InputEvent event)
    {
        Game.Get<Input>().Post(event);
        Game.RunFrame();
    }

    void DragFinger(Vector2 from, Vector2 to)
    {
        Post(FingerDown{0, from});
        for (int i = 1; i <= 20; ++i)
        {
            Post(FingerMove{0, glm::mix(from, to, i / 20.0f)});
        }
        Post(FingerUp{0, to});
    }

    Vector3 GroundUnder(Vector2 pixel) const
    {
        const Ray ray = Camera::Main()->ScreenToRay(pixel);
        // The hit is taken without a check, so the pixel must be one that shows the ground.
        return ray.At(*Plane{}.Hit(ray));
    }

    Engine Game;
    CameraDirector& Director = Node::Create("Camera").Add<CameraDirector>();
    VirtualCamera& View = Node::Create("View").Add<VirtualCamera>();
    CameraDrag& Drag = Node::Create("Pivot").Add<CameraDrag>();
};
}

TEST_F(CameraDragTest, TheGroundStaysUnderTheFinger)
{
    Post(FingerDown{0, {300, 800}});
    Post(FingerMove{0, {320, 800}}); // the threshold is passed
    const Vector3 touched = GroundUnder({320, 800});
    Post(FingerMove{0, {500, 1000}});
    Post(FingerMove{0, {700, 900}});
    EXPECT_TRUE(Drag.IsDragging());
    EXPECT_LT(glm::distance(GroundUnder({700, 900}), touched), 0.01f);
    EXPECT_LT(Drag.GetNode().Position().x, -1) << "the camera goes against the finger";
}

TEST_F(CameraDragTest, NoneOfADragIsLostInLongFrames)
{
    const Vector3 touched = GroundUnder({300, 800});
    Game.Get<Input>().Post(FingerDown{0, {300, 800}});
    // Down and move come in one frame, and the last 200 pixels come only with the lift. The ground
    // first touched must still end up under the finger.
    Post(FingerMove{0, {500, 900}});
    Post(FingerUp{0, {700, 900}});
    EXPECT_LT(glm::distance(GroundUnder({700, 900}), touched), 0.01f);
}

TEST_F(CameraDragTest, ATapADisabledDragAndAnotherCameraLeaveThePivotAlone)
{
    // Six pixels in all stay below the threshold at which a touch becomes a drag.
    DragFinger({500, 900}, {506, 900});
    EXPECT_EQ(Drag.GetNode().Position(), Vector3(0));

    Drag.SetEnabled(false);
    // A touch that begins while the drag is disabled stays without effect, even when it ends after
    // the drag is enabled again.
    Post(FingerDown{0, {300, 900}});
    Post(FingerMove{0, {600, 900}});
    Drag.SetEnabled(true); // as games do when a finger drops what it has carried
    Post(FingerUp{0, {700, 900}});
    EXPECT_EQ(Drag.GetNode().Position(), Vector3(0));

    auto& closeUp = Node::Create("CloseUp").Add<VirtualCamera>();
    closeUp.SetPriority(1);
    Game.RunFrame();
    DragFinger({300, 900}, {700, 900});
    EXPECT_EQ(Drag.GetNode().Position(), Vector3(0));
}

TEST_F(CameraDragTest, BelowAScreenThatHidesThePlayTheCameraKeepsItsPlace)
{
    const float distance = Drag.Distance();
    Post(FingerDown{0, {300, 800}});
    Post(FingerMove{0, {320, 800}}); // the threshold is passed
    const Vector3 place = Drag.GetNode().Position();
    // Play stands still for as long as this object lives, here to the end of the test, so neither
    // the drag under way nor the second finger has an effect.
    const Standstill listOfGames;
    Post(FingerMove{0, {500, 1000}});
    Post(FingerDown{1, {600, 900}});
    Post(FingerMove{1, {700, 900}});
    EXPECT_EQ(Drag.GetNode().Position(), place);
    EXPECT_EQ(Drag.Distance(), distance);
}

TEST_F(CameraDragTest, StaysWithinItsLimits)
{
    constexpr float limit = 100; // of x and z, unless an asset says otherwise
    // One unit short of the limit on both axes, so the long drag would carry the pivot past each
    // of them.
    Drag.SetPosition({limit - 1, 0, limit - 1});
    DragFinger({900, 1700}, {100, 100});
    EXPECT_EQ(Drag.GetNode().Position(), Vector3(limit, 0, limit));
}

TEST_F(CameraDragTest, TwoFingersBringTheCameraNearer)
{
    const float before = Drag.Distance();
    Post(FingerDown{0, {400, 900}});
    Post(FingerDown{1, {600, 900}});
    // The gap grows by a factor of 1.5 and the middle between the fingers shifts by 50 pixels, but
    // the pivot stays where it is.
    Post(FingerMove{1, {700, 900}});
    EXPECT_NEAR(Drag.Distance(), before / 1.5f, 1e-3f) << "the fingers were 200 pixels apart, and are 300";
    EXPECT_EQ(Drag.GetNode().Position(), Vector3(0));
    Post(FingerUp{0, {300, 900}});
    EXPECT_EQ(Drag.GetNode().Position(), Vector3(0));

    Post(FingerDown{0, {400, 900}});
    // The gap grows from 300 to 4600 pixels, and the distance stops at 5 instead of shrinking by
    // the same factor.
    Post(FingerMove{1, {5000, 900}});
    EXPECT_NEAR(Drag.Distance(), 5, 1e-3f) << "no nearer than its limit";
}
}
