#pragma once

#include "Engine/Testing/Player.h"
#include "Games/RoziRuriz/Scripts/Match/RoziRurizerEngine.h"

#include <string>
#include <vector>

namespace Corvalenta::RoziRuriz
{
// Plays matches like a person.
class Roller
{
public:
    static constexpr const char* StartButton = "RoziRurizUI/_startButton";
    static constexpr const char* ContinueButton = "RoziRurizUI/_resultsContinueButton";
    static constexpr const char* BoostButton = "RoziRurizUI/_boostButtonA";

    explicit Roller(Player& player) : _player(player) {}

    static RoziRurizerEngine& Arena();
    static RoziRurizCharacter& Own();
    // The rivals that are still in the match.
    static std::vector<RoziRurizCharacter*> Rivals();
    static std::string LevelName();

    void StartMatch();
    // Plays until the match is decided: steers towards the nearest rival, across lava too, launches big balls, and
    // avoids blinking floes. Returns true if the player has won.
    bool Fight();
    // Plays like somebody who has never seen the game: aims badly at the nearest rival, launches balls of any size,
    // overlooks every fourth edge, and neither dodges balls nor minds blinking floes. `seed` gives another such match.
    void FightCarelessly(unsigned seed);
    // Steers away from the middle until the player has drowned.
    void WalkIntoTheSea();
    void Quit();
    void LeaveResults();
    // Walks onto the nearest walkway, with a ball of at least that size, or without one if it is 0. Returns true if the
    // player has reached the other side.
    bool RideWalkway(float ballSize);

private:
    void SteerTo(Vector3 place);

    Player& _player;
};
}
