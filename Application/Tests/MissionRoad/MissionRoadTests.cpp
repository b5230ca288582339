#include "Application/Scripts/Avatars/AvatarsCommands.h"
#include "Application/Scripts/ChestRewards/ChestProgressUI.h"
#include "Application/Scripts/MissionRoad/Cheats/MissionRoadCheatsController.h"
#include "Application/Scripts/MissionRoad/MissionRoadClaims.h"
#include "Application/Scripts/MissionRoad/MissionRoadCommands.h"
#include "Application/Scripts/MissionRoad/MissionRoadController.h"
#include "Application/Scripts/MissionRoad/MissionRoadPointsRewardConfig.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"
#include "Application/Scripts/Rewards/MergedRewardCollection.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Time/Standstill.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/UISystem.h"
#include "Engine/Window/Screen.h"

#include <limits>

namespace Corvalenta::Application
{
namespace
{
using enum MissionRoadTier;

constexpr const char* Close = "MissionRoadUIRoot/_closeButton";
constexpr const char* ContinueFromGems = "PremiumCurrencyRewardsUI/_continueButton";
constexpr const char* NoHighlight = R"("HasCollectedFirstStepReward": true)";

// Every step pays 5, 10 and 20 gems, unless it is given another free reward.
std::string Step(int points, const char* low = "Gems5")
{
    return fmt::format(R"({{ "requiredPoints": {}, "lowTierReward": "Application/Rewards/{}",
        "mediumTierReward": "Application/Rewards/Gems10", "highTierReward": "Application/Rewards/Gems20" }})",
                       points, low);
}

std::string Road(const std::vector<std::string>& steps)
{
    return fmt::format(R"({{ "rewardList": [ {} ] }})", fmt::join(steps, ", "));
}

class RoadTest : public ShellTest
{
public:
    explicit RoadTest(const std::string& record = NoHighlight,
                      const std::vector<std::string>& roads = {Road({Step(10), Step(10), Step(10)}), Road({Step(7)})},
                      ShellOptions options = {})
        : ShellTest(With(record, roads, std::move(options)))
    {
    }

    IMissionRoadController& Controller() const { return Get<IMissionRoadController>(); }
    const MissionRoadSaveState& RoadRecord() const { return *State().MissionRoadSaveState; }
    const IMissionRoadStep& Current() const { return *Controller().CurrentStep().Get(); }
    std::shared_ptr<const IMissionRoadStep> StepAt(std::size_t index) const
    {
        return Get<CurrentMissionRoad>().Steps().at(index);
    }

    void Gain(int amount) { Controller().GainPoints(amount, GameId{"Slide Race"}, "win"); }
    Task<> OpenRoad(CancellationToken ct = {}) { return Controller().ShowMissionRoad(GameId{"Home"}, ct); }

    // The element of a reward on the open screen.
    const Node& Tile(int step, MissionRoadTier tier)
    {
        Await([this] { return IsShown(Close); }, "the road is open");
        const Node& rows = UISystem::Find("MissionRoadUIRoot/_stepElementContainer")->GetNode();
        constexpr const char* names[] = {"_lowTierReward", "_midTierReward", "_highTierReward"};
        // The last child is the shadow over the steps to come.
        return *rows.Child(rows.ChildCount() - 2 - step).FindBelow(names[static_cast<int>(tier)]);
    }
    std::string LookOf(int step, MissionRoadTier tier)
    {
        std::string look;
        for (const char* part : {"_lock", "_claimableIndicator", "_claimedIndicator"})
        {
            look += Tile(step, tier).FindBelow(part)->IsActive() ? part : "";
        }
        return look;
    }

private:
    static ShellOptions With(const std::string& record, const std::vector<std::string>& roads, ShellOptions options)
    {
        options.SavedState = R"("MissionRoadSaveState": {)" + record + "}";
        options.Assets = fmt::format(R"({{ "key": "Application/MissionRoad/MissionRoadConfig",
            "MissionRoadConfig": {{ "rewardConfigs": [ {} ] }} }})",
                                     fmt::join(roads, ", "));
        return options;
    }
};

// All three steps are complete, and their free rewards claimed.
const std::string Finished =
    std::string{NoHighlight} + R"(, "StarCount": 4, "CompletedStepsCount": 3, "LowTierClaimedRewards": "AAAAA+A=")";

TEST(MissionRoad, PointsCompleteTheStepsThatTheyPayFor)
{
    RoadTest test{R"("StarCount": 5)"};
    test.Gain(24);
    EXPECT_EQ(test.Current().Index(), 2);
    EXPECT_EQ(test.Current().CollectedPoints().Get(), 9);
    EXPECT_FLOAT_EQ(test.Current().Progress(), 0.9f);
    EXPECT_EQ(test.Controller().ClaimableRewardsCount().Get(), 2);
    EXPECT_EQ(
        test.FirstMissing(
            {R"(a_mr_points_gained {"id":"Mission Road 1","game_id":"sliderace","source":"win","count":24})",
             R"(a_mr_step_complete {"id":"Mission Road 1","game_id":"sliderace","source":"win","rank":"Step 1"})",
             R"(a_mr_step_complete {"id":"Mission Road 1","game_id":"sliderace","source":"win","rank":"Step 2"})"}),
        "");

    test.Gain(0);
    test.Gain(-3);
    EXPECT_EQ(test.CountLogged("to the save state. Ignoring."), 2);
    test.Gain(1);
    EXPECT_EQ(test.RoadRecord().CompletedStepsCount, 3);
    EXPECT_EQ(test.RoadRecord().TryGetStarsGainedByGameId(GameId{"SlideRace"}), 25);

    constexpr int most = std::numeric_limits<int>::max();
    test.Gain(most);
    test.Gain(most);
    EXPECT_EQ(test.Controller().CurrentPointsAmount().Get(), most);
    EXPECT_EQ(test.RoadRecord().TotalStarsGained(), most);
    EXPECT_EQ(test.Current().Index(), 2);
    EXPECT_EQ(test.Current().CollectedPoints().Get(), 10);
}

TEST(MissionRoad, TheFirstStepIsReportedToTheFunnelQuarterByQuarter)
{
    RoadTest test{"", {Road({Step(20), Step(20)})}};
    const auto reported = [&] { return test.CountLogged("Analytics: f_mission_road"); };
    for (const auto& [amount, reports] : {std::pair{4, 0}, {1, 1}, {4, 0}, {1, 1}, {5, 1}, {5, 1}})
    {
        const int before = reported();
        test.Gain(amount);
        EXPECT_EQ(reported() - before, reports) << test.RoadRecord().TotalStarsGained();
    }
}

TEST(MissionRoad, TheFirstRoadIsWalkedOnceAndTheOthersTakeTurns)
{
    RoadTest test{"", {Road({Step(1)}), Road({Step(2)}), Road({Step(3)})}};
    for (const int cost : {1, 2, 3, 2, 3})
    {
        EXPECT_EQ(test.Current().Config().RequiredPoints(), cost);
        test.Modify(MissionRoadCompleteRoadCommand{});
    }
}

TEST(MissionRoad, ADamagedRecordCountsAsNoneOrAll)
{
    RoadTest test{
        R"("StarCount": -5, "CompletedRoadsCount": -1, "CompletedStepsCount": 40, "StarsGained": { "home": -9 })"};
    EXPECT_EQ(test.CountLogged("A saved count is negative"), 3);
    EXPECT_EQ(test.Controller().CurrentPointsAmount().Get(), 0);
    EXPECT_EQ(test.Controller().ClaimableRewardsCount().Get(), 3);
    EXPECT_EQ(test.Current().Index(), 2);
}

TEST(MissionRoad, WithoutStepsItNeitherOpensNorEnds)
{
    for (const auto& roads : {std::vector<std::string>{}, {Road({})}})
    {
        RoadTest test{R"("StarCount": 4, "IsMidTierUnlocked": true)", roads};
        test.Finish(test.OpenRoad());
        EXPECT_EQ(test.CountLogged("without a current step. Ignoring."), 1);
        EXPECT_EQ(test.RoadRecord().StarCount, 4);
        EXPECT_TRUE(test.RoadRecord().IsMidTierUnlocked);
    }
}

TEST(MissionRoad, UnclaimedGamesArePromisedOneAfterTheOther)
{
    // One game is left to unlock: only the first reward that is still open can give it.
    const std::string games = Road({Step(1, "NextGame"), Step(1, "NextGame"), Step(1, "NextGame")});
    RoadTest test{R"("CompletedStepsCount": 1, "LowTierClaimedRewards": "AAAAAYA=")",
                  {games},
                  {.Games = {"RaraDuvavad", "GrowthEater"}}};
    EXPECT_TRUE(test.StepAt(1)->Config().UnlocksGame(Low));
    EXPECT_FALSE(test.StepAt(2)->Config().UnlocksGame(Low));

    EXPECT_FALSE(test.Controller().HasAnyClaimableGameUnlockReward());
    test.Gain(2);
    EXPECT_TRUE(test.Controller().HasAnyClaimableGameUnlockReward());
    test.Modify(MissionRoadClaimRewardCommand{test.StepAt(2), Low});
    EXPECT_TRUE(test.RoadRecord().HasCollectedFirstStepReward);
    EXPECT_FALSE(test.RoadRecord().HasCollectedFirstGameUnlockReward);
    test.Modify(MissionRoadClaimRewardCommand{test.StepAt(1), Low});
    EXPECT_TRUE(test.RoadRecord().HasCollectedFirstGameUnlockReward);
}

TEST(MissionRoad, GemsTakeThePlaceOfAPrizeThatHeHasWonElsewhere)
{
    RoadTest test{"", {Road({Step(1, "Hats/crown"), Step(1, "Hats/crown")})}};
    const IRewardConfig* const crown = test.StepAt(0)->Config().Reward(Low);
    test.Gain(2);
    test.Modify(UnlockAvatarExtensionCommand{"Hats", AvatarExtensionId{"crown"}, true});
    test.Modify(MissionRoadClaimRewardCommand{test.StepAt(0), Low});
    EXPECT_EQ(test.StepAt(0)->Config().Reward(Low), crown) << "it shows what it gave";
    EXPECT_TRUE(dynamic_cast<const IPremiumCurrencyRewardConfig*>(test.StepAt(1)->Config().Reward(Low)));
}

TEST(MissionRoad, ARewardIsPaidOnceAndOnlyWhenItsStepIsComplete)
{
    RoadTest test;
    test.Gain(10);
    auto& claims = test.Get<MissionRoadClaims>();
    claims.OnRewardClaim(test.StepAt(1), Low);
    claims.OnRewardClaim(test.StepAt(0), Low);
    claims.OnRewardClaim(test.StepAt(0), Low);
    claims.OnClaimAllRewards();
    test.Tap(ContinueFromGems);
    test.Advance(3);
    claims.OnRewardClaim(test.StepAt(0), Low);
    test.Advance(1);

    EXPECT_EQ(test.State().PremiumCurrency, 5);
    EXPECT_EQ(test.CountLogged("a_mr_claim"), 1);
    EXPECT_TRUE(
        test.HasReported(R"(a_mr_claim_reward {"id":"Mission Road 1","rank":"Step 1","type":"Low","count":1})"));
}

TEST(MissionRoad, StarsAsRewardsMergeAndAreBookedForTheRunningGame)
{
    RoadTest test;
    const AmountRewardConfig<IMissionRoadPointsRewardConfig> five{5};
    const MergedRewardCollection both{{&five, &five}};
    Task<> claim = test.Get<IRewardsController>().ClaimReward(both, "chest", {}, {});
    test.AwaitShown("MissionRoadPointsRewardUI/_continueButton");
    test.Advance(1);
    test.SavePicture("road-stars");
    EXPECT_EQ(test.TextOf("MissionRoadPointsRewardUI/_amountText"), "10");
    test.Tap("MissionRoadPointsRewardUI/_continueButton");
    test.Finish(std::move(claim));
    EXPECT_TRUE(test.HasReported(
        R"(a_mr_points_gained {"id":"Mission Road 1","game_id":"examplegame","source":"chest","count":10})"));
}

TEST(MissionRoad, TheCheatsResetMakesANewPlayersRecord)
{
    RoadTest test{Finished, {Road({Step(10), Step(10), Step(10)})}, {.Engine = {.HasDeveloperTools = true}}};
    auto& cheats = test.Get<MissionRoadCheatsController>();
    cheats.Reset();
    EXPECT_EQ(ToJson(test.RoadRecord()), Json::Parse(R"({ "StarsGained": {} })"));
    EXPECT_EQ(cheats.CurrentPoints().Get(), 0);
    cheats.AddPoints(1);
    EXPECT_TRUE(test.HasReported(
        R"(a_mr_points_gained {"id":"Mission Road 1","game_id":"examplegame","source":"cheats","count":1})"));
}

TEST(MissionRoadScreen, TiersAreBoughtFromThePromptOrTheHeaderAndClaimAllPaysInOne)
{
    RoadTest test{std::string{NoHighlight} + R"(, "CompletedStepsCount": 2, "LowTierClaimedRewards": "AAAAAYA=")"};
    Task<> visit = test.OpenRoad();
    EXPECT_EQ(test.LookOf(0, Low), "_claimedIndicator");
    EXPECT_EQ(test.LookOf(1, Low), "_claimableIndicator");
    EXPECT_EQ(test.LookOf(1, Mid), "_lock");
    EXPECT_EQ(test.LookOf(2, Low), "_lock");

    test.Tap(test.Tile(1, High));
    test.Tap("PurchasePromptUI/_closeButton");
    test.Tap(test.Tile(1, Mid));
    test.Tap("PurchasePromptUI/_midTierPurchaseButton");
    EXPECT_EQ(test.LookOf(1, Mid), "_claimableIndicator");

    test.Tap("MissionRoadUIRoot/_claimAllButton");
    test.AwaitShown(ContinueFromGems);
    EXPECT_EQ(test.State().PremiumCurrency, 25);
    test.Tap(ContinueFromGems);
    EXPECT_EQ(test.LookOf(1, Mid), "_claimedIndicator");

    test.Tap("_highTierHeader/_unlockButton");
    EXPECT_FALSE(test.IsShown("_highTierHeader/_unlockButton"));
    EXPECT_EQ(test.Controller().ClaimableRewardsCount().Get(), 2);
    test.Tap(Close);
    test.Finish(std::move(visit));
    EXPECT_EQ(
        test.FirstMissing(
            {R"(a_mr_ui_open {"id":"Mission Road 1","game_id":"home","source":"button_press","rank":"Step 3","progress":0.0})",
             R"(a_mr_purchase_tier_open {"id":"Mission Road 1","rank":"Step 2","type":"High","count":2})",
             R"(a_mr_purchase_tier_close {"id":"Mission Road 1","rank":"Step 2","type":"High","result":"discard","count":2})",
             R"(a_mr_purchase_tier_start {"id":"Mission Road 1","type":"Mid","source":"purchase_prompt_mid","count":2})",
             R"(a_mr_purchase_tier_success {"id":"Mission Road 1","type":"Mid","source":"purchase_prompt_mid","count":2})",
             R"(a_mr_purchase_tier_close {"id":"Mission Road 1","rank":"Step 2","type":"Mid","result":"purchase","count":2})",
             R"(a_mr_claim_all {"id":"Mission Road 1","attempt":3,"count":2})",
             R"(a_mr_purchase_tier_success {"id":"Mission Road 1","type":"High","source":"road_header_button_high","count":2})",
             R"(a_mr_ui_close {"id":"Mission Road 1","game_id":"home","source":"button_press","rank":"Step 3","progress":0.0})"}),
        "");
}

TEST(MissionRoadScreen, NothingIsForSaleBelowTheCrossOfAnOffer)
{
    constexpr const char* cross = "PurchasePromptUI/_closeButton";
    RoadTest test;
    test.OpenRoad().Forget();
    test.Tap(test.Tile(0, Mid));
    test.AwaitShown(cross);
    const Spot place = Spot{cross}.Look().Pixel;
    test.Tap(cross);
    test.Advance(1);
    test.Tap(place);
    EXPECT_FALSE(test.RoadRecord().IsHighTierUnlocked);
}

TEST(MissionRoadScreen, LeavingAFinishedRoadAsksOnceAndBeginsTheNext)
{
    RoadTest test{Finished};
    // As by a break of the game, in which the player has come here from the list of games.
    const auto block = test.Get<IUIBlockerController>().AddUIBlock(UIBlockType::Blocked);
    Task<> visit = test.OpenRoad();
    test.Tap(Close);
    test.AwaitShown("MissionRoadCloseConfirmationUI/_stayButton");
    test.Advance(1);
    test.Get<IUIController>().SendQuery(CloseTabUIs{});
    test.Tap("MissionRoadCloseConfirmationUI/_stayButton");
    test.Advance(1);
    EXPECT_FALSE(test.IsShown("MissionRoadCloseConfirmationUI/_stayButton"));
    EXPECT_EQ(test.RoadRecord().CompletedRoadsCount, 0);

    test.Tap(Close);
    test.Tap("MissionRoadCloseConfirmationUI/_leaveButton");
    test.Tap("MissionRoadCompletionCelebrationUI/_continueButton");
    EXPECT_EQ(test.LookOf(0, Low), "_lock");
    test.Tap(Close);
    test.Finish(std::move(visit));

    EXPECT_EQ(ToJson(test.RoadRecord()),
              Json::Parse(R"({ "StarsGained": {}, "CompletedRoadsCount": 1, "HasCollectedFirstStepReward": true })"));
    EXPECT_EQ(
        test.FirstMissing(
            {R"(a_mr_complete_confirmation_open {"id":"Mission Road 1","type":"Mid,High"})",
             R"(a_mr_complete_confirmation_close {"id":"Mission Road 1","type":"Mid,High","result":"stay"})",
             R"(a_mr_complete_confirmation_close {"id":"Mission Road 1","type":"Mid,High","result":"leave"})",
             R"(a_mr_new_road {"id":"Mission Road 2"})", R"(a_mr_new_road_popup_open {"id":"Mission Road 2"})",
             R"(a_mr_new_road_popup_close {"id":"Mission Road 2"})",
             R"(a_mr_ui_open {"id":"Mission Road 2","game_id":"home","source":"new_road","rank":"Step 1","progress":0.0})"}),
        "");
}

TEST(MissionRoadScreen, AnotherTabClosesTheCelebrationAndOpensNoNewRoad)
{
    RoadTest test{Finished};
    Task<> visit = test.OpenRoad();
    test.Tap(Close);
    test.Tap("MissionRoadCloseConfirmationUI/_leaveButton");
    test.AwaitShown("MissionRoadCompletionCelebrationUI/_continueButton");
    EXPECT_TRUE(Standstill::IsOn());
    test.Advance(1);
    test.Get<IUIController>().SendQuery(CloseTabUIs{BottomMetaBarState::Games});
    test.Finish(std::move(visit));
    EXPECT_EQ(test.RoadRecord().CompletedRoadsCount, 1);
}

TEST(MissionRoadScreen, AnotherTabLeavesAFinishedRoadWithoutShowingTheNext)
{
    const struct
    {
        const char* Name;
        const char* Tiers;
        const char* Answer; // above the other tab
        int CompletedRoads;
        int Stars; // when he has won five more, and looked at the road
    } cases[] = {
        {"all tiers bought", R"(, "IsMidTierUnlocked": true, "IsHighTierUnlocked": true,
            "MidTierClaimedRewards": "AAAAA+A=", "HighTierClaimedRewards": "AAAAA+A=")",
         nullptr, 1, 5},
        {"leaves", "", "MissionRoadCloseConfirmationUI/_leaveButton", 1, 5},
        {"stays", "", "MissionRoadCloseConfirmationUI/_stayButton", 0, 9},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        RoadTest test{Finished + c.Tiers};
        auto& bar = test.Get<IUniversalBottomMetaBarController>();
        bar.ShowStarRoad({}).Forget();
        test.AwaitShown(Close);
        for (const char* tab : {"_avatarsButton", "_shopButton"})
        {
            test.Tap(std::string{"UniversalBottomMetaBar/"} + tab);
            test.Advance(2);
            test.SavePicture(fmt::format("road-{}{}", c.Name, tab));
        }
        if (c.Answer)
        {
            test.Tap(c.Answer);
        }
        test.Advance(2);
        EXPECT_FALSE(test.IsShown("MissionRoadCompletionCelebrationUI/_continueButton"));
        EXPECT_FALSE(test.IsShown(Close));
        EXPECT_TRUE(test.IsShown("ShopUI/_closeButton"));
        EXPECT_EQ(test.RoadRecord().CompletedRoadsCount, c.CompletedRoads);
        test.Gain(5);
        EXPECT_EQ(test.RoadRecord().StarCount, c.Stars);
    }
}

TEST(MissionRoadScreen, ARoadThatIsOpenedAgainIsNotLeft)
{
    RoadTest test{Finished};
    test.Get<IUniversalBottomMetaBarController>().ShowStarRoad({}).Forget();
    test.AwaitShown(Close);
    test.Tap("UniversalBottomMetaBar/_shopButton");
    test.AwaitShown("MissionRoadCloseConfirmationUI/_stayButton");
    test.Tap("UniversalBottomMetaBar/_progressButton");
    test.Advance(2);
    EXPECT_TRUE(test.IsShown(Close));
    EXPECT_FALSE(test.IsShown("MissionRoadCloseConfirmationUI/_stayButton"));
    EXPECT_EQ(test.RoadRecord().CompletedRoadsCount, 0);
}

TEST(MissionRoadScreen, AGameThatEndsDoesNotLeaveTheRoadForThePlayer)
{
    RoadTest test{Finished};
    CancellationSource game;
    test.OpenRoad(game.Token()).Forget();
    test.Tap(Close);
    test.AwaitShown("MissionRoadCloseConfirmationUI/_stayButton");
    game.Cancel();
    test.Advance(1);
    EXPECT_FALSE(test.IsShown("MissionRoadCloseConfirmationUI/_stayButton"));
    EXPECT_EQ(test.RoadRecord().CompletedRoadsCount, 0);
}

TEST(MissionRoadScreen, LeadsToTheFirstRewardOnlyOnceNothingCoversTheRoad)
{
    RoadTest test{R"("CompletedStepsCount": 1)"};
    test.OpenRoad().Forget();
    const AmountRewardConfig<IPremiumCurrencyRewardConfig> gems{5};
    test.Get<IRewardsController>().ClaimReward(gems, "bought before", {}, {}).Forget();
    test.Advance(2);
    test.Tap(ContinueFromGems);
    test.AwaitShown("HighlightUtilityUI/_background");
    test.Tap(test.Tile(0, Low));
    test.Tap(ContinueFromGems);
}

TEST(MissionRoadScreen, NobodyIsLedToARewardThatHeHasTaken)
{
    RoadTest test{R"("CompletedStepsCount": 1)"};
    test.OpenRoad().Forget();
    // The road counts as covered by the small sign, but can be touched beside it.
    test.Get<IUIController>().ShowUI(std::make_shared<ChestProgressUIHandle>(ChestProgressionStep{}, 3), {}).Forget();
    test.Tap(test.Tile(0, Low));
    test.Tap(ContinueFromGems);
    test.Advance(10);
    test.Tap(Close);
}

TEST(MissionRoadScreen, TheFirstRewardCanBeReachedOnEveryStepWithTheBarOpen)
{
    for (const int completed : {1, 10, 20})
    {
        SCOPED_TRACE(completed);
        RoadTest test{fmt::format(R"("CompletedStepsCount": {})", completed), {Road({20, Step(10)})}};
        test.GetEngine().GetClock().SetTimeScale(0);
        test.Get<IUniversalBottomMetaBarController>().ShowStarRoad({}).Forget();
        test.AwaitShown("HighlightUtilityUI/_background");
        test.Advance(1);
        test.SavePicture(fmt::format("road-highlight-{}", completed));

        const Node& tile = test.Tile(completed - 1, Low);
        const Rect area = tile.Get<UIElement>()->ScreenRect();
        EXPECT_GT(area.Min.y, UISystem::Find("UniversalBottomMetaBar/_progressMenu")->ScreenRect().Max().y);
        EXPECT_LT(area.Max().y, UISystem::Find("MissionRoadUIRoot/_scrollRect")->ScreenRect().Max().y);
        EXPECT_NE(Spot{Close}.Look().Obstacle, "");

        test.Tap(tile);
        test.AwaitShown(ContinueFromGems);
        EXPECT_FALSE(test.IsShown("UniversalBottomMetaBar/_progressMenu")) << "it would cover the reward's button";
        test.Tap(ContinueFromGems);
        test.AwaitShown("UniversalBottomMetaBar/_missionsButton");
        EXPECT_TRUE(test.RoadRecord().IsRewardClaimed(Low, completed - 1));
        test.Tap(Close);
    }
}

TEST(MissionRoadScreen, TheFirstRewardStaysAboveTheBarInAWindowOfAnotherShape)
{
    RoadTest test{R"("CompletedStepsCount": 10)", {Road({10, Step(10)})}};
    test.GetEngine().Get<Screen>().Size.Set({450, 1000});
    test.Get<IUniversalBottomMetaBarController>().ShowStarRoad({}).Forget();
    test.AwaitShown("HighlightUtilityUI/_background");
    test.GetEngine().Get<Screen>().Size.Set({1400, 900});
    test.Advance(1);
    EXPECT_GT(test.Tile(9, Low).Get<UIElement>()->ScreenRect().Min.y,
              UISystem::Find("UniversalBottomMetaBar/_progressMenu")->ScreenRect().Max().y);
}
}
}
