#pragma once

#include "Engine/Random/Random.h"
#include "Engine/Testing/Player.h"

#include <deque>
#include <vector>

namespace Corvalenta::ZazerOrivuv
{
class BallBehaviour;
class IZazerOrivuvEngine;
class Stack;

// A scripted player for the play-through, the tests and the benchmark.
class Driller
{
public:
    static constexpr const char* NextLevel = "VictoryUI/_continueButtonWithoutAds";
    static constexpr const char* Revive = "ExtraLifeUIRoot/_timeAdvertisementButton";
    static constexpr const char* GiveUp = "ExtraLifeUIRoot/_continueButton";
    static constexpr const char* TryAgain = "GameOverUI/_restartButton";

    explicit Driller(Player& player);

    // Waits until a new level is ready for its first touch.
    void AwaitLevel();
    // Plays like a person: he reacts to the tower as it was a quarter of a second ago, sees it only as far down as the
    // screen shows it, and judges from that when to press and when to let go. Ends at the victory screen, after a
    // death, or when `until` returns true.
    void Dig(const Player::Condition& until = [] { return false; });
    // Holds the finger on a hard segment until the extra life is offered.
    void Crash();

    // How often, from 0 to 1, the player looks away while he holds the finger, and lets go only after the ball has hit
    // something hard.
    float Carelessness = 0;

    static IZazerOrivuvEngine& Level();
    static Stack& Tower();
    static const BallBehaviour& Ball();

private:
    struct SeenRing
    {
        float Height;
        float SegmentAngle;
        // Angles between the ball and the middles of the hard segments, in degrees.
        std::vector<float> HardAngles;

        // Whether the ring will be soft below the ball, `seconds` after the player saw it.
        bool IsSoftAfter(double seconds) const;
    };
    struct Picture
    {
        double Time;
        float BallHeight;
        bool IsStuck;
        bool IsBoosting;
        std::vector<SeenRing> Rings; // the nearest rings below the ball
    };

    static float BallHeight();
    void Look();
    bool IsOldEnough(const Picture& picture) const;
    bool ShouldPress() const;
    bool ShouldLift(double secondsHeld, bool looksAway) const;
    double Now() const;
    bool IsWayFree() const;

    Player& _player;
    Random _random{1};
    std::deque<Picture> _pictures; // what he has seen lately, the oldest first
    double _delay = 0;
};
}
