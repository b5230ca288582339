#pragma once

#include "Application/Testing/ShellTest.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Tests/Islands.h"

#include <string>

namespace Corvalenta::TownMerge
{
constexpr int FirstPremiumPrice = 15; // `StartPremiumCost` in Items.json

// Assets that give wood other numbers: `requirements` says for each level how many more of the same an item needs to
// level up, and `bubbleRows` at which new levels, and how probably, the player is offered a second one in a bubble.
inline std::string WoodWith(const std::string& requirements, const std::string& bubbleRows = "")
{
    return R"({ "key": "TownMerge/Items/Wood", "template": { "base": "TownMerge/Item",
        "TownMergeBlock": { "ID": "Wood", "levelUpRequirements": [)" +
           requirements + R"(], "leveUpXPRewards": [2, 5],
          "levelVisuals": ["TownMerge/Models/Log", "TownMerge/Models/Plank", "TownMerge/Houses/Wood"] },
        "override": { "_adBubble": { "TownMergeAdBubble": { "allowedLevels": [)" +
           bubbleRows + "] } } } } }";
}

constexpr int ExperienceForAPlank = 2, ExperienceForAHouse = 5; // as `WoodWith` says
constexpr const char* ThreeMakeOne = "2, 2";
constexpr const char* BubbleForEachPlank = R"({ "Level": 1, "Probability": 1 })";

// The game in the whole shell, on a saved board that waits for its first touch. Unless the assets say otherwise, wood
// offers no bubbles.
class IsleTest : public Application::ShellTest
{
public:
    // A player who has his free tokens already, and may leave the game for another one.
    static constexpr const char* Veteran = R"("UnlockedGames": ["townmerge", "examplegame"],
        "BoostTokens": { "TokenCount": 50, "HasReceivedFreeTutorialTokensPerGame": ["townmerge"] })";

    explicit IsleTest(const TownMergeSaveData& board, Application::ShellOptions options = {})
        : ShellTest(WithGame(std::move(options), board))
    {
        Hand.AwaitIsland();
    }

    static TownMergeEngine& Isle() { return Islander::Isle(); }
    // `At` finds the block in exactly this cell, and `On` what stands on the tile or water there, in layer 1.
    static TownMergeBlock* At(Vector3Int cell) { return Isle().GetBoard().GetBlock(cell); }
    static TownMergeBlock* On(Vector3Int tile) { return At(Above(tile)); }
    static TownMergeBlock* On(int x, int z) { return On(Vector3Int(x, 0, z)); }
    static int CountOf(const char* id, int level = 0) { return Islander::Count(Islander::Kind(id, level)); }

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
        options.Assets = options.Assets.empty() ? WoodWith(ThreeMakeOne) : options.Assets;
        options.Files.merge(FilesWith(board));
        return options;
    }
};
}
