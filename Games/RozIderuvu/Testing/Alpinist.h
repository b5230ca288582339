#pragma once

#include "Engine/Random/Random.h"
#include "Engine/Testing/Player.h"
#include "Games/RozIderuvu/Scripts/Climb/RozIderuvuEngine.h"

#include <cstdint>
#include <optional>

namespace Corvalenta::RozIderuvu
{
// Climbs as a person would: watches the free axe, foresees its way, and taps a little too early or too late.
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
    // A hold lies there, and no loose slab before it.
    static bool IsGoodRock(Vector3 point);

    // Returns once he swings.
    void StartClimb();
    // Until he has finished or is dead, or until the condition holds. True if he has finished.
    bool Climb(const Player::Condition& until = {});
    // Makes for the edge of the good rock, and strikes the slate.
    void Miss();
    void TapNow();
    void LeaveResult();

    float TimingError = 0.025f; // seconds, a standard deviation; a newcomer's is 0.12
    bool WantsStars = false;

private:
    struct Swing;
    // Where he wants to be, and how much height he gives for coming one unit nearer.
    struct Lane
    {
        float X = 0;
        float Worth = 0.5f;
    };

    // Empty unless the free axe is on its way up.
    std::optional<Swing> WatchSwing();
    // Seconds until the best moment. `daring` grows with each swing that he has let pass.
    static std::optional<float> ChooseMoment(const Swing& swing, Lane lane, int daring);
    Lane ChooseLane() const;
    void TryGrip(Lane lane);

    Player& _player;
    Random _nerves;
    int _hesitations = 0;
};
}
