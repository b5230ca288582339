#include "Application/Testing/ShellTest.h"
#include "Engine/Physics/Body.h"
#include "Engine/Scene/Scene.h"
#include "Games/GrowthEater/Scripts/Level/GrowthEaterEdibleBlock.h"
#include "Games/GrowthEater/Scripts/Player/GrowthEaterPlayerVisual.h"
#include "Games/GrowthEater/Scripts/SaveState/GrowthEaterSaveState.h"
#include "Games/GrowthEater/Testing/Gobbler.h"
#include "Shared/Testing/MetaPlay.h"

#include <fmt/format.h>

#include <gtest/gtest.h>

#include <functional>
#include <string>
#include <utility>

using namespace Corvalenta;
using namespace Corvalenta::GrowthEater;

namespace
{
// The game at the menu of a level. `record` has further members of its file.
struct EaterTest : Application::ShellTest
{
    EaterTest(int level, const std::string& record, std::string savedState = {})
        : ShellTest({.SavedState = std::move(savedState),
                     .RealGame = "GrowthEater",
                     .Files = {{"growtheater.json", fmt::format(R"({{"Level": {}, {}}})", level, record)}}})
    {
        Eater.AwaitMenu(level);
    }

    GrowthEaterSaveState SavedRecord() { return Record<GrowthEaterSaveState>("growtheater.json"); }

    Gobbler Eater{*this};
};

void ExpectWinsAtTheCaps(std::initializer_list<std::pair<int, int>> levelsAndCaps)
{
    for (const auto& [level, cap] : levelsAndCaps)
    {
        EaterTest game{level, fmt::format(R"("SizeLevel": {0}, "TimeLevel": {0}, "ExpLevel": {0})", cap)};
        if (level > 2)
        {
            // The tutorial insists on a boost. It is gone after a restart, and so is the tutorial.
            game.Tap("GESizeBoostButton");
            game.Restart();
            game.Eater.AwaitMenu(level);
        }
        EXPECT_TRUE(game.Eater.Play()) << "level " << level;
    }
}
}

TEST(GrowthEaterEarlyLevels, AreWonWithoutAdvertisementOrBoost)
{
    ExpectWinsAtTheCaps({{2, 3}, {3, 3}, {4, 3}, {5, 4}, {6, 4}});
}

TEST(GrowthEaterLateLevels, AreWonWithoutAdvertisementOrBoost)
{
    ExpectWinsAtTheCaps({{7, 4}, {8, 4}, {9, 5}, {10, 5}});
}

TEST(GrowthEaterGame, TimeIsExtendedOnceAndALossPays)
{
    EaterTest game{2, R"("Coins": 0)"};
    game.Tap(Gobbler::Start);
    game.Eater.Eat(2);
    game.AwaitShown(Gobbler::MoreTime, 30);
    Shared::WatchRewardedAd(game, Gobbler::MoreTime);
    game.Advance(10);
    EXPECT_FALSE(game.IsShown(Gobbler::Fire));
    game.AwaitShown(Gobbler::Fire);

    EXPECT_FALSE(game.Eater.Fight());
    EXPECT_EQ(game.SavedRecord().Level, 2);
    EXPECT_GE(game.SavedRecord().Coins, 15);
}

TEST(GrowthEaterGame, ASkinForGemsIsSavedWithItsPayment)
{
    EaterTest game{1, R"("Coins": 0)", R"("PremiumCurrency": 50)"};
    game.Tap("GrowthEaterMenuUiRoot/_skinButton");
    game.Tap("GrowthEaterSkinsUiRoot/dragon");
    game.Tap("GrowthEaterUpgradeSkinUiRoot/_upgradeAndUnlockButton");
    game.Advance(0.2);

    EXPECT_EQ(game.TextOf("GrowthEaterUpgradeSkinUiRoot/_premiumCurrencyAvailable"), "10");
    EXPECT_EQ(game.SavedRecord().FindSkinState("dragon")->Level, 1);
}

TEST(GrowthEaterGame, AStackThatFallsIsEatenAndAGiftLendsASkin)
{
    EaterTest game{2, R"("SizeLevel": 2)"};
    game.Tap(Gobbler::Start);
    const Node& stack = FindInScenes<GrowthEaterEdibleStack>(Search::Active)->GetNode();
    for (int bite = 0; bite < 6 && stack.ChildCount() > 0; ++bite)
    {
        const Ref<GrowthEaterEdibleBlock> crate = stack.Child(0).Get<GrowthEaterEdibleBlock>();
        EXPECT_GT(crate->GetNode().Position().y, -0.3f);
        game.WalkTo(crate->GetNode(), {.Distance = 0.05f, .Until = [&] { return crate->IsEaten(); }});
        game.Stand(0.5);
    }
    EXPECT_EQ(stack.ChildCount(), 0);

    game.WalkTo(Vector3{0, 0, 9});
    game.AwaitShown(Gobbler::NoMoreTime, 30);
    game.Tap(Gobbler::NoMoreTime);
    Shared::WatchRewardedAd(game, "GrowthEaterGiftSkinUnlockUiRoot/_advertisementButton");
    game.Advance(0.5);
    EXPECT_NE(game.SavedRecord().SelectedSkinId, "avatar");
}

TEST(GrowthEaterLeaving, TheMapAndTheArenaGoWithTheGame)
{
    const std::pair<const char*, std::function<void(EaterTest&)>> moments[] = {
        {"menu", [](EaterTest&) {}},
        {"eating",
         [](EaterTest& game)
         {
             game.Tap(Gobbler::Start);
             game.Eater.Eat(2);
         }},
        {"fight",
         [](EaterTest& game)
         {
             game.Tap(Gobbler::Start);
             game.Eater.Eat();
             game.Hold(Gobbler::Fire, 0.2);
         }},
        {"reward", [](EaterTest& game) { game.Eater.Play(); }},
    };
    for (const auto& [name, reach] : moments)
    {
        SCOPED_TRACE(name);
        EaterTest game{1, R"("Coins": 0)"};
        reach(game);
        // The games button is out of reach in focus mode, but the application may end at any time.
        game.Restart();
        game.AwaitShown(Gobbler::Start);
        EXPECT_EQ(FindAllInScenes<GrowthEaterPlayerVisual>(Search::All).size(), 1u);
    }

    EaterTest game{1, R"("Coins": 0)", R"("UnlockedGames": ["growtheater", "examplegame"])"};
    Shared::LeaveForGame(game, "ExampleGame");
    game.Advance(3);
    EXPECT_TRUE(FindAllInScenes<GrowthEaterEdibleBlock>(Search::All).empty());
}
