/*
 * Checks the tools that play a game by script: taps that must reach their button, walks steered
 * through a joystick on the screen, restarts, and the report at the end of a session. The test
 * joystick turns drags into a stick vector and moves its walker in every frame, which is what lets
 * WalkTo reach a goal. A script that cannot go on gets a PlayerError, whereas Finish lists the
 * faults gathered during a session.
 */
#include "Engine/Content/Assets.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Input/IJoystick.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/Testing/RequireInScenes.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Canvas.h"

#include <fstream>
#include <gmock/gmock.h>

namespace Corvalenta
{
namespace
{
// Follows the finger from where it came down, and moves `Walker` in that direction as the camera sees it.
class TestJoystick final : public Component, public IJoystick, public IDragHandler
{
public:
    bool IsHeld() const override { return _isHeld; }
    float PushLength() const override { return 100; }
    bool HasDragThreshold() const override { return false; }
    void OnDragBegin(const PointerEvent&) override { _isHeld = true; }
    // The stick is the drag measured in push lengths: 50 units to the right give 0.5.
    void OnDrag(const PointerEvent& event) override { Stick = (event.Position - event.Start) / PushLength(); }
    void OnDragEnd(const PointerEvent&) override { _isHeld = false, Stick = Vector2(0); }
    void OnUpdate() override
    {
        if (Walker)
        {
            constexpr float step = 5.0f / 60; // per frame, which makes 5 units per second
            const Vector3 way = Camera::Main()->GetNode().Rotation() * Vector3(Stick.x, 0, Stick.y);
            // The camera may look down, which gives the turned vector a height. Dropping it keeps
            // the walker level but shortens the step: at a tilt of 40 degrees a full push forward
            // makes 5 * cos 40, about 3.8 units per second.
            Walker->SetPosition(Walker->Position() + WithY(way, 0) * step);
        }
    }

    Vector2 Stick{0};
    Ref<Node> Walker;

private:
    bool _isHeld = false;
};

// A game of an empty scene.
class PlayerTest : public testing::Test
{
protected:
    PlayerTest() : Game("Empty") {}

    Button& AddButton(const char* name, Node& parent)
    {
        Button& button = Node::Create(name, &parent).Add<Button>();
        button.Get<UIElement>()->SetSize({300, 100});
        return button;
    }

    // Has to be built before Screen, whose node is created in this game.
    GameTest Game;
    Node& Screen = Node::Create("Screen").Add<Canvas>().GetNode();
};
}

TEST_F(PlayerTest, ATapThatCannotReachItsButtonNamesWhatCoversIt)
{
    int clicks = 0;
    Button& button = AddButton("_play", Screen);
    button.Clicked.Subscribe(&button, [&] { ++clicks; });
    Game.Tap("Screen/_play");
    EXPECT_EQ(clicks, 1);

    Node& popup = Node::Create("Popup", &Screen);
    // It has the size and place of the first button and was created later, so it lies on top.
    AddButton("Cover", popup);
    // Seconds that a tap waits for its button to come free; the message below repeats them.
    Game.Patience = 1;
    try
    {
        Game.Tap("Screen/_play");
        ADD_FAILURE() << "The covered button was reached.";
    }
    catch (const PlayerError& error)
    {
        EXPECT_STREQ(error.what(), "Tap Screen/_play: it is covered by Screen/Popup/Cover for 1 s.");
    }
    EXPECT_EQ(clicks, 1);
}

TEST_F(PlayerTest, AScriptThatDoesNotWaitForItsWorldIsToldWhatIsMissing)
{
    EXPECT_THAT([] { RequireInScenes<TestJoystick>(); },
                testing::ThrowsMessage<PlayerError>(testing::HasSubstr("TestJoystick")));
    Screen.Add<TestJoystick>();
    EXPECT_EQ(&RequireInScenes<TestJoystick>().GetNode(), &Screen);
}

TEST_F(PlayerTest, TheCharacterIsSteeredByTheViewOfTheCamera)
{
    Camera& camera = Node::Create("Camera").Add<Camera>();
    camera.GetNode().SetRotation(FromEuler(40, 130, 0)); // down, and to the right and back
    auto& joystick = Node::Create("Joystick", &Screen).Add<UIElement>().GetNode().Add<TestJoystick>();
    joystick.Get<UIElement>()->SetSize({800, 800});
    // A bare element has to take touches itself, or the drags would not arrive at the joystick.
    joystick.Get<UIElement>()->SetCatchingTouches(true);
    Node& character = Node::Create("Hero");
    character.SetTag("Player");
    joystick.Walker = character;

    const Vector3 goal{3, 0, -7};
    // The goal is given in the axes of the world while the view is turned by 130 degrees, so the
    // push has to be converted into the view of the camera.
    Game.WalkTo(goal, 0.2f);
    EXPECT_LE(glm::distance(character.Position(), goal), 0.2f);

    // Stand lets go of the stick, which OnDragEnd sets to 0, whereas Steer keeps it pushed while
    // the time advances.
    Game.Stand(0.1);
    EXPECT_EQ(joystick.Stick, Vector2(0));
    Game.Steer(0, 1);
    Game.Advance(0.1);
    EXPECT_EQ(joystick.Stick, Vector2(0, 1));
}

TEST(GameTestFixture, ASecondGameStartsAsCleanAsTheFirstAndARestartKeepsTheFiles)
{
    const DateTime begin(2031, 5, 6);
    for (int game = 0; game < 2; ++game)
    {
        GameTest test("Empty", {.Clock = {.Start = begin}});
        // In the second round this would fail if the save.json of the first game were still there.
        EXPECT_TRUE(test.SavedFiles().empty());
        const int firstDraw = test.GetEngine().GetRandom().Int(0, 1'000'000);
        test.GetEngine().GetFiles().Write("save.json", "{\"Coins\":5}");
        test.Advance(60);

        test.Restart();
        EXPECT_EQ(*test.SavedJson("save.json").Find("Coins"), Json(5));
        EXPECT_EQ(test.GetEngine().GetRandom().Int(0, 1'000'000), firstDraw) << "each start has the same seed";
        // The clock goes on across the restart instead of beginning at Start again.
        EXPECT_GE((test.GetEngine().GetClock().UtcNow() - begin).TotalSeconds(), 60);
    }
}

TEST(GameTestFixture, ReportsErrorsAndWhatIsLeftBehind)
{
    TestSession session({}, "Empty");
    session.ExpectError("harmless");
    // An expected error is matched by a part of its text. "harmless" takes up the first logged
    // error, while this one meets none and is itself reported.
    session.ExpectError("absent");
    LogError("A harmless thing.");
    LogError("A bad thing.");
    // The handle and the subscription below are locals that outlive Finish, so both count as left
    // behind.
    const AssetHandle kept = Assets::Current().Load("Button");
    const Event<> event;
    const Subscription listening = event.Subscribe([] {});
    session.GetSession().RunFrame();
    EXPECT_THAT(session.Finish(), testing::ElementsAre("An error was logged: A bad thing.",
                                                       "After the end 1 handles of assets were left.",
                                                       "After the end 1 subscriptions were left.",
                                                       "The error \"absent\" was expected but never logged."));
}
}
