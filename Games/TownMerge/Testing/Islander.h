#pragma once

#include "Engine/Testing/Player.h"
#include "Engine/Testing/TestSession.h"
#include "Games/TownMerge/Scripts/Board/Board.h"
#include "Games/TownMerge/Scripts/SaveState/TownMergeSaveState.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"

#include <functional>
#include <string>

namespace Corvalenta::TownMerge
{
// Plays the merge town by touches, for the play-through, the tests and the benchmark. He looks at the board, and never
// changes it.
class Islander
{
public:
    using Filter = std::function<bool(const TownMergeBlock&)>;

    static constexpr const char* AddButton = "TownMergeGameUIRoot/_addButton";
    static constexpr const char* PremiumButton = "TownMergeGameUIRoot/_premiumAddButton";
    static constexpr const char* AdButton = "TownMergeGameUIRoot/_adForCoinsButton";
    static constexpr const char* WorkerButton = "TownMergeGameUIRoot/_workerButton";
    static constexpr const char* WorkerTime = "TownMergeGameUIRoot/_workerTimeText";

    explicit Islander(Player& player) : _player(player) {}

    // Of the scene that runs, which must have been started.
    static TownMergeEngine& Isle();
    static bool IsRunning();
    static TownMergeBlock* Find(const Filter& fits) { return Isle().GetBoard().Find(fits); }
    static int Count(const Filter& fits) { return Isle().GetBoard().Count(fits); }
    static Filter Kind(std::string id, int level);
    static Filter Crate();
    // Not those that are hidden.
    static Filter House();
    // Whether the game's screen has that text: as the tutorial's, or in a speech bubble.
    static bool Reads(std::string_view text);
    // Where a finger meets the block, whatever stands in front of it.
    static Vector3 Handle(const TownMergeBlock& block);

    void AwaitIntro();
    // Until the main scene can be touched.
    void AwaitIsland(double limit = 10);
    void AwaitText(std::string_view text, double limit = 20);
    // Until no close-up is shown and the board hears fingers.
    void AwaitBoard();

    void Tap(const TownMergeBlock& block);
    void Hold(const TownMergeBlock& block, double seconds);
    void Drag(const TownMergeBlock& block, Vector3 to);
    // False if there was none to be raised.
    bool RaiseLand();
    // One thing that a good player would do next: raise land, merge, clear the land of houses, empty or order a crate.
    void PlayOn();
    void PlayUntil(const Player::Condition& condition, std::string_view what, int mostMoves = 150);

private:
    bool Merge();
    bool MoveHouseToWater();

    Player& _player;
};

// A saved board after the tutorial, on which the land of the levels up to that one is raised.
TownMergeSaveData SettledIsland(int level);
PlayersFiles FilesWith(const TownMergeSaveData& board, int premiumPurchaseCount = 0);
}
