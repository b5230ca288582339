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
    bool Hunts = false; // rivals matter more than stars
};

// What the scripted player can do in this game: for the play-through, the tests and the benchmark.
class Rider
{
public:
    static constexpr const char* StartButton = "ZiruvAridiUIRoot/_startButton";
    static constexpr const char* BoostButton = "ZiruvAridiBoostUIRoot/BoostButton";
    static constexpr const char* GliderTimer = "ZiruvAridiGliderUIRoot/_timerSlider";
    static constexpr const char* DoubleStars = "ResultsUI/_doubleRewardsButton";
    static constexpr const char* TryAgain = "GameOverUI/_continueButton";

    // Where to swing over the lip.
    struct Shortcut
    {
        float Distance;
        float Side; // 1 right, -1 left
    };

    explicit Rider(Player& player);

    void AwaitStartScreen();
    // Through the start screen and the countdown.
    void StartRace();
    // Over pads, through stars and round obstacles, until the final jump begins or `until` says so.
    void Ride(const Player::Condition& until = [] { return false; }, RidingStyle style = {});
    // Until the glider is open.
    void SwingOverLip(float side);
    // Steers for a stretch of the slide that lies beyond that distance, until the flight ends.
    void GlideToLowerStretch(float beyond);
    // Until the buttons of the results can be pressed.
    void AwaitResults();
    void ContinueFromResults();

    static ZiruvAridiEngine& Level();
    static Slider& Me();
    static const Spline& Track();
    static float DistanceOf(const Slider& racer);
    static std::optional<Shortcut> FindShortcut();

private:
    // One frame of a swipe that has so many screen widths to go.
    void SwipeBy(float share);

    Player& _player;
};
}
