#pragma once

#include "Engine/Testing/Player.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::RiruRazadav
{
class Island;
class RiruRazadavEngine;

// What the scripted player can do in this game: for the play-through, the tests and the benchmark.
class Builder
{
public:
    static constexpr const char* EraseButton = "GameUI/_eraseButton";
    static constexpr const char* CreateButton = "GameUI/_createButton";
    static constexpr const char* RotateHint = "GameUI/_rotateTutorialCanvasGroup";
    static constexpr const char* DoubleReward = "VictoryUI/_doubleRewardsButton";
    static constexpr const char* VictoryScreen = "VictoryUI/Panel";

    explicit Builder(Player& player) : _player(player) {}

    // Until the level of that index takes touches.
    void AwaitLevel(int levelIndex);
    void AwaitTurn();
    // Taps the marker, once it is there.
    void FollowMarker();
    // Taps the sea, or the block below, turning the island until he sees it. That nothing is built is an error.
    void Build(Vector3Int cell);
    // Builds, or waits, as the task asks, until `until` says so or the level is won.
    void WorkOnTasks(const Player::Condition& until = [] { return false; });

    static RiruRazadavEngine& Level();
    static Island& Town();
    // What has to be tapped to build there: the sea, or the top of the block below.
    static Vector3 FloorOf(Vector3Int cell);
    // A record of the game. Cells have the type of their place in the list, round and round.
    static std::string RecordOf(int level, int task, int coins, const std::vector<Vector3Int>& cells);

private:
    // A point of its floor that nothing hides.
    static std::optional<Vector3> FindAim(Vector3Int cell);
    // None where only waiting helps.
    std::optional<Vector3Int> NextCell() const;
    // Seconds of play.
    double Now() const;

    Player& _player;
    double _lastBuilt = 0; // in seconds of play
};
}
