#include "Games/RovivOvoduze/Scripts/Boosters/BoostsController.h"

#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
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

BoostsController::BoostsController(RestaurantRecord& record, PlayerController& player, ITimeController& time,
                                   const Clock& clock)
    : _record(record), _player(player), _time(time), _clock(clock)
{
}

void BoostsController::Setup(CancellationToken run)
{
    _run = std::move(run);
    _countedUntil = _clock.Now();
    for (const char* type : {DudodEvodavConsts::MovementSpeedPowerup, DudodEvodavConsts::CarryingCapacityPowerup})
    {
        if (_record.Level().BoosterEndTimes->contains(type))
        {
            GiveBackTimeNotPlayed();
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
    // Must come first: by its date the boost may have ended already, although there is time left to play.
    GiveBackTimeNotPlayed();
    _record.Apply(AddBoosterEndTime{type, time, _time.UtcNow()});
    ActivateBoosterOfType(type);
}

void BoostsController::ActivateBoosterOfType(const std::string& type)
{
    Boost& boost = BoostOf(type);
    std::exchange(boost.Running, CancellationSource{_run}).Cancel();
    Run(boost, type, boost.Running.Token()).Forget();
}

Task<> BoostsController::Run(Boost& boost, std::string type, CancellationToken ct)
{
    const auto timeLeft = [this, type] { return _record.Level().GetBoosterByType(type) - _time.UtcNow(); };
    const TimeSpan total = timeLeft();
    SetMultiplier(boost, Factor);
    for (TimeSpan left = total; left > TimeSpan{}; left = timeLeft())
    {
        boost.Timer.Set(TimeAndTotal{left, total});
        co_await Delay(std::min(left.TotalSeconds(), 1.0));
        GiveBackTimeNotPlayed();
    }
    boost.Timer.Set(std::nullopt);
    SetMultiplier(boost, 1);
    _record.Apply(RemoveBoostSaveStateCommand{type});
}

void BoostsController::GiveBackTimeNotPlayed()
{
    const double played = _clock.Now() - std::exchange(_countedUntil, _clock.Now());
    _record.Apply(MoveBoosterEndTimes{_time.UtcNow(), TimeSpan::FromSeconds(played)}, SerializationTime::Never);
}

BoostsController::Boost& BoostsController::BoostOf(std::string_view type)
{
    return type == DudodEvodavConsts::MovementSpeedPowerup ? _speed : _capacity;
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
