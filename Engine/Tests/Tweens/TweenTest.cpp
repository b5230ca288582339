/*
 * Checks tweens, which change a value over time, in an engine whose frames have a fixed length. A
 * typical test starts tweens on Box, runs frames with Advance and compares the values reached.
 * Note and NoteEnd write callbacks and finished waits into Log, so that their order can be
 * compared as well. Further tests join tweens into sequences, where one long frame may pass many
 * events, and check the easing forms by themselves.
 */
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Engine.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tweens/CameraTweens.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/Tweens/TweenSlot.h"

#include <algorithm>
#include <gtest/gtest.h>

using namespace Corvalenta;

namespace
{
using Lines = std::vector<std::string>;

class Tweens : public testing::Test
{
protected:
    explicit Tweens(double frameTime = 0.05) : Game(Options(frameTime)), Box(Node::Create("Box")) {}

    static EngineOptions Options(double frameTime)
    {
        EngineOptions options;
        options.Clock.FrameTime = frameTime;
        return options;
    }
    void Advance(double seconds)
    {
        // Unscaled time is used so that the loop also ends at a time scale of 0. The tolerance
        // makes up for the rounding of the added frame times, which could otherwise cost one more
        // frame.
        const double end = Game.GetClock().Now(TimeBase::Unscaled) + seconds - Clock::Tolerance;
        while (Game.GetClock().Now(TimeBase::Unscaled) < end)
        {
            Game.RunFrame();
        }
    }
    // The line is copied into the callback, which runs long after this parameter is gone.
    auto Note(std::string line)
    {
        return [this, line] { Log.push_back(line); };
    }
    // Tween and token are taken by value because the coroutine outlives the call. The body does
    // not name the token; it reaches the task as an argument.
    template <class Awaited>
    Task<> NoteEnd(std::string waiter, Awaited tween, CancellationToken token = {})
    {
        try
        {
            co_await std::move(tween);
            Log.push_back(waiter + " goes on");
        }
        catch (const Cancelled&)
        {
            Log.push_back(waiter + " is cancelled");
            // Passed on, so that the task itself ends as cancelled too.
            throw;
        }
    }

    // Has to stand before Box, whose node is created in this engine.
    Engine Game;
    Node& Box;
    Lines Log;
};

class TweensAtFrameRate : public Tweens, public testing::WithParamInterface<int>
{
protected:
    // The parameter can be read here because the test framework sets it before it builds the
    // fixture.
    TweensAtFrameRate() : Tweens(1.0 / GetParam()) {}
};
}

TEST_P(TweensAtFrameRate, EndInTheFirstFrameThatReachesTheirLength)
{
    constexpr double Seconds = 0.4;
    Game.RunFrame();
    const double begun = Game.GetClock().Now();
    double ended = 0;
    Start(Box,
          [&](CancellationToken) -> Task<>
          {
              co_await Delay(Seconds);
              EXPECT_LT(Box.Position().x, 5) << "A delay of the same length ends earlier in that frame.";
              Log.push_back("delay");
          });
    MoveXTo(Box, 5, Seconds).OnDone([&] { ended = Game.GetClock().Now(); }).OnDone(Note("tween"));
    Advance(1);

    const double frame = 1.0 / GetParam();
    // The whole frames needed for 0.4 s: 6 at 15 frames per second, 12 at 30 and 24 at 60. Without
    // the 1e-6, a quotient slightly above 6 would be rounded up to 7.
    EXPECT_NEAR(ended - begun, std::ceil(Seconds / frame - 1e-6) * frame, 1e-9);
    EXPECT_EQ(Log, (Lines{"delay", "tween"}));
    EXPECT_EQ(Box.Position().x, 5);
}
INSTANTIATE_TEST_SUITE_P(, TweensAtFrameRate, testing::Values(15, 30, 60));

TEST_F(Tweens, CompletingASequenceRunsWhatRemainsInOrderAndKillingItRunsNothing)
{
    for (const bool isCompleted : {true, false})
    {
        SCOPED_TRACE(isCompleted);
        Log.clear();
        Box.SetPosition({});
        Sequence sequence(Box);
        sequence.Append(MoveXTo(Box, 4, 0.25).OnDone(Note("moved")));
        // The calls are inserted out of order but run by their time. The end of the move at 0.25
        // falls between the last two.
        sequence.InsertCall(0.3, Note("0.3")).InsertCall(0.1, Note("0.1")).InsertCall(0.2, Note("0.2"));
        NoteEnd("waiter", sequence).Forget();
        Advance(0.15);
        EXPECT_EQ(Log, Lines{"0.1"});

        const float before = Box.Position().x;
        isCompleted ? sequence.Complete() : sequence.Kill();
        // Everything has run by the time Complete or Kill returns. A kill also lets the waiter go
        // on, without an exception, but calls nothing that was still due.
        EXPECT_EQ(Log, isCompleted ? (Lines{"0.1", "0.2", "moved", "0.3", "waiter goes on"})
                                   : (Lines{"0.1", "waiter goes on"}));
        EXPECT_EQ(Box.Position().x, isCompleted ? 4 : before);
        // Later frames must add nothing to this, neither a second call nor a second wake-up.
        const Lines atOnce = Log;
        Advance(0.5);
        EXPECT_EQ(Log, atOnce);
    }
}

TEST_F(Tweens, DestroyingTheTargetInItsOwnCallbackEndsEverythingButTheWaiters)
{
    int writes = 0;
    // The length is a single frame, so Box is destroyed in the very frame in which "done" would be
    // due.
    const Tween tween = TweenValue<float>(
                            Box, [] { return 0.0f; }, [&](float) { ++writes; }, 1, 0.05)
                            .OnUpdate([this] { Destroy(Box); })
                            .OnDone(Note("done"));
    NoteEnd("waiter", tween).Forget();
    Start(Box,
          [&](CancellationToken) -> Task<>
          {
              co_await tween;
              Log.push_back("a flow of the destroyed node goes on");
          });
    Advance(0.5);
    EXPECT_EQ(writes, 1);
    // The waiter belongs to no node and goes on when the tween ends. The flow was started on Box
    // and ends with it.
    EXPECT_EQ(Log, Lines{"waiter goes on"});
}

TEST_F(Tweens, OfAChildDoNotWakeAFlowOfTheParentThatEndsWithIt)
{
    Node& child = Node::Create("Child", &Box);
    Start(Box,
          [&](CancellationToken) -> Task<>
          {
              // Destroying Box also ends the tween of the child, which would wake this flow if the
              // flow were not ended together with its node.
              co_await ScaleTo(child, 2, 1);
              Log.push_back("a flow of the destroyed node goes on");
          });
    Advance(0.1);
    Destroy(Box);
    Advance(0.1);
    EXPECT_EQ(Log, Lines{});
}

TEST_F(Tweens, ANeedleSwingsThroughZeroAndBack)
{
    Box.SetLocalRotation(FromEuler(0, 0, 90));
    LocalRotateTo(Box, {0, 0, -90}, 1).Eased(Ease::InOutSine).Yoyo();
    // After 0.75 s the sine form has gone 0.854 of the 180 degrees, which leads from 90 to about
    // -63.6. One second after the turn the needle is back at 90.
    const struct
    {
        double Seconds; // since the reading before
        float Degrees;
    } readings[] = {{0.5, 0}, {0.25, -90 * std::sqrt(0.5f)}, {0.25, -90}, {1, 90}};
    for (const auto& reading : readings)
    {
        Advance(reading.Seconds);
        // The angle is brought into the range around 0 first, since 270 degrees name the same
        // place as -90.
        EXPECT_NEAR(DeltaAngle(0, ToEuler(Box.LocalRotation()).z), reading.Degrees, 0.01);
    }
}

TEST_F(Tweens, RunOnTheirOwnClock)
{
    Node& cover = Node::Create("Cover");
    Node& pusher = Node::Create("Pusher");
    ScaleTo(Box, 3, 0.3);
    ScaleTo(cover, 3, 0.3).On(TimeBase::Unscaled);
    double fixedTime = 0;
    int steps = 0;
    MoveXTo(pusher, 1, 0.1)
        .On(TimeBase::Fixed)
        .OnUpdate([&] { ++steps; })
        .OnDone([&] { fixedTime = Game.GetClock().Now(TimeBase::Fixed); });

    Game.GetClock().SetTimeScale(0);
    Advance(0.4);
    EXPECT_EQ(Box.LocalScale().x, 1);
    EXPECT_EQ(cover.LocalScale().x, 3);
    EXPECT_EQ(steps, 0);

    Game.GetClock().SetTimeScale(0.5);
    // At half speed these are 0.35 s of scaled time, enough for the 0.3 s of Box.
    Advance(0.7);
    EXPECT_EQ(Box.LocalScale().x, 3);
    EXPECT_EQ(steps, 5) << "0.1 s in steps of 0.02 s";
    // The fixed clock stood still as well while the scale was 0, so the end is at 0.1 and does not
    // include the wait.
    EXPECT_NEAR(fixedTime, 0.1, 1e-9);
}

TEST_F(Tweens, TheWaitDecidesWhatItsCancellationDoes)
{
    for (const bool isCompleted : {false, true})
    {
        SCOPED_TRACE(isCompleted);
        Log.clear();
        Box.SetPosition({});
        CancellationSource source;
        const Tween tween = MoveXTo(Box, 8, 0.4).Eased(Ease::Linear).OnDone(Note("done"));
        NoteEnd("other", tween).Forget();
        // The choice belongs to this wait and not to the tween: its cancellation either completes
        // the tween or kills it. The other waiter goes on in both cases, because the tween has
        // ended.
        isCompleted ? NoteEnd("waiter", tween.CompletedOnCancel(), source.Token()).Forget()
                    : NoteEnd("waiter", tween, source.Token()).Forget();
        Advance(0.1);
        source.Cancel();
        EXPECT_EQ(Log, isCompleted ? (Lines{"done", "other goes on", "waiter is cancelled"})
                                   : (Lines{"other goes on", "waiter is cancelled"}));
        // The tween covers 8 units in 0.4 s, so a kill after 0.1 s leaves Box at 2.
        EXPECT_FLOAT_EQ(Box.Position().x, isCompleted ? 8 : 2);
    }
}

TEST_F(Tweens, ChangeTheFieldOfViewAndNothingElseOfALens)
{
    auto& camera = Box.Add<VirtualCamera>();
    // Near gets a value of its own, so that a tween that wrote a new lens instead of changing one
    // field would show.
    CameraLens lens{.FieldOfView = 60, .Near = 2};
    camera.SetLens(lens);
    FieldOfViewTo(camera, 30, 0.1);
    Advance(0.1);
    lens.FieldOfView = 30;
    EXPECT_EQ(camera.Lens(), lens);
}

TEST_F(Tweens, ReadTheirStartWhenTheyBeginUnlessItIsGiven)
{
    MoveXTo(Box, 10, 0.2).Eased(Ease::Linear).Delayed(0.2);
    ScaleTo(Box, 3, 0.2).From(2).Eased(Ease::Linear).Delayed(0.2);
    // A start given by From is written at once, even though the tween itself is delayed.
    EXPECT_EQ(Box.LocalScale().x, 2);

    Advance(0.1);
    // Set during the delay, so the move has to read 6 as its start when it begins at 0.2 s.
    Box.SetPosition({6, 0, 0});
    Advance(0.2);
    EXPECT_FLOAT_EQ(Box.Position().x, 8) << "half-way from 6 to 10";
    EXPECT_FLOAT_EQ(Box.LocalScale().x, 2.5f);
}

TEST_F(Tweens, ASlotHoldsOneTweenAndEndsItWithItsHolder)
{
    struct Holder
    {
        float Value = 0;
        // Has to stand after Value: members are destroyed in reverse order, so the slot ends its
        // tween while the value it writes to still exists.
        TweenSlot Slot;
    };
    auto holder = std::make_unique<Holder>();
    holder->Slot.Change(Box, holder->Value, 100, 0.2).OnDone(Note("first"));
    Advance(0.1);
    NoteEnd("waiter", holder->Slot.Get()).Forget();

    // Replacing the tween kills it: "first" is not called, but the waiter goes on before Change
    // returns.
    holder->Slot.Change(Box, holder->Value, 0, 0.2).OnDone(Note("second"));
    EXPECT_EQ(Log, Lines{"waiter goes on"});
    Advance(0.2);
    EXPECT_EQ(Log, (Lines{"waiter goes on", "second"}));
    EXPECT_EQ(holder->Value, 0);

    holder->Slot.Change(Box, holder->Value, 100, 0.2);
    holder.reset();
    Advance(0.1); // the address sanitizer watches
    EXPECT_EQ(RunningTweenCount(), 0);
}

TEST_F(Tweens, OfATargetAreKilledOrCompletedTogether)
{
    Node& other = Node::Create("Other");
    for (Node* node : {&Box, &other})
    {
        MoveXTo(*node, 1, 1).OnDone(Note(node->Name() + " moved"));
        // Repeats without end, so it has no last pass to complete. CompleteTweens ends it all the
        // same, but without its callback.
        RotateBy(*node, {0, 360, 0}, 1).Repeated().OnDone(Note("never"));
        ScaleTo(*node, 2, 1).OnDone(Note(node->Name() + " scaled"));
    }
    CompleteTweens(Box);
    EXPECT_EQ(Log, (Lines{"Box moved", "Box scaled"}));
    KillTweens(other);
    // Counts the tweens of both nodes, so the endless turn of Box must be gone too.
    EXPECT_EQ(RunningTweenCount(), 0);
    EXPECT_EQ(other.LocalScale().x, 1);
}

TEST_F(Tweens, GoOnWhereTheyWerePaused)
{
    auto tween = MoveTo(Box, {10, 0, 0}, 1).Eased(Ease::Linear);
    Advance(0.5);
    tween.Pause();
    // Twice the length of the tween, which would be over long ago if the pause did not hold.
    Advance(2);
    EXPECT_FLOAT_EQ(Box.Position().x, 5);
    tween.Resume();
    Advance(0.1);
    EXPECT_FLOAT_EQ(Box.Position().x, 6);
}

TEST_F(Tweens, CallbacksMayChangeAnythingAndAnErrorStopsNobody)
{
    Node& other = Node::Create("Other");
    const Tween killed = ScaleTo(other, 2, 0.1).OnDone(Note("never"));
    int errors = 0;
    const Subscription subscription =
        Game.Logged.Subscribe([&](const LogEntry& entry) { errors += entry.Severity == LogSeverity::Error; });
    MoveXTo(Box, 1, 0.05)
        .OnDone([] { throw std::runtime_error("a faulty callback"); })
        .OnDone(
            [&]
            {
                // A copy stands for the same tween, so this ends the one that would otherwise
                // finish at 0.1 s.
                Tween(killed).Kill();
                for (int i = 0; i < 100; ++i)
                {
                    // Starts a hundred tweens while the running ones are being updated, so their
                    // list may grow in the middle of the pass. None may be lost, down to the last.
                    ScaleTo(Box, 1, 0).OnDone([&, i] { i == 99 ? Log.push_back("the last of many") : void(); });
                }
            });
    Advance(0.3);
    // The thrown error is logged once and does not keep the second callback of the same tween from
    // running.
    EXPECT_EQ(errors, 1);
    EXPECT_EQ(Log, Lines{"the last of many"});
}

// One frame may span many events; money hangs on their order and number.
TEST(TweenSequences, KeepTheOrderOfTimeWithinOneLongFrame)
{
    EngineOptions options;
    options.Clock.FrameTime = 0.33; // a little more than three passes
    Engine game(options);
    Node& box = Node::Create("Box");
    std::string log;
    // The notes are due in alphabetical order.
    const auto note = [&](char letter) { return [&log, letter] { log += letter; }; };

    Sequence inner(box);
    inner.AppendInterval(0.02).AppendCall(note('b')).AppendInterval(0.04).AppendCall(note('d'));
    Sequence sequence(box);
    sequence.Append(MoveXTo(box, 1, 0.1).OnDone(note('e')));
    // The inner calls move by 0.01, so one pass has a at 0, b at 0.03, c at 0.04, d at 0.07 and e
    // at 0.1. Three passes take 0.3 of the 0.33 s.
    sequence.Insert(0.01, inner).InsertCall(0.04, note('c')).InsertCall(0, note('a'));
    sequence.Repeated(3).OnDone(note('!'));
    game.RunFrame();
    EXPECT_EQ(log, "abcdeabcdeabcde!");
}

TEST_F(Tweens, ASequencePlaysItsPartsOneAfterTheOtherAndStartsOver)
{
    Sequence sequence(Box);
    sequence.Append(MoveXTo(Box, 1, 0.2).Eased(Ease::Linear)).AppendInterval(0.1);
    // Join starts the scaling together with the second move, at 0.3 s into the pass.
    sequence.Append(MoveXTo(Box, 3, 0.2).Eased(Ease::Linear)).Join(ScaleTo(Box, 5, 0.1).Eased(Ease::Linear));
    sequence.Repeated(2);
    // A pass lasts 0.5 s. At that moment the second pass has already begun and shows its start, 0
    // and 1, whereas the end of the last pass stays at 3 and 5.
    const struct
    {
        float X, Scale; // every 0.1 s
    } expected[] = {{0.5f, 1}, {1, 1}, {1, 1}, {2, 5}, {0, 1}, {0.5f, 1}, {1, 1}, {1, 1}, {2, 5}, {3, 5}, {3, 5}};
    for (const auto& step : expected)
    {
        Advance(0.1);
        EXPECT_FLOAT_EQ(Box.Position().x, step.X);
        EXPECT_FLOAT_EQ(Box.LocalScale().x, step.Scale);
    }
    EXPECT_FALSE(sequence.IsActive());
}

TEST_P(TweensAtFrameRate, ARepeatedSequenceCallsBackInEachPassForAPartWithoutLength)
{
    Sequence sequence(Box);
    // A part of length 0 begins and ends at the same moment, so it could easily be skipped or run
    // twice when a pass starts over inside a frame.
    sequence.Append(ScaleTo(Box, 2, 0).OnDone(Note("pass"))).AppendInterval(0.2).Repeated(3);
    Advance(1);
    EXPECT_EQ(Log, Lines(3, "pass"));
}

TEST_F(Tweens, ASequencePlayedBackMeetsTheSameMomentsInReverse)
{
    Sequence sequence(Box);
    sequence.Append(MoveXTo(Box, 1, 0.1).Eased(Ease::Linear)).AppendCall(Note("middle"));
    sequence.Append(MoveXTo(Box, 3, 0.2).Eased(Ease::Linear)).AppendCall(Note("end"));
    sequence.Yoyo(2).OnDone(Note("done"));
    for (const float x : {1, 2, 3, 2, 1, 0})
    {
        Advance(0.1);
        EXPECT_NEAR(Box.Position().x, x, 1e-5);
    }
    // "end" lies on the turning point and is met once on the way there and once on the way back.
    EXPECT_EQ(Log, (Lines{"middle", "end", "end", "middle", "done"}));
}

TEST_F(Tweens, JumpsPunchesAndShakesFitTheirStrengthAndComeToRest)
{
    float highest = 0;
    JumpTo(Box, {4, 1, 0}, 2, 1).Eased(Ease::Linear).OnUpdate([&] { highest = std::max(highest, Box.Position().y); });
    float widest = 0;
    float narrowest = 1;
    PunchScale(Box, Vector3{0.5f}, 1, /*vibration=*/1, /*elasticity=*/0.2f)
        .Eased(Ease::Linear)
        .OnUpdate(
            [&]
            {
                widest = std::max(widest, Box.LocalScale().x);
                narrowest = std::min(narrowest, Box.LocalScale().x);
            });
    Node& other = Node::Create("Other");
    float farthest = 0;
    ShakeRotation(other, {0, 30, 0}, 1)
        .OnUpdate([&] { farthest = std::max(farthest, Angle(other.Rotation(), Quaternion{})); });

    Advance(1);
    // With t for the time, the height is t + 8t(1 - t), which is largest at t = 9/16 with 81/32,
    // about 2.53.
    EXPECT_NEAR(highest, 2.53, 0.02) << "2 above the straight way, which rises by 1";
    EXPECT_EQ(Box.Position(), Vector3(4, 1, 0));
    EXPECT_NEAR(widest, 1.5, 0.02);
    // An elasticity of 0.2 lets the punch of 0.5 swing back by up to 0.1, so the scale does not
    // fall below 0.9.
    EXPECT_TRUE(narrowest < 0.99f && narrowest > 0.9f) << narrowest;
    EXPECT_NEAR(Box.LocalScale().x, 1, 1e-6);
    // A shake has no fixed course, so only a range is tested: it must be noticeable and stay
    // within its strength of 30 degrees.
    EXPECT_TRUE(farthest > 10 && farthest <= 30.01f) << farthest;
    EXPECT_LT(Angle(other.Rotation(), Quaternion{}), 0.1f);
}

TEST_F(Tweens, MoveThroughAllPointsAtAnEvenPace)
{
    const std::vector<Vector3> points{{2, 0, 0}, {2, 0, 2}, {0, 0, 2}};
    // Starts above any distance that can occur on this way, so the first frame replaces it.
    std::vector<float> nearest(points.size(), 10);
    MoveAlong(Box, points, 3).Eased(Ease::Linear);
    Vector3 before = Box.Position();
    for (int i = 0; i < 60; ++i)
    {
        Game.RunFrame();
        EXPECT_NEAR(glm::distance(before, Box.Position()), 0.103, 0.002)
            << "a sixtieth of 6 units, which the bends make longer";
        before = Box.Position();
        for (std::size_t k = 0; k < points.size(); ++k)
        {
            nearest[k] = std::min(nearest[k], glm::distance(before, points[k]));
        }
    }
    // A point may fall between two frames, so the nearest distance can be about half a step of
    // 0.103.
    EXPECT_LT(std::ranges::max(nearest), 0.06);
    EXPECT_EQ(Box.Position(), points.back());
}

TEST(Easing, EndsExactlyAndGoesWhereItsNameSays)
{
    // The Back forms leave the range from 0 to 1: InBack first goes backwards, and OutBack passes
    // its goal before it settles.
    const struct
    {
        Ease Form;
        float Quarter, Half; // the way after a quarter and after half of the time
    } cases[] = {
        {Ease::Linear, 0.25f, 0.5f},       {Ease::InQuad, 0.0625f, 0.25f},      {Ease::OutQuad, 0.4375f, 0.75f},
        {Ease::InOutQuad, 0.125f, 0.5f},   {Ease::OutSine, 0.3827f, 0.7071f},   {Ease::InQuint, 0.001f, 0.0313f},
        {Ease::OutCirc, 0.6614f, 0.866f},  {Ease::InBack, -0.0641f, -0.0877f},  {Ease::OutBack, 0.8174f, 1.0877f},
        {Ease::InOutBack, -0.0997f, 0.5f}, {Ease::OutBounce, 0.4727f, 0.7656f},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(static_cast<int>(c.Form));
        const Easing easing(c.Form);
        // Both ends are compared exactly, as a rounding error here would leave a tween beside its
        // target.
        EXPECT_EQ(easing(0), 0);
        EXPECT_NEAR(easing(0.25f), c.Quarter, 1e-4);
        EXPECT_NEAR(easing(0.5f), c.Half, 1e-4);
        EXPECT_EQ(easing(1), 1);
    }
    // A curve of one's own is used as it stands: it ends at 4, so its half-way value is 2 and not
    // 0.5.
    EXPECT_FLOAT_EQ(Easing(Curve({{0, 0}, {1, 4}}))(0.5f), 2);
}
