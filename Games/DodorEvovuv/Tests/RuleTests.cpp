/*
 * Checks the game's smaller rules one at a time: the saved record, prices, pools, flying coins,
 * colors, the fall from the belt and the result screens. Plain data is tested by itself, while
 * nodes need an `Engine` or a whole `SquadTest`, and screens a `ScreenTest`. Such an object is
 * created first in its test, because what follows lives in its scenes. Values are mostly set
 * directly instead of being played for, and where time matters the test advances the clock itself.
 */
#include "Application/Testing/ScreenTest.h"
#include "Engine/Content/Assets.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Games/DodorEvovuv/Scripts/Effects/FlyingParticles.h"
#include "Games/DodorEvovuv/Scripts/Effects/SceneBehaviours.h"
#include "Games/DodorEvovuv/Scripts/Gameplay/Configs.h"
#include "Games/DodorEvovuv/Scripts/Shooting/PrefabPool.h"
#include "Games/DodorEvovuv/Scripts/UI/LevelEndingRewardsUI.h"
#include "Games/DodorEvovuv/Scripts/UI/ResultUIs.h"
#include "Games/DodorEvovuv/Tests/SquadTest.h"
#include "Shared/Scripts/MultiplyRewardsByAd/IMultiplyRewardsByAdController.h"

#include <algorithm>

namespace Corvalenta::DodorEvovuv
{
namespace
{
using Application::ScreenTest;
using Application::UIState;

// Reads a record and writes it again, so a test sees what a save would keep of it.
std::string Rewritten(std::string_view file)
{
    return ToJson(FromJson<DodorEvovuvSaveState>(Json::Parse(file))).ToText();
}

TEST(DodorEvovuvRules, TheRecordKeepsItsForm)
{
    // Values at their default are left out when written, but `Vars` stays even when it is empty.
    // In the last case one started run makes `IsFirstStart` false, so it vanishes although the
    // file says true.
    const std::pair<const char*, const char*> cases[] = {
        {"{}", "{}"},
        // Unknown keys survive only beside the data. The two flags are computed anew.
        {R"({"DodorEvovuvData":{"IsFirstStart":false,"Lost":1},"Kept":2})",
         R"({"DodorEvovuvData":{"BaseAttributes":{},"Vars":[],"IsFirstStart":true,"IsFirstRun":true},"Kept":2})"},
        // Numbers below 0 count as 0.
        {R"({"DodorEvovuvData":{"BaseAttributes":{"DamageLevel":-1,"FireRateLevel":2},"LevelIndex":-3,"StartedRuns":1,"IsFirstStart":true}})",
         R"({"DodorEvovuvData":{"BaseAttributes":{"FireRateLevel":2},"StartedRuns":1,"Vars":[],"IsFirstRun":true}})"},
    };
    for (const auto& [read, written] : cases)
    {
        EXPECT_EQ(Rewritten(read), written);
    }
}

TEST(DodorEvovuvRules, AFlagIsListedOnceAndAWholeRunCanBeReplaced)
{
    DodorEvovuvData data;
    // `a` is set twice and stays single, `b` is set and cleared, and clearing `c`, which was never
    // set, does nothing.
    for (const auto& [name, isSet] : {std::pair{"a", true}, {"b", true}, {"a", true}, {"b", false}, {"c", false}})
    {
        data.SetFlag(name, isSet);
    }
    DodorEvovuvSaveState record;
    AddCoinsCommand{}.Execute(record);
    // The command puts the whole of `data` in place of the old, so the coins added just before are
    // gone.
    VomitWholeRunCommand{data}.Execute(record);
    EXPECT_EQ(record.DodorEvovuvData->Vars, std::vector<std::string>{"a"});
    EXPECT_EQ(record.DodorEvovuvData->IngameCurrency, 0);
}

// Past the list, level 3 costs 350 + 10 = 360 and is rounded up to 400, level 7 costs exactly 400,
// and level 8 with 410 goes up to 450. The reward of index 5 lies four past the last, 61 + 4 * 10
// = 101, and is not rounded.
TEST(DodorEvovuvRules, CostsAreRoundedUpAndRewardsAreNot)
{
    UpgradesDataConfig upgrades;
    upgrades.FireRate.UpgradeCosts = {100, 200, 350};
    upgrades.Damage = {.UpgradeCosts = {70}, .IncreasePerUpgrade = 0.5f};
    // Each level past the list adds 10, but costs are multiples of 50.
    for (const auto& [level, cost] : {std::pair{0, 100}, {2, 350}, {3, 400}, {7, 400}, {8, 450}})
    {
        EXPECT_EQ(upgrades.CalculateCostForFireRateUpgrade(level), cost);
    }
    EXPECT_EQ(upgrades.CalculateCostForDamageUpgrade(0), 100);
    EXPECT_EQ(upgrades.CalculateAdditionalDamage(3), 2) << "1.5 is rounded to an even number";
    EXPECT_EQ(upgrades.CalculateAdditionalDamage(5), 2) << "2.5 is rounded to an even number";

    RewardsDataConfig rewards;
    rewards.LevelRewards = {53, 61};
    EXPECT_EQ(rewards.CalculateRewardForLevel(0), 53);
    EXPECT_EQ(rewards.CalculateRewardForLevel(5), 101);
}

TEST(DodorEvovuvRules, APoolGrowsByTenAndNeverHandsOneOutTwice)
{
    Engine engine;
    auto& provider = Node::Create("Pools").Add<PrefabPoolProvider>();
    const Template<Node> prefab{Node::Create("Ball")};
    const Ref<PrefabPool> pool = provider.GetPool(prefab, 2);
    constexpr int ignoredSize = 99; // the pool is there already
    EXPECT_EQ(pool, &PrefabPoolProvider::GetPoolFromFirstController(prefab, ignoredSize));

    const std::vector<Ref<Node>> first = pool->Get(2);
    // The ball is cut from its parent, as if a user had hung it elsewhere, and still has to be
    // back below the pool's node after its release.
    first[0]->SetParent(nullptr);
    first[0]->Get<PrefabPoolReference>()->ReleaseToPool();
    EXPECT_FALSE(first[0]->IsActive());
    EXPECT_EQ(std::ranges::count(first, Ref{pool->Get()}), 0);
    EXPECT_EQ(pool->GetNode().ChildCount(), 2 + 10);

    pool->DisposePool();
    // Disposing destroys the balls and forgets the pool, so the same prefab gets a new one with
    // the new size.
    EXPECT_FALSE(first[0]);
    EXPECT_EQ(provider.GetPool(prefab, 3).GetNode().ChildCount(), 3);
}

TEST(DodorEvovuvRules, ACoinFliesOnItsArcAndIsParkedWhenItArrives)
{
    Engine engine;
    const Template<Node> prefab{Node::Create("Coin")};
    Node& coin = Node::Create("Pools").Add<PrefabPoolProvider>().GetPool(prefab, 1).Get();
    // A coin aims one unit above its collector, here at (8, 8, 0), and starts at the origin.
    const Vector3 collector{8, 7, 0};
    constexpr float range = 0; // the path's bend lies at the start
    FlyingMoney money{coin, range, /*spin=*/0, engine.GetRandom()};
    EXPECT_EQ(money.GetPositionAt(0.5f, collector), Vector3(1, 1, 0)) << "an eighth of the way to (8, 8, 0)";
    money.SetProgress(0.69f, collector);
    EXPECT_TRUE(coin.IsActive()) << "no coin arrives before seven tenths of the time";
    money.SetProgress(1, collector);
    EXPECT_FALSE(coin.IsActive());
    EXPECT_EQ(coin.Position(), collector + Axis::Up);
}

TEST(DodorEvovuvRules, ColorsBeyondTheTableAreComputed)
{
    SquadTest game;
    const RunnerCharacter& runner = *FindInScenes<RunnerCharacter>(Search::Active);
    constexpr int lastInTable = 7;
    // Five hues share the circle, so level 8, the fourth from 5, has (8 - 5) / 5 = 0.6.
    constexpr float fourthOfFiveHues = 0.6f; // levels 5 to 9 would have all five, and this is level 8
    EXPECT_FLOAT_EQ(runner.GetShooterColor(lastInTable).B, runner.GetBodyColor(lastInTable).B + 0.2f);
    EXPECT_EQ(runner.GetBodyColor(lastInTable + 1), Color::FromHsv({fourthOfFiveHues, 0.9f, 0.7f}));
    EXPECT_EQ(runner.GetShooterColor(lastInTable + 1), Color::FromHsv({fourthOfFiveHues, 0.9f, 0.9f}));
}

TEST(DodorEvovuvRules, TheGroundWatcherTellsOfAFallAndKnowsTheWayBack)
{
    SquadTest game;
    Node& node = Node::Create("Watched");
    auto& watcher = node.Add<PlayerGroundDetection>();
    int falls = 0;
    const Subscription falling = watcher.OnFallingOff.Subscribe([&] { ++falls; });
    node.SetPosition({1, 0.5f, 7}); // above the belt
    game.Advance(0.6);

    node.SetPosition({9, -3.9f, 7}); // beside it, but not yet too low
    game.Advance(0.6);
    EXPECT_EQ(falls, 0);
    node.SetPosition({9, -4.5f, 7});
    game.Advance(0.1);
    // The game waits at 30 frames per second, so 0.1 seconds hold three frames.
    EXPECT_GE(falls, 3) << "once in each frame";

    // The way back is the last spot above the belt, at the belt's own height and not the 0.5 at
    // which the node hovered. The time spent at x 9 must not replace it.
    watcher.ResetToLastSafePosition();
    EXPECT_LT(glm::distance(node.Position(), {1, 0, 7}), 0.01f);
}

// An advertisement that is never ready, so the completed screen has to show its other button.
// `HandleRewards` grants nothing if it is called.
struct NoAd final : Shared::IExtraRewardsByAdsHandler
{
    bool IsReadyToShow() const override { return false; }
    Task<bool> HandleRewards(std::string placement, CancellationToken ct) override { co_return false; }
};

TEST(DodorEvovuvScreens, WithoutAnAdvertisementTheBackKeySkipsThePrize)
{
    ScreenTest screens;
    int experiences = 0;
    const auto openExperience = [&]
    {
        ++experiences;
        return Task<>{};
    };
    const auto handle = screens.Show<LevelCompletedUIHandle>(/*gameCurrencyAmount=*/30, /*softCurrencyAmount=*/5,
                                                             openExperience, std::make_shared<NoAd>());
    EXPECT_FALSE(screens.IsShown(Driver::DoublePrize));
    EXPECT_TRUE(screens.IsShown("LevelCompletedUI/_continueButtonWithoutAds"));
    screens.PressBack();
    EXPECT_EQ(handle->Result.Get(), LevelCompletedUIHandle::ResultType::Skipped);
    EXPECT_EQ(handle->State().Get(), UIState::Done);
    EXPECT_EQ(experiences, 1);
}

TEST(DodorEvovuvScreens, TheBackKeyRetriesOnlyOnceTheButtonIsThere)
{
    ScreenTest screens;
    screens.IsInGame = true;
    const auto handle =
        screens.Show<GameOverUIHandle>("STAY ON THE BELT", [](CancellationToken ct) -> Task<> { co_await Delay(2.5); });
    screens.PressBack();
    // The first press comes too early and is not remembered, or the screen would be done when the
    // button appears.
    screens.Advance(1.5);
    EXPECT_EQ(handle->State().Get(), UIState::Idle);
    screens.PressBack();
    EXPECT_EQ(handle->State().Get(), UIState::Done);
}

// The back key and the disabled button come first and must leave the result empty. A pending level
// is set in both cases, but only the way home announces it.
TEST(DodorEvovuvScreens, ThePostGameScreenAnswersOnlyByTheButtonThatIsEnabled)
{
    for (const bool isHome : {true, false})
    {
        ScreenTest screens;
        const auto handle = screens.Show<PostGameUIHandle>(PostGameOptions{
            .NextLevelNumber = 7, .IsGoHomeEnabled = isHome, .IsPlayAgainEnabled = !isHome, .HasPendingLevel = true});
        EXPECT_EQ(screens.IsShown("PostGameUI/_levelUpNotification"), isHome);
        screens.PressBack();
        screens.Tap(isHome ? Driver::PlayAgain : "PostGameUI/_goHomeButton");
        EXPECT_FALSE(handle->Result());
        screens.Tap(isHome ? "PostGameUI/_goHomeButton" : Driver::PlayAgain);
        EXPECT_EQ(handle->Result(), isHome ? PostGameUIResult::GoHome : PostGameUIResult::PlayAgain);
    }
}

TEST(DodorEvovuvScreens, TheEndRewardsPanelComesAfterItsDelayAndHandsBackBothAmounts)
{
    ScreenTest screens;
    const auto asset = Assets::Current().Load<LevelEndingRewardsUI>("DodorEvovuv/EndRewardsPanel");
    screens.Advance(0.1);
    LevelEndingRewardsUI& panel = Template{asset}.Instantiate();
    std::pair<int, int> claimed;
    const Subscription closing = panel.OnClosed.Subscribe([&](int coins, int soft) { claimed = {coins, soft}; });
    const auto scale = [&] { return panel.GetNode().FindBelow("Panel")->LocalScale().x; };

    panel.OpenEndRewards(30, 5, /*openingDelay=*/1).Forget();
    // 0.9 seconds lie within the delay of 1, and 1.4 leave time for the panel to grow to its full
    // size.
    screens.Advance(0.9);
    EXPECT_LT(scale(), 0.1f);
    screens.Advance(0.5);
    EXPECT_FLOAT_EQ(scale(), 1);
    EXPECT_EQ(FindNode("Cogs")->Get<Text>()->Value(), "30");

    // The amounts and the blocker change at once, while the panel still needs time to shrink.
    panel.ClaimEndRewards();
    EXPECT_EQ(claimed, std::pair(30, 5));
    EXPECT_FALSE(FindNode("Blocker")->IsActive());
    screens.Advance(0.5);
    EXPECT_LT(scale(), 0.1f);
}
}
}
