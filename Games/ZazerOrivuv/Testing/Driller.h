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
    // Plays as a person does: he sees the tower a quarter of a second late, only as far down as the screen shows it,
    // and judges from that when to press and to let go. Ends at the victory screen, after a death, or when `until` says
    // so.
    void Dig(const Player::Condition& until = [] { return false; });
    // Holds on to a hard segment, until the extra life is offered.
    void Crash();

    // How often he looks away while he holds, and lets go only after he has hit something.
    float Carelessness = 0;

    static IZazerOrivuvEngine& Level();
    static Stack& Tower();
    static const BallBehaviour& Ball();

private:
    struct SeenRing
    {
        float Height;
        float SegmentAngle;
        std::vector<float> HardAngles; // from the ball, in degrees

        // Under the ball, so many seconds after he saw it.
        bool IsSoftAfter(double seconds) const;
    };
    struct Picture
    {
        double Time;
        float BallHeight;
        bool IsStuck;
        bool IsBoosting;
        std::vector<SeenRing> Rings; // the next ones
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
    std::deque<Picture> _pictures; // the oldest first
    double _delay = 0;
};
}
