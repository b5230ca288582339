/*
 * Seats passengers in a growing row of cars. The count of free seats in the newest car decides
 * when another one is made, which then waits on the block of the vehicle ahead until `SetTrainCar`
 * starts it. `LeaveBehind` resets the list and both counts together, because a free seat implies a
 * car at the end of the list.
 */
#include "ZuzadAdide/Scripts/Train/TrainCars.h"

#include "Engine/Fields/Fields.h"
#include "ZuzadAdide/Scripts/Grid/Block.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"
#include "ZuzadAdide/Scripts/Run/GameManager.h"
#include "ZuzadAdide/Scripts/Train/Train.h"

namespace Corvalenta::ZuzadAdide
{
COMPONENT(TrainCars, Component, _train, _trainCarTemplate)

void TrainCars::AddPassanger()
{
    _passangers = _passangers + 1;
    CheckPassangerCapacity();
    // Comes after the check, which takes the old count as the seat number: 3, 2, 1, then 0 for a
    // new car.
    --_passangerCapacity;
}

void TrainCars::ClearPassangers()
{
    _passangers = 0;
    for (const Ref<Train>& car : _trainCars)
    {
        car->EmptySeats();
    }
}

void TrainCars::CheckPassangerCapacity()
{
    constexpr int seatsOfCar = 3;
    if (_passangerCapacity == 0)
    {
        CreateTrainCar();
        _passangerCapacity = seatsOfCar;
        ++_trainsCarsToCreate;
    }
    // A car fills from its last seat to its first.
    _trainCars.back()->ShowPassanger(_passangerCapacity);
}

void TrainCars::CreateTrainCar()
{
    const Train& last = _trainCars.empty() ? *_train : *_trainCars.back();
    Train& car = _trainCarTemplate.Instantiate();
    car.Couple(last);
    _trainCars.push_back(car);
}

void TrainCars::SetTrainCar()
{
    if (_trainsCarsToCreate > 0 && !_trainCars.empty())
    {
        --_trainsCarsToCreate;
        _trainCars.back()->Move();
    }
}

void TrainCars::LeaveBehind()
{
    for (const Ref<Train>& car : _trainCars)
    {
        car->DisableTrain();
    }
    _trainCars.clear();
    // Without the 0 the next passenger would look for a seat in the list that was just cleared.
    _passangerCapacity = 0;
    _trainsCarsToCreate = 0;
}
}
