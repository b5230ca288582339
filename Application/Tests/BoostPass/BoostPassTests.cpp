/*
 * Tests the boost pass inside the running application, where spent tokens become points, points
 * complete steps, and completed steps make rewards claimable until the next pass takes over.
 * `PassTest` builds a player from a piece of saved state, by default with two tiny passes whose
 * sums can be followed by hand, and has helpers for spending, opening and finding rows.
 * `FinishedPassTest` starts beyond the end of the first pass. The tests then compare the saved
 * record, the screen and the logged events. Time moves only when a test advances it, directly or
 * through a helper.
 */
#include "Application/Scripts/Avatars/AvatarsCommands.h"
#include "Application/Scripts/BoostPass/BoostPassCommands.h"
#include "Application/Scripts/BoostPass/BoostPassProgress.h"
#include "Application/Scripts/BoostPass/IBoostPassController.h"
#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/ChestRewards/ChestProgressUI.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Dropdown.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
using enum BoostPassPurchaseTier;

constexpr const char* Close = "BoostPassUIRoot/_closeButton";
constexpr const char* Highlight = "HighlightUtilityUI/_background";
constexpr const char* Understood = "BoostPassTutorialOverlayUI/_continueButton";
constexpr const char* CloseOffer = "BoostPassPromoUIRoot/_closeButton";
constexpr const char* Celebrate = "CompletionCelebrationUI/_continueButton";

// Two passes. The first has steps of 5, 3 and 4 points, which end at 5, 8 and 12; the second step's premium reward is
// only for premium plus. The other pass has one step of 2 points.
constexpr const char* SmallPasses = R"([
  { "key": "Application/BoostPass/FirstPass", "BoostPassRewardConfig": { "rewardSteps": [
    { "requiredPoints": 5, "freeTierReward": "Application/Rewards/Gems5", "premiumTierReward": "Application/Rewards/Gems15" },
    { "requiredPoints": 3, "freeTierReward": "Application/Rewards/Gems5", "premiumTierReward": "Application/Rewards/Gems50", "isPremiumPlus": true },
    { "requiredPoints": 4, "freeTierReward": "Application/Rewards/Gems5", "premiumTierReward": "Application/Rewards/Gems15" } ] } },
  { "key": "Application/BoostPass/LaterPass", "BoostPassRewardConfig": { "rewardSteps": [
    { "requiredPoints": 2, "freeTierReward": "Application/Rewards/Gems5", "premiumTierReward": "Application/Rewards/Gems15" } ] } } ])";
constexpr const char* ShippedPasses = ""; // no assets of the test's own

// A player with 20 tokens and 7 gems. In `record`, which is the saved pass, "PurchaseTier" is 1 for premium and 2 for
// premium plus.
struct PassTest : ShellTest
{
    // `record` is placed between the braces of "BoostPass", so it consists of bare members such as
    // "Points": 4.
    explicit PassTest(const std::string& record, std::string assets = SmallPasses,
                      std::vector<std::string> expectedErrors = {})
        : ShellTest({.SavedState =
                         R"("PremiumCurrency": 7, "BoostTokens": { "TokenCount": 20 }, "BoostPass": {)" + record + "}",
                     .Assets = std::move(assets),
                     .ExpectedErrors = std::move(expectedErrors)})
    {
    }

    IBoostPassController& Pass() const { return Get<IBoostPassController>(); }
    const BoostPassSaveState& Record() const { return *State().BoostPass; }
    // Counted from 0, while the log counts from "Step 1". The pass needs at least one step, as
    // there is no current step otherwise.
    int StepIndex() const { return Pass().CurrentStep().Get()->Index(); }

    // Each token becomes one point: from 4 points, spending 5 leads to 9. The player's 20 tokens
    // are the limit for one test.
    void Spend(int count)
    {
        Finish(Get<IBoostTokensController>().TryUseTokens(count, {}, "jump", /*isForcedUsage=*/false, {}));
    }
    // Most tests that tap on an open pass need this: while the first free reward waits to be claimed, the pass
    // highlights it, and nothing else there can be touched.
    void MarkFreeRewardsClaimed(int count) const
    {
        for (int i = 0; i < count; ++i)
        {
            // This changes the record alone and pays nothing, so the player still has 7 gems
            // afterwards.
            Modify(BoostPassClaimFreeTierRewardCommand{i});
        }
    }

    // Two seconds give the screen time to open. The returned task runs until the visit is over, so
    // a caller either finishes it after closing the pass or forgets it. An exception from a
    // cancelled visit also comes out of it.
    Task<> Open(CancellationToken ct = {})
    {
        Task<> visit = Pass().ShowUI(GameId{"Slide"}, "menu", std::move(ct));
        Advance(2);
        return visit;
    }
    // Rows are named from the last step to the first.
    std::string InStep(int index, std::string_view part) const
    {
        // With three steps, index 0 is in the row "Step 2" and index 2 in "Step 0".
        return fmt::format("BoostPassUIRoot/Step {}/{}", std::ssize(Get<BoostPassProgress>().StepConfigs()) - 1 - index,
                           part);
    }
    bool Shows(int index, std::string_view part) const { return IsShown(InStep(index, part).c_str()); }
    void TakeGems()
    {
        Tap("PremiumCurrencyRewardsUI/_continueButton");
        Advance(3);
    }
    // The dividing line between the completed steps and the others, in rows below the top of the track.
    float DividerPlace() const
    {
        const float y = UISystem::Find("BoostPassUIRoot/_divider")->AnchoredPosition().y;
        EXPECT_FLOAT_EQ(UISystem::Find("BoostPassUIRoot/_dividerTop")->AnchoredPosition().y, y);
        return -y / UISystem::Find("BoostPassUIRoot/Step 0")->Size().y;
    }
};

// The first pass is finished and its free rewards are claimed. The premium ones would be lost with the pass.
struct FinishedPassTest : PassTest
{
    static constexpr int Points = 15; // three more than the pass takes

    // Without a paid tier the free rewards are all that this player can claim, so nothing is left
    // waiting and closing the pass leads to the question.
    FinishedPassTest() : PassTest{fmt::format(R"("Points": {})", Points)} { MarkFreeRewardsClaimed(3); }
};
}

TEST(BoostPass, OneGainReportsOneStepHoweverManyItPasses)
{
    PassTest test{R"("Points": 4)"};
    EXPECT_FALSE(test.Pass().IsFirstRewardTutorialRequired());

    // 4 + 5 = 9 points go beyond the ends at 5 and 8, so the third step, index 2, becomes the
    // current one.
    test.Spend(5);
    EXPECT_EQ(test.Pass().CurrentPoints(), 9);
    EXPECT_EQ(test.StepIndex(), 2);
    EXPECT_EQ(test.Pass().ClaimableRewardsCount(), 2) << "the free rewards of two completed steps";
    EXPECT_TRUE(test.Pass().IsFirstRewardTutorialRequired());
    // The event names "Step 1", the step that was under way before the gain, although the second
    // was completed too.
    EXPECT_EQ(
        test.FirstMissing(
            {R"(a_bp_points_gained {"id":"Boost Pass 1","count":5,"game_id":"examplegame","source":"jump"})",
             R"(a_bp_step_complete {"id":"Boost Pass 1","game_id":"examplegame","source":"jump","rank":"Step 1"})"}),
        "");

    // 10 points are still inside the third step, which ends at 12, so no further completion is
    // logged.
    test.Spend(1);
    EXPECT_EQ(test.CountLogged("a_bp_step_complete"), 1);
}

TEST(BoostPass, AFinishedPassReportsItsLastStepWithEveryGain)
{
    PassTest test{R"("Points": 10)"};
    // 10 + 2 = 12 completes the last step, and the command below goes on to 13. No fourth step
    // exists, so the index stays at 2 and "Step 3" is reported a second time.
    test.Spend(2);
    // The source has 130 characters, of which the 30 at the front are cut off. This gain comes
    // from no game, so its event has no "game_id".
    test.Modify(BoostPassGainPointsCommand{.Points = 1, .Source = std::string(30, 'a') + std::string(100, 'b')});
    EXPECT_EQ(test.StepIndex(), 2);
    EXPECT_EQ(test.CountLogged(R"("rank":"Step 3")"), 2);
    EXPECT_TRUE(test.HasReported(R"(a_bp_points_gained {"id":"Boost Pass 1","count":1,"source":")" +
                                 std::string(100, 'b') + R"("})"))
        << "the last 100 characters of the source";
}

TEST(BoostPass, HigherTiersMakeMoreOfTheReachedRewardsClaimable)
{
    const PassTest test{R"("Points": 12)"};
    // All three steps are completed. Free gives 3 rewards, premium adds those of the first and
    // third step to make 5, and premium plus adds the second step's to make 6.
    for (const auto [tier, claimable] : {std::pair{Free, 3}, {Premium, 5}, {PremiumPlus, 6}})
    {
        test.Modify(BoostPassUnlockPremiumTierCommand{tier});
        EXPECT_EQ(test.Pass().ClaimableRewardsCount(), claimable);
    }
}

TEST(BoostPass, TheLastPassRepeatsAndNegativeCountsReadAsZero)
{
    {
        // Three passes are completed but only two exist, so the last one is used, whose single
        // step takes 2 points. The 2 points complete it, and still no tutorial is asked for.
        const PassTest late{R"("CompletedPassesCount": 3, "Points": 2)"};
        EXPECT_EQ(late.Pass().CurrentStep().Get()->Config().RequiredPoints(), 2);
        EXPECT_FALSE(late.Pass().IsFirstRewardTutorialRequired());
    }
    // The count of -1 leads to the first pass with its 5 points, and the points of -2 read as 0.
    // Each of the two values is logged.
    const PassTest damaged{R"("CompletedPassesCount": -1, "Points": -2)"};
    EXPECT_EQ(damaged.Pass().CurrentStep().Get()->Config().RequiredPoints(), 5);
    EXPECT_EQ(damaged.Pass().CurrentPoints(), 0);
    EXPECT_EQ(damaged.CountLogged("is negative"), 2);
}

TEST(BoostPass, PremiumTiersPayGemsForLooksThatThePlayerHas)
{
    PassTest test{R"("Points": 15, "PurchaseTier": 2)", ShippedPasses};
    constexpr int headphonesStep = 3; // ends at 15 points
    constexpr bool isNew = true;
    // Looks at the step's reward anew with each call, and so notices when gems take the place of
    // the headphones.
    const auto paysGems = [&test]
    {
        return dynamic_cast<const IPremiumCurrencyRewardConfig*>(
                   &test.Get<BoostPassProgress>().StepConfigs().at(headphonesStep).PremiumTierReward()) != nullptr;
    };
    EXPECT_FALSE(paysGems());
    test.MarkFreeRewardsClaimed(1);
    test.Open().Forget();
    // The hat is unlocked after the pass has opened. The screen still has the old picture, but a
    // claim has to go by what the player owns at that moment.
    test.Modify(UnlockAvatarExtensionCommand{"Hats", AvatarExtensionId{"headphones"}, isNew});
    EXPECT_TRUE(paysGems());

    test.Tap(test.InStep(headphonesStep, "Premium/Claim")); // the open pass still shows the headphones
    test.TakeGems();
    // The amount belongs to the shipped content, so the test asks only for more than the 7 gems
    // from the start.
    EXPECT_GT(test.State().PremiumCurrency, 7);
}

TEST(BoostPass, ASkipCostsItsShareAndMovesTheDividers)
{
    PassTest test{R"("Points": 6)"};
    test.MarkFreeRewardsClaimed(1);
    test.Open().Forget();
    // 6 points are 1 into the second step, which runs from 5 to 8. The label below gives that
    // step's number, counted from 1.
    EXPECT_EQ(test.TextOf("BoostPassUIRoot/_progressLabel"), "1/3");
    EXPECT_EQ(test.TextOf("BoostPassUIRoot/_nextLevelLabel"), "2");
    EXPECT_FLOAT_EQ(test.DividerPlace(), 1);
    EXPECT_FALSE(test.Shows(0, "_instantCompleteButton") || test.Shows(2, "_instantCompleteButton"))
        << "only the current step can be skipped";
    EXPECT_EQ(test.TextOf(test.InStep(1, "_instantCompleteButton").c_str()), R"(<sprite name="PC">7)")
        << "two thirds of 10 gems, rounded up";

    // The price of 7 is all that the player has. The 2 remaining points are added, which makes 8
    // and begins the third step with 0 of 4.
    test.Tap(test.InStep(1, "_instantCompleteButton"));
    test.Advance(0.5);
    EXPECT_EQ(test.State().PremiumCurrency, 0);
    EXPECT_EQ(test.TextOf("BoostPassUIRoot/_progressLabel"), "0/4");
    EXPECT_FLOAT_EQ(test.DividerPlace(), 2);
    EXPECT_EQ(
        test.FirstMissing(
            {R"(a_bp_points_gained {"id":"Boost Pass 1","count":2,"game_id":"examplegame","source":"skip-step"})",
             R"(a_bp_step_complete {"id":"Boost Pass 1","game_id":"examplegame","source":"skip-step","rank":"Step 2"})"}),
        "");
    // The payment is logged once, apart from the points that it bought.
    EXPECT_EQ(test.CountLogged(R"("source":"a_bp_instant_complete")"), 1);

    // With 0 gems, the tap leads to an offer of gems instead. Closing that must leave the points
    // as they were.
    test.Tap(test.InStep(2, "_instantCompleteButton"));
    test.Tap("GemUpsellPopupUI/_closeButton");
    test.Advance(1);
    EXPECT_EQ(test.Record().Points, 8) << "no gems were left to pay with";

    // 8 + 4 = 12 completes the pass, and the divider moves below the last row.
    test.Spend(4);
    test.Advance(0.5);
    EXPECT_FLOAT_EQ(test.DividerPlace(), 3);
}

TEST(BoostPass, ARewardIsClaimedOfferedOrExplainedAsPointsAndTierAllow)
{
    // Two steps are completed and the third is not reached. The player has the premium tier, which
    // does not cover the second step's premium reward. Between them, the rows thus show a claimed
    // reward, claimable ones, one to unlock and one to explain.
    PassTest test{R"("Points": 8, "PurchaseTier": 1)"};
    test.MarkFreeRewardsClaimed(1);
    test.Open().Forget();
    EXPECT_TRUE(test.IsShown("BoostPassUIRoot/_premiumBanner"));
    EXPECT_TRUE(test.Shows(0, "Free/Claimed") && !test.Shows(0, "Free/Claim"));

    // The third step ends at 12 points, so at 8 its reward can only be explained.
    test.Tap(test.InStep(2, "Premium/Explain"));
    test.Tap(Understood);

    test.Tap(test.InStep(0, "Premium/Claim"));
    test.TakeGems();
    EXPECT_TRUE(test.Shows(0, "Premium/Claimed") && !test.Shows(0, "Premium/Claim"));
    EXPECT_EQ(test.Pass().ClaimableRewardsCount(), 1) << "the second step's free reward";

    EXPECT_FALSE(test.Shows(1, "Premium/Claim")) << "it is for premium plus";
    // The reward is reached but belongs to the higher tier, so the tap opens the offer, which
    // leaves out the tier that the player has.
    test.Tap(test.InStep(1, "Premium/Unlock"));
    test.AwaitShown(CloseOffer);
    EXPECT_FALSE(test.IsShown("BoostPassPromoUIRoot/_premiumTierOffer"));
    // The error has to be announced before the click that causes it. That click goes straight to
    // the button, because the premium offer is hidden and could not be tapped.
    test.ExpectError("BoostPassController: Attempt to purchase premium tier when already purchased.");
    UISystem::Find("_premiumTierOffer/Buy")->Get<Button>()->Click();

    test.Tap("BoostPassPromoUIRoot/PlusOffer/Buy");
    // The purchase takes some time. Once the running state has the new tier, the saved one must
    // have it as well.
    EXPECT_TRUE(test.AdvanceUntil([&] { return test.Record().GetPurchaseTier() == PremiumPlus; }));
    EXPECT_EQ(test.Saved().BoostPass->GetPurchaseTier(), PremiumPlus);
    test.Tap(test.InStep(1, "Premium/Claim"));
    test.TakeGems();
    // The gems from the start and the premium rewards of the first two steps, 72 in all. The free
    // reward of the first step is not among them, as it was only marked as claimed.
    EXPECT_EQ(test.State().PremiumCurrency, 7 + 15 + 50);

    // The button of the claimed reward is hidden by now, but a second press may have been under way.
    UISystem::Find(test.InStep(1, "Premium/Claim"))->Get<Button>()->Click();
    test.Tap(test.InStep(1, "Free/Claim"));
    test.TakeGems();
    // A reward that has been claimed can still be tapped, and then explains itself.
    test.Tap(test.InStep(1, "Free/Claimed"));
    test.Tap(Understood);
    EXPECT_EQ(test.State().PremiumCurrency, 7 + 15 + 50 + 5);
    // Opening and closing events carry the player's current step, which is "Step 3" throughout. A
    // claim carries the step of its reward.
    EXPECT_EQ(
        test.FirstMissing({
            R"(a_bp_ui_open {"id":"Boost Pass 1","game_id":"slide","source":"menu","rank":"Step 3"})",
            R"(a_bp_tutorial_popup_open {"source":"premium"})",
            R"(a_bp_tutorial_popup_close {"source":"premium"})",
            R"(a_bp_claim_reward {"id":"Boost Pass 1","rank":"Step 1","type":"premium","source":"premium-reward","count":2})",
            R"(a_bp_purchase_open {"id":"Boost Pass 1","rank":"Step 3","source":"premium-plus-reward","count":2})",
            R"(a_bp_purchase_start {"id":"Boost Pass 1","type":"premium_plus_upgrade","source":"premium-plus-reward","count":2})",
            R"(a_bp_purchase_success {"id":"Boost Pass 1","type":"premium_plus_upgrade","source":"premium-plus-reward","count":2})",
            R"(a_bp_purchase_close {"id":"Boost Pass 1","rank":"Step 3","source":"premium-plus-reward","count":2,"result":"purchase"})",
            R"(a_bp_claim_reward {"id":"Boost Pass 1","rank":"Step 2","type":"premium_plus","source":"premium-plus-reward","count":2})",
            R"(a_bp_claim_reward {"id":"Boost Pass 1","rank":"Step 2","type":"free","source":"free-reward","count":2})",
            R"(a_bp_tutorial_popup_open {"source":"free-reward"})",
        }),
        "");
    EXPECT_EQ(test.CountLogged(R"("source":"a_bp_premium_tier")"), 2) << "each premium reward is paid once";
}

TEST(BoostPass, LeavingAFinishedPassAsksFirstAndThenBeginsTheNext)
{
    FinishedPassTest test;
    // This one task covers the whole path: the first pass, the question, the celebration and the
    // next pass. It ends only when that next pass is closed too.
    Task<> visit = test.Open();
    test.Tap(Close);
    // Staying closes the question alone. The pass remains open, so its close button can be tapped
    // again below.
    test.Tap("CloseConfirmationUI/_stayButton");
    test.Advance(1);
    EXPECT_EQ(test.Record().CompletedPassesCount, 0);

    test.Tap(Close);
    test.Tap("CloseConfirmationUI/_leaveButton");
    test.Tap(Celebrate);
    test.Tap(Close);
    test.Finish(std::move(visit));
    // The 3 points beyond the 12 that the first pass takes are not carried over.
    EXPECT_EQ(test.Pass().CurrentPoints(), 0);
    EXPECT_EQ(test.Pass().ClaimableRewardsCount(), 0);
    EXPECT_EQ(test.FirstMissing({
                  R"(a_bp_complete_confirmation_open {"id":"Boost Pass 1"})",
                  R"(a_bp_complete_confirmation_close {"id":"Boost Pass 1","result":"cancel"})",
                  R"(a_bp_complete_confirmation_close {"id":"Boost Pass 1","result":"confirm"})",
                  R"(a_bp_ui_close {"id":"Boost Pass 1","game_id":"slide","source":"menu","rank":"Step 3"})",
                  R"(a_bp_new_pass_generated {"id":"Boost Pass 2"})",
                  R"(a_bp_new_pass_popup_open {"id":"Boost Pass 2"})",
                  R"(a_bp_new_pass_popup_close {"id":"Boost Pass 2"})",
                  R"(a_bp_ui_open {"id":"Boost Pass 2","game_id":"slide","source":"menu.new_road","rank":"Step 1"})",
              }),
              "");
}

TEST(BoostPass, GoesOnWhileARewardWaitsOrWhenTheGameEndsUnderIt)
{
    PassTest test{R"("Points": 12, "PurchaseTier": 1)"};
    test.MarkFreeRewardsClaimed(3);
    // The third step's premium reward is now the only one left that this tier allows. As long as
    // it waits, closing the pass asks nothing and completes nothing. The second step's reward is
    // for premium plus and does not count as waiting.
    test.Modify(BoostPassClaimPremiumTierRewardCommand{0});
    Task<> visit = test.Open();
    test.Tap(Close);
    test.Finish(std::move(visit));
    test.Advance(1);

    // With this reward, everything that the premium tier allows is claimed.
    test.Modify(BoostPassClaimPremiumTierRewardCommand{2});
    CancellationSource game;
    Task<> ended = test.Open(game.Token());
    test.Tap(Close);
    test.AwaitShown("CloseConfirmationUI/_leaveButton");
    // The game ends while the question is open. That is no answer: the visit ends with an
    // exception, the pass is not completed, and no closing of the question is logged.
    game.Cancel();
    EXPECT_THROW(test.Finish(std::move(ended)), Cancelled);
    EXPECT_EQ(test.Record().CompletedPassesCount, 0);
    // Only the second visit asked. The first one ended while a reward was waiting.
    EXPECT_EQ(test.CountLogged("a_bp_complete_confirmation_open"), 1);
    EXPECT_EQ(test.CountLogged("a_bp_complete_confirmation_close"), 0);
}

TEST(BoostPass, AnotherTabClosesItAlsoDuringTheHighlight)
{
    // 5 points complete the first step. Its free reward is unclaimed, so the pass opens with the
    // highlight.
    PassTest test{R"("Points": 5)"};
    Task<> visit = test.Open();
    EXPECT_TRUE(test.IsShown(Highlight));
    EXPECT_NE(Spot{Close}.Look().Obstacle, "") << "the highlight covers it";

    // The close button is covered, so the test sends a query to close the screens of other tabs
    // instead of tapping.
    test.Get<IUIController>().SendQuery(CloseTabUIs{BottomMetaBarState::Store});
    test.Finish(std::move(visit));
    test.Advance(1);
    EXPECT_FALSE(test.IsShown(Highlight));
    // The highlight must not leave the input blocked after its pass is gone.
    EXPECT_EQ(test.Get<IUIBlockerController>().CurrentBlockType(), UIBlockType::None);
    EXPECT_TRUE(test.Pass().IsFirstRewardTutorialRequired()) << "the reward is still there for the next visit";
}

TEST(BoostPass, LeadsToTheFirstRewardOnlyOnceNothingCoversIt)
{
    PassTest test{R"("Points": 5)"};
    // `Open` would let two seconds pass, and the highlight would come first. Started this way, the
    // pass gets the other reward's popup above it before any time has gone by.
    Task<> visit = test.Pass().ShowUI(GameId{"Slide"}, "menu", {});
    const AmountRewardConfig<IPremiumCurrencyRewardConfig> gems{5};
    test.Get<IRewardsController>().ClaimReward(gems, "bought before", {}, {}).Forget();
    test.Advance(2);
    test.TakeGems();
    // The highlight comes only after the popup with the 5 gems has been taken away. The claim
    // button tapped next is the one thing that it leaves within reach.
    EXPECT_TRUE(test.IsShown(Highlight));
    test.Tap(test.InStep(0, "Free/Claim"));
    test.TakeGems();
    test.Tap(Close);
    test.Finish(std::move(visit));
}

TEST(BoostPass, LeadsNobodyToARewardThatHeHasTaken)
{
    PassTest test{R"("Points": 5)"};
    Task<> visit = test.Pass().ShowUI(GameId{"Slide"}, "menu", {});
    // The small card of a chest's progress counts as a cover, but the pass can be touched beside it.
    constexpr float openingDelay = 3; // seconds
    test.Get<IUIController>()
        .ShowUI(std::make_shared<ChestProgressUIHandle>(ChestProgressionStep{}, openingDelay), {})
        .Forget();
    // The player claims the reward while the highlight is still held back by the card.
    test.Tap(test.InStep(0, "Free/Claim"));
    test.TakeGems();
    // Well beyond the card's 3 seconds. If the highlight still came for the claimed reward, it
    // would cover the close button that is tapped next.
    test.Advance(10);
    test.Tap(Close);
    test.Finish(std::move(visit));
}

TEST(BoostPass, AnotherTabClosesTheCelebrationAndOpensNoNewPass)
{
    FinishedPassTest test;
    Task<> visit = test.Open();
    test.Tap(Close);
    test.Tap("CloseConfirmationUI/_leaveButton");
    test.AwaitShown(Celebrate);
    test.Advance(1);
    test.Get<IUIController>().SendQuery(CloseTabUIs{BottomMetaBarState::Store});
    // A new pass would keep the visit open until somebody closed it, so the end of the task shows
    // that none appeared. The pass that was left still counts as completed.
    test.Finish(std::move(visit));
    EXPECT_EQ(test.Record().CompletedPassesCount, 1);
}

TEST(BoostPass, AnotherTabLeavesAFinishedPassWithoutShowingTheNext)
{
    for (const bool isLeaving : {false, true})
    {
        FinishedPassTest test;
        auto& bar = test.Get<IUniversalBottomMetaBarController>();
        // The bar has to be on the screen before its buttons can be tapped.
        bar.ShowStarRoad({}).Forget();
        test.Tap("UniversalBottomMetaBar/_boostPassButton");
        test.AwaitShown(Close);
        // Changing the tab takes the pass away, but the question still has to be answered, now
        // above the missions.
        test.Tap("UniversalBottomMetaBar/_missionsButton");
        test.Advance(2);
        test.SavePicture("boost-pass-question-above-missions");
        test.Tap(isLeaving ? "CloseConfirmationUI/_leaveButton" : "CloseConfirmationUI/_stayButton");
        test.Advance(2);
        // Neither answer brings back the pass or shows the celebration, because the player is in
        // another tab by now.
        EXPECT_FALSE(test.IsShown(Celebrate));
        EXPECT_FALSE(test.IsShown(Close));
        EXPECT_EQ(test.Record().CompletedPassesCount, isLeaving ? 1 : 0);
        test.Spend(1);
        // After leaving, the token counts for a new pass and makes 1. After staying, the old pass
        // goes on from 15 to 16.
        EXPECT_EQ(test.Pass().CurrentPoints(), isLeaving ? 1 : test.Points + 1);
    }
}

TEST(BoostPass, AQuestionThatATabClosesIsReportedAsCancelled)
{
    FinishedPassTest test;
    test.Get<IUniversalBottomMetaBarController>().ShowStarRoad({}).Forget();
    test.Tap("UniversalBottomMetaBar/_boostPassButton");
    test.Tap(Close);
    // Here the question is already open when the tab changes, unlike in the test above, where the
    // change brings it up. It is closed with the tab and logged as cancelled, and then asked
    // again.
    test.AwaitShown("CloseConfirmationUI/_leaveButton");
    test.Tap("UniversalBottomMetaBar/_missionsButton");
    test.Advance(2);
    EXPECT_EQ(test.CountLogged(R"(a_bp_complete_confirmation_close {"id":"Boost Pass 1","result":"cancel"})"), 1);
    EXPECT_TRUE(test.IsShown("CloseConfirmationUI/_leaveButton")) << "it comes back above the missions";
}

// Each case replaces one asset by an empty one. Points must still be gained and saved, and the
// screen must open and close without rows.
TEST(BoostPass, WithoutStepsPointsAreSavedAndNothingIsEverCompleted)
{
    const struct
    {
        const char* Name;
        const char* Assets;
        const char* Error;
    } cases[] = {
        {"no configuration", R"({ "key": "Application/BoostPass/BoostPassConfig" })",
         "ShowPurchasePopup: Config is not loaded"},
        {"no pass", R"({ "key": "Application/BoostPass/BoostPassConfig", "BoostPassConfig": {} })", "has no steps"},
        {"an empty pass", R"({ "key": "Application/BoostPass/FirstPass", "BoostPassRewardConfig": {} })",
         "has no steps"},
    };

    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        PassTest test{"", c.Assets, {c.Error}};
        test.Spend(6);
        Task<> visit = test.Open();
        EXPECT_FALSE(test.IsShown("_stepsContainer/Step"));
        test.Tap("BoostPassUIRoot/_freePurchaseButton");
        test.Advance(1);
        // The offer is closed only where it came up. The first case expects an error from
        // `ShowPurchasePopup`.
        if (test.IsShown(CloseOffer))
        {
            test.Tap(CloseOffer);
        }
        test.Tap(Close);
        test.Finish(std::move(visit));
        EXPECT_EQ(test.Saved().BoostPass->Points, 6);
        EXPECT_EQ(test.Record().CompletedPassesCount, 0);
        // Code that asks for the current step has to be ready for null. `StepIndex` is therefore
        // not used in this test.
        EXPECT_EQ(test.Pass().CurrentStep().Get(), nullptr);
        // Gaining, opening and closing all run into the same lack, which must not fill the log
        // with repetitions.
        EXPECT_EQ(test.CountLogged(c.Error), 1);
    }
}

TEST(BoostPass, ItsCheatPageOpensIt)
{
    ShellTest test{{.Engine = {.HasDeveloperTools = true}}};
    test.PressKey(Key::Q);
    test.Advance(1);
    auto& pages = *UISystem::Find("Cheats/_cheatPagesDropdown")->Get<Dropdown>();
    // The page is looked up by its title, so its place in the list may change.
    pages.Set(static_cast<int>(std::ranges::find(pages.Options(), "Boost pass") - pages.Options().begin()));
    test.Tap("Boost pass/_showButton");
    EXPECT_TRUE(
        test.HasReported(R"(a_bp_ui_open {"id":"Boost Pass 1","game_id":"cheats","source":"cheats","rank":"Step 1"})"));
}

// A pass that paid as many tokens or gems as it takes could be completed again and again without playing.
TEST(BoostPass, EveryShippedPassOpensAtItsStepListsItsRewardsAndPaysLessThanItTakes)
{
    for (const int passIndex : {0, 1})
    {
        SCOPED_TRACE(passIndex);
        // The number of completed passes selects the pass to be tested.
        PassTest test{fmt::format(R"("CompletedPassesCount": {}, "Points": 30)", passIndex), ShippedPasses};
        const auto steps = test.Get<BoostPassProgress>().StepConfigs();
        // Both sums start at 0, go down by what a step takes and up by what its two rewards pay. A
        // step that took 5 points and paid 2 tokens twice would leave -1. Since a token becomes a
        // point, a sum of 0 or more would let a pass feed the next one.
        int tokensLeft = 0;
        int gemsLeft = 0;
        for (const BoostPassRewardStepConfig& step : steps)
        {
            tokensLeft -= step.RequiredPoints();
            gemsLeft -= step.InstantCompleteCost();
            for (const IRewardConfig* reward : {&step.FreeTierReward(), &step.PremiumTierReward()})
            {
                const auto* const tokens = dynamic_cast<const IBoostTokensRewardConfig*>(reward);
                const auto* const gems = dynamic_cast<const IPremiumCurrencyRewardConfig*>(reward);
                // The cast gives null for a reward of another kind, which then adds 0.
                tokensLeft += tokens ? tokens->Amount() : 0;
                gemsLeft += gems ? gems->Amount() : 0;
            }
        }
        EXPECT_LT(tokensLeft, 0);
        EXPECT_LT(gemsLeft, 0) << "with every step completed for gems";

        test.MarkFreeRewardsClaimed(1);
        test.Open().Forget();
        // Position 1 is the top of the track, and each step before the current one's predecessor
        // moves it down by one share. At index 3 of 10 steps, it would be 1 - 2 / 10 = 0.8.
        EXPECT_NEAR(UISystem::Find("BoostPassUIRoot/_scrollRect")->Get<ScrollView>()->Position()->y,
                    1 - static_cast<float>(test.StepIndex() - 1) / static_cast<float>(steps.size()), 1e-4)
            << "the step before the current one stays in view";
        test.Tap("BoostPassUIRoot/_freePurchaseButton");
        // The offer's info button leads to the overview of rewards. The count below matches the
        // common beginning of its opening and closing events.
        test.Tap("BoostPassPromoUIRoot/PlusOffer/Info");
        test.Tap("BoostPassRewardUIRoot/_closeButton");
        test.Advance(1);
        EXPECT_EQ(test.CountLogged("a_bp_info_"), 2) << "opened and closed";
    }
}
}
