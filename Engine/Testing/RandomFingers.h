#pragma once

#include "Engine/Input/InputEvent.h"
#include "Engine/Random/Random.h"

#include <cstdint>

namespace Corvalenta
{
class Player;

// A player who acts at random: taps, holds and drags anywhere, presses any visible button, sometimes twice or two at
// once, hits the back key and restarts the program. The same seed gives the same actions.
class RandomFingers
{
public:
    // In seconds; longer than an advertisement with the screens around it.
    static constexpr double LongestBlock = 60;

    RandomFingers(Player& player, std::uint64_t seed) : _player(player), _random(seed) {}

    // `Play` and `AwaitAnythingToTouch` throw a `PlayerError` if nothing can be touched for `LongestBlock` seconds.
    void Play(double seconds);
    void AwaitAnythingToTouch();

    bool Restarts = true;

private:
    void Act();
    void TapControls(int count);
    void Touch(Vector2 from, Vector2 to, double secondsToMove, double secondsToStay);
    void LeaveForAMoment();
    Vector2 AnyPixel();
    void Post(InputEvent event);
    void Advance(double seconds);

    Player& _player;
    Random _random;
    double _secondsPlayed = 0;
};
}
