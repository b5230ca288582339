#pragma once

#include "Engine/Testing/Player.h"

#include <optional>
#include <vector>

namespace Corvalenta::RiviRuzozu
{
class RaftBehaviour;
enum class ResourceType;

// A scripted player for the play-through, the tests and the benchmark.
class Skipper
{
public:
    static constexpr const char* Progress = "LevelProgressBarUI/_objectiveText";
    static constexpr const char* Victory = "RiviRuzozuLevelCompletedUI/Reward";
    static constexpr const char* DoubleStars = "RiviRuzozuLevelCompletedUI/_doubleRewardsButton";
    static constexpr const char* TryAgain = "RiviRuzozuLevelFailedUI/_restartButton";
    static constexpr const char* SpeedBoost = "RiviRuzozuUpgradeUIRoot/Speed";
    static constexpr const char* FireBoost = "RiviRuzozuUpgradeUIRoot/Fire";

    explicit Skipper(Player& player);

    // Waits until a new level can be played.
    void AwaitLevel();
    // Collects the nearest things of this type one by one, until `isEnough` is true or the level has ended.
    void Gather(ResourceType type, const Player::Condition& isEnough);
    // Plays the level: gathers scrap until the raft has `wantedCannons` cannons, fights the enemies in circles, picks
    // up their crews and brings them home. False if the player's raft sinks.
    bool PlayLevel(int wantedCannons = 1);
    // Sails up to the enemies and lies still until the raft has sunk. If it wins all the same, goes on to the next
    // level.
    void Surrender();
    // Leaves the victory screen without an advertisement, and waits for the next level.
    void Continue();

    // The player's raft, or null once it has sunk.
    static RaftBehaviour* Raft();
    static std::vector<RaftBehaviour*> Enemies();

private:
    // Steers by `course`, which is asked ten times a second, until it returns nothing or the level has ended.
    void Sail(const std::function<std::optional<Vector2>()>& course, std::string_view what);
    // Returns `course`. If the raft is caught between rocks and buoys, returns other directions for a while instead.
    Vector2 WorkFree(Vector2 course);
    Vector2 Decide(int wantedCannons);
    Vector2 DeliveryCourse();
    bool HasEnded() const { return !Raft() || _player.IsShown(Victory); }

    Player& _player;
    double _secondsAtHome = 0;
    double _secondsInFight = 0;
    Vector2 _lastPlace{0}; // where the raft was when it last made headway
    double _secondsCaught = 0;
    Vector2 _wayOut{0};
    double _secondsOnWayOut = 0; // seconds left in the direction `_wayOut`
    int _waysOut = 0;            // how many directions he has tried
};
}
