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
// A scripted player for the play-through, the tests and the benchmark. It plays by touches alone: it reads the board,
// and never changes it.
class Islander
{
public:
    using Filter = std::function<bool(const TownMergeBlock&)>;

    static constexpr const char* AddButton = "TownMergeGameUIRoot/_addButton";
    static constexpr const char* PremiumButton = "TownMergeGameUIRoot/_premiumAddButton";
    static constexpr const char* AdButton = "TownMergeGameUIRoot/_adForCoinsButton";
    static constexpr const char* WorkerButton = "TownMergeGameUIRoot/_workerButton";
    static constexpr const char* WorkerTime = "TownMergeGameUIRoot/_workerTimeText";

    // How long to hold a crate until even the largest is empty.
    static constexpr double EmptyingSeconds = 0.9;

    explicit Islander(Player& player) : _player(player) {}

    // The engine of the running scene, which must be initialized already.
    static TownMergeEngine& Isle();
    static bool IsRunning();
    static TownMergeBlock* Find(const Filter& fits) { return Isle().GetBoard().Find(fits); }
    static int Count(const Filter& fits) { return Isle().GetBoard().Count(fits); }
    // `id` is a block's `ID`, such as "Wood", "Wood Crate" or "Mason". Levels count from 0.
    static Filter Kind(std::string id, int level);
    static Filter Crate();
    // Matches visible houses only.
    static Filter House();
    // Whether the text can be read on the game's screen, for example in a speech bubble.
    static bool Reads(std::string_view text);
    // A point at which a finger reaches the block past its neighbours. The middle of its cell if there is none.
    static Vector3 Handle(const TownMergeBlock& block);

    void AwaitIntro();
    // Waits until the main scene reacts to touches.
    void AwaitIsland(double limit = 10);
    void AwaitText(std::string_view text, double limit = 20);
    // Waits until no close-up is shown and the board reacts to fingers.
    void AwaitBoard();

    void Tap(const TownMergeBlock& block);
    void Hold(const TownMergeBlock& block, double seconds);
    void Drag(const TownMergeBlock& block, Vector3 to);
    // Raises one tile. False if there was none that could be raised.
    bool RaiseLand();
    // Makes one move that a good player would make next: raise land, merge, move a house off the land, empty or order a
    // crate.
    void PlayOn();
    // Fails if the condition still does not hold after `mostMoves` moves.
    void PlayUntil(const Player::Condition& condition, std::string_view what, int mostMoves = 150);

private:
    bool Merge();
    bool MoveHouseToWater();

    Player& _player;
};

// A saved board after the tutorial, with all land raised that `level` unlocks.
TownMergeSaveData SettledIsland(int level);
PlayersFiles FilesWith(const TownMergeSaveData& board, int premiumPurchaseCount = 0);
}
