/*
 * Plays shared widgets and reads the results from their nodes and properties. Apart from the wheel
 * test, which calls a plain function, the tests build a KitTest, load or create what they need
 * with its help, and then drive it by setting properties, tapping or advancing the time. Where a
 * test runs through a table, SCOPED_TRACE or the streamed value names the failing row.
 */
#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Engine/Content/Loading.h"
#include "Engine/Physics/Body.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Canvas.h"
#include "Shared/Scripts/Chests/PedestalChestBehaviour.h"
#include "Shared/Scripts/FlyingCoins/FlyingCoins.h"
#include "Shared/Scripts/LevelIndicators/UpdateIndicatorsOnGivenReactiveProperty.h"
#include "Shared/Scripts/MultiplyRewardsByAd/GameEconomyIncreaseHandles.h"
#include "Shared/Scripts/MultiplyRewardsByAd/IMultiplyRewardsByAdController.h"
#include "Shared/Scripts/MultiplyRewardsByAd/MultiplyRewardsByAdInstaller.h"
#include "Shared/Scripts/PhysicsChain/PhysicsChainConnection.h"
#include "Shared/Scripts/RewardWheel/RewardWheel.h"
#include "Shared/Testing/MetaPlay.h"
#include "Shared/Tests/KitTest.h"

#include <climits>
#include <gtest/gtest.h>

namespace Corvalenta::Shared
{
using namespace Application;

TEST(LevelIndicators, OnlyTheVeryNumberOfPipsIsTheMaximum)
{
    KitTest game;
    auto& pips = game.Finish(InstantiateAsync<UpdateIndicatorsOnGivenReactiveProperty>("Shared/LevelPips").Run({}));
    Property<int> level{0};
    pips.Setup(level);

    // The levels are set one after the other. The negative one changes nothing.
    const struct
    {
        int Level;
        int Lit;
        bool IsMax;
    } cases[] = {{0, 0, false}, {2, 2, false}, {5, 5, true}, {-1, 5, true}, {6, 5, false}};
    // All rows share one widget, so their order counts: the row for -1 expects the five pips and
    // the maximum that the row for 5 left behind.
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Level);
        level.Set(c.Level);
        for (int pip = 1; pip <= 5; ++pip)
        {
            // At level 2, pips 1 and 2 must be lit and 3 to 5 dark. At level 6 all five are lit,
            // yet "Max" must be off.
            EXPECT_EQ(pips.GetNode().FindBelow(fmt::format("{}/Light", pip))->IsActive(), pip <= c.Lit);
        }
        EXPECT_EQ(pips.GetNode().FindBelow("Max")->IsActive(), c.IsMax);
    }
}

TEST(FlyingCoins, ACoinLandsAfterASecondAndNoneIsLeftBehind)
{
    KitTest game;
    Node& screen = Node::Create("Hud").Add<Canvas>().GetNode();
    auto& coins = game.Finish(InstantiateAsync<FlyingCoins>("Shared/FlyingCoins", &screen).Run({}));
    CancellationSource abandoned;
    Task<> flight = coins.Fly({0, 0, 5});
    // Nobody waits for this second flight. It is cancelled on the way, whereas the first one runs
    // to its end.
    coins.Fly({1, 0, 5}, /*coinScale=*/2, abandoned.Token()).Forget();

    game.Advance(0.9);
    EXPECT_FALSE(flight.IsDone());
    abandoned.Cancel();
    // This makes 1.1 seconds in all, just past the second that a flight takes; at 0.9 it had to be
    // still under way.
    game.Advance(0.2);
    EXPECT_TRUE(flight.IsDone());
    // Holds for both coins, the one that landed and the one whose flight was cancelled.
    EXPECT_EQ(coins.GetNode().ChildCount(), 0);
}

TEST(Chest, IsNotSeenOnItsPedestalBeforeItComesDown)
{
    KitTest game;
    const auto asset = game.Finish(Assets::Current().Load<PedestalChestBehaviour>("Shared/Chest").Run({}));
    PedestalChestBehaviour& chest = Clone(*asset);
    chest.Setup(/*isAlreadySpawned=*/false, game.Get<ITimeController>());
    const Node& body = *chest.GetNode().FindBelow("Hop");
    // Must be read before any time passes: until the first step the chest is hidden by a height
    // scale of zero.
    EXPECT_EQ(body.WorldScale().y, 0);
    // One short step is enough to bring the chest to the top of its fall, more than 5 above its
    // resting place.
    game.Advance(0.02);
    EXPECT_GT(body.Position().y, 5);
    game.Advance(1);
    EXPECT_NEAR(body.Position().y, 0, 0.01);
}

TEST(MultiplyRewardsByAd, OnlyAWatchedAdPaysBothRewardsOnceMore)
{
    constexpr int coinReward = 30, goldReward = 7;
    Property<int> gold{10};
    KitTest game;
    game.Build<MultiplyRewardsByAdInstaller>();
    auto& coins = game.Get<ISoftCurrencyController>();
    // Coins are paid through their controller and gold through a handle that wraps the property,
    // so the offer covers both ways of paying.
    const auto offer = game.Kit<IMultiplyRewardsByAdController>().CreateGenericDoubleRewardsHandler(
        coinReward, coins, std::make_shared<BasicGameEconomyIncreaseHandle>(goldReward, gold));
    // Needed before each use of the offer, which is ready only once an advertisement is loaded.
    const auto awaitAd = [&]
    {
        game.Get<IAdsController>().TryPreloadRewardedAd({}).Forget();
        game.Await([&] { return offer->IsReadyToShow(); }, "an advertisement is loaded");
    };

    awaitAd();
    Task<bool> skipped = offer->HandleRewards("level", {});
    // Closing the advertisement early makes the task yield false, and neither currency may change.
    game.Tap("LocalAd/_closeButton");
    EXPECT_FALSE(game.Finish(std::move(skipped)));
    EXPECT_EQ(coins.CurrentAmount(), 0);
    EXPECT_EQ(gold, 10);

    awaitAd();
    Node& screen = Node::Create("Result").Add<Canvas>().GetNode();
    auto& button = game.Finish(InstantiateAsync<Button>("Shared/DoubleRewardButton", &screen).Run({}));
    // Declared outside the handler because the click starts the task, while the test waits for it
    // afterwards.
    Task<bool> watched;
    button.Clicked.Subscribe(&button, [&] { watched = offer->HandleRewards("level", {}); });
    WatchRewardedAd(game, button.GetNode());
    EXPECT_TRUE(game.Finish(std::move(watched), 0.1));
    EXPECT_EQ(coins.CurrentAmount(), coinReward);
    // Gold goes from 10 to 17: the reward of 7 is added once, not twice.
    EXPECT_EQ(gold, 10 + goldReward);

    // Gold is 17 here, so adding INT_MAX would leave the range of int. The amount has to stop at
    // the limit instead of wrapping round.
    BasicGameEconomyIncreaseHandle(INT_MAX, gold).IncreaseByMultipleOf(2);
    EXPECT_EQ(gold, INT_MAX);
}

TEST(RewardWheel, TheEdgesOfAZoneBelongToTheInnerOne)
{
    // The factor is 4 up to 20 degrees to either side, 2 up to 72 and 3 beyond. An angle of 288 is
    // the same as -72 and so still gets 2.
    const struct
    {
        float Degrees;
        int Factor;
    } cases[] = {{20, 4}, {-20, 4}, {21, 2}, {72, 2}, {288, 2}, {73, 3}, {-90, 3}};
    for (const auto& c : cases)
    {
        EXPECT_EQ(RewardWheelFactor(c.Degrees), c.Factor) << c.Degrees;
    }
}

TEST(PhysicsChain, LetsAWeightSwingDownAndGivesWayByItsSpring)
{
    // Three joints of length 1, with masses of 3, 2.5 and 2 hanging on them. A spring makes them longer by
    // 9.81 * (3 + 2.5 + 2) / spring.
    const struct
    {
        int Spring;
        float Length;
    } cases[] = {{0, 3}, {3000, 3.025f}, {100, 3.74f}};
    // The total mass is 7.5, so the pull is 73.575: a spring of 100 gives 0.736 more length, one
    // of 3000 only 0.025. A spring of 0 stands for stiff joints. The tolerance of 0.02 is just
    // small enough to tell 3.025 from 3.
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Spring);
        // Doubled braces are literal ones for fmt; the single pair takes the spring. The weight
        // starts level with the hook and 3 to its side, so it has to swing down.
        KitTest game{{.Assets = fmt::format(R"({{ "key": "Hanging", "scene": [
            {{ "name": "Hook", "Body": {{ "isKinematic": true }} }},
            {{ "name": "Weight", "position": [3, 0, 0], "Body": {{ "mass": 2, "drag": 2 }}, "SphereCollider": {{}} }},
            {{ "name": "Chain", "base": "Shared/Chain",
               "PhysicsChainConnection": {{ "endBodyA": "Hook", "endBodyB": "Weight", "sampleSize": 2, "jointSpring": {} }} }} ] }})",
                                            c.Spring)}};
        game.Finish(LoadScene("Hanging").Run({}));
        // Long enough for the drag to bring the swinging weight to rest.
        game.Advance(10);
        const Node& chain = *FindNode("Chain");
        EXPECT_NEAR(FindNode("Weight")->Position().y, -c.Length, 0.02f);
        EXPECT_NEAR(FindNode("Weight")->Position().x, 0, 0.05f);

        // Each visible joint is stretched along z to its own length, so together they must span
        // the distance from hook to weight.
        float shownLength = 0;
        for (const auto* joint : chain.GetAllBelow<PhysicsChainJointVisuals>(Search::Active))
        {
            shownLength += joint->GetNode().LocalScale().z;
        }
        EXPECT_NEAR(shownLength, c.Length, 0.02f);

        Destroy(*FindNode("Hook"));
        game.Advance(0.1);
        // With one end gone there is nothing to connect, so recalculating must leave no joints.
        chain.Get<PhysicsChainConnection>()->Recalculate();
        EXPECT_EQ(chain.ChildCount(), 0);
    }
}
}
