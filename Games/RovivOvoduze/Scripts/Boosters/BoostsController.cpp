/*
 * Keeps two timed boosts running, each with its own timer and cancellation source. Both ways to
 * gain time go through Lengthen, which first saves the new end time and then starts Run, because
 * Run reads its end from the record. Setup starts Run for end times already saved.
 */
#include "Games/RovivOvoduze/Scripts/Boosters/BoostsController.h"

#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/DateTime.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/PlayerController.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

namespace
{
constexpr double SecondsPerToken = 30;
}

BoostsController::BoostsController(RestaurantRecord& record, PlayerController& player, ITimeController& time)
    : _record(record), _player(player), _time(time)
{
}

void BoostsController::Setup(CancellationToken run)
{
    // Must be set before the loop, since each boost's cancellation source is built from it.
    _run = std::move(run);
    for (const char* type : {DudodEvodavConsts::MovementSpeedPowerup, DudodEvodavConsts::CarryingCapacityPowerup})
    {
        if (_record.Level().BoosterEndTimes->contains(type))
        {
            ActivateBoosterOfType(type);
        }
    }
}

void BoostsController::OnBoosterUsed(const std::string& type)
{
    Lengthen(type, TimeSpan::FromSeconds(SecondsPerToken));
}

void BoostsController::Lengthen(const std::string& type, TimeSpan time)
{
    _record.Apply(AddBoosterEndTime{type, time, _time.UtcNow()});
    ActivateBoosterOfType(type);
}

void BoostsController::ActivateBoosterOfType(const std::string& type)
{
    // Any type other than movement speed lands on capacity, so money must not be passed in.
    Boost& boost = type == DudodEvodavConsts::MovementSpeedPowerup ? _speed : _capacity;
    // The earlier run has to stop. Otherwise it would reach its old end, reset the multiplier to 1
    // and remove the saved time while the longer run is still going.
    std::exchange(boost.Running, CancellationSource{_run}).Cancel();
    Run(boost, type, boost.Running.Token()).Forget();
}

Task<> BoostsController::Run(Boost& boost, std::string type, CancellationToken ct)
{
    const DateTime end = _record.Level().GetBoosterByType(type);
    const TimeSpan total = end - _time.UtcNow();
    // The factor is set, not multiplied in, so a lengthened boost stays at 1.8.
    SetMultiplier(boost, Factor);
    for (TimeSpan left = total; left > TimeSpan{}; left = end - _time.UtcNow())
    {
        boost.Timer.Set(TimeAndTotal{left, total});
        // The last wait is cut to what is left: with 0.4 seconds remaining it waits 0.4, not a
        // whole second.
        co_await Delay(std::min(left.TotalSeconds(), 1.0));
    }
    boost.Timer.Set(std::nullopt);
    SetMultiplier(boost, 1);
    // A boost that ended while the game was closed skips the loop and is cleared from the record
    // here.
    _record.Apply(RemoveBoostSaveStateCommand{type});
}

void BoostsController::SetMultiplier(const Boost& boost, float multiplier)
{
    // The boost is recognised by its address, so callers must pass the member itself and not a
    // copy.
    if (&boost == &_speed)
    {
        _player.SetMovementSpeedMultiplier(multiplier);
    }
    else
    {
        _player.SetCarryingCapacityMultiplier(multiplier);
    }
}
}
