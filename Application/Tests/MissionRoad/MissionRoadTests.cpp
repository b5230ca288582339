/*
 * Plays through the mission road, from the stars that complete its steps to the rewards, the paid
 * tiers and the change to the next road. Each test starts the application with a saved record and
 * roads written as JSON, acts through the controller, commands or taps, and then compares the
 * saved record, the screen and the analytics reports in the log. The `MissionRoad` tests deal
 * mainly with rules and records. The `MissionRoadScreen` tests open the road's screen and check
 * how it gets along with prompts, other tabs and whatever else covers it.
 */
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

#include <limits>

namespace Corvalenta::Application
{
namespace
{
using enum MissionRoadTier;

constexpr const char* Close = "MissionRoadUIRoot/_closeButton";
constexpr const char* ContinueFromGems = "PremiumCurrencyRewardsUI/_continueButton";
constexpr const char* StayOnRoad = "MissionRoadCloseConfirmationUI/_stayButton";
constexpr const char* LeaveRoad = "MissionRoadCloseConfirmationUI/_leaveButton";
constexpr const char* ContinueFromCelebration = "MissionRoadCompletionCelebrationUI/_continueButton";

// Members of the road's record. Without `NoHighlight`, the road's screen leads the player to his first reward, and
// nothing else on it can be touched.
constexpr const char* NoHighlight = R"("HasCollectedFirstStepReward": true)";
// Which steps' free rewards are claimed, as `BoolListToString` writes it.
constexpr const char* FirstFreeRewardClaimed = R"("LowTierClaimedRewards": "AAAAAYA=")";
constexpr const char* ThreeFreeRewardsClaimed = R"("LowTierClaimedRewards": "AAAAA+A=")";

// The marks of a reward on the road's screen.
constexpr const char* Locked = "_lock";
constexpr const char* Claimable = "_claimableIndicator";
constexpr const char* Claimed = "_claimedIndicator";

// What `Gems5` and `Gems10` pay. The tests add these up to the balance they expect, so the numbers
// must follow those rewards.
constexpr int LowGems = 5, MidGems = 10;

// A step that costs `points` stars. Each tier gives gems, unless `low` names another reward for the free one.
std::string Step(int points, const char* low = "Gems5")
{
    // Doubled braces come out as single ones, so this yields a JSON object. `low` is a path below
    // `Application/Rewards/`, and may contain a folder, as in `Hats/crown`.
    return fmt::format(R"({{ "requiredPoints": {}, "lowTierReward": "Application/Rewards/{}",
        "mediumTierReward": "Application/Rewards/Gems10", "highTierReward": "Application/Rewards/Gems20" }})",
                       points, low);
}

std::string Road(const std::vector<std::string>& steps)
{
    // An empty list gives a road with an empty `rewardList`, which is a case of its own below.
    return fmt::format(R"({{ "rewardList": [ {} ] }})", fmt::join(steps, ", "));
}

// The whole application, with the test's own roads. By default, the first of them has three steps, which cost ten stars
// each.
class RoadTest : public ShellTest
{
public:
    // `record` holds JSON members without the braces around them. A test that passes its own
    // record also drops `NoHighlight` and has to repeat it if the screen should be free to touch.
    explicit RoadTest(const std::string& record = NoHighlight,
                      const std::vector<std::string>& roads = {Road({Step(10), Step(10), Step(10)}), Road({Step(7)})},
                      ShellOptions options = {})
        : ShellTest(With(record, roads, std::move(options)))
    {
    }

    IMissionRoadController& Controller() const { return Get<IMissionRoadController>(); }
    const MissionRoadSaveState& RoadRecord() const { return *State().MissionRoadSaveState; }
    // Needs a current step, so it can't be used with roads that have none. Ask again after a gain,
    // since another step may be current by then.
    const IMissionRoadStep& Current() const { return *Controller().CurrentStep().Get(); }
    // Counts from zero, while the reports count from one: the step at index 0 is "Step 1" there.
    std::shared_ptr<const IMissionRoadStep> StepAt(std::size_t index) const
    {
        return Get<CurrentMissionRoad>().Steps().at(index);
    }

    // The spelling of the id doesn't matter: the reports call this game `sliderace`, and its stars
    // are found under `SlideRace` too.
    void Gain(int amount) { Controller().GainPoints(amount, GameId{"Slide Race"}, "win"); }
    Task<> OpenRoad(CancellationToken ct = {}) { return Controller().ShowMissionRoad(GameId{"Home"}, ct); }

    // The element of a reward on the road's screen, which must be open or about to open.
    const Node& Tile(int step, MissionRoadTier tier)
    {
        // Waits for the screen, so a test may ask for a tile right after it has called `OpenRoad`
        // or moved on to a new road.
        Await([this] { return IsShown(Close); }, "the road is open");
        const Node& rows = UISystem::Find("MissionRoadUIRoot/_stepElementContainer")->GetNode();
        constexpr const char* names[] = {"_lowTierReward", "_midTierReward", "_highTierReward"};
        // The first step's row comes last, and after it only the shadow over the steps to come.
        return *rows.Child(rows.ChildCount() - 2 - step).FindBelow(names[static_cast<int>(tier)]);
    }
    std::string LookOf(int step, MissionRoadTier tier)
    {
        // Joins the names of the active marks. Comparing the result with a single mark therefore
        // also proves that the other two are off; a reward without marks gives an empty string.
        std::string look;
        for (const char* mark : {Locked, Claimable, Claimed})
        {
            look += Tile(step, tier).FindBelow(mark)->IsActive() ? mark : "";
        }
        return look;
    }

private:
    // Static, because it runs before the base class is constructed. It replaces `SavedState` and
    // `Assets`, so only the other options of a caller, such as `Games` or `Engine`, have an
    // effect.
    static ShellOptions With(const std::string& record, const std::vector<std::string>& roads, ShellOptions options)
    {
        options.SavedState = R"("MissionRoadSaveState": {)" + record + "}";
        options.Assets = fmt::format(R"({{ "key": "Application/MissionRoad/MissionRoadConfig",
            "MissionRoadConfig": {{ "rewardConfigs": [ {} ] }} }})",
                                     fmt::join(roads, ", "));
        return options;
    }
};

// All three steps are complete, and their free rewards claimed. Four stars are left over.
const std::string Finished =
    fmt::format(R"({}, "StarCount": 4, "CompletedStepsCount": 3, {})", NoHighlight, ThreeFreeRewardsClaimed);

TEST(MissionRoad, PointsCompleteTheStepsThatTheyPayFor)
{
    RoadTest test{R"("StarCount": 5)"};
    // With the five saved stars this makes 29: two steps take ten each, and nine remain for the
    // third.
    test.Gain(24);
    EXPECT_EQ(test.Current().Index(), 2);
    EXPECT_EQ(test.Current().CollectedPoints().Get(), 5 + 24 - 2 * 10);
    EXPECT_FLOAT_EQ(test.Current().Progress(), 0.9f);
    // One free reward for each completed step. The paid tiers don't count, as none has been
    // bought.
    EXPECT_EQ(test.Controller().ClaimableRewardsCount().Get(), 2);
    EXPECT_EQ(
        test.FirstMissing(
            {R"(a_mr_points_gained {"id":"Mission Road 1","game_id":"sliderace","source":"win","count":24})",
             R"(a_mr_step_complete {"id":"Mission Road 1","game_id":"sliderace","source":"win","rank":"Step 1"})",
             R"(a_mr_step_complete {"id":"Mission Road 1","game_id":"sliderace","source":"win","rank":"Step 2"})"}),
        "");

    // Gains of zero or less are logged and dropped. They leave no trace in the sums below.
    test.Gain(0);
    test.Gain(-3);
    EXPECT_EQ(test.CountLogged("to the save state. Ignoring."), 2);
    // Nine and one make ten, which completes the last step exactly.
    test.Gain(1);
    EXPECT_EQ(test.RoadRecord().CompletedStepsCount, 3);
    // The five stars from the saved record aren't attributed to this game, only what it has won
    // since.
    EXPECT_EQ(test.RoadRecord().TryGetStarsGainedByGameId(GameId{"SlideRace"}), 24 + 1);
}

TEST(MissionRoad, PointsStopAtTheLargestNumberAndAFinishedRoadKeepsItsLastStep)
{
    RoadTest test;
    constexpr int most = std::numeric_limits<int>::max();
    test.Gain(30); // completes the road
    // The total already holds 30, so this gain alone would overflow it. The points start from zero
    // again and just reach the largest number; they would overflow with the second gain.
    test.Gain(most);
    test.Gain(most);
    EXPECT_EQ(test.Controller().CurrentPointsAmount().Get(), most);
    EXPECT_EQ(test.RoadRecord().TotalStarsGained(), most);
    EXPECT_EQ(test.Current().Index(), 2);
    // The last step stays at its full cost of ten and doesn't show the huge surplus.
    EXPECT_EQ(test.Current().CollectedPoints().Get(), 10);
}

TEST(MissionRoad, TheFirstStepIsReportedToTheFunnelQuarterByQuarter)
{
    RoadTest test{"", {Road({Step(20), Step(20)})}};
    const auto countReports = [&] { return test.CountLogged("Analytics: f_mission_road"); };
    // The totals are 4, 5, 9, 10, 15 and 20 stars. The step costs 20, so its quarters end at 5,
    // 10, 15 and 20, and a report is due just when one of these is reached.
    for (const auto& [amount, newReports] : {std::pair{4, 0}, {1, 1}, {4, 0}, {1, 1}, {5, 1}, {5, 1}})
    {
        const int before = countReports();
        test.Gain(amount);
        EXPECT_EQ(countReports() - before, newReports) << "at " << test.RoadRecord().TotalStarsGained() << " stars";
    }
}

TEST(MissionRoad, TheFirstRoadIsWalkedOnceAndTheOthersTakeTurns)
{
    RoadTest test{"", {Road({Step(1)}), Road({Step(2)}), Road({Step(3)})}};
    // The costs serve as names of the roads. After the third road the second comes again, not the
    // first.
    for (const int cost : {1, 2, 3, 2, 3})
    {
        EXPECT_EQ(test.Current().Config().RequiredPoints(), cost);
        // Ends the road directly, without the stars or claims that a player would need.
        test.Modify(MissionRoadCompleteRoadCommand{});
    }
}

TEST(MissionRoad, ADamagedRecordCountsAsNoneOrAll)
{
    RoadTest test{
        R"("StarCount": -5, "CompletedRoadsCount": -1, "CompletedStepsCount": 40, "StarsGained": { "home": -9 })"};
    // The stars, the roads and the game's own sum are negative, and each is reported. The 40 steps
    // are too many rather than negative, and count as the three that the road has.
    EXPECT_EQ(test.CountLogged("A saved count is negative"), 3);
    EXPECT_EQ(test.Controller().CurrentPointsAmount().Get(), 0);
    EXPECT_EQ(test.Controller().ClaimableRewardsCount().Get(), 3);
    EXPECT_EQ(test.Current().Index(), 2);
}

TEST(MissionRoad, WithoutStepsItNeitherOpensNorEnds)
{
    // Steps can be lacking in two ways: there is no road at all, or there is a road without steps.
    for (const auto& roads : {std::vector<std::string>{}, {Road({})}})
    {
        RoadTest test{R"("StarCount": 4, "IsMidTierUnlocked": true)", roads};
        // The visit must end by itself, since no screen opens that could be closed.
        test.Finish(test.OpenRoad());
        EXPECT_EQ(test.CountLogged("without a current step. Ignoring."), 1);
        // A road without steps must not pass for a finished one: that would start a new road and
        // cost the player his stars and his tier.
        EXPECT_EQ(test.RoadRecord().StarCount, 4);
        EXPECT_TRUE(test.RoadRecord().IsMidTierUnlocked);
    }
}

TEST(MissionRoad, UnclaimedGamesArePromisedOneAfterTheOther)
{
    // One game is left to unlock: only the first reward that is still open can give it.
    const std::string games = Road({Step(1, "NextGame"), Step(1, "NextGame"), Step(1, "NextGame")});
    RoadTest test{fmt::format(R"("CompletedStepsCount": 1, {})", FirstFreeRewardClaimed),
                  {games},
                  {.Games = {"RaraDuvavad", "GrowthEater"}}};
    // Both steps are configured with `NextGame`, but the promise depends on what is claimed before
    // them, so it has to be worked out anew after each claim.
    EXPECT_TRUE(test.StepAt(1)->Config().UnlocksGame(Low));
    EXPECT_FALSE(test.StepAt(2)->Config().UnlocksGame(Low));

    EXPECT_FALSE(test.Controller().HasAnyClaimableGameUnlockReward());
    // Pays for both remaining steps, so the game's reward can now be claimed.
    test.Gain(2);
    EXPECT_TRUE(test.Controller().HasAnyClaimableGameUnlockReward());

    // Claimed out of order: the third step doesn't give the game, so the flag for game unlocks
    // stays unset. The flag for the first step's reward is set nevertheless.
    test.Modify(MissionRoadClaimRewardCommand{test.StepAt(2), Low});
    EXPECT_TRUE(test.RoadRecord().HasCollectedFirstStepReward);
    EXPECT_FALSE(test.RoadRecord().HasCollectedFirstGameUnlockReward);
    test.Modify(MissionRoadClaimRewardCommand{test.StepAt(1), Low});
    EXPECT_TRUE(test.RoadRecord().HasCollectedFirstGameUnlockReward);
}

TEST(MissionRoad, GemsTakeThePlaceOfAPrizeThatThePlayerHasWonElsewhere)
{
    RoadTest test{"", {Road({Step(1, "Hats/crown"), Step(1, "Hats/crown")})}};
    // Kept from before the crown is won, to show later that the claimed step still names the very
    // same reward.
    const IRewardConfig* const crown = test.StepAt(0)->Config().Reward(Low);
    test.Gain(2);
    test.Modify(
        UnlockAvatarExtensionCommand{.ExtensionType = "Hats", .Extension = AvatarExtensionId{"crown"}, .IsNew = true});
    test.Modify(MissionRoadClaimRewardCommand{test.StepAt(0), Low});
    EXPECT_EQ(test.StepAt(0)->Config().Reward(Low), crown) << "it shows what it gave";
    // The cast gives null for anything but gems, so this fails if the unclaimed step still offers
    // the crown.
    EXPECT_TRUE(dynamic_cast<const IPremiumCurrencyRewardConfig*>(test.StepAt(1)->Config().Reward(Low)));
}

TEST(MissionRoad, ARewardIsPaidOnceAndOnlyWhenItsStepIsComplete)
{
    RoadTest test;
    test.Gain(10);
    auto& claims = test.Get<MissionRoadClaims>();
    claims.OnRewardClaim(test.StepAt(1), Low); // not complete yet
    claims.OnRewardClaim(test.StepAt(0), Low);
    // The first claim is still waiting for its Continue button here. Neither a second claim nor
    // claiming everything may pay the reward again in the meantime.
    claims.OnRewardClaim(test.StepAt(0), Low);
    claims.OnClaimAllRewards();
    test.Tap(ContinueFromGems);
    test.Advance(3);
    // The same attempt once more after the claim has ended, when it is the saved record that has
    // to prevent a second payment.
    claims.OnRewardClaim(test.StepAt(0), Low);
    test.Advance(1);

    EXPECT_EQ(test.State().PremiumCurrency, LowGems);
    // The text is the beginning of the reports for single claims and for claiming all, so one
    // match also rules out a report of the latter.
    EXPECT_EQ(test.CountLogged("a_mr_claim"), 1);
    EXPECT_TRUE(
        test.HasReported(R"(a_mr_claim_reward {"id":"Mission Road 1","rank":"Step 1","type":"Low","count":1})"));
}

TEST(MissionRoad, StarsAsRewardsMergeAndAreBookedForTheRunningGame)
{
    RoadTest test;
    const AmountRewardConfig<IMissionRoadPointsRewardConfig> five{5};
    // Holds pointers to `five`, which therefore has to outlive the claim. Two times five stars
    // become one reward of ten, with one screen and one report.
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
    // Compares the whole record, so the reset must also forget claims, steps and the flag that
    // switches the highlight off.
    EXPECT_EQ(ToJson(test.RoadRecord()), Json::Parse(R"({ "StarsGained": {} })"));
    EXPECT_EQ(cheats.CurrentPoints().Get(), 0);
    cheats.AddPoints(1);
    EXPECT_TRUE(test.HasReported(
        R"(a_mr_points_gained {"id":"Mission Road 1","game_id":"examplegame","source":"cheats","count":1})"));
}

TEST(MissionRoadScreen, TiersAreBoughtFromThePromptOrTheHeaderAndClaimAllPaysInOne)
{
    RoadTest test{fmt::format(R"({}, "CompletedStepsCount": 2, {})", NoHighlight, FirstFreeRewardClaimed)};
    Task<> visit = test.OpenRoad();
    EXPECT_EQ(test.LookOf(0, Low), Claimed);
    EXPECT_EQ(test.LookOf(1, Low), Claimable);
    // The step is complete, but its tier hasn't been bought. The next check is the reverse: a free
    // reward whose step isn't complete.
    EXPECT_EQ(test.LookOf(1, Mid), Locked);
    EXPECT_EQ(test.LookOf(2, Low), Locked);

    test.Tap(test.Tile(1, High));
    test.Tap("PurchasePromptUI/_closeButton");
    test.Tap(test.Tile(1, Mid));
    test.Tap("PurchasePromptUI/_midTierPurchaseButton");
    EXPECT_EQ(test.LookOf(1, Mid), Claimable);

    test.Tap("MissionRoadUIRoot/_claimAllButton");
    test.AwaitShown(ContinueFromGems);
    // The second step's free reward gives 5, and the new tier gives 10 for each of the two
    // completed steps: 25 in all. The first free reward was claimed in an earlier session and
    // isn't paid again.
    EXPECT_EQ(test.State().PremiumCurrency, LowGems + 2 * MidGems);
    test.Tap(ContinueFromGems);
    EXPECT_EQ(test.LookOf(1, Mid), Claimed);

    test.Tap("_highTierHeader/_unlockButton");
    EXPECT_FALSE(test.IsShown("_highTierHeader/_unlockButton"));
    // A tier bought late also opens its rewards on steps completed before: here the high ones of
    // steps 1 and 2.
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
    // Noted while the offer is open, because the cross can't be found once it has closed. The
    // second tap at this place is that of a player who taps twice.
    const Spot belowCross = Spot{cross}.Look().Pixel;
    test.Tap(cross);
    test.Advance(1);
    test.Tap(belowCross);
    EXPECT_FALSE(test.RoadRecord().IsHighTierUnlocked);
}

TEST(MissionRoadScreen, LeavingAFinishedRoadAsksOnceAndBeginsTheNext)
{
    RoadTest test{Finished};
    // A game blocks input during its breaks, and may open the list of games then. From there the player comes here.
    const auto block = test.Get<IUIBlockerController>().AddUIBlock(UIBlockType::Blocked);
    Task<> visit = test.OpenRoad();
    test.Tap(Close);
    test.AwaitShown(StayOnRoad);
    test.Advance(1);
    // The bottom bar's Continue button sends this query. The road must not ask a second time then.
    test.Get<IUIController>().SendQuery(CloseTabUIs{});
    test.Tap(StayOnRoad);
    test.Advance(1);
    EXPECT_FALSE(test.IsShown(StayOnRoad));
    EXPECT_EQ(test.RoadRecord().CompletedRoadsCount, 0);

    // This time he leaves. The visit goes on through the celebration and the next road, and ends
    // only when that one is closed; it isn't finished, so no question comes.
    test.Tap(Close);
    test.Tap(LeaveRoad);
    test.Tap(ContinueFromCelebration);
    EXPECT_EQ(test.LookOf(0, Low), Locked);
    test.Tap(Close);
    test.Finish(std::move(visit));

    // The four leftover stars are gone with the old road, as are its steps and claims. The flag
    // for the first reward stays, so the player isn't led to it again.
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
    test.Tap(LeaveRoad);
    test.AwaitShown(ContinueFromCelebration);
    EXPECT_TRUE(Standstill::IsOn());

    test.Advance(1);
    // Takes the place of the Continue button. The road was already left with the answer above, so
    // it counts as completed, but the next one isn't opened.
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
        const char* Answer; // to the question above the other tab, or null if there is none
        int CompletedRoads;
        int Stars; // after five more have been won
    } cases[] = {
        {"all tiers bought", R"(, "IsMidTierUnlocked": true, "IsHighTierUnlocked": true,
            "MidTierClaimedRewards": "AAAAA+A=", "HighTierClaimedRewards": "AAAAA+A=")",
         nullptr, 1, 5},
        {"leaves", "", LeaveRoad, 1, 5},
        {"stays", "", StayOnRoad, 0, 4 + 5},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        // `Tiers` begins with a comma where it isn't empty, because it is appended to the members
        // in `Finished`.
        RoadTest test{Finished + c.Tiers};
        auto& bar = test.Get<IUniversalBottomMetaBarController>();
        bar.ShowStarRoad({}).Forget();
        test.AwaitShown(Close);
        // Goes on to a second tab while the question may still be open. The question has to
        // survive that and can be answered above the shop.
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
        EXPECT_FALSE(test.IsShown(ContinueFromCelebration));
        EXPECT_FALSE(test.IsShown(Close));
        EXPECT_TRUE(test.IsShown("ShopUI/_closeButton"));
        EXPECT_EQ(test.RoadRecord().CompletedRoadsCount, c.CompletedRoads);

        // Five stars are fewer than the seven that the next road's first step costs, so they stay
        // in the count. A player who has left holds 0 + 5, one who has stayed 4 + 5.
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
    test.AwaitShown(StayOnRoad);

    // Going back to the road while the question is open counts as staying: the question disappears
    // and the road isn't completed.
    test.Tap("UniversalBottomMetaBar/_progressButton");
    test.Advance(2);
    EXPECT_TRUE(test.IsShown(Close));
    EXPECT_FALSE(test.IsShown(StayOnRoad));
    EXPECT_EQ(test.RoadRecord().CompletedRoadsCount, 0);
}

TEST(MissionRoadScreen, AGameThatEndsDoesNotLeaveTheRoadForThePlayer)
{
    RoadTest test{Finished};
    CancellationSource game;
    test.OpenRoad(game.Token()).Forget();
    test.Tap(Close);
    test.AwaitShown(StayOnRoad);

    // Cancels the visit from outside while the question waits. Without an answer from the player,
    // the road must stay as it is.
    game.Cancel();
    test.Advance(1);
    EXPECT_FALSE(test.IsShown(StayOnRoad));
    EXPECT_EQ(test.RoadRecord().CompletedRoadsCount, 0);
}

TEST(MissionRoadScreen, LeadsToTheFirstRewardOnlyOnceNothingCoversTheRoad)
{
    RoadTest test{R"("CompletedStepsCount": 1)"};
    test.OpenRoad().Forget();
    const AmountRewardConfig<IPremiumCurrencyRewardConfig> gems{5};
    // Puts a reward's screen above the road. The highlight has to wait until this is closed, or it
    // would point at something that can't be seen.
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
    // The small card of a chest's progress counts as a cover, but the road can be touched beside it.
    constexpr float openingDelay = 3; // seconds
    test.Get<IUIController>()
        .ShowUI(std::make_shared<ChestProgressUIHandle>(ChestProgressionStep{}, openingDelay), {})
        .Forget();
    // The player takes the reward himself while the card still holds the highlight back.
    test.Tap(test.Tile(0, Low));
    test.Tap(ContinueFromGems);
    test.Advance(10);
    // With a highlight nothing but the reward could be touched, so this tap shows that none has
    // come, even long after the card's delay.
    test.Tap(Close);
}

TEST(MissionRoadScreen, TheFirstRewardCanBeReachedOnEveryStepWithTheBarOpen)
{
    constexpr int stepCount = 20;
    // Rows run from the bottom upwards, so these are the lowest step, one in the middle and the
    // topmost, which need different scroll positions.
    for (const int completed : {1, 10, stepCount})
    {
        SCOPED_TRACE(completed);
        RoadTest test{fmt::format(R"("CompletedStepsCount": {})", completed), {Road(std::vector(stepCount, Step(10)))}};
        test.GetEngine().GetClock().SetTimeScale(0); // as by a game that has paused itself
        test.Get<IUniversalBottomMetaBarController>().ShowStarRoad({}).Forget();
        test.AwaitShown("HighlightUtilityUI/_background");
        test.Advance(1);
        test.SavePicture(fmt::format("road-highlight-{}", completed));

        // The highlight leads to the step completed last, not to the first unclaimed one: with 10
        // completed steps it is index 9.
        const Node& tile = test.Tile(completed - 1, Low);
        const Rect area = tile.Get<UIElement>()->ScreenRect();
        // Screen coordinates grow upwards: the tile's lower edge must lie above the bar's menu,
        // and its upper edge below the top of the scrolled area.
        EXPECT_GT(area.Min.y, UISystem::Find("UniversalBottomMetaBar/_progressMenu")->ScreenRect().Max().y);
        EXPECT_LT(area.Max().y, UISystem::Find("MissionRoadUIRoot/_scrollRect")->ScreenRect().Max().y);
        // Something must lie over the close button, which shows that the highlight keeps the rest
        // of the screen from being touched.
        EXPECT_NE(Spot{Close}.Look().Obstacle, "");

        test.Tap(tile);
        test.AwaitShown(ContinueFromGems);
        EXPECT_FALSE(test.IsShown("UniversalBottomMetaBar/_progressMenu")) << "it would cover the reward's button";
        test.Tap(ContinueFromGems);
        // The bar comes back once the reward's screen has closed, and the road can be left
        // normally again.
        test.AwaitShown("UniversalBottomMetaBar/_missionsButton");
        EXPECT_TRUE(test.RoadRecord().IsRewardClaimed(Low, completed - 1));
        test.Tap(Close);
    }
}
}
}
