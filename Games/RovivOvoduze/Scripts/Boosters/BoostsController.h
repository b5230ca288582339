#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/TimeSpan.h"

#include <optional>
#include <string>

namespace Corvalenta::Application
{
class ITimeController;
}

namespace Corvalenta::RovivOvoduze
{
class PlayerController;
class RestaurantRecord;

struct TimeAndTotal
{
    TimeSpan Duration; // time that is left
    TimeSpan Total;

    bool operator==(const TimeAndTotal&) const = default;
};

// Runs the boosts of walking speed and carrying capacity until their saved end times, and keeps their timers for the
// display. Their time also runs while the restaurant is paused or closed.
class BoostsController final : public Service
{
public:
    static constexpr float Factor = 1.8f;

    BoostsController(RestaurantRecord& record, PlayerController& player, Application::ITimeController& time);

    // Resumes the boosts that were running when the player left the game.
    void Setup(CancellationToken run);
    // Lengthens the boost by what a boost token pays for. The caller has spent the token.
    void OnBoosterUsed(const std::string& type);
    // Starts the boost, or lengthens it by `time` if it is running.
    void Lengthen(const std::string& type, TimeSpan time);

    // Both timers are updated once a second, and empty while the boost does not run.
    const ReadOnlyProperty<std::optional<TimeAndTotal>>& SpeedBoosterDuration() const { return _speed.Timer; }
    const ReadOnlyProperty<std::optional<TimeAndTotal>>& CapacityBoosterDuration() const { return _capacity.Timer; }

private:
    struct Boost
    {
        Property<std::optional<TimeAndTotal>> Timer;
        CancellationSource Running;
    };

    // Runs the boost until its saved end time. Replaces a run of the same boost.
    void ActivateBoosterOfType(const std::string& type);
    Task<> Run(Boost& boost, std::string type, CancellationToken ct);
    void SetMultiplier(const Boost& boost, float multiplier);

    RestaurantRecord& _record;
    PlayerController& _player;
    Application::ITimeController& _time;
    CancellationToken _run;
    Boost _speed;
    Boost _capacity;
};
}
