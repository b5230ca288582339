#pragma once

#include "Application/Testing/ShellTest.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Testing/Islander.h"

#include <string>
#include <vector>

namespace Corvalenta::TownMerge
{
// Logs, planks and wooden houses, standing on the first land.
inline BlockData Wood(int x, int z, int level = 0, int stackCount = 0)
{
    return {.Coordinates = {x, 1, z}, .ID = "Wood", .Level = level, .StackCount = stackCount};
}

inline TownMergeSaveData IslandWith(const std::vector<BlockData>& blocks, int level = 1, int coins = 0)
{
    TownMergeSaveData board = SettledIsland(level);
    board.Blocks.insert(board.Blocks.end(), blocks.begin(), blocks.end());
    board.CoinCount = coins;
    return board;
}

// Assets that put other numbers in place of the wood's.
inline std::string WoodWith(const std::string& requirements, const std::string& bubbleRows = "")
{
    return R"({ "key": "TownMerge/Items/Wood", "template": { "base": "TownMerge/Item",
        "TownMergeBlock": { "ID": "Wood", "levelUpRequirements": [)" +
           requirements + R"(], "leveUpXPRewards": [2, 5],
          "levelVisuals": ["TownMerge/Models/Log", "TownMerge/Models/Plank", "TownMerge/Houses/Wood"] },
        "override": { "_adBubble": { "TownMergeAdBubble": { "allowedLevels": [)" +
           bubbleRows + "] } } } } }";
}

// The game in the whole shell, on a saved board that waits for its first touch. The player has his free tokens, and
// unless the assets say otherwise wood offers no bubbles.
class IsleTest : public Application::ShellTest
{
public:
    static constexpr const char* Veteran = R"("UnlockedGames": ["townmerge", "examplegame"],
        "BoostTokens": { "TokenCount": 50, "HasReceivedFreeTutorialTokensPerGame": ["townmerge"] })";

    explicit IsleTest(const TownMergeSaveData& board, Application::ShellOptions options = {})
        : ShellTest(WithGame(std::move(options), board))
    {
        Hand.AwaitIsland();
    }

    static TownMergeEngine& Isle() { return Islander::Isle(); }
    static TownMergeBlock* At(int x, int z, int y = 1) { return Isle().GetBoard().GetBlock({x, y, z}); }
    static int CountOf(const char* id, int level) { return Islander::Count(Islander::Kind(id, level)); }

    TownMergeSaveState SavedRecord() const { return Record<TownMergeSaveState>("townmerge.json"); }
    TownMergeSaveData SavedBoard() const
    {
        return FromJson<TownMergeSaveData>(Json::Parse(SavedRecord().PrototypeSaveString));
    }
    void Reopen()
    {
        RestartApplication();
        Hand.AwaitIsland();
    }

    Islander Hand{*this};

private:
    static Application::ShellOptions WithGame(Application::ShellOptions options, const TownMergeSaveData& board)
    {
        options.RealGame = "TownMerge";
        options.SavedState = options.SavedState.empty() ? Veteran : options.SavedState;
        options.Assets = options.Assets.empty() ? WoodWith("2, 2") : options.Assets;
        options.Files.merge(FilesWith(board));
        return options;
    }
};
}
