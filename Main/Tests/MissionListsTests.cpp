#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/MissionSystem/MissionConfig.h"
#include "Application/Scripts/MissionSystem/MissionSystemController.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Content/Assets.h"
#include "Engine/Engine.h"
#include "Engine/Session.h"
#include "Games/TownMerge/Testing/Islander.h"
#include "Main/Testing/Pastimes.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <limits>
#include <map>
#include <utility>

namespace Corvalenta::Main
{
namespace
{
using namespace Application;

// Progress in a minute, by the missions' types.
using Rates = std::map<std::string, double>;

// A mission of another type would never advance: these are all that each game reports, at the rates that
// `Scripts/benchmark earnings` measures. A game that is not listed reports none of its own.
const struct
{
    const char* Game;
    Rates Types;
} ReportedTypes[] = {
    {"RaraDuvavad", {{"build-building", 3.2}, {"chop-tree", 18}, {"complete-level", 0.6}, {"earn-coins", 960}}},
    {"RovivOvoduze", {{"clean-tables", 4.1}, {"earn-money", 280}, {"sell-burgers", 26}}},
    {"VerurAvivezer",
     {{"base-health-upgraded", 0.67},
      {"collect-coins", 2900},
      {"finish-battle", 0.93},
      {"first-unit-spawned", 12},
      {"food-gathered", 190},
      {"food-production-upgraded", 1.1},
      {"kill-first-unit", 22},
      {"kill-waves-of-units", 4.5},
      {"second-unit-spawned", 19},
      {"third-unit-spawned", 1.9}}},
    {"GrowthEater", {{"complete-levels", 1.1}, {"edible-eaten", 360}}},
    {"DedozIvozir", {{"complete-levels", 1}}},
    {"RiviRuzozu",
     {{"collect-metal", 25}, {"collect-wood", 40}, {"complete-levels", 0.53}, {"destroy-enemy-raft", 1.3}}},
    {"TownMerge", {{"create-house", 0.97}, {"level-up-by-merge", 7.4}, {"merge-item", 15}}},
    {"ZiruvAridi", {{"be-first-in-slide", 1.1}, {"complete-levels", 1.4}, {"knock-out-enemies", 4.7}}},
    {"ZazerOrivuv", {{"break-blocks", 230}, {"complete-levels", 2.5}}},
    {"RoziRuriz", {{"match_won", 1.2}, {"opponent_defeated", 5.4}}},
    {"RozIderuvu", {{"level_complete", 1.6}, {"match_won", 1.4}, {"meters_climbed", 82}}},
};

// What each difficulty is meant to take.
constexpr double MinutesByDifficulty[] = {2, 5, 10, 20};

class MissionLists : public testing::Test
{
protected:
    // Empty where there is none.
    std::vector<MissionConfig> Load(const std::string& label)
    {
        const auto lists = Assets::Current().LoadAll<MissionListConfig>({MissionListConfig::Key, label});
        _engine.RunFrame();
        EXPECT_EQ(lists.size(), 1u) << "lists with the label " << label;
        return !lists.empty() && lists.front() ? lists.front()->MissionConfigs() : std::vector<MissionConfig>{};
    }

    static void ExpectPlayable(const MissionConfig& mission, const Rates& types)
    {
        const std::string type = mission.Type().Value.value_or("");
        SCOPED_TRACE(type + ": " + mission.DisplayText());
        ASSERT_TRUE(types.contains(type)) << "nobody reports this type, or " << __FILE__ << " does not list it";
        EXPECT_NE(mission.DisplayText(), "");

        const MissionGoal& goal = mission.Goal();
        if (type.ends_with("-for-duration"))
        {
            EXPECT_TRUE(goal.Type() == MissionGoalType::Time && goal.TimeValue() > TimeSpan{});
        }
        else if (type == "meters_climbed")
        {
            EXPECT_TRUE(goal.Type() == MissionGoalType::Float && goal.FloatValue() > 0);
        }
        else
        {
            EXPECT_TRUE(goal.Type() == MissionGoalType::Integer && goal.IntValue() > 0);
        }
        const double minutes =
            std::max<double>({goal.TimeValue().TotalSeconds(), goal.FloatValue(), 1.0 * goal.IntValue()}) /
            types.at(type);
        EXPECT_LE(minutes, 2 * MinutesByDifficulty[std::to_underlying(mission.Difficulty())]);
    }

private:
    Engine _engine{{}};
};

TEST_F(MissionLists, EveryGameBringsMissionsThatItCanAdvance)
{
    for (const std::string& game : FindStarts())
    {
        if (Assets::Current().FindKeys(game + "/Context").empty())
        {
            continue;
        }
        SCOPED_TRACE(game);
        const auto* const reported =
            std::ranges::find(ReportedTypes, game, [](const auto& entry) { return entry.Game; });
        const bool hasOwnTypes = reported != std::end(ReportedTypes);
        Rates types = hasOwnTypes ? reported->Types : Rates{};
        types["play-game-for-duration"] = 60;
        const std::vector<MissionConfig> missions = Load(GameId{game}.ToString());
        EXPECT_GE(missions.size(), hasOwnTypes ? 8u : 3u);
        EXPECT_TRUE(missions.empty() || missions.front().Difficulty() == MissionDifficulty::Easy);
        for (const MissionConfig& mission : missions)
        {
            ExpectPlayable(mission, types);
            EXPECT_FALSE(mission.IgnoreGameWeightDuringRoll()) << mission.DisplayText();
        }
    }
}

TEST_F(MissionLists, ThoseOfNoGameBeginWithThePresets)
{
    // Those of a middling game. Hats and avatars come by chance, and rarer than any difficulty says.
    constexpr double byChance = std::numeric_limits<double>::infinity();
    const Rates types{{"gain-stars", 13},
                      {"use-boost-tokens", 0.7},
                      {"unlock-new-hat", byChance},
                      {"unlock-new-avatar", byChance},
                      {"play-any-game-for-duration", 60}};
    const std::vector<MissionConfig> missions = Load("application");
    ASSERT_GE(missions.size(), 2u);
    for (std::size_t i = 0; i < missions.size(); ++i)
    {
        ExpectPlayable(missions[i], types);
        EXPECT_EQ(missions[i].IgnoreGameWeightDuringRoll(), i < 2) << missions[i].DisplayText();
    }
}

// Those of the types that half an hour of play has not brought.
Rates PlayUntilReported(const std::string& game, Rates missing)
{
    struct Enough
    {
    };
    const PlayersFiles files = game == "TownMerge" ? TownMerge::FilesWith(TownMerge::SettledIsland(5)) : PlayersFiles{};
    ShellTest player{{.SavedState = R"("BoostTokens": { "HasReceivedFreeTutorialTokensPerGame": ["townmerge"] })",
                      .Games = {},
                      .RealGame = game,
                      .Files = files}};
    player.Await([&] { return Shared::IsRunning(game); }, "the game runs");
    const Subscription listening = player.Get<MissionSystemController>().ProgressReported().Subscribe(
        [&](const MissionTypeId& type, const MissionProgress&) { missing.erase(*type.Value); });
    player.OnFrame = [&]
    {
        if (missing.empty() || player.GetEngine().GetClock().Now(TimeBase::Unscaled) > 30 * 60)
        {
            throw Enough{};
        }
    };
    EXPECT_THROW(KeepPlaying(game, player), Enough);
    return missing;
}

TEST(MissionTypes, EachIsReportedByPlayingItsGame)
{
    for (const auto& [game, types] : ReportedTypes)
    {
        SCOPED_TRACE(game);
        EXPECT_EQ(PlayUntilReported(game, types), Rates{}) << "Main/Testing/Pastimes.cpp says how a game is played.";
    }
}
}
}
