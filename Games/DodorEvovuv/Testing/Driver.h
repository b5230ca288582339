#pragma once

#include "Engine/Testing/Player.h"

#include <vector>

namespace Corvalenta::DodorEvovuv
{
class CharacterEngine;
class RunnerCharacter;

// What the scripted player can do in this game, for the play-through, the tests and the benchmark.
class Driver
{
public:
    static constexpr const char* FireRateCard = "PreGameUI/_upgradeFireRateButton";
    static constexpr const char* FirePowerCard = "PreGameUI/_upgradeFirePowerButton";
    static constexpr const char* Retry = "GameOverUI/_retryButton";
    static constexpr const char* Prize = "LevelCompletedUI/_gameCurrencyAmountLabel";
    static constexpr const char* DoublePrize = "LevelCompletedUI/_doubleRewardButton";
    static constexpr const char* PlayAgain = "PostGameUI/_playAgainButton";

    enum class Greed
    {
        TakesAll,
        ShunsRunners, // avoids runners and gates, so that the squad is too weak for the walls
    };

    explicit Driver(Player& player);

    // Waits until a round is ready for its first touch.
    void AwaitRound();
    // Starts the run with a tap.
    void Start();
    // Starts the run, and steers at the speed of a human hand. Ends at the finish line, when the last runner is
    // lost, or when `until` returns true.
    void Drive(Greed greed = Greed::TakesAll, const Player::Condition& until = [] { return false; });
    // Waits until a result screen can be used. True if the level was won.
    bool AwaitResult();
    void RunOffTheEdge();
    // Declines the offer on the screen of a won level.
    void DeclineDoubling();

    static CharacterEngine& SquadEngine();
    // Sorted from left to right.
    static std::vector<RunnerCharacter*> Runners();

private:
    Player& _player;
};
}
