#include "Engine/Engine.h"
#include "Engine/Reactive/ReactiveList.h"
#include "Engine/Reactive/ReactiveMap.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Scene/Node.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

using Numbers = std::vector<int>;

TEST(Properties, TheLastValueHeardIsTheCurrentOne)
{
    Property<int> value;
    Numbers a, b;
    const auto first = value.Subscribe(
        [&](int heard)
        {
            a.push_back(heard);
            if (heard == 1)
            {
                value.Set(2);
            }
        });
    const auto second = value.Subscribe([&](int heard) { b.push_back(heard); });
    value.Set(1);
    EXPECT_EQ(a, (Numbers{0, 1, 2}));
    EXPECT_EQ(b, (Numbers{0, 2}));
    EXPECT_EQ(value.Get(), 2);
    value.Set(2);
    EXPECT_EQ(b, (Numbers{0, 2}));
    value.SetAndNotify(2);
    EXPECT_EQ(b, (Numbers{0, 2, 2}));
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
    const auto eater = size.OnChange([&] { Destroy(owner); });
    size.OnChange(&owner, [&] { hasHeard = true; });
    size.Set(2);
    EXPECT_FALSE(hasHeard);
    game.RunFrame();
    EXPECT_EQ(size.SubscriberCount(), 1u);
}

TEST(Events, AFailingSubscriberDoesNotKeepTheOthersFromHearing)
{
    Engine game;
    int errors = 0;
    const auto log = game.Logged.Subscribe([&] { ++errors; });
    Event<int> event;
    int heard = 0;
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
    std::string order;
    const auto wait = [](Property<int>& source, std::string& log) -> Task<>
    {
        const int now = co_await First(source, [](int x) { return x >= 0; });
        log += std::to_string(now);
        const int later = co_await Next(source, [](int x) { return x > 1; });
        log += "w" + std::to_string(later);
    };
    Task<> task = wait(value, order);
    const auto subscriber = value.OnChange([&] { order += 's'; });
    value.Set(1);
    value.Set(2);
    order += 'e';
    EXPECT_EQ(order, "0ssw2e");
}

TEST(Properties, WaitersHearAChangeOnceAndWhatTheirPredicateThrows)
{
    Engine game;
    Property<int> value;
    const auto correct = value.OnChange([&](int heard) { value.Set(std::max(heard, 2)); });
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
    const auto b =
        Where(SkipCurrent(value), [](int x) { return x % 2 == 1; }).Subscribe([&](int x) { odd.push_back(x); });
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
    EXPECT_EQ(quiet, (Numbers{3}));
}

TEST(Streams, AViewOutlivesItsPropertyAndStaysSilent)
{
    auto owner = std::make_unique<Property<int>>(4);
    const ReadOnlyProperty<int> view = *owner;
    int heard = 0;
    const auto subscription = view.OnChange([&] { ++heard; });
    owner.reset();
    EXPECT_EQ(view.Get(), 4);
    EXPECT_EQ(heard, 0);
}

TEST(ReactiveLists, TellWhatChangedAndClearAsOne)
{
    ReactiveList<std::string> list;
    std::string log;
    const auto added =
        list.Added.Subscribe([&](int index, const std::string& value) { log += fmt::format("+{}{}", index, value); });
    const auto removed =
        list.Removed.Subscribe([&](int index, const std::string& value) { log += fmt::format("-{}{}", index, value); });
    const auto replaced = list.Replaced.Subscribe([&](int index, const std::string& old, const std::string& now)
                                                  { log += fmt::format("={}{}{}", index, old, now); });
    const auto cleared = list.Cleared.Subscribe([&] { log += "clear"; });
    const auto count = list.Count().OnChange([&](int value) { log += fmt::format("#{}", value); });
    list.Add("a");
    list.Insert(0, "b");
    list.Set(1, "c");
    list.RemoveAt(0);
    list.Clear();
    EXPECT_EQ(log, "+0a#1+0b#2=1ac-0b#1clear#0");

    ReactiveMap<std::string, int> map;
    std::string keys;
    const auto mapRemoved = map.Removed.Subscribe([&](const std::string& key, int) { keys += key; });
    map.Set("z", 1);
    map.Set("a", 2);
    for (const auto& [key, value] : map)
    {
        keys += key;
    }
    map.Remove("z");
    EXPECT_EQ(keys, "zaz");
}
