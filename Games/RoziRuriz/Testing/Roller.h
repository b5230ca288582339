#pragma once

#include "Engine/Testing/Player.h"
#include "Games/RoziRuriz/Scripts/Match/RoziRurizerEngine.h"

#include <string>
#include <vector>

namespace Corvalenta::RoziRuriz
{
// Plays snowball matches as a person would.
class Roller
{
public:
    static constexpr const char* StartButton = "RoziRurizUI/_startButton";
    static constexpr const char* ContinueButton = "RoziRurizUI/_resultsContinueButton";
    static constexpr const char* BoostButton = "RoziRurizUI/_boostButtonA";

    explicit Roller(Player& player) : _player(player) {}

    static RoziRurizerEngine& Arena();
    static RoziRurizCharacter& Own();
    // Those who are not out.
    static std::vector<RoziRurizCharacter*> Rivals();
    static std::string LevelName();

    void StartMatch();
    // Until the match is decided: steers at the nearest rival, lets go when the ball is big, and keeps off floes that
    // blink. True if he has won.
    bool Fight();
    // Pushes the stick this way until the match is decided.
    void WalkIntoTheSea();
    void Quit();
    void LeaveResults();
    // Walks from the nearest floe before a walkway onto it, with a ball of at least this size. True if he has crossed.
    bool RideWalkway(float ballSize);

private:
    void SteerTo(Vector3 place);

    Player& _player;
};
}
