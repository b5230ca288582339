/*
 * Posts device events to a running engine and checks what a game gets from them: edges, movement,
 * gestures and the step back. Events are posted first, RunFrame is called next, and the results
 * are read last. They are collected either by a component that looks at the input in both kinds of
 * update or by lambdas subscribed to a signal, whose subscriptions are held in locals for the
 * length of the test.
 */
#include "Engine/Input/Input.h"
#include "Engine/Scene/Component.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
// Counts in both kinds of update what it sees of all fingers and of the space key.
class Watcher final : public Component
{
public:
    struct Counts
    {
        int Begins = 0;
        int Ends = 0;
        int KeysDown = 0;
        float Movement = 0;
    };

    void OnUpdate() override { Look(InFrames); }
    void OnFixedUpdate() override { Look(InSteps); }

    Counts InFrames;
    Counts InSteps;

private:
    static void Look(Counts& counts)
    {
        const Input& input = Engine::Current().Get<Input>();
        for (const Finger& finger : input.Fingers())
        {
            // The flags add as 0 or 1, so an edge that shows in two updates of one kind would be
            // counted twice.
            counts.Begins += finger.HasBegun;
            counts.Ends += finger.HasEnded;
            counts.Movement += finger.Movement.x;
        }
        counts.KeysDown += input.WentDown(Key::Space);
    }
};

TEST(Input, FramesAndFixedStepsSeeEachEdgeOnceAndTheWholeMovement)
{
    // At 15 frames a second a frame can hold several fixed steps, at 200 many frames hold none.
    // Edges must not be repeated in the first case nor lost in the second.
    for (const int frameRate : {15, 60, 200})
    {
        SCOPED_TRACE(frameRate);
        Engine game({.Clock = {.FrameTime = 1.0 / frameRate}});
        Input& device = game.Get<Input>();
        const auto& watcher = Node::Create("Watcher").Add<Watcher>();
        game.RunFrame();

        device.Post(KeyChange{.Code = Key::Space, .IsDown = true});
        device.Post(FingerDown{0, {10, 10}});
        // The first move goes to where the finger already is and adds nothing. The others add 100,
        // and the last 5 come with the release at 115.
        for (int x = 10; x <= 110; x += 10)
        {
            device.Post(FingerMove{0, {x, 10}});
            game.RunFrame();
        }
        device.Post(FingerUp{0, {115, 10}});
        // At 200 frames a second these ten frames last 0.05 s, which gives the fixed steps time to
        // see the release.
        for (int i = 0; i < 10; ++i)
        {
            game.RunFrame();
        }

        for (const Watcher::Counts& counts : {watcher.InFrames, watcher.InSteps})
        {
            EXPECT_EQ(counts.Begins, 1);
            EXPECT_EQ(counts.Ends, 1);
            EXPECT_EQ(counts.KeysDown, 1);
            EXPECT_FLOAT_EQ(counts.Movement, 105) << "from 10 to 115";
        }
    }
}

TEST(Input, WhatIsDoneWhileTimeStandsStillDoesNotReachLaterSteps)
{
    Engine game;
    // Frames go on at a time scale of 0, but fixed steps don't, so the whole touch falls into a
    // frame without steps. It must be dropped for them, not handed over once time runs again.
    game.GetClock().SetTimeScale(0);
    Input& device = game.Get<Input>();
    const auto& watcher = Node::Create("Watcher").Add<Watcher>();
    game.RunFrame();

    device.Post(FingerDown{0, {0, 0}});
    device.Post(FingerMove{0, {50, 0}});
    device.Post(FingerUp{0, {50, 0}});
    game.RunFrame();
    game.GetClock().SetTimeScale(1);
    for (int i = 0; i < 10; ++i)
    {
        game.RunFrame();
    }

    EXPECT_EQ(watcher.InFrames.Ends, 1);
    EXPECT_EQ(watcher.InSteps.Begins + watcher.InSteps.Ends, 0);
}

TEST(Input, TwoFingersTwistAndPinch)
{
    Engine game;
    Input& device = game.Get<Input>();
    float degrees = 0;
    float growth = 1;
    const Subscription twists = device.Twisted.Subscribe([&](float twist) { degrees += twist; });
    const Subscription pinches = device.Pinched.Subscribe([&](float pinch) { growth *= pinch; });

    // The two fingers lie on opposite sides of a circle.
    const auto placeOf = [&](int finger, float angle, float radius)
    {
        const float radians = glm::radians(angle);
        return Vector2(500, 500) +
               radius * (finger == 0 ? 1.0f : -1.0f) * Vector2(std::cos(radians), std::sin(radians));
    };
    device.Post(FingerDown{0, placeOf(0, 0, 100)});
    device.Post(FingerDown{1, placeOf(1, 0, 100)});
    // Every frame turns the pair by 3 degrees, so the twists add up to 30. Pinches are ratios and
    // are multiplied: 110/100 * 120/110 and so on up to 200/190 gives 200/100 = 2.
    for (int i = 1; i <= 10; ++i)
    {
        device.Post(FingerMove{0, placeOf(0, 3.0f * i, 100 + 10 * i)});
        device.Post(FingerMove{1, placeOf(1, 3.0f * i, 100 + 10 * i)});
        game.RunFrame();
    }

    EXPECT_NEAR(degrees, 30, 0.01);
    EXPECT_NEAR(growth, 2, 0.001);
}

TEST(Input, AHeldEscapeIsOneStepBack)
{
    Engine game;
    Input& device = game.Get<Input>();
    int count = 0;
    const Subscription back = device.BackPressed.Subscribe([&] { ++count; });

    device.Post(KeyChange{.Code = Key::Escape, .IsDown = true});
    device.Post(KeyChange{.Code = Key::Escape, .IsDown = true}); // as keyboards repeat a held key
    game.RunFrame();
    // Letting go must not count as a step back either.
    device.Post(KeyChange{.Code = Key::Escape, .IsDown = false});
    game.RunFrame();

    EXPECT_EQ(count, 1);
}
}
}
