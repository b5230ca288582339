/*
 * Checks two tools that treat a game roughly: fingers that tap at random from a seed, and records
 * in which one value at a time is damaged.
 */
#include "Engine/Testing/Damages.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/Testing/RandomFingers.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Image.h"

#include <gmock/gmock.h>

namespace Corvalenta
{
TEST(RandomFingers, FindASmallButtonAndNoticeWhenItLocksThemIn)
{
    GameTest game{"Empty"};
    Node& screen = Node::Create("Screen").Add<Canvas>().GetNode();
    Button& trap = Node::Create("Trap", &screen).Add<Button>();
    trap.Get<UIElement>()->SetSize({4, 4});
    Image& cover = Node::Create("Cover", &screen).Add<Image>();
    // Large enough to lie over everything, so once it is active no tap gets to the button, and
    // without restarts nothing takes it away.
    cover.Get<UIElement>()->SetSize({5000, 5000});
    cover.GetNode().SetActive(false);
    constexpr std::uint64_t seed = 1;
    RandomFingers fingers(game, seed);
    fingers.Restarts = false;
    EXPECT_NO_THROW(fingers.Play(30));

    // The throw proves two things: the fingers hit a button of 4 by 4 units, and they noticed that
    // nothing could be reached afterwards.
    trap.Clicked.Subscribe(&cover, [&] { cover.GetNode().SetActive(true); });
    EXPECT_THROW(fingers.Play(30), PlayerError);
}

TEST(Damages, ReachEveryValueAndLeaveTheOthersAlone)
{
    std::vector<std::string> records;
    for (const auto& ofOneValue : DamageEachValue(Json::Parse(R"({"Hat":"cap","Levels":[{"Stars":3}]})")))
    {
        for (const DamagedRecord& damaged : ofOneValue)
        {
            records.push_back(damaged.Record.ToText());
        }
    }
    // Whole records are compared, which shows that the other values are untouched. Further kinds
    // of damage are allowed.
    EXPECT_THAT(records, testing::IsSupersetOf({R"({"Hat":"","Levels":[{"Stars":3}]})", R"({"Hat":"cap","Levels":[]})",
                                                R"({"Hat":"cap","Levels":[{"Stars":2147483647}]})"}));
}
}
