#pragma once

#include "Engine/Testing/Player.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::RiruRazadav
{
class Island;
class RiruRazadavEngine;

// A scripted player for the play-through, the tests and the benchmark.
class Builder
{
public:
    static constexpr const char* EraseButton = "GameUI/_eraseButton";
    static constexpr const char* CreateButton = "GameUI/_createButton";
    static constexpr const char* RotateHint = "GameUI/_rotateTutorialCanvasGroup";
    static constexpr const char* DoubleReward = "VictoryUI/_doubleRewardsButton";
    static constexpr const char* VictoryScreen = "VictoryUI/Panel";

    explicit Builder(Player& player) : _player(player) {}

    // Waits until this level reacts to touches.
    void AwaitLevel(int levelIndex);
    void AwaitTurn();
    // Waits for the marker, and taps it.
    void FollowMarker();
    // Builds in this cell by a tap on the sea or on the block below, and turns the island first if that can't be seen.
    // Fails if nothing is built, unless the level has ended meanwhile.
    void Build(Vector3Int cell);
    // Builds or waits, whatever the current task needs, until `until` returns true or the level is won.
    void WorkOnTasks(const Player::Condition& until = [] { return false; });

    static RiruRazadavEngine& Level();
    static Island& Town();
    // The point to tap for building in this cell: the sea, or the top of the block below.
    static Vector3 FloorOf(Vector3Int cell);
    // The text of a saved state with a block in each of these cells. The blocks take all types in turn. Levels and
    // tasks count from 0.
    static std::string RecordOf(int level, int task, int coins, const std::vector<Vector3Int>& cells);

private:
    // A point of the cell's floor that is visible and can be tapped. Nothing if there is none.
    static std::optional<Vector3> FindAim(Vector3Int cell);
    // The cell to build in next, or nothing if the player must wait.
    std::optional<Vector3Int> NextCell() const;
    // The time of the game's clock, in seconds.
    double Now() const;

    Player& _player;
    double _lastBuilt = 0; // by `Now()`
};
}
