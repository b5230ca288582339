/*
 * Runs the mission controller inside a started application that is built from JSON assets and a
 * saved record. Tests play the part of games and players: they report progress, claim, roll, close
 * windows and restart, and then compare the current mission, the gems, the saved record and the
 * logged events. Claims and rolls are tasks that can wait for a reward screen or an advertisement,
 * so a test starts one, taps what it waits for and finishes it afterwards. The default lists and
 * settings can be replaced for each test.
 */
#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/MissionRoad/IMissionRoadController.h"
#include "Application/Scripts/MissionSystem/IMissionState.h"
#include "Application/Scripts/MissionSystem/MissionSystemController.h"
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Random/Random.h"
#include "Utils/Values/BreadCrumb.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
constexpr const char* ContinueFromGems = "PremiumCurrencyRewardsUI/_continueButton";

// The missions of `Lists` that tests name, by their list and their place in it.
constexpr const char* FirstPreset = "application-0";
// An id is the label of the list, a dash and the place in it, counted from 0.
constexpr const char* SecondPreset = "application-1";
constexpr const char* JumpMission = "examplegame-0";
constexpr const char* DiveMission = "examplegame-1"; // offered only if the game has been visited

// Saved records of players. If a record names no mission, the player is on the first preset.
constexpr const char* AfterPresets = R"("HasCompletedAllPresetMissions": true)";
// The goal of the first preset is 2, so this player has finished it but has not been paid.
constexpr const char* FirstPresetFinished = R"("IntValue": 2)";
// The index is left out and reads as 0, which is the jump mission with a goal of 5.
constexpr const char* OnJump = R"("CurrentMissionGameId": "examplegame")";
// Index 2 is the mission to play the example game for 60 seconds.
constexpr const char* OnPlayingTime = R"("CurrentMissionGameId": "examplegame", "CurrentMissionIndex": 2)";

// The missions. The game Home has none.
constexpr const char* Lists = R"(
  { "key": "Corva Lenta/MissionListConfig", "labels": ["application"], "MissionListConfig": { "missionConfigs": [
    { "type": "first", "displayText": "First", "goal": { "intValue": 2 }, "ignoreGameWeightDuringRoll": true },
    { "type": "gain-stars", "goal": { "intValue": 5 }, "ignoreGameWeightDuringRoll": true },
    { "type": "play-any-game-for-duration", "difficulty": "Hard", "goal": { "type": "Time", "timeInSeconds": 300 } } ] } },
  { "key": "Corva Lenta/MissionListConfig", "labels": ["examplegame"], "MissionListConfig": { "missionConfigs": [
    { "type": "jump", "displayText": "Jump", "goal": { "intValue": 5 } },
    { "type": "dive", "goal": { "intValue": 1 }, "validationConfigs": [ { "type": "HasPlayedThisGameValidation" } ] },
    { "type": "play-game-for-duration", "difficulty": "VeryHard", "goal": { "type": "Time", "timeInSeconds": 60 } } ] } })";

// Prices are taken in order by the number of rolls made that day: the first is free, the second
// costs an advertisement and the third 3 gems. Only easy missions have a reward here, and missions
// that name no difficulty count as easy.
constexpr const char* Settings = R"(
  "otherRolledMissions": 5,
  "premiumCurrencyCost": 3,
  "rerollCosts": ["Free", "RewardedAd", "PremiumCurrency"],
  "presetMissions": [ { "type": "first" }, { "type": "gain-stars" } ],
  "difficultyAndRewards": [ { "difficulty": "Easy", "difficultyAndRewards": [
    { "rewardConfig": "Application/Rewards/Gems5", "weight": 1 } ] } ])";

constexpr bool ShouldSerialize = true; // the progress is saved at once

// Members have initializers so that a test can name only those it changes.
struct MissionOptions
{
    std::string Record{};
    // The namespace is spelled out because the bare name would mean the member that is just being
    // initialized.
    std::string Settings = Application::Settings;
    std::string Lists = Application::Lists;
    // The order matters: the first game is the one that runs at the start.
    std::vector<std::string> Games{"ExampleGame", "Home"};
};

// A player with 4 gems. Easy missions pay 5.
class MissionTest : public ShellTest
{
public:
    // Record and Settings hold JSON members without the braces around them, while Lists holds
    // whole objects separated by commas. An empty Record leaves the mission record out altogether,
    // as for a new player. The unlocked game "nowhere" does not exist, so the controller has to
    // cope with such a name in every test of this class.
    explicit MissionTest(const MissionOptions& options = {})
        : ShellTest(
              {.SavedState = R"("PremiumCurrency": 4, "UnlockedGames": ["home", "nowhere", "examplegame"])" +
                             (options.Record.empty() ? "" : R"(, "MissionSystemSaveState": {)" + options.Record + "}"),
               .Assets = fmt::format(
                   R"([ {}, {{ "key": "Application/MissionSystemConfig", "MissionSystemConfig": {{ {} }} }} ])",
                   options.Lists, options.Settings),
               .Games = options.Games})
    {
    }

    MissionSystemController& Missions() const { return Get<MissionSystemController>(); }
    const MissionSystemSaveState& MissionRecord() const { return *State().MissionSystemSaveState; }
    // Requires that there is a current mission; CurrentId also works without one.
    const IMissionState& Current() const { return *Missions().GetCurrentMission(); }
    std::string CurrentId() const { return Missions().GetCurrentMission() ? Current().ConfigId().ToString() : "none"; }

    std::vector<std::string> Previews()
    {
        std::vector<std::string> ids;
        for (const MissionCandidate& mission : Finish(Missions().GetOtherMissions({})))
        {
            ids.push_back(mission.Id.ToString());
        }
        return ids;
    }

    void Report(const char* type, int amount, bool shouldSerialize = false)
    {
        // Reports as the application and not as the running game. Unless asked to, it leaves the
        // saved record behind the count, which the saving tests rely on.
        Missions().AdvanceGlobalMission(MissionTypeId{type}, MissionProgress{amount}, shouldSerialize);
    }
    // Returns the claim unfinished. The word "meta" appears as the source in the logged event.
    Task<> BeginClaim(CancellationToken ct = {}) { return Missions().ClaimRewardAndRollNewMission("meta", ct); }
    void ClaimGems()
    {
        // The claim opens the reward screen and waits there, so it is started before the tap and
        // finished after it. Finishing it first would wait for a button that nobody presses.
        Task<> claim = BeginClaim();
        Tap(ContinueFromGems);
        Finish(std::move(claim));
    }
    bool Reroll() { return Finish(Missions().OnRollClicked({})); }
};

TEST(MissionSystem, ANewPlayerGoesThroughThePresetsAndMayThenRoll)
{
    MissionTest test;
    EXPECT_EQ(test.CurrentId(), FirstPreset);
    EXPECT_EQ(test.Previews().size(), 5u);
    // The current mission must not be among its own previews.
    EXPECT_EQ(std::ranges::count(test.Previews(), FirstPreset), 0);

    // Claiming an unfinished mission ends by itself: no reward screen appears and the mission
    // stays.
    test.Finish(test.BeginClaim());
    EXPECT_EQ(test.CurrentId(), FirstPreset) << "it is not complete";

    test.Report("first", 1);
    EXPECT_TRUE(test.Missions().CollectNotifications().empty());
    test.Report("first", 1);
    // One report beyond the goal of 2, to show that completion is announced and logged once only.
    test.Report("first", 1);
    EXPECT_EQ(test.Missions().CollectNotifications().size(), 1u);
    EXPECT_EQ(test.CountLogged("a_ms_mission_completed"), 1);

    test.ClaimGems();
    EXPECT_EQ(test.CurrentId(), SecondPreset);
    EXPECT_FALSE(test.Missions().IsRerollAllowed().Get());

    // The second preset counts stars, and its goal of 5 is reached through the mission road, not
    // by a direct report.
    test.Get<IMissionRoadController>().GainPoints(5, GameId{"Home"}, "test");
    test.ClaimGems();
    EXPECT_TRUE(test.Missions().IsRerollAllowed().Get());
    // The 4 gems from the start and 5 for each of the two missions make 14.
    EXPECT_EQ(test.State().PremiumCurrency, 4 + 5 + 5);
    EXPECT_EQ(test.MissionRecord().CompletedMissionsCount, 2);
    // The lists hold six missions. The five previews lack only examplegame-0, and those of the
    // game stand before those of the application.
    EXPECT_EQ(test.Previews(), (std::vector<std::string>{"examplegame-1", "examplegame-2", "application-0",
                                                         "application-1", "application-2"}));
    EXPECT_EQ(
        test.FirstMissing({R"(a_ms_mission_rolled {"id":"application-0","source":"setup","rank":"Easy"})",
                           R"(a_ms_mission_completed {"id":"application-0","rank":"Easy"})",
                           R"(a_ms_reward_claimed {"id":"application-0","source":"meta","rank":"Easy"})",
                           R"(a_ms_mission_rolled {"id":"application-1","source":"claim_reward","rank":"Easy"})"}),
        "");
    EXPECT_EQ(test.CountLogged("MissionListConfig"), 0) << "a game without missions is no fault";
}

TEST(MissionSystem, ThePresetsEndWhereTheGameOfTheNextIsNotOpen)
{
    // The second preset belongs to the game Slide, which is installed but not among the unlocked
    // games. It must be passed over, and since no preset is left, rolling is allowed.
    MissionTest test{{.Record = FirstPresetFinished,
                      .Settings = R"("presetMissions": [ { "type": "first" }, { "type": "swim" } ],
        "rerollCosts": ["Free"], "difficultyAndRewards": [ { "difficulty": "Easy", "difficultyAndRewards": [
            { "rewardConfig": "Application/Rewards/Gems5", "weight": 1 } ] } ])",
                      .Lists = std::string{Lists} + R"(,
        { "key": "Corva Lenta/MissionListConfig", "labels": ["slide"], "MissionListConfig": { "missionConfigs": [
            { "type": "swim", "goal": { "intValue": 5 }, "ignoreGameWeightDuringRoll": true } ] } })",
                      .Games = {"ExampleGame", "Home", "Slide"}}};
    test.ClaimGems();
    EXPECT_NE(test.CurrentId(), "slide-0");
    EXPECT_TRUE(test.Missions().IsRerollAllowed().Get());
}

// Each case sends the same type twice, 1 as the running game and 10 as the application, so the sum
// tells which of the two was counted.
TEST(MissionSystem, ProgressCountsOnlyForItsTypeAndWhileItsGameRuns)
{
    const struct
    {
        const char* Record;
        const char* Game;
        const char* Type;
        int Counted; // 1: as the game's own report, 10: as a global one
    } cases[] = {
        {OnJump, "ExampleGame", "jump", 11},
        {OnJump, "ExampleGame", "Jump", 0},
        {OnJump, "Home", "jump", 0},
        {AfterPresets, "Home", "first", 10},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(fmt::format("{} in {}", c.Type, c.Game));
        MissionTest test{{.Record = c.Record, .Games = {c.Game}}};
        test.Missions().AdvanceMission(MissionTypeId{c.Type}, MissionProgress{1}, !ShouldSerialize);
        test.Report(c.Type, 10);
        EXPECT_EQ(test.Current().IntValue().Get(), c.Counted);
    }
}

TEST(MissionSystem, ProgressIsSavedOnRequestOnFlushAndAtTheGoal)
{
    MissionTest test{{.Record = OnJump}};
    test.Report("jump", 1);
    // The mission itself stands at 1 already; only the record lags behind.
    EXPECT_EQ(test.MissionRecord().IntValue, 0);
    // Saving writes the whole count, so the unsaved report before it is included.
    test.Report("jump", 1, ShouldSerialize);
    EXPECT_EQ(test.MissionRecord().IntValue, 2) << "saved on request";

    test.Report("jump", 1);
    test.Missions().FlushMissionState();
    EXPECT_EQ(test.MissionRecord().IntValue, 3);

    // This brings the count from 3 to 7 of 5. Reaching the goal saves without a request, as the
    // restart below confirms.
    test.Report("jump", 4);
    EXPECT_TRUE(
        test.HasReported(R"(a_ms_mission_completed {"id":"examplegame-0","rank":"Easy","game_id":"examplegame"})"));

    test.RestartApplication();
    EXPECT_EQ(test.Current().GetProgressText(), "7 / 5");
    // The finished mission was restored from the record, so none was rolled at the start.
    EXPECT_FALSE(test.HasReported(R"(a_ms_mission_rolled {"id":"application-0","source":"setup","rank":"Easy"})"));
}

TEST(MissionSystem, ProgressThatAGameDoesNotSaveOutlivesTheProgram)
{
    MissionTest test{{.Record = OnJump}};
    test.Report("jump", 1);
    // Half a second more than the interval, so that one save has surely passed.
    test.Advance(5.5); // all progress is saved every five seconds
    EXPECT_EQ(test.Saved().MissionSystemSaveState->IntValue, 1) << "what is left if the program is killed now";
    test.Report("jump", 2);
    // The two new reports have not waited for the next interval, so leaving the application must
    // save them as well.
    test.RestartApplication();
    EXPECT_EQ(test.Current().GetProgressText(), "3 / 5");
}

TEST(MissionSystem, PlayingTimeCountsInWholeMillisecondsAndIsSavedEveryFiveSeconds)
{
    MissionTest test{{.Record = OnPlayingTime}};
    Clock& clock = test.GetEngine().GetClock();
    // Fixed frames make the expected time exact: a frame of 16.67 ms counts as 17 ms.
    clock.SetFrameTime(1.0 / 60);
    const auto saved = [&] { return test.MissionRecord().TimeSpanValue; };
    // Waits for a save, so that the next four seconds lie between two of them. The old value is
    // captured once, when the lambda is made, while saved() reads the record anew each time.
    test.Await([&, before = saved()] { return saved() != before; }, "it is saved");
    const TimeSpan start = saved();

    test.Advance(4);
    constexpr int frames = 4 * 60;
    // 240 frames of 17 ms make 4080 ms, slightly more than the four seconds that passed.
    const TimeSpan played = TimeSpan::FromMilliseconds(frames * 17); // a frame takes 16.7 ms, which is rounded
    EXPECT_EQ(test.Current().TimeSpanValue().Get() - start, played);
    // Less than five seconds have gone by since the last save, so the record still holds the old
    // time.
    EXPECT_EQ(saved(), start);

    clock.SetTimeScale(0); // the game has paused itself
    // Now 5.1 seconds have passed since the last save, so the next one is due. It comes although
    // the game stands still, and the pause adds no playing time to it.
    test.Advance(1.1);
    EXPECT_EQ(saved() - start, played);
}

TEST(MissionSystem, PlayingTimePassesBelowMenusButNotBehindAnAdvertisement)
{
    MissionTest test{{.Record = OnPlayingTime}};
    // Returns how many seconds the mission counted while the given time passed.
    const auto played = [&](double seconds)
    {
        const TimeSpan before = test.Current().TimeSpanValue();
        test.Advance(seconds);
        return (test.Current().TimeSpanValue().Get() - before).TotalSeconds();
    };
    // The window's task ends only when it closes, so it is left to run by itself.
    test.Missions().ShowWindow({}).Forget();
    test.AwaitShown("MissionSystemUI/_closeButton");
    // The tolerance leaves room for the rounding of each frame to whole milliseconds.
    EXPECT_NEAR(played(2), 2, 0.1);
    test.Tap("MissionSystemUI/_closeButton");

    test.Get<IAdsController>().ShowPreloadedRewardedAd("test", {}).Forget();
    test.Await([&] { return test.IsShown("LocalAd/_countdownText"); }, "the advertisement plays");
    // Exactly 0: not a single frame may count while the advertisement covers the game.
    EXPECT_EQ(played(2), 0);
}

TEST(MissionSystem, WhatIsGoneFromTheListsIsRolledAnew)
{
    // The application has three missions, so the indices 3 and -1 are outside its list, and
    // "nowhere" is unlocked but has no list. The player starts again at the first preset each
    // time.
    for (const char* gone :
         {R"("CurrentMissionIndex": 3)", R"("CurrentMissionIndex": -1)", R"("CurrentMissionGameId": "nowhere")"})
    {
        MissionTest test{{.Record = gone}};
        EXPECT_TRUE(test.HasReported(R"(a_ms_mission_rolled {"id":"application-0","source":"setup","rank":"Easy"})"))
            << gone;
    }

    // The first and the last of these previews do not exist.
    MissionTest test{{.Record = R"("RerollCountForToday": -2, "IntValue": -1, "CurrentOtherRolledMissions": [
        { "Item1": "Home" }, { "Item1": "application", "Item2": 2 }, { "Item1": "application", "Item2": 9 } ])"}};
    // The negative progress counts as 0. Together with the negative number of rolls it makes the
    // two logged messages.
    EXPECT_EQ(test.Current().GetProgressText(), "0 / 2");
    EXPECT_EQ(test.CountLogged("A saved count is negative"), 2);
    // Home has no missions and index 9 is outside the list. Previews that are gone are dropped,
    // not replaced by new ones.
    EXPECT_EQ(test.Previews(), std::vector<std::string>{"application-2"});
}

TEST(MissionSystem, AMissionThatIsNotValidIsNeitherRestoredNorOffered)
{
    // Home runs first, so no visit to the example game is recorded.
    MissionOptions options{
        .Record = fmt::format(R"({}, "CurrentMissionGameId": "examplegame", "CurrentMissionIndex": 1)", AfterPresets),
        .Games = {"Home", "ExampleGame"}};
    {
        MissionTest test{options};
        EXPECT_NE(test.CurrentId(), DiveMission);
        // Six missions less the one that is not valid and the current one leave four.
        EXPECT_EQ(test.Previews(),
                  (std::vector<std::string>{"examplegame-2", "application-0", "application-1", "application-2"}));
    }
    // The goal of the mission is 1, so this makes it finished. A finished mission is restored even
    // if it is no longer valid, or the player would lose a reward he has earned.
    options.Record += R"(, "IntValue": 1)";
    EXPECT_EQ(MissionTest{options}.CurrentId(), DiveMission) << "it is finished, and its reward not paid yet";
}

TEST(MissionSystem, AMissionIsPaidOnceWhateverEndsItsRewardScreen)
{
    // Both ways out of an interrupted claim are tried: claiming once more and restarting the
    // application.
    for (const bool isRestarted : {false, true})
    {
        MissionTest test{{.Record = FirstPresetFinished}};
        CancellationSource game;
        test.BeginClaim(game.Token()).Forget();
        // A second claim while the first is still running must not pay a second time.
        test.BeginClaim(game.Token()).Forget();
        test.AwaitShown(ContinueFromGems);
        // Ends the claims while the reward screen is open. The reward is paid by then, but the
        // step to the next mission has not happened.
        game.Cancel();
        test.Advance(1);
        EXPECT_EQ(test.CurrentId(), FirstPreset);
        // The mission is still the old one, yet it must not be announced as claimable again.
        EXPECT_TRUE(test.Missions().CollectNotifications().empty());

        // Either way the interrupted claim is completed: the next mission comes and no more gems
        // are paid.
        isRestarted ? test.RestartApplication() : test.Finish(test.BeginClaim());
        EXPECT_EQ(test.CurrentId(), SecondPreset);
        EXPECT_EQ(test.State().PremiumCurrency, 4 + 5);
        EXPECT_EQ(test.MissionRecord().CompletedMissionsCount, 1);
        // The flag belongs to the mission that was paid, so it must be clear again for the second
        // preset.
        EXPECT_FALSE(test.MissionRecord().HasClaimedCurrentMissionReward);
    }
}

// A reward that can be loaded from the assets but that no part of the application knows how to
// give.
struct UnknownRewardConfig : IRewardConfig
{
    void Fields(FieldVisitor& visit) {}
};
// Registration is what allows the assets to name this type by its key.
REGISTER(UnknownRewardConfig)

TEST(MissionSystem, RewardsAreDrawnByWeightAndOneThatCannotBeGivenLeavesTheMissionClaimable)
{
    // The weights are 1 and 3, so a draw of 1 gives the unknown reward and 2 to 4 give gems.
    constexpr int highestDrawForUnknown = 1; // its weight
    MissionTest test{{.Record = FirstPresetFinished,
                      .Settings = R"("rerollCosts": ["Free"], "presetMissions": [ { "type": "first" } ],
                          "difficultyAndRewards": [ { "difficultyAndRewards": [
                            { "rewardConfig": "Unknown", "weight": 1 },
                            { "rewardConfig": "Application/Rewards/Gems5", "weight": 3 } ] } ])",
                      .Lists = std::string{Lists} + R"(, { "key": "Unknown", "UnknownRewardConfig": {} })"}};
    test.Get<Random>().QueueInts({highestDrawForUnknown});
    test.Finish(test.BeginClaim());
    // The failed reward must not use up the mission: it can still be claimed, and no claim is
    // logged.
    EXPECT_TRUE(test.Missions().HasClaimeableReward());
    EXPECT_EQ(test.CountLogged("a_ms_reward_claimed"), 0);

    // A draw of 2 is the first that falls to the gems, so the same mission now pays out.
    test.Get<Random>().QueueInts({highestDrawForUnknown + 1});
    test.ClaimGems();
    EXPECT_EQ(test.State().PremiumCurrency, 4 + 5);
}

TEST(MissionSystem, TheClaimTutorialEndsWithItsMission)
{
    MissionTest test;
    // Without a finished mission there is nothing to explain. The tutorial ends at once and does
    // not count as shown, so it can still come later.
    test.Finish(test.Missions().ShowClaimingTutorial({}));
    EXPECT_FALSE(test.MissionRecord().HasShownClaimTutorial);

    test.Report("first", 2);
    Task<> tutorial = test.Missions().ShowClaimingTutorial({});
    test.Advance(1);
    // The tutorial is still running here; it is recorded only when it has come to its end.
    EXPECT_FALSE(test.MissionRecord().HasShownClaimTutorial);
    // Claiming starts the next mission, and that is what ends the tutorial.
    test.ClaimGems();
    test.Finish(std::move(tutorial));
    EXPECT_TRUE(test.MissionRecord().HasShownClaimTutorial);
}

TEST(MissionSystem, EmptyPricesAndPresetsAreLoggedAndMeanGemsAndFinished)
{
    ShellTest test{{.Assets = R"({ "key": "Application/MissionSystemConfig", "MissionSystemConfig": {} })",
                    .ExpectedErrors = {"rerollCosts is empty", "presetMissions is empty"}}};
    const auto& missions = test.Get<MissionSystemController>();
    EXPECT_NE(missions.GetCurrentMission(), nullptr);
    // With no prices listed, a roll costs gems and is not free by accident.
    EXPECT_EQ(missions.GetRerollCost(), RerollPrice::PremiumCurrency);
    // Rolling is allowed once the presets are finished, and an empty list of presets counts as
    // such.
    EXPECT_TRUE(missions.IsRerollAllowed().Get());
}

TEST(MissionSystem, WithoutItsConfigurationThereIsNoMissionAndNoRoll)
{
    // The asset exists but holds no configuration. The calls below must still be harmless: the
    // report is ignored and the roll is refused.
    ShellTest test{{.Assets = R"({ "key": "Application/MissionSystemConfig" })"}};
    auto& missions = test.Get<MissionSystemController>();
    missions.AdvanceGlobalMission(MissionTypeId{"gain-stars"}, MissionProgress{1}, ShouldSerialize);
    EXPECT_EQ(missions.GetCurrentMission(), nullptr);
    EXPECT_EQ(missions.GetRerollCost(), RerollPrice::PremiumCurrency);
    EXPECT_FALSE(test.Finish(missions.OnRollClicked({})));
}

TEST(MissionRerolls, GrowDearerWithinADayAndTakeAPreviewOfAnotherMission)
{
    // All previews but one are the current mission.
    MissionTest test{{.Record = std::string{AfterPresets} + R"(, "IntValue": 1,
        "CurrentOtherRolledMissions": [ { "Item1": "application" }, { "Item1": "application" },
            { "Item1": "ExampleGame" }, { "Item1": "application" } ])"}};
    // The first two previews equal the current mission and are skipped, so the roll takes the
    // third. The discarded mission stood at 1 of 2, hence the logged progress of 0.5.
    EXPECT_TRUE(test.Reroll());
    EXPECT_EQ(
        test.FirstMissing(
            {R"(a_ms_mission_discarded {"id":"application-0","type":"Free","rank":"Easy","progress":0.5})",
             R"(a_ms_mission_rolled {"id":"examplegame-0","source":"forced_reroll","rank":"Easy","game_id":"examplegame"})"}),
        "");
    // A preview that has become the current mission must leave the previews.
    EXPECT_EQ(std::ranges::count(test.Previews(), JumpMission), 0);

    // The second roll costs an advertisement. Closing it early ends the roll without a new
    // mission, and the price does not move on.
    Task<bool> declined = test.Missions().OnRollClicked({});
    test.Tap("LocalAd/_closeButton");
    EXPECT_FALSE(test.Finish(std::move(declined)));
    EXPECT_EQ(test.CurrentId(), JumpMission);
    EXPECT_EQ(test.Missions().GetRerollCost(), RerollPrice::RewardedAd);

    test.Advance(2);
    // This time the advertisement runs to its end and pays for the second roll; the roll after it
    // is the third and costs 3 gems.
    EXPECT_TRUE(test.Reroll());
    EXPECT_TRUE(test.Reroll());
    EXPECT_EQ(test.State().PremiumCurrency, 4 - 3) << "only the last roll costs gems";

    // One gem is left and the price is 3, so the offer to buy gems opens. Closing it ends the
    // roll, which does not count for the day.
    Task<bool> unaffordable = test.Missions().OnRollClicked({});
    test.Tap("GemUpsellPopupUI/_closeButton");
    EXPECT_FALSE(test.Finish(std::move(unaffordable)));
    EXPECT_EQ(test.MissionRecord().RerollCountForToday, 3);

    test.RestartApplication();
    // Three rolls have used up the three prices. The last price holds from then on, and the count
    // survives the restart.
    EXPECT_EQ(test.Missions().GetRerollCost(), RerollPrice::PremiumCurrency);
}

TEST(MissionRerolls, AreFreeAgainOnAnotherDayAndNeedNoPreview)
{
    // The saved day is long past, so its four rolls no longer raise the price.
    MissionTest test{
        {.Record = std::string{AfterPresets} + R"(, "RerollCountForToday": 4, "CurrentDay": "2020-01-01T23:00:00")"}};
    EXPECT_EQ(test.Missions().GetRerollCost(), RerollPrice::Free);
    EXPECT_TRUE(test.Reroll());
    // The record holds no previews to take a mission from. The roll still succeeds through the
    // fallback, which is logged once.
    EXPECT_EQ(test.CountLogged("forced_reroll.fallback"), 1);
}

TEST(MissionRerolls, BringTheMissionWithThePayment)
{
    // Whoever closes the program right after paying must not come back to the old mission.
    MissionTest test{
        {.Record = std::string{AfterPresets} + R"(, "CurrentOtherRolledMissions": [ { "Item1": "ExampleGame" } ])",
         .Settings = R"("rerollCosts": ["PremiumCurrency"], "presetMissions": [ { "type": "first" } ])"}};
    Task<bool> roll = test.Missions().OnRollClicked({});
    // Stops at the first moment the gems are gone, before the roll has ended. The new mission has
    // to be in the record already.
    test.Await([&] { return test.State().PremiumCurrency < 4; }, "he has paid");
    EXPECT_EQ(test.MissionRecord().CurrentMissionConfigId().ToString(), JumpMission);
    EXPECT_TRUE(test.Finish(std::move(roll)));
}

TEST(MissionRerolls, AreRefusedBeforeThePaymentWhereNoOtherMissionIsLeft)
{
    // The only list holds a single mission, which is both the current one and the only preview.
    MissionTest test{
        {.Record = std::string{AfterPresets} + R"(, "CurrentOtherRolledMissions": [ { "Item1": "application" } ])",
         .Settings = R"("rerollCosts": ["PremiumCurrency"], "presetMissions": [ { "type": "first" } ])",
         .Lists = R"({ "key": "Corva Lenta/MissionListConfig", "labels": ["application"],
                          "MissionListConfig": { "missionConfigs": [ { "goal": { "intValue": 2 } } ] } })"}};
    EXPECT_FALSE(test.Reroll());
    EXPECT_EQ(test.CurrentId(), FirstPreset);
    // All 4 gems are still there. They would have covered the price, so the roll was refused
    // before paying and not for lack of gems.
    EXPECT_EQ(test.State().PremiumCurrency, 4);
}

TEST(MissionRerolls, KeepAMissionThatWasFinishedBelowTheWindow)
{
    MissionTest test{{.Record = AfterPresets}};
    test.Missions().ShowWindow({}).Forget();
    test.AwaitShown("MissionSystemUI/_rollButton");
    // The mission is finished while the window is open, so the button for rolling is still there
    // to be tapped.
    test.Report("first", 2);
    test.Tap("MissionSystemUI/_rollButton");
    test.Advance(1);
    // A roll now would throw away a reward that has been earned, so the mission stays and the hint
    // sends the player to claim it.
    EXPECT_EQ(test.CurrentId(), FirstPreset);
    EXPECT_EQ(test.TextOf("MissionSystemUI/_rollHint"), "First claim your reward: top left in most games");
}

TEST(MissionRerolls, GoOnWhenTheirWindowCloses)
{
    MissionTest test{{.Record = AfterPresets,
                      .Settings = R"("rerollCosts": ["RewardedAd"], "presetMissions": [ { "type": "first" } ])"}};
    CancellationSource window;
    test.Missions().ShowWindow(window.Token()).Forget();
    test.Tap("MissionSystemUI/_rollButton");
    test.AwaitShown("LocalAd/_closeButton");
    // Closes the window while the advertisement of the roll is still playing.
    window.Cancel();
    // The roll must not depend on the window that started it: the player watches the advertisement
    // to its end and gets what it pays for.
    EXPECT_TRUE(test.AdvanceUntil([&] { return test.MissionRecord().RerollCountForToday == 1; }));
}
}
}
