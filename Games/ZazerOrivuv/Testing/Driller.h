#pragma once

#include "Engine/Random/Random.h"
#include "Engine/Testing/Player.h"

namespace Corvalenta::ZazerOrivuv
{
class BallBehaviour;
class IZazerOrivuvEngine;

// What the scripted player can do in this game: for the play-through, the tests and the benchmark.
class Driller
{
public:
    static constexpr const char* NextLevel = "VictoryUI/_continueButtonWithoutAds";
    static constexpr const char* Revive = "ExtraLifeUIRoot/_timeAdvertisementButton";
    static constexpr const char* GiveUp = "ExtraLifeUIRoot/_continueButton";
    static constexpr const char* TryAgain = "GameOverUI/_restartButton";

    explicit Driller(Player& player);

    // Until a new level waits for its first touch.
    void AwaitLevel();
    // Holds while the segment below is soft, and lets go on a hard one after a person's delay. Ends at the victory
    // screen, after a death, or when `until` says so.
    void Dig(const Player::Condition& until = [] { return false; });
    // Holds on to a hard segment, until the extra life is offered.
    void Crash();

    // The share of hard segments that he sees too late.
    float Carelessness = 0;

    static IZazerOrivuvEngine& Level();
    static const BallBehaviour& Ball();

private:
    bool IsWayFree() const;

    Player& _player;
    Random _random{1};
};
}
