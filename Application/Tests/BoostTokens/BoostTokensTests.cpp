/*
 * Plays the spending, buying and receiving of boost tokens through the application's shell and
 * checks the count, the player's record, the screens and the reported events. TokensTest starts
 * from a saved count and spends tokens on goods that can be recognised in the record. State() is
 * the live record and Saved() the written one, and several tests depend on the moment at which the
 * two differ. A call that opens a screen returns a task that stays pending while the test taps;
 * Finish then runs it to its end and gives its result.
 */
#include "Application/Scripts/BoostPass/BoostPassSaveState.h"
#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"
#include "Application/Scripts/BoostTokens/BoostTokensSaveState.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/BoostTokens/Shop/BoostTokensShopExtension.h"
#include "Application/Scripts/MissionSystem/IMissionState.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/Rewards/MergedRewardCollection.h"
#include "Application/Scripts/SaveState/ApplicationSaveStateCommands.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Application/Testing/ShellTest.h"

namespace Corvalenta::Application
{
namespace
{
// These buttons close the three screens; the tests also wait for them to know that a screen is up.
constexpr const char* TakeFreeTokens = "BoostTokensFreeTutorialTokensUI/_continueButton";
constexpr const char* TakeReward = "BoostTokensRewardUI/_continueButton";
constexpr const char* CloseOffer = "BoostTokensUpsellPopupUI/_closeButton";

constexpr int FreeTokens = 3; // from each game, once
// Gives a name to the bare bool in calls: Use(2, IsForced) is forced, while Use(2, !IsForced,
// token) passes false only to reach the token.
constexpr bool IsForced = true;

// Passed to Modify to leave the record without a current game. The controller then gives no free
// tokens, and events name "application" as their game.
struct ForgetCurrentGame
{
    void Execute(ApplicationSaveState& state) const { state.CurrentGame.reset(); }
};

struct TokensTest : ShellTest
{
    // Doubled braces in the format string stand for single ones: a count of 2 gives "BoostTokens":
    // { "TokenCount": 2 }, one entry of the record without braces around it.
    explicit TokensTest(int count, std::string assets = {})
        : ShellTest({.SavedState = fmt::format(R"("BoostTokens": {{ "TokenCount": {} }})", count),
                     .Assets = std::move(assets)})
    {
    }

    IBoostTokensController& Tokens() const { return Get<IBoostTokensController>(); }
    int Count() const { return Tokens().TokensCount(); }

    // Spends tokens on goods, which are only a mark in the player's record.
    Task<bool> Use(int count, bool isForced = false, CancellationToken ct = {}) const
    {
        // AreGoodsIn looks for the same 7, so the two must change together.
        return Tokens().TryUseTokens(count, {StoreLowestExpansionPriceCommand{7}}, "jump", isForced, std::move(ct));
    }
    // Takes the record as an argument so that one check serves both the live and the written one.
    static bool AreGoodsIn(const ApplicationSaveState& record) { return record.PriceOfCheapestExpansion == 7; }
    bool HasGoods() const { return AreGoodsIn(State()); }
    // Checked after a screen has ended, also by cancelling, to show that no block on the input is
    // left behind.
    bool IsInputFree() const { return Get<IUIBlockerController>().CurrentBlockType() == UIBlockType::None; }
};
}

TEST(BoostTokens, OneWriteHoldsASpendingWithItsGoodsAndItsPoints)
{
    TokensTest test{2};
    test.Advance(1);
    std::vector<std::string> heard;
    // The listener runs in the middle of the spending: the count has already dropped to 0 and the
    // goods are in the live record, but the event is not yet reported.
    const Subscription listening = test.Tokens().TokensUsed().Subscribe(
        [&](int amount, const Utils::BreadCrumb& source)
        {
            heard.push_back(fmt::format("{} by {}, {} left", amount, source.ToString(), test.Count()));
            EXPECT_TRUE(test.HasGoods());
            EXPECT_EQ(test.CountLogged("boost_tokens_use"), 0) << "listeners come before analytics";
        });

    Task<bool> use = test.Use(2, IsForced);
    // With 2 tokens for a price of 2 no offer is needed, so the task is done at once. The written
    // record still has the old count, no goods and no points.
    ASSERT_TRUE(use.IsDone());
    EXPECT_EQ(test.Saved().BoostTokens->TokenCount, 2);
    EXPECT_FALSE(test.AreGoodsIn(test.Saved()));
    EXPECT_EQ(test.Saved().BoostPass->Points, 0);

    // Stops at the first written record with a count of 0. If the goods or the points came in a
    // later write, the checks below would find them missing.
    test.Await([&] { return test.Saved().BoostTokens->TokenCount == 0; }, "it is written");
    EXPECT_TRUE(test.AreGoodsIn(test.Saved()));
    EXPECT_EQ(test.Saved().BoostPass->Points, 2) << "each spent token is a point";
    EXPECT_TRUE(test.Finish(std::move(use)));
    EXPECT_EQ(heard, std::vector<std::string>{"2 by jump.f, 0 left"}) << "the f stands for a forced use";
    EXPECT_TRUE(test.HasReported(
        R"(boost_tokens_use {"game_id":"examplegame","currency_cost":2,"bt":0,"source":"jump.f","result":"inventory"})"));
}

TEST(BoostTokens, ASpendingCountsForTheMissionThatAsksForIt)
{
    // The use of tokens is the only mission configured, so it must be the current one. Its goal of
    // 4 lies above the 3 tokens spent, which leaves it unfinished with a value of 3.
    TokensTest test{5, R"([
      { "key": "Corva Lenta/MissionListConfig", "labels": ["application"], "MissionListConfig": { "missionConfigs": [
        { "type": "use-boost-tokens", "goal": { "intValue": 4 }, "ignoreGameWeightDuringRoll": true } ] } },
      { "key": "Application/MissionSystemConfig", "MissionSystemConfig": {
        "rerollCosts": ["Free"], "presetMissions": [ { "type": "use-boost-tokens" } ] } } ])"};
    test.Finish(test.Use(3));
    EXPECT_EQ(test.Get<IMissionSystemController>().CurrentMission().Get()->IntValue(), 3);
}

TEST(BoostTokens, SpendingZeroSucceedsAndSpendingLessIsRefusedAndNeitherIsReported)
{
    TokensTest test{2};
    // Announced before the call that logs the error.
    test.ExpectError("negative amount of (-1) tokens");
    EXPECT_FALSE(test.Finish(test.Use(-1)));
    EXPECT_FALSE(test.HasGoods());

    // UseBoostTokensSaveStateCommand refuses an amount of 0, but the controller accepts it: the
    // goods are handed over and the count stays at 2.
    EXPECT_TRUE(test.Finish(test.Use(0)));
    EXPECT_TRUE(test.HasGoods());
    EXPECT_EQ(test.Count(), 2);
    EXPECT_FALSE(test.State().BoostPass.Exists()) << "no points were gained";
    EXPECT_EQ(test.CountLogged("boost_tokens_"), 0);
}

TEST(BoostTokens, APackBoughtWhenShortIsNotSpent)
{
    TokensTest test{1};
    // One token is too few for 2, so the offer opens and the task waits for the player.
    Task<bool> use = test.Use(2);
    test.Tap("BoostTokensUpsellPopupUI/Medium/_buyButton");
    test.Tap(TakeReward);

    // False although 26 tokens would now be enough: buying a pack does not resume the spending,
    // and the player has to ask again.
    EXPECT_FALSE(test.Finish(std::move(use)));
    EXPECT_EQ(test.Count(), 1 + 25);
    EXPECT_FALSE(test.HasGoods());
    EXPECT_EQ(test.CountLogged(R"("source":"jump.no_tokens.m")"), 1);
    // The empty answer means that no line is missing. In the two upsell events the cost is the 2
    // tokens asked for, in the get event the 25 received; "bt" is the count at that moment, 1
    // before the purchase and 26 after it.
    EXPECT_EQ(
        test.FirstMissing({
            R"(boost_tokens_upsell {"game_id":"examplegame","currency_cost":2,"bt":1,"source":"jump"})",
            R"(boost_tokens_get {"game_id":"examplegame","currency_cost":25,"bt":26,"source":"bt_medium"})",
            R"(boost_tokens_upsell_result {"game_id":"examplegame","currency_cost":2,"bt":26,"source":"jump","result":"purchase"})",
        }),
        "");
}

TEST(BoostTokens, ADeclinedOfferIsReportedButNotOneThatTheGameEnded)
{
    TokensTest test{1};
    Task<bool> declined = test.Use(2);
    test.Tap(CloseOffer);
    EXPECT_FALSE(test.Finish(std::move(declined)));
    EXPECT_TRUE(test.HasReported(
        R"(boost_tokens_upsell_result {"game_id":"examplegame","currency_cost":2,"bt":1,"source":"jump","result":"cancel"})"));

    CancellationSource game;
    Task<bool> ended = test.Use(2, !IsForced, game.Token());
    test.AwaitShown(CloseOffer);
    game.Cancel();
    // A cancelled offer throws instead of returning false as a declined one does.
    EXPECT_THROW(test.Finish(std::move(ended)), Cancelled);
    // Still the one from the declined offer above.
    EXPECT_EQ(test.CountLogged("boost_tokens_upsell_result"), 1);
    EXPECT_TRUE(test.IsInputFree());
}

TEST(BoostTokens, TheShopSellsAllSixPacks)
{
    TokensTest test{1};
    const auto catalog = test.Finish(test.Get<BoostTokensShopExtension>().GetProductCatalog("shop", {}));
    // A cast to a reference throws if the catalog is of another type, so the test fails here and
    // not further down.
    const auto& section = dynamic_cast<const BoostTokensShopProductCatalog&>(*catalog);
    EXPECT_EQ(section.Source.ToString(), "shop.boosts");
    std::string packs;
    for (const ShopProductItem& pack : section.Packs)
    {
        packs += fmt::format("{} {}, ", pack.ProductConfig->ProductId(), pack.AmountText());
    }
    EXPECT_EQ(packs, "bt_tiny 5, bt_small 10, bt_medium 25, bt_large 60, bt_huge 150, bt_gigantic 400, ");

    test.Get<IShopController>().ShowShop("menu", {}).Forget();
    test.Tap("ShopUI/TokensTab");
    test.Tap("TokensPage/Gigantic/_buyButton");
    test.AwaitShown(TakeReward);
    // The reward is not taken yet: the 400 tokens count as soon as its screen is up.
    EXPECT_EQ(test.Count(), 1 + 400);
}

TEST(BoostTokens, WithoutAConfigurationNothingIsOffered)
{
    TokensTest test{1, R"({ "key": "Application/BoostTokens/BoostTokensConfig" })"};
    // Nobody taps here: with no packs to offer, the use must end by itself and be refused, and it
    // is reported as cancelled.
    EXPECT_FALSE(test.Finish(test.Use(2), 0.2));
    EXPECT_EQ(test.CountLogged(R"("result":"cancel")"), 1);
    EXPECT_EQ(test.Finish(test.Get<BoostTokensShopExtension>().GetProductCatalog("shop", {})),
              IShopExtensionProductCatalog::DEFAULT);
}

TEST(BoostTokens, EachGameGivesItsFreeTokensOnceAndTheyCountWhenTaken)
{
    TokensTest test{1};
    // The gift is written before the player takes it, but Count() holds it back until then: the
    // record says 4 while the count is still 1.
    Task<bool> gift = test.Tokens().TryProvideFreeTutorialTokens({});
    EXPECT_EQ(test.Saved().BoostTokens->TokenCount, 1 + FreeTokens);
    test.AwaitShown(TakeFreeTokens);
    EXPECT_EQ(test.TextOf("BoostTokensFreeTutorialTokensUI/_amountText"), R"(<sprite name="BoostToken">+3)");
    EXPECT_EQ(test.Count(), 1);

    test.Tap(TakeFreeTokens);
    test.Advance(0.1);
    EXPECT_EQ(test.Count(), 1 + FreeTokens);
    EXPECT_TRUE(test.Finish(std::move(gift)));
    EXPECT_TRUE(test.HasReported(R"(boost_tokens_free {"game_id":"examplegame","currency_cost":3,"bt":4})"));
    EXPECT_TRUE(test.Tokens().HasReceivedFreeTutorialTokens());
    // The same game gives nothing a second time, and the call says so by returning false.
    EXPECT_FALSE(test.Finish(test.Tokens().TryProvideFreeTutorialTokens({})));

    // Where no game runs, nobody gives free tokens.
    test.Modify(ForgetCurrentGame{});
    EXPECT_FALSE(test.Tokens().HasReceivedFreeTutorialTokens());
    EXPECT_FALSE(test.Finish(test.Tokens().TryProvideFreeTutorialTokens({})));

    // Tokens that the player could not take, because the game ended, are counted all the same.
    test.Modify(SetCurrentGameCommand{GameId{"Other"}});
    CancellationSource game;
    Task<bool> untaken = test.Tokens().TryProvideFreeTutorialTokens(game.Token());
    test.AwaitShown(TakeFreeTokens);
    game.Cancel();
    EXPECT_THROW(test.Finish(std::move(untaken)), Cancelled);
    // 1 from the start, 3 from the first game and 3 from this one make 7.
    EXPECT_EQ(test.Count(), 1 + 2 * FreeTokens);
}

TEST(BoostTokens, AnEndOnTheScreenOfTheFreeTokensNeitherLosesNorRepeatsThem)
{
    TokensTest test{0};
    test.Tokens().TryProvideFreeTutorialTokens({}).Forget();
    test.AwaitShown(TakeFreeTokens);
    // Ends the application before the tap, so only what was written by then survives: the 3 tokens
    // and the note that this game has given them.
    test.RestartApplication();
    EXPECT_EQ(test.Count(), FreeTokens);
    EXPECT_FALSE(test.Finish(test.Tokens().TryProvideFreeTutorialTokens({})));
}

TEST(BoostTokens, MergedRewardsAreShownAndPaidAsOne)
{
    const BoostTokensRewardConfig two{2};
    const BoostTokensRewardConfig three{3};
    // Holds pointers to the two configs, which must therefore outlive it.
    const MergedRewardCollection both{{&two, &three}};
    TokensTest test{0};
    test.Modify(ForgetCurrentGame{});

    Task<> claim = test.Get<IRewardsController>().ClaimReward(both, "gift", {}, {});
    test.AwaitShown(TakeReward);
    EXPECT_EQ(test.TextOf("BoostTokensRewardUI/_amountText"), "5");
    // Paid before the screen is closed, as one sum of 2 + 3, and reported below as one event.
    EXPECT_EQ(test.Count(), 5);
    test.Tap(TakeReward);
    test.Finish(std::move(claim));
    EXPECT_TRUE(
        test.HasReported(R"(boost_tokens_get {"game_id":"application","currency_cost":5,"bt":5,"source":"gift"})"));
    EXPECT_EQ(test.CountLogged("not found"), 0) << "there is no counter for them to fly to, which is no fault";
    EXPECT_TRUE(test.IsInputFree());
}

TEST(BoostTokens, TheCountBeginsAtZeroAtLeastAndHearsOfACompensation)
{
    TokensTest test{-4};
    EXPECT_EQ(test.Count(), 0);
    EXPECT_EQ(test.CountLogged("negative (-4)"), 1);
    // Changes the record without going through the tokens controller, whose count must follow.
    test.Modify(ConsolidateForSaveStateResetCommand{.BoostTokenAmount = 100});
    EXPECT_EQ(test.Count(), 100);
}
}
