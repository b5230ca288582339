/*
 * Runs coroutine tasks on a real engine and checks when flows start and resume, how cancellation
 * unwinds them, and how races, joint waits, scopes, completions and shared tasks hand on their
 * results. A task runs inside the call that creates it until its first unfinished wait, so the
 * tests look at the state before as well as after a known number of frames. Many flows report by
 * adding words to a log, and the order of those words is the thing compared. Flows hold references
 * to locals of the test, which must live as long as the flow does.
 */
#include "Engine/Engine.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Beat.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/TaskScope.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

namespace
{
class Tasks : public testing::Test
{
protected:
    Tasks()
        : _errors(Game.Logged.Subscribe(
              [this](const LogEntry& entry)
              {
                  if (entry.Severity == LogSeverity::Error)
                  {
                      Errors.push_back(entry.Text);
                  }
              }))
    {
    }
    void RunFrames(int count)
    {
        for (int i = 0; i < count; ++i)
        {
            Game.RunFrame();
        }
    }

    std::vector<std::string> Errors;
    Engine Game;
    std::vector<std::string> Log;

private:
    // Members are built in the order of their declaration, so this one subscribes when the error
    // list and the engine exist. Being last, it is also released first, before the engine it
    // listens to and the list it fills.
    Subscription _errors;
};

struct ScopeGuard
{
    // Writes when the scope is left, by a normal end or by an exception, so the place of the name
    // in the log tells when a coroutine let go of its locals.
    ~ScopeGuard() { Log.push_back(Name); }
    std::vector<std::string>& Log;
    std::string Name;
};

// Counts frames until the task ends.
int FramesUntilDone(Engine& engine, const Task<>& task)
{
    int frames = 0;
    // The limit turns a task that never ends into a wrong count of 1000 instead of a test that
    // hangs.
    while (!task.IsDone() && frames < 1000)
    {
        engine.RunFrame();
        ++frames;
    }
    return frames;
}

Task<> DelayTimes(double seconds, int count)
{
    for (int i = 0; i < count; ++i)
    {
        co_await Delay(seconds);
    }
}
}

TEST_F(Tasks, RunAtOnceUpToTheFirstWait)
{
    bool isSet = false;
    // The lambda captures nothing, because a coroutine refers to its closure without keeping it
    // alive. The flag comes in as a parameter, which the coroutine's frame holds across the wait.
    const auto run = [](bool& flag) -> Task<>
    {
        flag = true;
        co_await NextFrame();
        flag = false;
    };
    Task<> task = run(isSet);
    EXPECT_TRUE(isSet);
    Game.RunFrame();
    EXPECT_FALSE(isSet);
    EXPECT_TRUE(task.IsDone());
}

TEST_F(Tasks, DelaysAreNeverEarlyAndCostAFrame)
{
    // A delay of 0.2 s is 12 frames. Ten delays of 0.005 s add up to only three frames of time,
    // but each one waits for a frame of its own, which makes 10. Zero and negative times do not
    // suspend at all.
    const struct
    {
        double Seconds;
        int Count;
        int Frames; // of 1/60 s, for all delays together
    } cases[] = {{0.2, 1, 12}, {0.005, 10, 10}, {0, 5, 0}, {-1, 1, 0}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Seconds);
        EXPECT_EQ(FramesUntilDone(Game, DelayTimes(c.Seconds, c.Count)), c.Frames);
    }
}

TEST_F(Tasks, BeatsComeAsOftenAsTheirTimeHasPassedAtAnyFrameRate)
{
    int beats = 0;
    const auto count = [](int& beats, CancellationToken) -> Task<>
    {
        // The loop has no end of its own; cancelling the source stops it. At 0.0171 s a frame,
        // beats fall due between frames, and the lateness of one must not be added to the next, or
        // the count would fall behind.
        for (Beat beat;; ++beats)
        {
            co_await beat.Next(0.1);
        }
    };
    CancellationSource source;
    count(beats, source.Token()).Forget();
    for (const double frameTime : {1.0 / 60, 0.0171, 0.04, 0.3})
    {
        SCOPED_TRACE(frameTime);
        Game.GetClock().SetFrameTime(frameTime);
        for (int frame = 0; frame < 100; ++frame)
        {
            Game.RunFrame();
        }
        // Time and beats both add up over the four rates. The 100 frames of 0.3 s alone bring 30 s
        // and so 300 beats, three to a frame. The tolerance keeps a sum that rounding left just
        // below a multiple of 0.1 from being cut to one beat less.
        EXPECT_EQ(beats, static_cast<int>((Game.GetClock().Now() + Clock::Tolerance) / 0.1));
    }
    source.Cancel();
    Game.RunFrame();
}

TEST_F(Tasks, ADelayOfZeroDoesNotLookAtTheToken)
{
    CancellationSource source;
    source.Cancel();
    // The token has no name and is not handed to the delay, yet it governs it: a task takes the
    // token from its coroutine's parameters.
    const auto run = [](double seconds, CancellationToken) -> Task<> { co_await Delay(seconds); };
    Task<> none = run(0, source.Token());
    EXPECT_TRUE(none.IsDone());
    Task<> some = run(1, source.Token());
    EXPECT_TRUE(some.IsDone());
    // The cancellation does not leave the call that starts the task. It is kept in the promise and
    // comes out only when asked for.
    EXPECT_THROW(some.GetPromise()->RethrowError(), Cancelled);
}

TEST_F(Tasks, CancellingUnwindsFromTheInsideOutBeforeItReturns)
{
    struct Flow
    {
        std::vector<std::string>& Log;
        Task<> Inner(CancellationToken)
        {
            ScopeGuard guard{Log, "inner"};
            co_await Forever();
            Log.push_back("never");
        }
        Task<> Middle(CancellationToken token)
        {
            ScopeGuard guard{Log, "middle"};
            co_await Inner(token);
            Log.push_back("never");
        }
        Task<> Outer(CancellationToken token)
        {
            ScopeGuard guard{Log, "outer"};
            co_await Middle(token);
            Log.push_back("never");
        }
    } flow{Log};

    CancellationSource source;
    Task<> task = flow.Outer(source.Token());
    // No frame runs between this call and the checks, so all three coroutines must have unwound by
    // the time it returns. The innermost wait throws first, and the exception then passes through
    // the awaiting frames, which gives the order inner, middle, outer.
    source.Cancel();
    EXPECT_EQ(Log, (std::vector<std::string>{"inner", "middle", "outer"}));
    EXPECT_TRUE(task.IsDone());
    task.Forget();
}

TEST_F(Tasks, ACleanUpThatWaitsGoesOnAfterCancellation)
{
    CancellationSource source;
    const auto run = [](std::vector<std::string>& log, CancellationToken) -> Task<>
    {
        try
        {
            // The first flow is ended by the cancellation, the second then runs for two frames in
            // spite of it. Only after that does the exception reach the handler below, so
            // "unloaded" comes before "cancelled".
            co_await WithCleanup([](CancellationToken) -> Task<> { co_await Forever(); },
                                 [&log](CancellationToken) -> Task<>
                                 {
                                     co_await Frames(2);
                                     log.push_back("unloaded");
                                 });
        }
        catch (const Cancelled&)
        {
            log.push_back("cancelled");
        }
    };
    Task<> task = run(Log, source.Token());
    source.Cancel();
    EXPECT_TRUE(Log.empty());
    RunFrames(2);
    EXPECT_EQ(Log, (std::vector<std::string>{"unloaded", "cancelled"}));
}

namespace
{
Task<> CleanUpForTwoFrames(std::vector<std::string>& log, CancellationToken token)
{
    co_await WithCleanup([](CancellationToken) -> Task<> { co_await Forever(); },
                         [&log](CancellationToken) -> Task<>
                         {
                             co_await Frames(2);
                             log.push_back("cleaned");
                         });
}
}

TEST_F(Tasks, WhoeverIsCancelledWaitsForTheCleanUpOfWhatHeWaitsFor)
{
    using Flow = std::function<Task<>(CancellationToken)>;
    const auto clean = [this](CancellationToken token) { return CleanUpForTwoFrames(Log, token); };
    // The flows are lambdas with captures, so their closures must outlive the coroutines made from
    // them. This array keeps them until the end of the test.
    const struct
    {
        const char* Name;
        bool IsCancelledBefore;
        Flow Run;
    } cases[] = {
        {"a task", false, clean},
        {"a task that starts cancelled", true, clean},
        {"a race", false, [&](CancellationToken) -> Task<> { co_await Race(clean, Forever()); }},
        {"a scope", false,
         [&](CancellationToken) -> Task<>
         {
             TaskScope scope;
             scope.Run(clean);
             co_await scope.Close();
         }},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        const auto run = [](const Flow& flow, std::vector<std::string>& log, CancellationToken token) -> Task<>
        {
            // "released" may only follow "cleaned": the waiter keeps its locals until the flow it
            // awaits has finished cleaning up.
            const ScopeGuard guard{log, "released"};
            co_await flow(token);
            log.push_back("went on");
        };

        CancellationSource source;
        if (c.IsCancelledBefore)
        {
            source.Cancel();
        }
        Task<> task = run(c.Run, Log, source.Token());
        source.Cancel();
        EXPECT_FALSE(task.IsDone());
        RunFrames(2);
        // Takes the log and leaves an empty one for the next case.
        EXPECT_EQ(std::exchange(Log, {}), (std::vector<std::string>{"cleaned", "released"}));
    }
}

TEST_F(Tasks, AFailingCallAtCancellationKeepsNobodyFromHisOwn)
{
    CancellationSource source;
    bool isCalled = false;
    // The calls come in the reverse order of their registration.
    const CancelRegistration last = source.Token().OnCancel([&] { isCalled = true; });
    // Registered last, this call comes first, so its exception strikes before the other call has
    // had its turn. The error is logged once and the round of calls continues.
    const CancelRegistration first = source.Token().OnCancel([] { throw std::runtime_error("broken"); });
    source.Cancel();
    EXPECT_TRUE(isCalled);
    EXPECT_EQ(Errors.size(), 1u);
}

TEST_F(Tasks, AWaitForTheNextFixedStepThatBeginsInOneTakesOne)
{
    const auto wait = [](std::uint64_t& steps) -> Task<>
    {
        const Clock& clock = Engine::Current().GetClock();
        const std::uint64_t begin = clock.FixedStepCount();
        co_await NextFixedStep();
        steps = clock.FixedStepCount() - begin;
    };
    // Both variables are declared before the engine because its phase callback refers to them.
    std::uint64_t steps = 0;
    bool hasBegun = false;
    Engine game;
    game.OnPhase(Phase::FixedUpdates,
                 [&]
                 {
                     // Only the first fixed step starts the wait. It begins inside a step, and
                     // neither that same step may count as the next one (0) nor may one be skipped
                     // (2).
                     if (!std::exchange(hasBegun, true))
                     {
                         wait(steps).Forget();
                     }
                 });
    // Stops after one second of game time, so that a wait that never ends leaves 0 and fails the
    // check.
    while (steps == 0 && game.GetClock().Now() < 1)
    {
        game.RunFrame();
    }
    EXPECT_EQ(steps, 1u);
}

TEST_F(Tasks, ALoopThatNeverWaitsIsNamedAndTheOthersGoOn)
{
    CancellationSource source;
    const auto spin = [](CancellationToken) -> Task<>
    {
        while (true)
        {
            // The condition holds at once, so the wait never suspends and control would never come
            // back to the caller. The engine has to break the loop within the call to `spin`,
            // which is why the error is there before any frame has run.
            co_await WaitUntil([] { return true; });
        }
    };
    spin(source.Token()).Forget();
    int frames = 0;
    const auto count = [](int& counted, CancellationToken) -> Task<>
    {
        while (true)
        {
            co_await NextFrame();
            ++counted;
        }
    };
    count(frames, source.Token()).Forget();

    ASSERT_EQ(Errors.size(), 1u);
    EXPECT_NE(Errors[0].find("operator()"), std::string::npos) << "does not name the lambda: " << Errors[0];
    RunFrames(3);
    EXPECT_EQ(frames, 3);
    source.Cancel();
}

TEST_F(Tasks, TheLosersOfARaceHaveReleasedTheirScopes)
{
    const auto run = [](std::vector<std::string>& log) -> Task<>
    {
        // The result is the position of the winner, counted from 0, so the delay yields 1. It ends
        // after six of the ten frames, and the loser's guard must have written before the race
        // returns.
        const int winner = co_await Race(
            [&log](CancellationToken) -> Task<>
            {
                ScopeGuard guard{log, "released"};
                co_await Forever();
            },
            Delay(0.1));
        log.push_back(std::to_string(winner));
    };
    Task<> task = run(Log);
    RunFrames(10);
    EXPECT_EQ(Log, (std::vector<std::string>{"released", "1"}));
}

TEST_F(Tasks, ARaceOfSidesOfOneTypeYieldsTheWinnersResult)
{
    const auto after = [](int frames, std::string text)
    {
        // Frames and text are captures, so the closure must live as long as its coroutine. The
        // closures are temporaries of the awaiting expression and last until the race is over.
        return [frames, text](CancellationToken) -> Task<std::string>
        {
            co_await Frames(frames);
            co_return text;
        };
    };
    std::string result;
    const auto run = [&](std::string& winner) -> Task<> { winner = co_await Race(after(3, "slow"), after(1, "fast")); };
    Task<> task = run(result);
    RunFrames(2);
    EXPECT_EQ(result, "fast");
}

TEST_F(Tasks, TheFirstFailureEndsAJointWaitAndTheOthersRunOn)
{
    const auto work = [](int frames, bool fails, std::vector<std::string>& log) -> Task<int>
    {
        co_await Frames(frames);
        if (fails)
        {
            throw std::runtime_error("broken");
        }
        log.push_back("done");
        co_return frames;
    };
    constexpr bool withFailure = true;
    constexpr bool withoutFailure = false;
    const auto run = [&](bool fails) -> Task<>
    {
        std::vector<Task<int>> tasks;
        // This one ends after one frame, the other after three. If it fails, the waiter logs
        // "broken" in the first frame and the second task still logs "done" in the third. Without
        // a failure the results stand in the order of the tasks, "1 3".
        tasks.push_back(work(1, fails, Log));
        tasks.push_back(work(3, withoutFailure, Log));
        try
        {
            const std::vector<int> results = co_await WhenAll(std::move(tasks));
            Log.push_back(fmt::format("{} {}", results[0], results[1]));
        }
        catch (const std::runtime_error& error)
        {
            Log.push_back(error.what());
        }
    };

    Task<> good = run(withoutFailure);
    RunFrames(4);
    EXPECT_EQ(Log, (std::vector<std::string>{"done", "done", "1 3"}));

    Log.clear();
    Task<> bad = run(withFailure);
    RunFrames(4);
    EXPECT_EQ(Log, (std::vector<std::string>{"broken", "done"}));
}

TEST_F(Tasks, TasksOfSeveralTypesAreJoinedAndOutliveTheirWaiter)
{
    const auto after = [](auto value) -> Task<decltype(value)>
    {
        co_await NextFrame();
        co_return value;
    };
    const auto run = [&](CancellationToken) -> Task<>
    {
        const auto [number, text] = co_await WhenAll(after(7), after(std::string("seven")));
        Log.push_back(fmt::format("{} {}", text, number));
    };

    CancellationSource source;
    run(source.Token()).Forget();
    // Ends only the waiter. The two tasks it waited for have no token and run on, but their
    // results reach nobody, so the log gets one line, from the second run.
    source.Cancel();
    run({}).Forget();
    RunFrames(1);
    EXPECT_EQ(Log, (std::vector<std::string>{"seven 7"}));
}

TEST_F(Tasks, ACompletionTakesTheFirstAnswerAndServesWaitersAtOnce)
{
    Completion<int> answer;
    int heard = 0;
    const auto listen = [](Completion<int>& source, int& result) -> Task<> { result = co_await source.Wait(); };
    Task<> task = listen(answer, heard);
    // The waiter is resumed inside this call, hence the result is checked without running a frame.
    // A later answer is refused and changes nothing.
    EXPECT_TRUE(answer.SetResult(3));
    EXPECT_EQ(heard, 3);
    EXPECT_FALSE(answer.SetResult(4));

    int heardLate = 0;
    Task<> late = listen(answer, heardLate);
    EXPECT_EQ(heardLate, 3);
}

TEST_F(Tasks, ASharedFlowSurvivesACancelledWaiter)
{
    int starts = 0;
    SharedTask<int> shared(
        [&starts]() -> Task<int>
        {
            // The inner lambda is gone as soon as it has been called, so it captures nothing and
            // gets the counter as a parameter.
            return [](int& count) -> Task<int>
            {
                ++count;
                co_await Frames(2);
                co_return 7;
            }(starts);
        });
    int heard = 0;
    const auto listen = [](SharedTask<int> source, int& result, CancellationToken) -> Task<>
    { result += co_await source.Wait(); };
    CancellationSource first;
    listen(shared, heard, first.Token()).Forget();
    listen(shared, heard, {}).Forget();
    first.Cancel();
    RunFrames(2);
    EXPECT_EQ(heard, 7);
    EXPECT_EQ(starts, 1);
}

TEST_F(Tasks, ClosingAScopeJoinsItsFlows)
{
    const auto run = [](std::vector<std::string>& log) -> Task<>
    {
        TaskScope scope;
        scope.Run(
            [&log](CancellationToken) -> Task<>
            {
                co_await WithCleanup([](CancellationToken) -> Task<> { co_await Forever(); },
                                     [&log](CancellationToken) -> Task<>
                                     {
                                         co_await NextFrame();
                                         log.push_back("cleaned");
                                     });
            });
        // The flow waits forever, so closing must cancel it and then wait for its clean-up, one
        // frame long, before "closed" is written.
        co_await scope.Close();
        log.push_back("closed");
    };
    Task<> task = run(Log);
    RunFrames(1);
    EXPECT_EQ(Log, (std::vector<std::string>{"cleaned", "closed"}));
}

TEST_F(Tasks, ADroppedTaskIsLoggedAndRunsOn)
{
    bool hasEnded = false;
    const auto run = [](bool& ended) -> Task<>
    {
        co_await NextFrame();
        ended = true;
    };
    {
        // Leaves the block neither awaited nor forgotten, which costs one error entry but does not
        // stop the flow.
        Task<> task = run(hasEnded);
    }
    EXPECT_EQ(Errors.size(), 1u);
    RunFrames(1);
    EXPECT_TRUE(hasEnded);
}

TEST_F(Tasks, LongChainsOfFinishedTasksDoNotGrowTheStack)
{
    constexpr int Count = 90'000; // from 100'000 on, the engine takes the loop for an endless one
    const auto quick = []() -> Task<int> { co_return 1; };
    const auto sum = [&]() -> Task<int>
    {
        int total = 0;
        for (int i = 0; i < Count; ++i)
        {
            // Each awaited task is finished already, so the loop goes on without suspending. If
            // every such step nested another call, 90'000 of them would exhaust the stack.
            total += co_await quick();
        }
        co_return total;
    };
    Task<int> task = sum();
    ASSERT_TRUE(task.IsDone());
    EXPECT_EQ(task.GetPromise()->Take(), Count);
}

TEST_F(Tasks, ASourceCancelsAfterItsTime)
{
    CancellationSource source;
    source.CancelAfter(0.1); // six frames
    RunFrames(5);
    EXPECT_FALSE(source.IsCancelled());
    RunFrames(1);
    EXPECT_TRUE(source.IsCancelled());
}

// The task belongs to `counter`, its first parameter.
static Task<> AwaitLanding(Node& counter, const Event<>& landed, bool& hasGoneOn)
{
    co_await Next(landed);
    hasGoneOn = true;
}

TEST_F(Tasks, AnEventDoesNotWakeAFlowWhoseObjectWasJustDestroyed)
{
    Event<> landed;
    Node& counter = Node::Create("Counter");
    bool hasGoneOn = false;
    AwaitLanding(counter, landed, hasGoneOn).Forget();
    // The event is raised in the same frame, right after the destruction, while the flow is still
    // waiting for it.
    Destroy(counter);
    landed.Raise();
    RunFrames(1);
    EXPECT_FALSE(hasGoneOn);
}

static Task<> AwaitArrival(Completion<>& arrival)
{
    co_await arrival.Wait();
}

// The task belongs to `owner`, its first parameter.
static Task<> AwaitTask(Node& owner, Task<> task, bool& hasGoneOn)
{
    co_await task;
    hasGoneOn = true;
}

TEST_F(Tasks, ATaskWithoutAnOwnerDoesNotWakeAFlowWhoseObjectWasJustDestroyed)
{
    Completion<> arrival;
    Node& tab = Node::Create("Tab");
    bool hasGoneOn = false;
    AwaitTask(tab, AwaitArrival(arrival), hasGoneOn).Forget();
    Destroy(tab);
    // Finishes the inner task, which has neither owner nor token and so survives the node. Its end
    // must not resume the waiter, which belonged to the node.
    arrival.SetResult();
    RunFrames(1);
    EXPECT_FALSE(hasGoneOn);
}

TEST_F(Tasks, ATaskThatDestroysItsWaitersObjectDoesNotWakeTheWaiter)
{
    Node& tab = Node::Create("Tab");
    bool hasGoneOn = false;
    const auto closeTab = [&]() -> Task<>
    {
        co_await NextFrame();
        // Runs inside the very task the waiter awaits: the node goes first, and the task ends
        // right after, when it would normally resume its waiter.
        Destroy(tab);
    };
    AwaitTask(tab, closeTab(), hasGoneOn).Forget();
    RunFrames(2);
    EXPECT_FALSE(hasGoneOn);
}
