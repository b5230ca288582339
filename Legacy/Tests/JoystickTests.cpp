/*
 * Checks the on-screen stick against fingers, steering and keys in an otherwise empty scene. The
 * fixture loads the joysticks and lets time pass until they exist; each test then posts input and
 * reads the direction of the stick.
 */
#include "Engine/Content/Loading.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Legacy/Scripts/Input/Joystick.h"
#include "Legacy/Scripts/Input/Joysticks.h"

namespace Corvalenta::Legacy
{
namespace
{
Task<> AddJoysticks(CancellationToken token)
{
    co_await InstantiateAsync<Joysticks>("Legacy/Joysticks");
}

class JoystickTest : public testing::Test
{
protected:
    // `Game` is a member and so exists before this body runs. `Forget` only starts the loading,
    // and `Joysticks::Instance()` can be used once the time after it has passed.
    JoystickTest()
    {
        AddJoysticks({}).Forget();
        Game.Advance(0.1);
    }

    Joystick& Stick() { return Joysticks::Instance()->Move(); }
    void Post(InputEvent event)
    {
        Game.GetEngine().Get<Input>().Post(event);
        Game.Advance(0.02);
    }

    GameTest Game{"Empty"};
};

TEST_F(JoystickTest, TheStickComesToTheFingerAndIsPushedFromThere)
{
    const Vector2 start(300, 700);
    // The reach is asked from the stick, so the pushes keep their meaning if its size changes.
    const float reach = Stick().PushLength();
    const struct
    {
        Vector2 Push; // 1 is as far as the knob goes
        Vector2 Direction;
    } pushes[] = {{{0.5f, 0}, {0.5f, 0}}, {{0, -1}, {0, -1}}, {{3, 0}, {1, 0}}};

    Post(FingerDown{1, start});
    for (const auto& push : pushes)
    {
        // Each push is measured from where the finger came down, not from the last one. A push of
        // 3 is cut to 1.
        Post(FingerMove{1, start + push.Push * reach});
        EXPECT_LT(glm::distance(Stick().Direction(), push.Direction), 1e-3f);
    }
    const UIElement& knob = *UISystem::Find("_move/_knob");
    EXPECT_LT(glm::distance(knob.ScreenCenter(), start + Vector2(reach, 0)), 0.5f);

    Post(FingerUp{1, start});
    EXPECT_EQ(Stick().Direction(), Vector2(0));
    EXPECT_FALSE(Stick().IsHeld());
}

TEST_F(JoystickTest, AStickThatIsTakenAwayLetsTheFingerGo)
{
    Game.Steer(0, 1);
    Game.Advance(0.1);
    EXPECT_NEAR(Stick().Direction().y, 1, 1e-3f);
    Stick().GetNode().SetActive(false);
    // No time passes between the switch and this check, so the direction must be cleared at once.
    EXPECT_EQ(Stick().Direction(), Vector2(0));
    Stick().GetNode().SetActive(true);
    Game.Steer(1, 0);
    Game.Advance(0.1);
    EXPECT_NEAR(Stick().Direction().x, 1, 1e-3f);
}

TEST_F(JoystickTest, KeysSteerUntilTheyAreReleased)
{
    Post(KeyChange{Key::W, true});
    Post(KeyChange{Key::D, true});
    EXPECT_EQ(Stick().Direction(), Vector2(1, 1));
    Post(KeyChange{Key::W, false});
    Post(KeyChange{Key::D, false});
    EXPECT_EQ(Stick().Direction(), Vector2(0));
}
}
}
