#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/MissionSystem/MissionConfig.h"
#include "Engine/Content/Assets.h"
#include "Engine/Engine.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace Corvalenta::Main
{
namespace
{
using namespace Application;

// A mission of another type would never advance: these are all that each game reports.
const struct
{
    const char* Game;
    std::vector<std::string> Types;
} ReportedTypes[] = {
    {"RaraDuvavad", {"chop-tree", "earn-coins", "build-building", "complete-level"}},
    {"RovivOvoduze", {"earn-money", "sell-burgers", "clean-tables"}},
    {"VerurAvivezer",
     {"food-production-upgraded", "base-health-upgraded", "first-unit-spawned", "second-unit-spawned",
      "third-unit-spawned", "kill-first-unit", "kill-waves-of-units", "food-gathered", "collect-coins",
      "finish-battle"}},
    {"GrowthEater", {"complete-levels", "edible-eaten"}},
    {"DedozIvozir", {"complete-levels"}},
    {"RiviRuzozu", {"complete-levels", "collect-wood", "collect-metal", "destroy-enemy-raft"}},
    {"TownMerge", {"merge-item", "level-up-by-merge", "create-house"}},
    {"ZiruvAridi", {"complete-levels", "knock-out-enemies", "be-first-in-slide"}},
    {"ZazerOrivuv", {"complete-levels", "break-blocks"}},
    {"RoziRuriz", {"match_won", "opponent_defeated"}},
    {"RozIderuvu", {"level_complete", "match_won", "meters_climbed"}},
    {"Home", {}},
    {"GameHub", {}},
    {"DodorEvovuv", {}},
    {"ZiviVevuzer", {}},
    {"RiruRazadav", {}},
    {"DivirazuDadevod", {}},
    {"VarIvur", {}},
    {"ExampleGame", {}},
};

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

    static void ExpectPlayable(const MissionConfig& mission, const std::vector<std::string>& types)
    {
        const std::string type = mission.Type().Value.value_or("");
        SCOPED_TRACE(type + ": " + mission.DisplayText());
        EXPECT_EQ(std::ranges::count(types, type), 1) << "nobody reports this type";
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
    }

private:
    Engine _engine{{}};
};

TEST_F(MissionLists, EveryGameBringsMissionsThatItCanAdvance)
{
    for (const auto& [game, ownTypes] : ReportedTypes)
    {
        if (Assets::Current().FindKeys(std::string{game} + "/Context").empty())
        {
            continue;
        }
        SCOPED_TRACE(game);
        std::vector<std::string> types = ownTypes;
        types.emplace_back("play-game-for-duration");
        const std::vector<MissionConfig> missions = Load(GameId{game}.ToString());
        EXPECT_GE(missions.size(), ownTypes.empty() ? 3u : 8u);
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
    const std::vector<MissionConfig> missions = Load("application");
    ASSERT_GE(missions.size(), 2u);
    for (std::size_t i = 0; i < missions.size(); ++i)
    {
        ExpectPlayable(missions[i], {"gain-stars", "use-boost-tokens", "unlock-new-hat", "unlock-new-avatar",
                                     "play-any-game-for-duration"});
        EXPECT_EQ(missions[i].IgnoreGameWeightDuringRoll(), i < 2) << missions[i].DisplayText();
    }
}
}
}
