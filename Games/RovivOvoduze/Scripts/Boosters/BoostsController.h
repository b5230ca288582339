#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/TimeSpan.h"

#include <optional>
#include <string>

namespace Corvalenta
{
class Clock;
}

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
// display.
class BoostsController final : public Service
{
public:
    static constexpr float Factor = 1.8f;

    BoostsController(RestaurantRecord& record, PlayerController& player, Application::ITimeController& time,
                     const Clock& clock);

    // Resumes the boosts that were running when the player left the game.
    void Setup(CancellationToken run);
    // Starts the boost, or lengthens it if it is running. The caller has spent a boost token for it.
    void OnBoosterUsed(const std::string& type);
    // Runs the boost until its saved end time, which the caller has set before. Replaces a run of the same boost.
    void ActivateBoosterOfType(const std::string& type, float multiplier = Factor);

    // Both timers are updated once a second, and empty while the boost does not run.
    const ReadOnlyProperty<std::optional<TimeAndTotal>>& SpeedBoosterDuration() const { return _speed.Timer; }
    const ReadOnlyProperty<std::optional<TimeAndTotal>>& CapacityBoosterDuration() const { return _capacity.Timer; }

private:
    struct Boost
    {
        Property<std::optional<TimeAndTotal>> Timer;
        CancellationSource Running;
    };

    Task<> Run(Boost& boost, std::string type, float multiplier, CancellationToken ct);
    void GiveBack(const std::string& type, TimeSpan timeNotPlayed);
    void SetMultiplier(const Boost& boost, float multiplier);

    RestaurantRecord& _record;
    PlayerController& _player;
    Application::ITimeController& _time;
    const Clock& _clock;
    CancellationToken _run;
    Boost _speed;
    Boost _capacity;
};
}
