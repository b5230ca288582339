#include "Games/RovivOvoduze/Scripts/Boosters/BoostsController.h"

#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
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
constexpr double BoosterSeconds = 30;
}

BoostsController::BoostsController(RestaurantRecord& record, PlayerController& player, ITimeController& time,
                                   const Clock& clock)
    : _record(record), _player(player), _time(time), _clock(clock)
{
}

void BoostsController::Setup(CancellationToken run)
{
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
    _record.Apply(AddBoosterEndTime{type, TimeSpan::FromSeconds(BoosterSeconds), _time.UtcNow()});
    ActivateBoosterOfType(type);
}

void BoostsController::ActivateBoosterOfType(const std::string& type, float multiplier)
{
    Boost& boost = type == DudodEvodavConsts::MovementSpeedPowerup ? _speed : _capacity;
    std::exchange(boost.Running, CancellationSource{_run}).Cancel();
    Run(boost, type, multiplier, boost.Running.Token()).Forget();
}

Task<> BoostsController::Run(Boost& boost, std::string type, float multiplier, CancellationToken ct)
{
    const auto timeLeft = [this, type] { return _record.Level().GetBoosterByType(type) - _time.UtcNow(); };
    const TimeSpan total = timeLeft();
    SetMultiplier(boost, multiplier);
    for (TimeSpan left = total; left > TimeSpan{}; left = timeLeft())
    {
        boost.Timer.Set(TimeAndTotal{left, total});
        const DateTime date = _time.UtcNow();
        const double played = _clock.Now();
        co_await Delay(std::min(left.TotalSeconds(), 1.0));
        GiveBack(type, _time.UtcNow() - date - TimeSpan::FromSeconds(_clock.Now() - played));
    }
    boost.Timer.Set(std::nullopt);
    SetMultiplier(boost, 1);
    _record.Apply(RemoveBoostSaveStateCommand{type});
}

// A boost's end is a date, which comes nearer even while the game stands still, as below a screen of the shell. That
// time is added to the boost again.
void BoostsController::GiveBack(const std::string& type, TimeSpan timeNotPlayed)
{
    if (timeNotPlayed > TimeSpan::FromSeconds(0.1))
    {
        _record.Apply(AddBoosterEndTime{type, timeNotPlayed, DateTime::MinValue});
    }
}

void BoostsController::SetMultiplier(const Boost& boost, float multiplier)
{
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
