#pragma once

#include "Engine/Testing/Player.h"

#include <vector>

namespace Corvalenta::DodorEvovuv
{
class CharacterEngine;
class RunnerCharacter;

// What the scripted player can do in this game: for the play-through, the tests and the benchmark.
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
        ShunsRunners, // and gates, so that he reaches the walls too weak
    };

    explicit Driver(Player& player);

    // Until a round waits for its first touch.
    void AwaitRound();
    // By a tap.
    void Start();
    // Steers at a person's pace, to the finish line, the last runner's death, or until `until` says so.
    void Drive(Greed greed = Greed::TakesAll, const Player::Condition& until = [] { return false; });
    // Until a result screen takes a choice. True if it is that of a won level.
    bool AwaitResult();
    void RunOffTheEdge();
    // On the screen of a won level.
    void DeclineDoubling();

    static CharacterEngine& SquadEngine();
    // From left to right.
    static std::vector<RunnerCharacter*> Runners();

private:
    Player& _player;
};
}
