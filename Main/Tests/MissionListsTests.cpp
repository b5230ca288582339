/*
 * Checks the mission lists first as data and then by play. The data tests load lists through the
 * fixture and pass each mission to ExpectPlayable(), which wants a known type, a text, a fitting
 * goal and a reasonable duration. The last test plays the games and listens for the mission types
 * they report. Both sides use the Missions map of a Shared::Pastime: its values serve as speeds
 * for the estimate, its keys as the types that play has to report.
 */
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/MissionSystem/MissionConfig.h"
#include "Application/Scripts/MissionSystem/MissionSystemConfig.h"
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

// What each difficulty is meant to take.
constexpr double MinutesByDifficulty[] = {2, 5, 10, 20};

class MissionLists : public testing::Test
{
protected:
    // Returns nothing, and fails the test, if there is no such list.
    std::vector<MissionConfig> Load(const std::string& label)
    {
        const auto lists = Assets::Current().LoadAll<MissionListConfig>({MissionListConfig::Key, label});
        // The lists are asked for first and read only after a frame has run.
        _engine.RunFrame();
        // A fatal assertion cannot be used in a function that returns a value, so the next line
        // has to cope with an empty result or a null list.
        EXPECT_EQ(lists.size(), 1u) << "lists with the label " << label;
        return !lists.empty() && lists.front() ? lists.front()->MissionConfigs() : std::vector<MissionConfig>{};
    }

    // The engine is private, so a test that loads an asset by itself runs its frame through this.
    void RunFrame() { _engine.RunFrame(); }

    static void ExpectPlayable(const MissionConfig& mission, const Rates& types)
    {
        const std::string type = mission.Type().Value.value_or("");
        SCOPED_TRACE(type + ": " + mission.DisplayText());
        // Has to stop here, as types.at() below would throw for an unknown type. Only this mission
        // is given up; the caller goes on with the next one.
        ASSERT_TRUE(types.contains(type)) << "nobody reports this type, or the game's PASTIME does not name it";
        EXPECT_NE(mission.DisplayText(), "");

        const MissionGoal& goal = mission.Goal();
        // The type decides which kind of goal is right: a time for durations, a fraction for
        // metres climbed, a whole number for everything else. Zero is refused in each case.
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
        // Takes the largest of the three values, which relies on the kinds that the goal does not
        // use staying at zero. A goal of 120 seconds at 60 a minute gives 2 minutes; 26 stars at
        // 13 a minute give 2 as well.
        const double minutes =
            std::max<double>({goal.TimeValue().TotalSeconds(), goal.FloatValue(), 1.0 * goal.IntValue()}) /
            types.at(type);
        // Twice the intended time is tolerated, so the first difficulty may take up to 4 minutes
        // and the last up to 40. The enum's values index the array, so the two must keep the same
        // order.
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
        // A mission of a type that nobody reports would never advance.
        const Shared::Pastime* const pastime = Shared::Pastime::Find(game);
        Rates types = pastime ? pastime->Missions : Rates{};
        // Must be read before the next line adds a type, or it would be true for every game and
        // eight missions would be asked of each.
        const bool hasOwnTypes = !types.empty();
        types["play-game-for-duration"] = 60; // seconds
        const std::vector<MissionConfig> missions = Load(GameId{game}.ToString());
        EXPECT_GE(missions.size(), hasOwnTypes ? 8u : 3u) << "what Docs/Games.md asks for";
        // The test for emptiness guards front(), since Load() may have returned nothing.
        EXPECT_TRUE(missions.empty() || missions.front().Difficulty() == MissionDifficulty::Easy);
        for (const MissionConfig& mission : missions)
        {
            ExpectPlayable(mission, types);
        }
    }
}

TEST_F(MissionLists, ThoseThatLeadANewcomerFromGameToGameAreEasy)
{
    // Points into `lists` below, which therefore must not change while the map is used.
    std::map<std::string, const MissionConfig*> marked;
    const std::vector<MissionConfig> lists[] = {Load("application"), Load("growtheater"), Load("dedozivozir"),
                                                Load("raraduvavad")};
    for (const std::vector<MissionConfig>& list : lists)
    {
        for (const MissionConfig& mission : list)
        {
            if (mission.IgnoreGameWeightDuringRoll())
            {
                EXPECT_TRUE(marked.emplace(*mission.Type().Value, &mission).second)
                    << "two of one type, of which only the first would be taken";
            }
        }
    }
    const auto config = Assets::Current().Load<MissionSystemConfig>(MissionSystemConfig::Key);
    RunFrame();
    std::size_t presets = 0;
    // Follows the chain of presets until there is no next one, and needs a marked mission of the
    // same type for each.
    for (const IMissionConfig* preset = config->GetFirstPresetMission(); preset;
         preset = config->GetNextPresetMission(*preset), ++presets)
    {
        const auto found = marked.find(*preset->Type().Value);
        ASSERT_NE(found, marked.end()) << *preset->Type().Value;
        EXPECT_EQ(found->second->Difficulty(), MissionDifficulty::Easy);
    }
    // Every preset was found above, so as long as no preset type comes twice, equal counts mean
    // that no marked mission is left out of the chain. Four presets and five marked missions would
    // fail here.
    EXPECT_EQ(presets, marked.size());
}

TEST_F(MissionLists, ThoseOfNoGameCanBeAdvancedInAnyOfThem)
{
    // Progress per minute in an average game. Hats and avatars come by chance, and more rarely than any difficulty
    // says.
    constexpr double byChance = std::numeric_limits<double>::infinity();
    // A goal divided by an infinite rate takes 0 minutes, so missions that depend on chance pass
    // the time limit but still need a text and a positive goal.
    const Rates types{{"gain-stars", 13},
                      {"use-boost-tokens", 0.7},
                      {"unlock-new-hat", byChance},
                      {"unlock-new-avatar", byChance},
                      {"play-any-game-for-duration", 60}};
    const std::vector<MissionConfig> missions = Load("application");
    EXPECT_FALSE(missions.empty());
    for (const MissionConfig& mission : missions)
    {
        ExpectPlayable(mission, types);
    }
}

// Plays until the game has reported all types in `missing`, for half an hour at most. Returns the types that it has not
// reported.
Rates PlayUntilReported(const std::string& game, Rates missing)
{
    // Thrown to leave KeepPlaying(). A type of its own keeps a player's error from being mistaken
    // for the planned end.
    struct Enough
    {
    };
    // TownMerge starts from a settled island; the other games start without files.
    const PlayersFiles files =
        game == "TownMerge" ? TownMerge::FilesWith(TownMerge::SettledIsland(/*level=*/5)) : PlayersFiles{};
    ShellTest player{{.SavedState = R"("BoostTokens": { "HasReceivedFreeTutorialTokensPerGame": ["townmerge"] })",
                      .Games = {},
                      .RealGame = game,
                      .Files = files}};
    player.Await([&] { return Shared::IsRunning(game); }, "the game runs");
    // One report of a type is enough, whatever the progress in it.
    const Subscription listening = player.Get<MissionSystemController>().ProgressReported().Subscribe(
        [&](const MissionTypeId& type, const MissionProgress&) { missing.erase(*type.Value); });
    player.OnFrame = [&]
    {
        // Time is read from the engine's clock, in seconds, so the limit is 1800.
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
    for (const Shared::Pastime& pastime : Shared::Pastime::All())
    {
        SCOPED_TRACE(pastime.Game);
        if (!pastime.Missions.empty())
        {
            // Comparing with an empty map makes a failure print the types that were never
            // reported.
            EXPECT_EQ(PlayUntilReported(std::string(pastime.Game), pastime.Missions), Rates{});
        }
    }
}
}
}
