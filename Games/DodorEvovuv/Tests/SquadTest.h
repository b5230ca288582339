#pragma once

#include "Application/Testing/ShellTest.h"
#include "Engine/Scene/Scene.h"
#include "Games/DodorEvovuv/Scripts/SaveState/DodorEvovuvSaveState.h"
#include "Games/DodorEvovuv/Scripts/Squad/CharacterEngine.h"
#include "Games/DodorEvovuv/Scripts/Squad/RunnerCharacter.h"
#include "Games/DodorEvovuv/Testing/Driver.h"
#include "Games/DodorEvovuv/Testing/Staging.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta::DodorEvovuv
{
// Rewards in the game's own coins.
constexpr int BlockReward = 20;
constexpr int EnemyReward = 40;
constexpr int RewardPerWallHealth = 5;
constexpr int FirstLevelsPrize = 100;

// What each won level pays in the currency that all games share.
constexpr int SoftPrize = 40;

// What the walls of a `StagedLevel` ask for, unless the test gives them another health.
constexpr int PowerForWalls = 5;

// Places for `Recruit`, beside a runner who has not been steered yet.
constexpr float AtHisLeft = -0.45f;
constexpr float AtHisRight = 0.45f;

// Assets for a `SquadTest` in the game's own levels.
constexpr const char* RealLevels = "";

// The squad reaches the finish line in less than three seconds.
inline std::string ShortLevel()
{
    return OnlyLevel({.Length = 5});
}

// The game in the whole shell, at a round that waits for its first touch. Another game is there to be left for.
class SquadTest : public Application::ShellTest, public Driver
{
public:
    // `record` holds members of the game's data.
    explicit SquadTest(std::string assets = OnlyLevel(), std::string_view record = {},
                       Application::ShellOptions options = {})
        : ShellTest(WithGame(std::move(options), std::move(assets), record)), Driver(static_cast<Player&>(*this))
    {
        AwaitRound();
    }

    DodorEvovuvData SavedData() const { return *Record<DodorEvovuvSaveState>("dodorevovuv.json").DodorEvovuvData; }

    // From left to right.
    static std::vector<int> Powers()
    {
        std::vector<int> powers;
        for (const RunnerCharacter* runner : Runners())
        {
            powers.push_back(runner->GetPower());
        }
        return powers;
    }
    static Vector3 PlaceOf(int index) { return Runners().at(index)->GetNode().Position(); }

    void StartWithPower(int power)
    {
        Start();
        Runners().front()->SetPower(power);
    }

private:
    static Application::ShellOptions WithGame(Application::ShellOptions options, std::string assets,
                                              std::string_view record)
    {
        options.SavedState += options.SavedState.empty() ? "" : ", ";
        options.SavedState += R"("UnlockedGames": ["dodorevovuv", "examplegame"])";
        options.Assets = std::move(assets);
        options.RealGame = "DodorEvovuv";
        options.Files = RecordWith(record);
        return options;
    }
};
}
