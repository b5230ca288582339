/*
 * Checks the pieces of the mission system without running its controller: how a mission counts and
 * words its progress, how the saved record is written and read back, how a validation finds its
 * game's record, and how missions are drawn. Configurations come from short JSON texts, and
 * records are compared as JSON, so the saved format itself is fixed here. The weight and
 * repetition tests queue their random numbers, so that each result can be worked out by hand.
 */
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/MissionSystem/MissionDraws.h"
#include "Application/Scripts/MissionSystem/MissionState.h"
#include "Application/Scripts/MissionSystem/MissionSystemCommands.h"
#include "Application/Scripts/MissionSystem/MissionSystemConfig.h"
#include "Application/Scripts/MissionSystem/MissionValidation.h"
#include "Application/Scripts/SaveState/SaveStateController.h"
#include "Engine/Engine.h"
#include "Engine/Json/Records.h"
#include "Engine/Random/Random.h"

#include <gtest/gtest.h>
#include <limits>

namespace Corvalenta::Application
{
namespace
{
template <class T>
T Read(std::string_view json)
{
    // Keys that the text leaves out keep their defaults; a goal without `_intValue` counts as 0.
    return FromJson<T>(Json::Parse(json));
}

// The goal is inserted as it stands, so it must be a complete JSON value. Doubled braces are how
// fmt writes a literal one.
MissionConfig WithGoal(std::string_view goal)
{
    return Read<MissionConfig>(fmt::format(R"({{ "_type": "any", "_goal": {} }})", goal));
}

TEST(MissionState, CountsInTheUnitOfItsGoalAndRunsPastIt)
{
    constexpr const char* five = R"({ "_type": "Integer", "_intValue": 5 })";
    constexpr const char* tenMinutes = R"({ "_type": "Time", "_timeInSeconds": 600 })";
    // Two reports of this size would overflow an int. The count must stop at the maximum instead,
    // which gives 2147483647 / 5 = 429496729.4.
    constexpr int most = std::numeric_limits<int>::max();
    const struct
    {
        const char* Goal;
        std::vector<MissionProgress> Reports;
        const char* Text;
        // The plain ratio of count to goal, not cut off at 1: 7 of 5 is 1.4. A goal of 0 gives 0
        // and still counts as complete.
        float Progress;
        bool IsComplete;
    } cases[] = {
        {five, {MissionProgress{3}, MissionProgress{4}}, "7 / 5", 1.4f, true},
        // Progress of another type than the goal's does not count.
        {five, {MissionProgress{4}, MissionProgress{9.0f}}, "4 / 5", 0.8f, false},
        {five, {MissionProgress{most}, MissionProgress{most}}, "2147483647 / 5", 429496729.4f, true},
        {R"({ "_type": "Integer" })", {}, "0 / 0", 0, true},
        {R"({ "_type": "Float", "_floatValue": 100 })", {MissionProgress{15.0f}}, "1500% / 10000%", 0.15f, false},
        {tenMinutes, {MissionProgress{TimeSpan::FromSeconds(60)}}, "60s / 10m", 0.1f, false},
        {tenMinutes, {MissionProgress{TimeSpan::FromSeconds(600)}}, "10m / 10m", 1, true},
        // A goal of an unknown type is never reached.
        {R"({ "_type": 7, "_intValue": 1 })", {MissionProgress{1}}, "", 0, false},
    };
    for (const auto& c : cases)
    {
        // Names the failing case by its expected text, as all cases share the same checks.
        SCOPED_TRACE(c.Text);
        const MissionConfig config = WithGoal(c.Goal);
        MissionState mission{{}, config};
        for (const MissionProgress& report : c.Reports)
        {
            mission.Advance(report);
        }
        EXPECT_EQ(mission.GetProgressText(), c.Text);
        EXPECT_FLOAT_EQ(mission.Progress(), c.Progress);
        EXPECT_EQ(mission.IsComplete(), c.IsComplete);
    }
}

TEST(MissionState, TellsEveryChangeOfItsProgress)
{
    const MissionConfig config = WithGoal(R"({ "_type": "Integer", "_intValue": 4 })");
    // Counting goes on from the saved 2: the first report makes 3 of 4, the second 5 of 4. Neither
    // the saved value nor subscribing is told to the listener, hence two values and not three.
    constexpr int savedProgress = 2;
    MissionState mission{{}, config, savedProgress};
    std::vector<float> heard;
    const Subscription listening = mission.ObserveProgressChanged().OnChange([&](float now) { heard.push_back(now); });
    mission.Advance(MissionProgress{1});
    mission.Advance(MissionProgress{2});
    EXPECT_EQ(heard, (std::vector{0.75f, 1.25f}));
}

TEST(MissionRecord, KeepsGamesInTwoSpellingsAndMissionsOfNoGame)
{
    const MissionConfig config = WithGoal("{}");
    const std::vector<MissionConfigId> previews{{3, GameId{"RaraDuvavad"}}, {0, std::nullopt}};
    MissionSystemSaveState record;
    // Set before the commands run, to show that they leave this flag as it is.
    record.HasClaimedCurrentMissionReward = true;
    RecordCurrentMissionSaveStateCommand{std::make_shared<MissionState>(previews[0], config, 7)}.Execute(record);
    RecordOtherRolledMissionsSaveStateCommand{previews}.Execute(record);

    const Json saved = ToJson(record);
    // The current mission's game is saved in lower case while previews keep their spelling. A
    // mission of no game is saved under "application", and an index of 0 is left out of a preview.
    EXPECT_EQ(saved, Json::Parse(R"({ "CurrentMissionIndex": 3, "CurrentMissionGameId": "raraduvavad",
        "CurrentOtherRolledMissions": [ { "Item1": "RaraDuvavad", "Item2": 3 }, { "Item1": "application" } ],
        "IntValue": 7, "HasClaimedCurrentMissionReward": true })"));
    EXPECT_EQ(FromJson<MissionSystemSaveState>(saved).OtherRolledMissionIds(), previews);
    // A blank game name also reads as no game, and the missing index as 0, which together make the
    // second preview.
    EXPECT_EQ(Read<MissionSystemSaveState>(R"({ "CurrentMissionGameId": " " })").CurrentMissionConfigId(), previews[1]);
}

struct AgeRecord
{
    int Age = 0;
    void Fields(FieldVisitor& visit) { visit("Age", Age); }
};

struct OtherRecord
{
    void Fields(FieldVisitor& visit) {}
};

struct IsFirstAge final : GameMissionValidationConfig<AgeRecord>
{
    // The record is null-checked because a mission may belong to no game and then has none.
    bool ValidateRecord(const AgeRecord* record) const override { return record && record->Age == 0; }
};

TEST(MissionValidation, ReadsTheRecordOfTheMissionsOwnGame)
{
    // Declared before the save state, which uses the engine's files and platform, so that it is
    // destroyed after it.
    Engine engine{{}};
    const auto saveState = MakeOwned<SaveStateController>(engine.GetFiles(), engine.GetPlatform());
    // From now on, the record of the game `Other` is an `OtherRecord`.
    saveState->GetCurrentStateAsOption<OtherRecord>(GameId{"Other"});

    // Nothing was saved for this game, so the validation sees a fresh record with an age of 0.
    EXPECT_TRUE(IsFirstAge{}.Validate(GameId{"Ages"}, *saveState));
    EXPECT_FALSE(IsFirstAge{}.Validate(std::nullopt, *saveState));
    // The record of this game already has another type. Asking for it as an AgeRecord must fail
    // loudly, not read the wrong fields.
    EXPECT_THROW(IsFirstAge{}.Validate(GameId{"Other"}, *saveState), std::runtime_error);
}

class MissionDraws : public testing::Test
{
protected:
    // The first draw for each mission, from 0 to 99, decides whether a game is drawn next. If so, the mission is one of
    // that game.
    static constexpr int HighestForNoGame = 25;
    static constexpr int LowestForGames = 26;

    // The candidate points at the fixture's own configuration, so it must not outlive the test.
    MissionCandidate Of(const char* game, int index = 0) const { return {{index, GameId{game}}, &Plain}; }
    MissionCandidate Global() const { return {{}, &Plain}; }

    std::string Draw(const MissionCandidates& candidates, int count)
    {
        std::string ids;
        // The ids are joined in the order of the draw, so a test checks the choice and the order
        // in one string.
        for (const MissionCandidate& mission : DrawMissions(candidates, count, {}, Road, Dice))
        {
            ids += (ids.empty() ? "" : " ") + mission.Id.ToString();
        }
        return ids;
    }

    const MissionConfig Plain;
    MissionRoadSaveState Road;
    Random Dice{1};
};

TEST_F(MissionDraws, GamesWeighAsMuchAsTheirStarsWithinLimits)
{
    // The weights are 10, 1000, 10 and 40. A draw from 1 to their sum picks the game into whose share it falls. A draw
    // of 0 picks the first game.
    Road.StarsGained.Edit() = {{"a", 0}, {"b", 5000}, {"d", 40}};
    // Both ends of each share are tried: a holds 1 to 10, b 11 to 1010, c 1011 to 1020 and d 1021
    // to 1060. Game c has no stars recorded and weighs as much as a with 0; the 5000 of b are cut
    // to 1000.
    const std::pair<int, const char*> cases[] = {{0, "a-0"},    {10, "a-0"},   {11, "b-0"},   {1010, "b-0"},
                                                 {1011, "c-0"}, {1020, "c-0"}, {1021, "d-0"}, {1060, "d-0"}};
    for (const auto& [draw, id] : cases)
    {
        // The first number asks for a game, which is why the candidate without one is never the
        // result.
        Dice.QueueInts({LowestForGames, draw});
        EXPECT_EQ(Draw({Of("a"), Of("b"), Of("c"), Of("d"), Global()}, 1), id) << draw;
    }
}

TEST_F(MissionDraws, LowDrawsTakeMissionsThatIgnoreGamesAndMayRepeatThem)
{
    const auto ignoring = Read<MissionConfig>(R"({ "_ignoreGameWeightDuringRoll": true })");
    // The draw after `LowestForGames` picks the game. The 99 asks for one too, but the only mission that does not
    // ignore games has been taken by then.
    Dice.QueueInts({HighestForNoGame, 0, LowestForGames, 0, 99, 3});
    EXPECT_EQ(Draw({Of("a"), {{1, GameId{"a"}}, &ignoring}}, 4), "a-1 a-1 a-0 a-1");
}

TEST_F(MissionDraws, EndWhenNothingIsLeft)
{
    EXPECT_EQ(Draw({}, 5), "");
    // Without repeatable missions, two candidates give two results however many are asked for.
    // Their order is left to the dice, so both are accepted.
    const std::string both = Draw({Of("a", 0), Of("a", 1)}, 5);
    EXPECT_TRUE(both == "a-0 a-1" || both == "a-1 a-0") << both;
}
}
}
