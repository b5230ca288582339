/*
 * Drives the joystick, the press input and the swipe control with simulated fingers, and compares
 * what they report with the way the fingers went. The joystick tests share a fixture that writes
 * each event into `Heard` as text, in order of arrival. The press and swipe tests build a game of
 * their own and collect values in local variables. All of them let game time pass between input
 * and check, since the controls work frame by frame.
 */
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Input/Input.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/Joystick/JoystickInstaller.h"
#include "Shared/Scripts/PressInput/PressInputEngine.h"
#include "Shared/Scripts/Swipe/ISwipeController.h"
#include "Shared/Scripts/Swipe/SwipeInstaller.h"
#include "Shared/Tests/KitTest.h"

#include <gmock/gmock.h>
#include <numeric>

namespace Corvalenta::Shared
{
using namespace Application;
using testing::ElementsAre;

namespace
{
// At 1080 x 1920 a unit is a pixel.
constexpr Vector2 Thumb{400, 600};
constexpr float BaseRadius = 140;
// Movements of the finger from `Thumb`. The dead zone ends at 10, and the knob's way at 100.
constexpr Vector2 InDeadZone{9, 0};
// Half of the knob's way of 100, read as 0.50: the dead zone is not subtracted.
constexpr Vector2 HalfPush{50, 0};
// Beyond the knob's way, so the reading must be capped at 1.00.
constexpr Vector2 FullPush{0, 130};
constexpr bool ShouldShowTutorial = true;

class Joystick : public testing::Test
{
protected:
    Joystick()
    {
        Game.Build<JoystickInstaller>();
        // Subscribed before the joystick is shown, so that `Heard` misses nothing.
        Note(Stick().Pressed(), "pressed");
        Note(Stick().DirectionChanged(), "changed");
        Note(Stick().Released(), "released");
        Note(Stick().Tap(), "tap");
        Stick().ShowUI(ShouldShowTutorial);
        Game.AwaitShown(Spot::TouchArea());
        Game.Advance(0.1);
    }

    IJoystickController& Stick() const { return Game.Kit<IJoystickController>(); }

    void Note(const Event<Vector2>& event, std::string name)
    {
        // Signs are dropped, which also avoids a printed "-0.00". Tests on `Heard` therefore
        // cannot tell left from right or up from down.
        event.Subscribe(
            Game.Lifetime(), [this, name](Vector2 value)
            { Heard.push_back(fmt::format("{} {:.2f} {:.2f}", name, std::abs(value.x), std::abs(value.y))); });
    }

    // Lets a little time pass after the event, so that a test can check its effect before it posts
    // the next one.
    void Do(InputEvent event)
    {
        Game.GetEngine().Get<Input>().Post(std::move(event));
        Game.Advance(0.01);
    }

    static Vector2 Base() { return UISystem::Find("JoystickUI/_bg")->ScreenCenter(); }

    // Declared before `Game` and so destroyed after it: an event that is sent while the game shuts
    // down still finds the list.
    std::vector<std::string> Heard;
    KitTest Game;
};

// True if some element of the UI would take a touch at `Thumb`, where the tests put their finger
// down.
bool CatchesTouches()
{
    return UISystem::Current().HitTest(Thumb) != nullptr;
}
}

TEST_F(Joystick, TellsATapInsideItsDeadZoneFromSteeringBeyondIt)
{
    Game.Advance(0.5);
    Game.SavePicture("JoystickHint");
    Do(FingerDown{0, Thumb});
    Do(FingerMove{0, Thumb + InDeadZone});
    EXPECT_FALSE(Game.IsShown("JoystickUI/_tutorial"));
    Do(FingerUp{0, Thumb + InDeadZone});
    // A tap reports the place on the screen, 400 + 9 = 409, and not a direction. The exchange
    // empties `Heard` for the second half.
    EXPECT_THAT(std::exchange(Heard, {}), ElementsAre("tap 409.00 600.00"));

    Do(FingerDown{0, Thumb});
    Do(FingerMove{0, Thumb + HalfPush});
    EXPECT_TRUE(Stick().IsPressed());
    Do(FingerMove{0, Thumb + FullPush});
    Do(FingerUp{0, Thumb + FullPush});
    // "pressed" comes with the first move beyond the dead zone, not with the touch itself. The
    // push of 130 is capped at 1, and "released" repeats the last direction.
    EXPECT_THAT(Heard, ElementsAre("pressed 0.50 0.00", "changed 0.00 1.00", "released 0.00 1.00"));
    EXPECT_FALSE(Stick().IsPressed());
    EXPECT_FALSE(Game.IsShown("JoystickUI/_bg"));
}

TEST_F(Joystick, SlidesAfterAFarFingerAndJumpsToASecondOne)
{
    Do(FingerDown{0, Thumb});
    Do(FingerMove{0, Thumb + Vector2(500, 0)});
    Game.Advance(1);
    // The base follows until the finger is on its rim: 400 + 500 - 140 = 760.
    EXPECT_NEAR(Base().x, Thumb.x + 500 - BaseRadius, 1);

    constexpr int secondFinger = 1;
    Do(FingerDown{secondFinger, {860, 620}});
    // The first finger left the base at a height of 600, so 620 can only come from the second one.
    EXPECT_NEAR(Base().y, 620, 1);
    Do(FingerUp{secondFinger, {860, 620}});
    EXPECT_TRUE(Stick().IsPressed()) << "the first finger still steers";
}

TEST_F(Joystick, StaysBehindTheFingerInALongFrame)
{
    Game.GetEngine().GetClock().SetFrameTime(0.3);
    Do(FingerDown{0, Thumb});
    Do(FingerMove{0, Thumb + Vector2(160, 0)});
    // The base has to move 20 units, to 400 + 160 - 140 = 420. A step that grew with the frame
    // time without limit would carry it past that point in a frame of 0.3 seconds.
    EXPECT_NEAR(Base().x, Thumb.x + 160 - BaseRadius, 1);
}

TEST_F(Joystick, ABlockThatOutlastsAFrameReleasesItByForce)
{
    auto& blocker = Game.Get<IUIBlockerController>();
    Game.Steer(1, 0);
    blocker.AddUIBlock(UIBlockType::Blocked).reset(); // ends within the frame
    Game.Advance(0.1);
    EXPECT_TRUE(Stick().IsPressed());

    auto block = blocker.AddUIBlock(UIBlockType::Overlay);
    Game.Advance(0.1);
    block.reset();
    Game.Advance(0.1);
    EXPECT_FALSE(Stick().IsPressed()) << "the finger has to be put down anew";
    Game.Stand(0.5);

    // Without a move, this touch is still undecided between a tap and steering when the joystick
    // is disabled.
    Do(FingerDown{0, Thumb});
    Stick().SetJoystickEnabled(false);
    Game.Advance(0.1);
    EXPECT_THAT(Heard, ElementsAre("pressed 1.00 0.00", "released 1.00 0.00", "tap 0.00 0.00"))
        << "a touch that is cut off counts as a tap at zero";
    EXPECT_FALSE(CatchesTouches());
}

TEST(PressInput, FollowsFingersAndStaysDownWhenDisabledUnderOne)
{
    // The callbacks write to these two, so they are declared before the game and outlive it.
    std::vector<PressStatus> heard;
    int hints = 0;
    KitTest game;
    auto& press = Node::Create("Engine").Add<PressInputEngine>();
    press.GetPressStatus().OnChange(&press, [&](PressStatus status) { heard.push_back(status); });
    press.TutorialShown().Subscribe(&press, [&] { ++hints; });
    game.Build();
    press.Initialize(game.Kit<IUIController>(), {});
    // Kept instead of forgotten, because the test has to see it end after the press is disabled.
    Task<> open = press.OpenPress(ShouldShowTutorial, {});

    game.Press();
    game.Advance(0.5);
    game.SavePicture("PressHint");
    // Holding a finger down for half a second does not remove the hint. It is gone when all
    // fingers have been lifted and a second has passed.
    EXPECT_TRUE(game.IsShown("PressInputUI/_tutorial"));
    game.Tap(Thumb);
    game.Lift();
    game.Advance(1);
    EXPECT_FALSE(game.IsShown("PressInputUI/_tutorial"));
    EXPECT_EQ(hints, 1);

    game.HoldUntil([&] { return press.GetPressStatus() == PressStatus::Down; });
    // Follows the last hold without an `Advance` in between, and the expected list accordingly has
    // no Released between that Up and this Down.
    game.Press();
    // Nothing is reported from here on: the list ends in Down although the finger is lifted
    // afterwards.
    press.SetPressEnabled(false);
    EXPECT_FALSE(CatchesTouches());
    game.Lift();
    game.Finish(std::move(open), 0.1);
    using enum PressStatus;
    EXPECT_THAT(heard, ElementsAre(Down, Up, Released, // with a second finger, which was lifted first
                                   Down, Up,           // with one finger
                                   Down));             // disabled under it
}

TEST(Swipe, WhatIsHeardAddsUpToTheFingersWayAtEveryFrameRate)
{
    for (const double framesPerSecond : {30, 60})
    {
        SCOPED_TRACE(framesPerSecond);
        std::vector<float> heard;
        KitTest game{{.Engine = {.Clock = {.FrameTime = 1 / framesPerSecond}}}};
        game.Build<SwipeInstaller>();
        auto& swipe = game.Kit<ISwipeController>();
        swipe.HorizontalChange().OnChange(game.Lifetime(), [&](float change) { heard.push_back(change); });
        swipe.OpenControl(ShouldShowTutorial, {}).Forget();
        game.Advance(0.5);
        // Opening the control is not enough. Until it is enabled, touches go through it.
        EXPECT_FALSE(CatchesTouches());
        swipe.SetSwipeEnabled(true);
        game.Advance(0.5);
        game.SavePicture("SwipeHint");

        game.Slide(1.5f, 1.5); // farther than the screen is wide
        game.Slide(-0.25f, 0.25);
        game.Advance(0.2);

        // Each value is the way since the last report, so the sum must be 1.5 - 0.25 = 1.25 at
        // both frame rates.
        EXPECT_NEAR(std::accumulate(heard.begin(), heard.end(), 0.0f), 1.5f - 0.25f, 0.002f);
        EXPECT_EQ(heard.back(), 0);
        EXPECT_EQ(std::ranges::search_n(heard, 2, 0.0f).size(), 0u) << "a stop is reported once";
        EXPECT_FALSE(game.IsShown("SwipeUI/_tutorial"));
    }
}

TEST(Swipe, AFingerThatTouchesBesideTheSteeringOneThrowsNobody)
{
    KitTest game;
    game.Build<SwipeInstaller>();
    auto& swipe = game.Kit<ISwipeController>();
    float way = 0;
    swipe.HorizontalChange().OnChange(game.Lifetime(), [&](float change) { way += change; });
    swipe.OpenControl(!ShouldShowTutorial, {}).Forget();
    swipe.SetSwipeEnabled(true);
    game.Advance(0.5);

    game.Slide(0.1f);
    // Goes straight up, so it adds no horizontal way and the sum stays 0.1 + 0.1. If the place of
    // this finger were taken for that of the steering one, the jump between them would show up in
    // the sum.
    game.Drag(Vector2(900, 900), Vector2(900, 1000));
    game.Slide(0.1f);
    game.Advance(0.1);
    EXPECT_NEAR(way, 0.2f, 0.002f);
}
}
