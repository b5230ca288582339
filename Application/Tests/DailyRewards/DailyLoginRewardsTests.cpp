/*
 * Checks the daily login calendar as a player meets it: who is offered it, which day is next, what
 * a claim adds to the save and the reports, and which weeks a configuration yields. A LoginTest
 * turns JSON fragments into a saved state, with replacement assets where a test needs them, and
 * drives the controller by taps and simulated time. A flow waits for the player, so tests keep its
 * Task or forget it, tap, and only then finish it.
 */
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsController.h"
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsSaveState.h"
#include "Application/Scripts/Rewards/CompositeReward.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Tests/Rewards/RewardsTest.h"

namespace Corvalenta::Application
{
namespace
{
constexpr const char* Calendar = "DailyLoginRewardsUI";

// How far players have come on the road of rewards that they know as the star pass.
constexpr const char* TooEarly = R"("CompletedStepsCount": 6)";
constexpr const char* FarEnough = R"("CompletedStepsCount": 7)";
constexpr const char* OnSecondRoad = R"("CompletedRoadsCount": 1)";

// When players have claimed their last reward. Today is the 12th of March.
constexpr const char* ClaimedToday = R"("LastClaimLocalTime": "2025-03-12T00:00:00+02:00")";
// Only about twelve hours before the noon of the tests, so the offer has to go by the local date
// and not by 24 hours that have passed.
constexpr const char* ClaimedYesterday = R"("LastClaimLocalTime": "2025-03-11T23:59:00+02:00")";
// The clock has been set back since.
constexpr const char* ClaimedTomorrow = R"("LastClaimLocalTime": "2025-03-13T08:00:00+02:00")";

class LoginTest : public RewardsTest
{
public:
    // The doubled braces come out of fmt::format as single ones, around record and road. Both must
    // therefore be JSON members without outer braces, and may be empty. The default road is far
    // enough, so tests that are not about progress are not stopped by it.
    explicit LoginTest(std::string_view record, std::string assets = {}, std::string_view road = FarEnough)
        : RewardsTest(
              fmt::format(
                  R"("HasNotificationsBeenAsked": true, "UnlockedGames": ["ExampleGame"], "DailyLoginRewardsSaveState": {{ {} }},
                                     "MissionRoadSaveState": {{ {} }})",
                  record, road),
              std::move(assets))
    {
    }

    DailyLoginRewardsController& Daily() const { return Get<DailyLoginRewardsController>(); }
    int ClaimCount() const { return State().DailyLoginRewardsSaveState->ClaimCount; }
    bool Shows(int day, const char* part) const
    {
        return IsShown(fmt::format("{}/Day{}/{}", Calendar, day, part).c_str());
    }
};

std::string OneSequence(std::string_view rewards, std::string_view moreAssets = "")
{
    // moreAssets follows the configuration inside the same JSON array, so text that is not empty
    // must begin with a comma. There is no repeating pool, which makes the rewards run out after
    // this one sequence.
    return fmt::format(R"([{{ "key": "Application/Daily Login Rewards Config", "DailyLoginRewardsConfig": {{
                           "FirstSequences": [{{ "DailyRewards": [{}] }}] }} }}{}])",
                       rewards, moreAssets);
}
}

TEST(DailyLoginRewards, AreOfferedOnEveryOtherLocalDateToAPlayerWhoIsFarEnough)
{
    // Of the last claims, only one with today's date blocks the offer. One dated tomorrow does
    // not, so setting the clock back cannot lock a player out.
    const struct
    {
        const char* Road;
        const char* Record;
        bool IsOffered;
    } cases[] = {
        {"", "", false},
        {TooEarly, "", false},
        {FarEnough, "", true},
        {OnSecondRoad, ClaimedToday, false},
        {OnSecondRoad, ClaimedYesterday, true},
        {OnSecondRoad, ClaimedTomorrow, true},
    };
    for (const auto& c : cases)
    {
        LoginTest test{c.Record, {}, c.Road};
        test.Daily().TryShowDailyRewardFlow({}).Forget();
        test.Advance(0.5);
        EXPECT_EQ(test.IsShown("DailyLoginRewardsUI/Content"), c.IsOffered) << c.Road << c.Record;
    }
}

TEST(DailyLoginRewards, TheCalendarOnDemandPromisesNoClaimAndSaysWhenTheNextGiftComes)
{
    const struct
    {
        const char* Road;
        const char* Record;
        const char* Hint;
    } cases[] = {
        {TooEarly, "", "after step 7"},
        {FarEnough, "", "today"},
        {FarEnough, ClaimedToday, "tomorrow"},
    };
    for (const auto& c : cases)
    {
        LoginTest test{c.Record, {}, c.Road};
        test.Daily().ShowDailyRewardWindow({}).Forget();
        test.AwaitShown("DailyLoginRewardsUI/_claimButton");
        EXPECT_TRUE(test.TextOf("DailyLoginRewardsUI/_hint").contains(c.Hint)) << c.Hint;
        EXPECT_EQ(test.TextOf("DailyLoginRewardsUI/_claimButton"), "OK");
        EXPECT_EQ(test.TextOf("DailyLoginRewardsUI/Day1/_claimableBanner"), "NEXT");
    }
}

TEST(DailyLoginRewards, TheOfferCannotBeDeclinedAndComesOnce)
{
    LoginTest test{R"("ClaimCount": -4)"}; // damaged, and read as 0
    Task<> flow = test.Daily().TryShowDailyRewardFlow({});
    // Closing the window still leads to the reward screen: the gift is claimed however the
    // calendar is closed.
    test.Tap("DailyLoginRewardsUI/_closeButton");
    test.Continue(test.Gems);
    test.Finish(std::move(flow));
    EXPECT_EQ(test.Saved().PremiumCurrency, 20) << "the gift of the first day";
    EXPECT_TRUE(test.HasReported(R"(daily_login_reward_claim {"rank":"Day 1","count":1})"));
    // Local time is two hours ahead of UTC, so noon on the 13th is 10:00 here.
    EXPECT_EQ(test.Daily().CollectNotifications().at(0).ScheduleDateTime, DateTime(2025, 3, 13, 10))
        << "the next day at noon, local time";

    test.Finish(test.Daily().TryShowDailyRewardFlow({}), 0.1);
    EXPECT_EQ(test.ClaimCount(), 1);
    EXPECT_FALSE(test.IsBlocked());
}

TEST(DailyLoginRewards, AMissedWeekBreaksNothing)
{
    LoginTest test{R"("ClaimCount": 4, "LastClaimLocalTime": "2025-03-01T12:00:00+02:00")"};
    Task<> flow = test.Daily().TryShowDailyRewardFlow({});
    test.Advance(1);
    test.SavePicture("calendar");
    // Four claims make day 5 the next: 1 to 4 carry the check mark, 5 the golden rim, 6 and 7 the
    // lock.
    for (int day = 1; day <= 7; ++day)
    {
        EXPECT_EQ(test.Shows(day, "_checkMark"), day < 5) << day;
        EXPECT_EQ(test.Shows(day, "_goldenRim"), day == 5) << day;
        EXPECT_EQ(test.Shows(day, "_lockIcon"), day > 5) << day;
    }
    EXPECT_TRUE(test.IsShown("DailyLoginRewardsUI/_finalDayRewardParent/Day7"));
    test.Tap("DailyLoginRewardsUI/Day5/_button");
    test.Continue(test.Coins);
    test.Finish(std::move(flow));
    EXPECT_EQ(test.State().SoftCurrency, 100) << "the gift of the fifth day";
    EXPECT_EQ(test.CountLogged(R"(daily_login_reward_claim {"duration":95040)"), 1)
        << "eleven days are 950400 seconds, and this test has taken less than ten";
}

TEST(DailyLoginRewards, TheCalendarThatIsOpenedFromTheBarGivesNothing)
{
    LoginTest test{R"("ClaimCount": 13)"};
    test.Get<IUniversalBottomMetaBarController>().ShowUI();
    test.Tap("UniversalBottomMetaBar/_rewardsButton");
    test.Advance(1);
    test.SavePicture("calendar-last");
    EXPECT_TRUE(test.Shows(7, "_claimableBanner")) << "a week and six days have been claimed";
    test.Get<IUIController>().SendQuery(CloseTabUIs{});
    test.Advance(1);
    EXPECT_FALSE(test.IsShown("DailyLoginRewardsUI/Content"));
    EXPECT_EQ(test.ClaimCount(), 13);
}

TEST(DailyLoginRewards, TheFirstSequencesComeOnceAndThePoolGoesRound)
{
    RewardsTest test{{}, R"({ "key": "Days", "DailyLoginRewardsConfig": {
        "FirstSequences": [{ "DailyRewards": ["Application/Rewards/Coins50", "Application/Rewards/Coins75"] }, {}],
        "RepeatingSequencePool": [{ "DailyRewards": ["Application/Rewards/Gems5", "Application/Rewards/Gems10"] }, { "DailyRewards": ["Application/Rewards/Chest"] }] } })"};
    const std::pair<const char*, int> days[] = {{"Coins50", 0}, {"Coins75", 1}, {"Gems5", 0},
                                                {"Gems10", 1},  {"Chest", 0},   {"Gems5", 0}};
    for (int claims = 0; const auto& [reward, index] : days)
    {
        // claims runs from 0 to 5. The first two use up the first sequence, the empty second one
        // is passed over, and the pool takes claims 2 and 3 for its gems, 4 for the chest and 5
        // for its first gems again. Index counts within the current sequence, so it returns to 0
        // with each new one.
        const DailyRewardStatus status = test.Load<DailyLoginRewardsConfig>("Days").StatusAfter(claims++);
        // A different index can mean a shorter list of rewards, so the test stops here before it
        // reads Rewards[index].
        ASSERT_EQ(status.Index, index);
        EXPECT_EQ(status.Rewards[index], &test.Reward(reward));
    }
}

TEST(DailyLoginRewards, NothingIsClaimedAfterTheLastSequence)
{
    // One reward and one claim: the sequence is used up and no pool follows. The calendar still
    // opens, but its button must not raise the count.
    LoginTest test{R"("ClaimCount": 1)", OneSequence(R"("Application/Rewards/Coins50")")};
    Task<> flow = test.Daily().TryShowDailyRewardFlow({});
    test.Tap("DailyLoginRewardsUI/_claimButton");
    test.Finish(std::move(flow));
    EXPECT_EQ(test.ClaimCount(), 1);
}

TEST(DailyLoginRewards, AGameHasItsOwnPlaceUnlessThePlayerHasItAlready)
{
    // Two earlier claims make the third reward the next. ExampleGame is among the fixture's
    // unlocked games, so the first reward falls back to 25 gems; Other is not, so the third stays
    // a game.
    LoginTest test{R"("ClaimCount": 2)", OneSequence(R"("Owned", "Application/Rewards/Items/bed", "Locked")", R"(,
        { "key": "Owned", "GameUnlockRewardConfig": { "isSpecificGame": true, "gameId": "ExampleGame", "fallback": "Application/Rewards/Gems25" } },
        { "key": "Home/Context", "template": { "IdleGameContext": { "id": "Other", "gamePreviewConfig": null } } },
        { "key": "Locked", "GameUnlockRewardConfig": { "isSpecificGame": true, "gameId": "Other", "fallback": "Application/Rewards/Gems25" } })")};
    // Must come before the window opens, because the calendar logs this error for the bed, and an
    // error that is not expected fails the test.
    test.ExpectError("Reward config type not supported: ");
    Task<> window = test.Daily().ShowDailyRewardWindow({});
    test.Advance(1);
    test.SavePicture("calendar-game");
    EXPECT_EQ(test.TextOf("DailyLoginRewardsUI/Day1/_amountText"), "25")
        << "gems instead of the game that the player has";
    EXPECT_FALSE(test.IsShown("DailyLoginRewardsUI/Day2")) << "the calendar cannot show items";
    EXPECT_FALSE(test.IsShown("DailyLoginRewardsUI/Day3")) << "the game has its own place";
    test.Tap("DailyLoginRewardsUI/_gameRewardButton");
    test.Finish(std::move(window));
}

// The calendar logs an error for a reward that it cannot show, and such an error fails the test.
TEST(DailyLoginRewards, EveryShippedWeekCanBeShown)
{
    struct NextWeek
    {
        // Adds one whole week, so the windows open after 0, 7, 14 and 21 claims and each shipped
        // week is seen once.
        void Execute(DailyLoginRewardsSaveState& record) const { record.ClaimCount += 7; }
    };
    constexpr int shippedWeeks = 4; // two that come once, and two that repeat
    LoginTest test{""};
    for (int week = 0; week < shippedWeeks; ++week)
    {
        Task<> window = test.Daily().ShowDailyRewardWindow({});
        test.Tap("DailyLoginRewardsUI/Day1/_button");
        test.Finish(std::move(window));
        test.Advance(0.5);
        test.Modify(NextWeek{});
    }
}
}
