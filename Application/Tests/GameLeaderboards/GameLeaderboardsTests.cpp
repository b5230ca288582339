/*
 * Checks the leaderboards on three levels: the ranking of bare scores, the commands that change a
 * saved record, and the pages that a player sees. Points raise the score of a game, while time
 * away builds up a separate decay that lowers the rank, leaves the score alone and is won back by
 * new points. The last test goes through this in order: it earns points, opens two pages, lets a
 * night pass and starts again.
 */
#include "Application/Scripts/GameLeaderboards/GameLeaderboardUI.h"
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsCommands.h"
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsConfig.h"
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsHelper.h"
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsSaveState.h"
#include "Application/Scripts/MissionRoad/MissionRoadCommands.h"
#include "Application/Testing/ScreenTest.h"
#include "Application/Tests/GameSelection/SelectionTest.h"
#include "Engine/Content/Assets.h"
#include "Engine/Input/Input.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>
#include <limits>

namespace Corvalenta::Application
{
namespace
{
const GameId TimberCamp("RaraDuvavad");

// The rows of the leaderboard on the page that is open: "3. You 100", or "..." for the separator.
Lines Rows()
{
    Lines rows;
    for (const Node* row : UISystem::Find("SingleGameUI/_entriesContainer")->GetNode().Children())
    {
        // Called only for rows that are not separators. The labels must exist and have a Text,
        // since neither result is checked for null.
        const auto text = [row](const char* name) { return row->FindBelow(name)->Get<Text>()->Value(); };
        rows.push_back(
            row->Get<GameLeaderboardSeparatorUI>()
                ? "..."
                : fmt::format("{} {} {}", text("_rankLabel"), text("_playerNameLabel"), text("_scoreLabel")));
    }
    return rows;
}

// An asset that gives `game` twelve opponents.
std::string OpponentsIn(const char* game)
{
    Lines players;
    for (int number = 1; number <= 12; ++number)
    {
        players.push_back(fmt::format(R"({{ "PlayerName": "Rival {0}", "AvatarId": "ghost", "CountryId": "SE",
                                            "Progression": "Application/GameLeaderboards/Progression{0}" }})",
                                      number));
    }
    // The key is the same for each game, so the label is what tells the assets of two games apart.
    return fmt::format(R"({{ "key": "{}", "labels": ["{}"], "GameLeaderboardConfig": {{ "Players": [{}] }} }})",
                       GameLeaderboardConfig::Key, game, fmt::join(players, ","));
}
}

TEST(GameLeaderboards, RankThePlayerAboveEqualsAndFarBelowTheLast)
{
    // Opponents come out from best to worst. In the tie, 120 is first, the player takes rank 2 and
    // the opponent with the same 100 points drops to 3. Just below five opponents the player would
    // be 6, and 6 + 31 = 37. In the last case the scores are 4294967295 apart, which does not fit
    // into an int.
    const struct
    {
        const char* Name;
        std::vector<int> Opponents;
        int Player;
        std::vector<int> Ranks; // the player's comes last
    } cases[] = {
        {"alone", {}, 0, {1}},
        {"a tie", {80, 120, 100}, 100, {1, 3, 4, 2}},
        {"only the best nine are shown", {12, 11, 10, 9, 8, 7, 6, 5, 4, 3, 2, 1}, 1, {1, 2, 3, 4, 5, 6, 7, 8, 9, 12}},
        {"below all by 10 points, which count for 31 ranks", {90, 80, 70, 60, 50}, 40, {1, 2, 3, 4, 5, 37}},
        {"far below all, where ranks end at 999",
         {std::numeric_limits<int>::max()},
         std::numeric_limits<int>::min(),
         {1, 999}},
    };
    for (const auto& c : cases)
    {
        std::vector<GameLeaderboardEntry> opponents;
        for (const int score : c.Opponents)
        {
            opponents.push_back({.Score = score});
        }
        std::vector<int> ranks;
        for (const auto& entry : GameLeaderboardsHelper::RankEntries(opponents, {.Score = c.Player}, {}))
        {
            ranks.push_back(entry.Rank);
        }
        EXPECT_EQ(ranks, c.Ranks) << c.Name;
    }
}

TEST(GameLeaderboards, DecayWithTheTimeAwayAndAreWonBackByPoints)
{
    const DateTime now(2025, 3, 12);
    // 100 seconds are worth 16.7 points, of which 16 count: 20 + 16 = 36. An hour would make 620
    // and stops at 500. A last activity five minutes ahead takes 50 away, hence -30. For the
    // latest date the time alone gives the lowest int, and the saved 20 are added to that.
    const struct
    {
        const char* Name;
        std::optional<DateTime> LastActivity;
        int Decay; // 20 that are saved, and 10 for each minute away, up to 500
    } cases[] = {{"no earlier time is saved", std::nullopt, 20},
                 {"a short while away", now - TimeSpan::FromSeconds(100), 36},
                 {"away for so long that the limit is reached", now - TimeSpan::FromMinutes(60), 500},
                 {"the clock was set back", now + TimeSpan::FromMinutes(5), -30},
                 {"last here at the earliest date", DateTime::MinValue, 500},
                 {"last here at the latest date", DateTime::MaxValue, std::numeric_limits<int>::min() + 20}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        GameLeaderboardsSaveState record{.LastActivityTime = c.LastActivity};
        // The key is the normalized text of the id, so TimberCamp finds this entry although it is
        // written with capitals.
        record.Leaderboards.Edit()["raraduvavad"] = {.Score = 5, .Decay = 20};
        UpdateOfflineLeaderboardDecaySaveStateCommand{
            .UtcNow = now, .ScoreDecayPerMinute = 10, .MaxOfflineScoreDecay = 500}
            .Execute(record);
        EXPECT_EQ(record.GetDecay(TimberCamp), c.Decay);
        // The time is moved to now in each case, so that the next absence counts from here and no
        // minute is charged twice.
        EXPECT_EQ(record.LastActivityTime, now);

        IncreasePlayerScoreSaveStateCommand{TimberCamp, 30}.Execute(record);
        EXPECT_EQ(record.GetScore(TimberCamp), 35);
        // 30 points bring a decay of 36 down to 6, and one of 20 or below zero to 0. Subtracting
        // only above 30 also keeps the lowest int + 20 from overflowing here.
        EXPECT_EQ(record.GetDecay(TimberCamp), c.Decay > 30 ? c.Decay - 30 : 0);
    }
}

TEST(GameLeaderboards, ShowThePointsOfEachGameOnItsPageAndWhatANightAwayHasCost)
{
    SelectionTest test({.Assets = OpponentsIn("raraduvavad") + "," + OpponentsIn("growtheater")});
    test.Modify(MissionRoadGainPointsCommand{.Amount = 100, .Game = TimberCamp});
    test.Modify(MissionRoadGainPointsCommand{.Amount = -40, .Game = TimberCamp});
    test.OpenSelection();
    test.OpenPage("raraduvavad");
    ASSERT_EQ(Rows().size(), 10) << "nine opponents and the player";
    EXPECT_EQ(Rows()[6], "7. You 100") << "the 40 points are not taken away";
    const Node& own = UISystem::Find("SingleGameUI/_entriesContainer")->GetNode().Child(6);
    EXPECT_TRUE(own.FindBelow("_playerBackground")->IsActive() && own.FindBelow("_onlineStatusOn")->IsActive());
    EXPECT_TRUE(own.FindBelow("US")) << "the flag of the player's country";
    EXPECT_FALSE(own.FindBelow("Nobody")) << "the avatar's face takes its place";
    const float before = own.Get<UIElement>()->ScreenCenter().y;
    test.GetEngine().Get<Input>().Post(WheelTurn{.Position = {540, 600}, .Notches = {0, -4}});
    test.Advance(0.5);
    EXPECT_GT(own.Get<UIElement>()->ScreenCenter().y, before + 400) << "a wheel over the list scrolls the page";
    test.SavePicture("Leaderboard");
    test.Tap("SingleGameUI/_closeButton");

    test.GetPlatform().Region = "NZ";
    test.OpenPage("growtheater");
    ASSERT_EQ(Rows().size(), 14) << "all twelve opponents, the separator and the player";
    EXPECT_EQ(Rows()[12], "...");
    EXPECT_EQ(Rows()[13], "44. You 0") << "the last opponent's 10 points count for 31 ranks";
    EXPECT_TRUE(UISystem::Find("SingleGameUI/_entriesContainer")->GetNode().Child(13).FindBelow("Globe"))
        << "there is no flag for New Zealand";
    test.Scroll(1200);
    test.SavePicture("LeaderboardOfANewcomer");

    // The clock moves on before the restart, so the new session finds eight hours of absence. The
    // score stays at 100 and only the decay costs places: 7 + 4 = 11.
    test.SetMinutes(8 * 60);
    test.StartAgain("{}");
    test.OpenSelection();
    test.OpenPage("raraduvavad");
    EXPECT_EQ(Rows().back(), "11. You 100") << "four opponents have overtaken the player";
}
}
