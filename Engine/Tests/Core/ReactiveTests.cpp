/*
 * Pins down when and in what order subscribers, waiting coroutines and derived streams hear of
 * changes to events, properties and collections. Subscribers add what they hear to a list or a
 * counter in the test, which is then compared. Tests that involve coroutines, nodes or time create
 * an Engine first, since frames and logged errors come from it.
 */
#include "Engine/Engine.h"
#include "Engine/Reactive/ReactiveList.h"
#include "Engine/Reactive/ReactiveMap.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Scene/Node.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

using Lines = std::vector<std::string>;
using Numbers = std::vector<int>;

TEST(Properties, TheLastValueHeardIsTheCurrentOne)
{
    Property<int> value;
    Numbers heardByFirst, heardBySecond;
    // Subscribe tells the current value at once, hence the leading 0. This subscriber then sets 2
    // while hearing 1, so the second one never hears the 1.
    const auto first = value.Subscribe(
        [&](int heard)
        {
            heardByFirst.push_back(heard);
            if (heard == 1)
            {
                value.Set(2);
            }
        });
    const auto second = value.Subscribe([&](int heard) { heardBySecond.push_back(heard); });

    value.Set(1);
    EXPECT_EQ(heardByFirst, (Numbers{0, 1, 2}));
    EXPECT_EQ(heardBySecond, (Numbers{0, 2})) << "the value was 2 already when its turn came";
    EXPECT_EQ(value.Get(), 2);

    // An equal value is silent; SetAndNotify passes it on all the same.
    value.Set(2);
    EXPECT_EQ(heardBySecond, (Numbers{0, 2}));
    value.SetAndNotify(2);
    EXPECT_EQ(heardBySecond, (Numbers{0, 2, 2}));
}

TEST(Events, SubscribersThatLeaveHearNothingMoreAndNewOnesWaitForTheNextTime)
{
    Event<> event;
    std::string heard;
    Subscription self, next, added;
    self = event.Subscribe(
        [&]
        {
            heard += 'a';
            // The first raise gives "a" alone: next is ended before its turn, and added has to
            // wait for the second raise. A subscriber may also end itself within its own call.
            next.End();
            added = event.Subscribe([&] { heard += 'c'; });
            self.End();
        });
    next = event.Subscribe([&] { heard += 'b'; });
    event.Raise();
    EXPECT_EQ(heard, "a");
    event.Raise();
    EXPECT_EQ(heard, "ac");
}

TEST(Events, ADestroyedOwnerHearsNothing)
{
    Engine game;
    Node& owner = Node::Create("Owner");
    Property<int> size{1};
    bool hasHeard = false;
    const auto destroyer = size.OnChange([&] { Destroy(owner); });
    // Ties the subscription to the node, so no handle is kept. Its turn comes after the
    // destroyer's, when the node is already gone, and the subscription is dropped by the end of
    // the frame.
    size.OnChange(&owner, [&] { hasHeard = true; });
    size.Set(2);
    EXPECT_FALSE(hasHeard);
    game.RunFrame();
    EXPECT_EQ(size.SubscriberCount(), 1u) << "only the one that destroys";
}

TEST(Events, AFailingSubscriberDoesNotKeepTheOthersFromHearing)
{
    Engine game;
    int errors = 0;
    const auto log = game.Logged.Subscribe([&] { ++errors; });
    Event<int> event;
    int heard = 0;
    // Subscribed first, so its exception comes before the good one's turn. It ends up as one
    // logged error and does not leave Raise. A subscriber may leave out the event's arguments.
    const auto bad = event.Subscribe([] { throw std::runtime_error("broken"); });
    const auto good = event.Subscribe([&](int value) { heard = value; });
    event.Raise(5);
    EXPECT_EQ(heard, 5);
    EXPECT_EQ(errors, 1);
}

TEST(Properties, WaitersGoOnAfterAllSubscribersAndBeforeTheSetterReturns)
{
    Engine game;
    Property<int> value;
    Lines order;
    const auto wait = [](Property<int>& source, Lines& log) -> Task<>
    {
        // First accepts the present value, so the waiter goes on with 0 at once. Next needs a
        // change: 1 fails its test, and 2 resumes it after the subscriber, though that one came
        // later.
        const int now = co_await First(source, [](int x) { return x >= 0; });
        log.push_back(fmt::format("waiter {}", now));
        const int later = co_await Next(source, [](int x) { return x > 1; });
        log.push_back(fmt::format("waiter {}", later));
    };
    Task<> task = wait(value, order);
    const auto subscriber = value.OnChange([&](int heard) { order.push_back(fmt::format("subscriber {}", heard)); });
    value.Set(1);
    value.Set(2);
    order.push_back("setter has returned");
    EXPECT_EQ(order, (Lines{"waiter 0", "subscriber 1", "subscriber 2", "waiter 2", "setter has returned"}));
}

TEST(Properties, WaitersHearAChangeOnceAndWhatTheirPredicateThrows)
{
    Engine game;
    Property<int> value;
    // Turns the 1 into 2 from within the change; the listener must get the 2 once, and not the 1.
    const auto atLeastTwo = value.OnChange([&](int heard) { value.Set(std::max(heard, 2)); });
    Numbers heard;
    const auto listen = [&](CancellationToken) -> Task<>
    {
        while (true)
        {
            heard.push_back(co_await Next(value));
        }
    };
    CancellationSource source;
    listen(source.Token()).Forget();
    value.Set(1);
    EXPECT_EQ(heard, (Numbers{2}));
    source.Cancel();

    // With the value at 2 the predicate gives false and the wait begins; the 3 makes it throw. The
    // error belongs to the waiting task, so the setter does not see it.
    const auto fail = [&]() -> Task<>
    { co_await First(value, [](int next) { return next < 3 ? false : throw std::runtime_error("broken"); }); };
    const Task<> waiter = fail();
    EXPECT_NO_THROW(value.Set(3));
    EXPECT_THROW(waiter.GetPromise()->RethrowError(), std::runtime_error);
}

TEST(Streams, OrIsSilentUntilAllHaveSpokenAndPassesRepeats)
{
    Event<bool> a, b;
    std::vector<bool> heard;
    const auto subscription = OrLatest(ToStream(a), ToStream(b)).Subscribe([&](bool value) { heard.push_back(value); });

    // One source alone gives nothing. After that the results are false, then true, then true
    // again, a repeat that is passed on.
    a.Raise(false);
    EXPECT_TRUE(heard.empty());
    b.Raise(false);
    a.Raise(true);
    b.Raise(true);
    EXPECT_EQ(heard, (std::vector<bool>{false, true, true}));
}

TEST(Streams, OperatorsFollowTheirSource)
{
    Engine game;
    Property<int> value{1};
    Numbers doubled, odd, delayed, quiet;
    const auto a = Map(value, [](int x) { return 2 * x; }).Subscribe([&](int x) { doubled.push_back(x); });
    // SkipCurrent keeps out the 1 that is there at subscription, which is odd and would pass.
    const auto b =
        Where(SkipCurrent(value), [](int x) { return x % 2 == 1; }).Subscribe([&](int x) { odd.push_back(x); });
    // A delay of 0 still waits for a frame, so nothing arrives before the first RunFrame.
    const auto c = Delayed(value, 0).Subscribe([&](int x) { delayed.push_back(x); });
    const auto d = Quiet(value, 0.05).Subscribe([&](int x) { quiet.push_back(x); });
    const ReadOnlyProperty<int> latest = ToProperty(Map(value, [](int x) { return -x; }));

    value.Set(2);
    value.Set(3);
    EXPECT_EQ(doubled, (Numbers{2, 4, 6}));
    EXPECT_EQ(odd, (Numbers{3}));
    EXPECT_EQ(latest.Get(), -3);
    EXPECT_TRUE(delayed.empty());

    game.RunFrame();
    EXPECT_EQ(delayed, (Numbers{1, 2, 3}));
    for (int i = 0; i < 4; ++i)
    {
        game.RunFrame();
    }
    EXPECT_EQ(quiet, (Numbers{3})) << "the only value that nothing followed for 0.05 s";
}

TEST(Streams, AViewOutlivesItsPropertyAndStaysSilent)
{
    auto owner = std::make_unique<Property<int>>(4);
    const ReadOnlyProperty<int> view = *owner;
    int heard = 0;
    const auto subscription = view.OnChange([&] { ++heard; });
    // The view does not depend on the property object, so the last value stays readable, and the
    // end is not told as a change.
    owner.reset();
    EXPECT_EQ(view.Get(), 4);
    EXPECT_EQ(heard, 0);
}

TEST(ReactiveLists, TellWhatChangedAndClearAsOne)
{
    ReactiveList<std::string> list;
    Lines log;
    const auto added = list.Added.Subscribe([&](int index, const std::string& value)
                                            { log.push_back(fmt::format("[{}] added {}", index, value)); });
    const auto removed = list.Removed.Subscribe([&](int index, const std::string& value)
                                                { log.push_back(fmt::format("[{}] removed {}", index, value)); });
    const auto replaced =
        list.Replaced.Subscribe([&](int index, const std::string& old, const std::string& now)
                                { log.push_back(fmt::format("[{}] {} became {}", index, old, now)); });
    const auto cleared = list.Cleared.Subscribe([&] { log.push_back("cleared"); });
    const auto count = list.Count().OnChange([&](int value) { log.push_back(fmt::format("count {}", value)); });

    // The list goes from a to b a, then b c, then c, then empty. An item's line comes before that
    // of the count; a replacement leaves the count alone, and Clear sends no removals.
    list.Add("a");
    list.Insert(0, "b");
    list.Set(1, "c");
    list.RemoveAt(0);
    list.Clear();
    EXPECT_EQ(log, (Lines{"[0] added a", "count 1", "[0] added b", "count 2", "[1] a became c", "[0] removed b",
                          "count 1", "cleared", "count 0"}));
}

TEST(ReactiveMaps, KeepTheOrderInWhichKeysWereAdded)
{
    ReactiveMap<std::string, int> map;
    Lines keys;
    const auto removed = map.Removed.Subscribe([&](const std::string& key, int) { keys.push_back("removed " + key); });
    // Adding z before a tells the order of adding from a sorted one.
    map.Set("z", 1);
    map.Set("a", 2);
    for (const auto& [key, value] : map)
    {
        keys.push_back(key);
    }
    map.Remove("z");
    EXPECT_EQ(keys, (Lines{"z", "a", "removed z"}));
}
