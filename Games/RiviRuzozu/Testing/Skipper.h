#pragma once

#include "Engine/Testing/Player.h"

#include <optional>
#include <vector>

namespace Corvalenta::RiviRuzozu
{
class RaftBehaviour;
enum class ResourceType;

// What the scripted player can do in this game: for the play-through, the tests and the benchmark.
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

    // Until a new level can be played.
    void AwaitLevel();
    // Fetches the nearest of these things, and the next, until that is enough or the level has ended.
    void Gather(ResourceType type, const Player::Condition& isEnough);
    // Builds what he needs, circles his enemies, picks up their crews and brings them home. False if he sinks.
    bool PlayLevel(int wantedCannons = 1);
    // Sails up to the enemies and lies still, until he has sunk.
    void Surrender();
    // From the victory screen to the next level, without an advertisement.
    void Continue();

    // Null once it has sunk.
    static RaftBehaviour* Raft();
    static std::vector<RaftBehaviour*> Enemies();

private:
    // Steers by `course` some times in a second, until it says no more or the level has ended.
    void Sail(const std::function<std::optional<Vector2>()>& course, std::string_view what);
    // `course`, or for a while another one where the raft is caught between rocks and buoys.
    Vector2 WorkFree(Vector2 course);
    Vector2 Decide(int wantedCannons);
    Vector2 DeliveryCourse();
    bool HasEnded() const { return !Raft() || _player.IsShown(Victory); }

    Player& _player;
    double _secondsAtHome = 0;
    double _secondsInFight = 0;
    Vector2 _lastPlace{0};
    double _secondsCaught = 0;
    Vector2 _wayOut{0};
    double _secondsOnWayOut = 0; // that are left
    int _waysOut = 0;
};
}
