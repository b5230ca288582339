/*
 * Checks the timing of clip events, state changes and waits, and what clips write to nodes and
 * component fields. ClipCursor is tested alone with given steps; the other tests go through an
 * Engine whose clock moves in fixed frames. The fixture parses a table from JSON, adds an animator
 * to `Model` and writes the clip events it meets to `Log`. A test sets values, triggers or the
 * clock, calls `Advance`, and then compares states, fields or `Log`.
 */
#include "Engine/Animation/Animator.h"
#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Content/Loading.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Json/Records.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Testing/TemporaryFolder.h"
#include "Engine/Tweens/NodeTweens.h"

#include <deque>
#include <fstream>
#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
using Lines = std::vector<std::string>;

template <class T>
T Read(std::string_view json)
{
    return FromJson<T>(Json::Parse(json));
}

class Animators : public testing::Test
{
protected:
    static constexpr double FrameTime = 0.05; // seconds

    Animators() : Game({.Clock = {.FrameTime = FrameTime}}), Model(Node::Create("Model")) {}

    // Adds an animator that notes its clip events.
    Animator& AddAnimator(std::string_view table)
    {
        auto& animator = Model.Add<Animator>();
        animator.SetTable(_tables.emplace_back(Read<AnimatorTable>(table)));
        animator.ClipEventMet.Subscribe(&animator, [this](const ClipEvent& event) { Log.push_back(event.Name); });
        return animator;
    }
    void Advance(double seconds)
    {
        // The unscaled clock is used because the scaled one stands still at time scale 0, and the
        // loop would not end. The tolerance keeps rounding from adding a frame: 0.15 seconds are
        // three frames of 0.05. A part of a frame is run as a whole one.
        const double end = Game.GetClock().Now(TimeBase::Unscaled) + seconds - Clock::Tolerance;
        while (Game.GetClock().Now(TimeBase::Unscaled) < end)
        {
            Game.RunFrame();
        }
    }

    static constexpr std::string_view Popup = R"({
        "states": [ { "name": "Idle", "length": 9 }, { "name": "Open", "length": 0.5 } ],
        "anyState": [ { "to": "Open", "when": ["Open"] } ] })";

    // Stands before `Game`, so the tables are destroyed after the engine and its animators. A
    // deque leaves its elements in place when it grows at the end, so the table of an earlier
    // animator does not move when another is added.
    std::deque<AnimatorTable> _tables;
    Engine Game;
    Node& Model;
    Lines Log;
};
}

TEST(ClipCursor, MeetsEveryEventOncePerPassForwardsAndBackwards)
{
    AnimationClip clip{.Length = 1, .IsLooping = true, .Tracks = {}, .Events = {{0.5f, "b"}, {0, "a"}, {1, "c"}}};
    // The names of the events that are met, with a "|" after each step.
    const auto play = [&](double start, std::vector<double> steps)
    {
        ClipCursor cursor;
        cursor.Restart(start);
        std::string met;
        for (const double step : steps)
        {
            for (const ClipEvent* event : cursor.Advance(clip, step))
            {
                met += event->Name;
            }
            met += '|';
        }
        return met;
    };

    // The first step has no length but meets "a" at its start. The fourth ends at 1, which is also
    // 0 of the next pass, so "c" and "a" come together; the step of 3 then makes three passes of
    // "b", "c", "a".
    EXPECT_EQ(play(0, {0, 0.5, 0.4, 0.1, 3}), "a|b||ca|bcabcabca|");
    EXPECT_EQ(play(0.5, {0.1, 0.1}), "b||");
    // The sign of a step without length tells the direction.
    EXPECT_EQ(play(1, {-0.0, -0.5, -0.5, -2}), "c|b|ac|bacbac|");
    // "b" is met on the way to 0.5 and not on the way back to 0.3, but again when the last step
    // goes from 0.3 to 0.7.
    EXPECT_EQ(play(0, {0.5, -0.2, 0.4}), "ab||b|") << "turning round at an event does not meet it again";

    clip.IsLooping = false;
    // The step of 5 stops at the end, 1. If the cursor ran on to 5.7, the last two steps would
    // bring it back only to 1.5 and miss "b" and "a".
    EXPECT_EQ(play(0, {0.7, 5, 1, -0.2, -5}), "ab|c|||ba|");
}

TEST_F(Animators, TellOfEveryEventOfAFastClip)
{
    // One frame plays 5/15, a third of a second, of the clip, and 60 frames are run. The attacks
    // lie at 0.4, 1.2 and so on up to 19.6, which makes 25.
    Game.GetClock().SetFrameTime(1.0 / 15);
    auto& animator = AddAnimator(R"({ "states": [ { "name": "Chop", "length": 0.8, "isLooping": true,
        "events": [ { "time": 0.4, "name": "Attack" } ] } ] })");
    animator.SetSpeed(5);
    Advance(4);
    EXPECT_EQ(Log, Lines(25, "Attack")) << "one in each 0.8 s of the 20 s that were played";
}

TEST_F(Animators, AWaitForAStateLastsItsLengthOnTheAnimatorsClock)
{
    Game.GetClock().SetTimeScale(0);
    Advance(0.05);
    for (const TimeBase timeBase : {TimeBase::Unscaled, TimeBase::Scaled})
    {
        auto& animator = AddAnimator(Popup);
        animator.SetTimeBase(timeBase);
        const double begun = Game.GetClock().Now(TimeBase::Unscaled);
        double ended = 0;
        // Tweens come after animators: the change of state happens in the next frame only.
        ScaleTo(Model, 1, 0)
            .On(TimeBase::Unscaled)
            .OnDone(
                [&]
                {
                    animator.SetTrigger("Open");
                    // The wait begins while the state is still "Idle" with its length of 9, so it
                    // has to cover the pending change and then the 0.5 seconds of "Open".
                    Start(animator,
                          [&](CancellationToken) -> Task<>
                          {
                              co_await animator.AwaitState();
                              ended = Game.GetClock().Now(TimeBase::Unscaled);
                          });
                });
        Advance(1);
        // A trigger takes effect on a standing clock too; only the time within the state does not
        // pass.
        EXPECT_EQ(animator.State(), "Open");
        // One until the tween ends, and one in which the trigger takes effect.
        constexpr double TwoFrames = 2 * FrameTime;
        EXPECT_NEAR(ended, timeBase == TimeBase::Unscaled ? begun + TwoFrames + 0.5 : 0, 1e-9);
    }
}

TEST_F(Animators, ChangeStatesByValuesTriggersAndAtTheEnd)
{
    auto& animator = AddAnimator(R"({
        "states": [
            { "name": "Idle", "length": 0.2, "transitions": [ { "to": "Run", "when": ["Speed > 0.5", "!Tired"] } ] },
            { "name": "Run", "length": 0.2, "transitions": [ { "to": "Idle", "when": ["Speed < 0.1"], "atEnd": true } ] },
            { "name": "Jump", "length": 0.1, "events": [ { "name": "Up" } ], "transitions": [ { "to": "Land" } ] },
            { "name": "Land", "length": 0.1, "transitions": [ { "to": "Idle" } ] } ],
        "anyState": [ { "to": "Jump", "when": ["Jump", "Ground == 1"] } ] })");
    const auto expect = [&](double seconds, const char* state)
    {
        Advance(seconds);
        EXPECT_EQ(animator.State(), state);
    };

    animator.SetTrigger("Jump");
    expect(0.05, "Idle"); // not on the ground: the trigger stays set
    animator.SetNumber("Speed", 1);
    expect(0.05, "Run");
    // "Run" was entered in the frame before, so its 0.2 seconds need four more frames: three that
    // stay and one that leaves.
    animator.SetNumber("Speed", 0);
    expect(0.15, "Run"); // the clip has not ended yet
    expect(0.05, "Idle");

    // The trigger from the beginning is still set, so `Ground` alone now completes the condition.
    animator.SetInteger("Ground", 1);
    expect(0.05, "Jump");
    EXPECT_EQ(Log, Lines{"Up"});
    expect(0.1, "Land");
    Game.GetClock().SetFrameTime(0.3);
    expect(0.3, "Idle");
    // The transition to "Jump" has used up the trigger.
    EXPECT_EQ(animator.GetValue("Jump"), 0);
}

TEST_F(Animators, LogAnUnknownNameOnce)
{
    int warnings = 0;
    const Subscription subscription = Game.Logged.Subscribe([&] { ++warnings; });
    auto& animator = AddAnimator(Popup);
    for (int i = 0; i < 3; ++i)
    {
        animator.SetTrigger("Open");
        animator.SetTrigger("open");
        animator.Play("Nowhere");
    }
    // Names are case-sensitive, so "open" is not the trigger "Open". The count covers every log
    // entry, so a second report of either name in a later round would show.
    EXPECT_EQ(warnings, 2) << "one for 'open' and one for 'Nowhere'";
}

namespace
{
// A component with fields that a clip can animate and a handler that hears the clip's events
// without subscribing. COMPONENT names the fields; tracks address them without the underscore, as
// "Lamp.brightness".
class Lamp final : public Component, public IClipEventHandler
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnClipEvent(const ClipEvent& event) override { Heard.push_back(event.Name); }

    float _brightness = 0;
    Color _color;
    Lines Heard;
};
COMPONENT(Lamp, Component, _brightness, _color)
}

TEST_F(Animators, ClipsChangeNodesAndFieldsAndTellComponents)
{
    auto& lamp = Model.Add<Lamp>();
    Node& arm = Node::Create("Arm", &Model);
    Node& hand = Node::Create("Hand", &arm);
    arm.SetLocalRotation(FromEuler(10, 0, 0));
    auto& player = Model.Add<ClipPlayer>();
    const auto wave = Read<AnimationClip>(R"({ "length": 1,
        "tracks": [
            { "path": "Arm", "property": "PositionX", "values": [[0, 1], [1, 3]] },
            { "path": "Arm", "property": "RotationY", "values": [[0, 0], [1, 200]] },
            { "path": "Arm", "property": "RotationZ", "values": [[0, 0], [1, 40]] },
            { "path": "Arm/Hand", "property": "Active", "values": [[0, 1, null, "hold"], [0.5, 0]] },
            { "path": "Tail", "property": "PositionX", "values": [[0, 1]] },
            { "property": "Scale", "values": [[0, 1], [1, 2]] },
            { "property": "Lamp.brightness", "values": [[0, 0], [1, 8]] },
            { "property": "Lamp.color", "colors": [ { "time": 0, "value": "#000000" }, { "time": 1, "value": "#FF0000" } ] } ],
        "events": [ { "time": 0.25, "name": "Click" } ] })");

    player.Play(wave);
    Advance(0.5);
    EXPECT_FLOAT_EQ(arm.LocalPosition().x, 2);
    // The clip has no track for X, so the 10 degrees set by code remain. Y is blended as a number,
    // from 0 to 200, and not along the shorter way round, which would give -80.
    EXPECT_LT(Angle(arm.LocalRotation(), FromEuler(10, 100, 20)), 0.01f);
    EXPECT_FALSE(hand.IsActive());
    EXPECT_FLOAT_EQ(Model.LocalScale().y, 1.5f);
    EXPECT_FLOAT_EQ(lamp._brightness, 4);
    EXPECT_EQ(lamp._color.ToString(), "#800000");
    EXPECT_EQ(lamp.Heard, Lines{"Click"});

    Advance(0.5);
    EXPECT_FALSE(player.IsPlaying());
    // `Sample` sets the pose of one moment, here 1 + 2 * 0.25 = 1.5 for the arm, without starting
    // the clip or telling of "Click", which lies at that very time.
    player.Sample(wave, 0.25f);
    Advance(1);
    EXPECT_FLOAT_EQ(arm.LocalPosition().x, 1.5f);
    EXPECT_TRUE(hand.IsActive());
    EXPECT_EQ(lamp.Heard, Lines{"Click"});

    // A negative speed begins at the end: 0.25 seconds at -2 lead from 1 back to 0.5, where the
    // arm is at 2.
    player.SetSpeed(-2);
    player.Play(wave);
    Advance(0.25);
    EXPECT_FLOAT_EQ(arm.LocalPosition().x, 2);
}

TEST_F(Animators, KeepTheirValuesWithANewModel)
{
    auto& animator = AddAnimator(R"({ "states": [ { "name": "Nod", "isLooping": true,
        "tracks": [ { "path": "Head", "property": "PositionY", "values": [[0, 0], [1, 10]] } ] } ],
        "parameters": ["Mood"] })");
    animator.SetNumber("Mood", 3);
    // The head is created after the table was set, so the animator does not move it until
    // `Rebind`.
    Node& head = Node::Create("Head", &Model);
    Advance(0.2);
    EXPECT_EQ(head.LocalPosition().y, 0);
    animator.Rebind();
    Advance(0.2);
    // This is 0.4 seconds times 10: the state's time ran on, while a restart would give 2.
    EXPECT_FLOAT_EQ(head.LocalPosition().y, 4);
    EXPECT_EQ(animator.GetValue("Mood"), 3);
}

TEST_F(Animators, AnEventThatEndsTheClipIsTheLastOne)
{
    auto& animator = AddAnimator(R"({ "states": [ { "name": "Fight", "events": [
        { "time": 0.3, "name": "Third" }, { "time": 0.1, "name": "First" }, { "time": 0.2, "name": "Second" } ] } ] })");
    animator.ClipEventMet.Subscribe(&animator,
                                    [&](const ClipEvent& event)
                                    {
                                        if (event.Name == "Second")
                                        {
                                            Destroy(Model);
                                        }
                                    });
    // One frame of 0.33 seconds spans all three events. They are met by time, not as listed, and
    // "Third" must not follow once "Second" has destroyed the model.
    Game.GetClock().SetFrameTime(0.33);
    Game.RunFrame();
    EXPECT_EQ(Log, (Lines{"First", "Second"}));
}

TEST_F(Animators, ATrapWrittenInJsonReachesAStandingPlayer)
{
    const TemporaryFolder folder;
    std::ofstream(folder.Path() / "Trap.json") << R"([
        { "key": "Swing", "AnimationClip": { "isLooping": true,
            "tracks": [ { "path": "Blade", "property": "PositionX", "values": [[0, -5], [1, 5]] } ] } },
        { "key": "TrapTable", "AnimatorTable": { "states": [ { "name": "Swing", "clip": "Swing" } ] } },
        { "key": "Trap", "template": { "Animator": { "table": "TrapTable", "speed": 2 },
            "ClipPlayer": { "clips": { "Back": "Swing" }, "default": "Back", "speed": -4 },
            "children": [ { "name": "Blade", "position": [-5, 0, 0], "SphereCollider": { "isTrigger": true } } ] } }
    ])";
    Game.Get<Assets>().AddFolder({folder.Path(), {"Engine"}});

    // A kinematic body is not moved by forces, so the player stays put and the blade has to come
    // to it.
    Model.Add<Body>().SetKinematic(true);
    Model.Add<SphereCollider>().Contacts().Enter.Subscribe(&Model, [this](const Collider* other)
                                                           { Log.push_back(other->GetNode().Name()); });
    Start(Model,
          [](CancellationToken) -> Task<>
          {
              const auto& trap = co_await InstantiateAsync<Animator>("Trap");
              // The clip ends with its last key at 1 second: at speed 2 it lasts 0.5, and at -4 it
              // lasts 0.25, a positive length.
              EXPECT_EQ(trap.StateLength(), 0.5);
              EXPECT_EQ(trap.Get<ClipPlayer>()->Length(), 0.25);
          });
    Advance(1.05);
    EXPECT_EQ(Log, (Lines{"Blade", "Blade"})) << "the blade swings through the player every half second";
}
}
