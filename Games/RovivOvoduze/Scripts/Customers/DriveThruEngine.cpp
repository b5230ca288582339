/*
 * Runs the drive-thru lane as a row of places, with index 0 at the window and new cars entering at
 * the last index. A place belongs to a car from the moment the car sets off for it, so two cars
 * never head for the same one. Cars advance in two ways: on arrival, if the place ahead is free,
 * and all together when the front car is served.
 */
#include "Games/RovivOvoduze/Scripts/Customers/DriveThruEngine.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tweens/NodeTweens.h"

#include <utility>

namespace Corvalenta::RovivOvoduze
{
COMPONENT(CarBehaviour, Component)

void CarBehaviour::Drive(const Node& place, double seconds, Ease moving, Ease turning, std::function<void()> onArrival)
{
    // Only the move reports the arrival. The turn takes equally long and ends silently.
    _move = MoveTo(*this, place.Position(), seconds).Eased(moving).OnDone(std::move(onArrival));
    _turn = RotateTo(*this, ToEuler(place.Rotation()), seconds).Eased(turning);
}

COMPONENT(QueuePosition, Component, IsCorner)

COMPONENT(DriveThruEngine, Component, _possibleCars, _queuePositions, _spawnPoint, _exitPoint)

bool DriveThruEngine::IsQueueFull() const
{
    return static_cast<bool>(_queuePositions.back()->Car);
}

CarBehaviour* DriveThruEngine::CustomerAtFrontOfLine() const
{
    CarBehaviour* const car = _queuePositions.front()->Car.Get();
    return car && car->State == CarState::AtCounter ? car : nullptr;
}

void DriveThruEngine::SpawnCar(Customer order)
{
    // Without this check, the new car would replace the one that holds the last place, and that
    // one would drop out of the queue.
    if (IsQueueFull())
    {
        return;
    }
    CarBehaviour& car = GetRandom().Pick(_possibleCars).Instantiate(GetNode(), _spawnPoint->WorldPose());
    car.Order = order;
    MoveToPosition(car, _queuePositions.size() - 1);
}

void DriveThruEngine::ServeCustomer()
{
    // The front place is emptied before the others move, so that the second car can take it.
    const Ref<CarBehaviour> served = std::exchange(_queuePositions.front()->Car, nullptr);
    if (!served)
    {
        return;
    }
    // The callback holds its own reference, as the queue has already let go of the car.
    served->Drive(*_exitPoint, 2, Ease::InQuad, Ease::InQuad, [served] { Destroy(served->GetNode()); });
    // Goes from front to back, so each car enters a place that was just vacated. With A, B, C in
    // places 0, 1, 2, A leaves, B takes 0 and C takes 1. The reverse order would overwrite cars.
    for (std::size_t place = 1; place < _queuePositions.size(); ++place)
    {
        MoveUp(place);
    }
}

void DriveThruEngine::MoveToPosition(CarBehaviour& car, std::size_t place)
{
    QueuePosition& target = *_queuePositions[place];
    target.Car = car;
    car.Drive(target.GetNode(), 1, Ease::Linear, target.IsCorner ? Ease::InQuad : Ease::OutQuad,
              [this, place] { Arrive(place); });
}

void DriveThruEngine::Arrive(std::size_t place)
{
    if (place == 0)
    {
        CarReachedFrontOfLine.Raise(_queuePositions.front()->Car);
    }
    else if (!_queuePositions[place - 1]->Car)
    {
        MoveUp(place);
    }
}

void DriveThruEngine::MoveUp(std::size_t place)
{
    // An empty place is skipped. `place` must be at least 1, as there is nothing ahead of the
    // window.
    if (const Ref<CarBehaviour> car = std::exchange(_queuePositions[place]->Car, nullptr))
    {
        MoveToPosition(*car, place - 1);
    }
}
}
