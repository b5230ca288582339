#pragma once

#include "Engine/Testing/Player.h"

#include <optional>

namespace Corvalenta
{
class Spline;
}

namespace Corvalenta::ZiruvAridi
{
class Slider;
class ZiruvAridiEngine;

struct RidingStyle
{
    bool TakesJumpPads = false;
    bool Hunts = false; // prefers knocking rivals out to collecting stars
};

// Plays this game for the play-through, the tests and the benchmark.
class Rider
{
public:
    static constexpr const char* StartButton = "ZiruvAridiUIRoot/_startButton";
    static constexpr const char* BoostButton = "ZiruvAridiBoostUIRoot/BoostButton";
    static constexpr const char* GliderTimer = "ZiruvAridiGliderUIRoot/_timerSlider";
    static constexpr const char* DoubleStars = "ResultsUI/_doubleRewardsButton";
    static constexpr const char* TryAgain = "GameOverUI/_continueButton";

    // Sides of the chute.
    static constexpr float Left = -1;
    static constexpr float Right = 1;

    // A place where the player can leave the chute to reach a lower part of the track.
    struct Shortcut
    {
        float Distance;
        float Side;
    };

    explicit Rider(Player& player);

    void AwaitStartScreen();
    // Presses the start button, and waits until the countdown is over.
    void StartRace();
    // Steers over pads, through stars and around obstacles, until the final jump begins or `until` returns true.
    void Ride(const Player::Condition& until = [] { return false; }, RidingStyle style = {});
    // Steers over the edge of the chute until the glider is open.
    void SwingOverLip(float side);
    // Steers to a part of the track after the distance `beyond`, until the flight ends.
    void GlideToLowerStretch(float beyond);
    // Waits until the buttons of the result screen can be pressed.
    void AwaitResults();
    void ContinueFromResults();

    static ZiruvAridiEngine& Level();
    static Slider& Me();
    static const Spline& Track();
    // In units along the track, from its start. So are all other distances here.
    static float DistanceOf(const Slider& racer);
    static std::optional<Shortcut> FindShortcut();

private:
    // One frame of a swipe. `share` is the part of `Screen::SwipeWidth` that is still to be swiped.
    void SwipeBy(float share);

    Player& _player;
};
}
