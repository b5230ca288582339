#pragma once

#include "Engine/Random/Random.h"
#include "Engine/Testing/Player.h"
#include "Games/RozIderuvu/Scripts/Climb/RozIderuvuEngine.h"

#include <cstdint>
#include <optional>

namespace Corvalenta::RozIderuvu
{
// Climbs like a person: watches the free axe, predicts its movement, and taps slightly too early or too late.
class Alpinist
{
public:
    static constexpr const char* StartButton = "RozIderuvuUI/_startButton";
    static constexpr const char* BoostButton = "RozIderuvuUI/_boostButtonA";
    static constexpr const char* ReviveButton = "RozIderuvuUI/_reviveButton";
    static constexpr const char* GiveUpButton = "RozIderuvuUI/_giveUpButton";
    static constexpr const char* ContinueButton = "RozIderuvuUI/_continueFromGameOverButton";

    explicit Alpinist(Player& player, std::uint64_t seed = 32) : _player(player), _nerves(seed) {}

    static RozIderuvuEngine& Race();
    static RozIderuvuCharacter& Own() { return Race().PlayerClimber(); }
    // Whether there is rock that holds at `point`, without a loose slab in front of it. Moving planks don't count.
    static bool IsGoodRock(Vector3 point);

    // Starts the climb, and returns when the climber swings.
    void StartClimb();
    // Climbs until the climber has finished or is dead, or until `until` returns true. Returns whether the climber has
    // finished.
    bool Climb(const Player::Condition& until = {});
    // Fails on purpose: climbs to the edge of the good rock and strikes the slate.
    void Miss();
    void TapNow();
    void LeaveResult();

    float TimingError = 0.025f; // standard deviation of the taps' timing, in seconds; that of a new player is 0.12
    bool WantsStars = false;

private:
    struct Swing;
    struct Lane
    {
        float X = 0;        // where the player wants to climb
        float Worth = 0.5f; // how much height he gives up to grip one unit nearer to it
    };

    // Observes the free axe. Empty unless that is moving up, slower and slower.
    std::optional<Swing> WatchSwing();
    // Seconds until the best moment for a tap. Empty if there is no good one. `daring` is the number of swings without
    // a tap so far, and lowers the demands.
    static std::optional<float> ChooseMoment(const Swing& swing, Lane lane, int daring);
    Lane ChooseLane() const;
    void TryGrip(Lane lane);

    Player& _player;
    Random _nerves;
    int _hesitations = 0;
};
}
