#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/RovivOvoduze/Scripts/Customers/CustomerBehaviour.h"

#include <functional>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
class Node;
}

namespace Corvalenta::RovivOvoduze
{
enum class CarState
{
    InQueue,
    AtCounter,
    Exiting
};

class CarBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Customer Order;
    CarState State = CarState::InQueue;

    // Moves the car to `place`. A new move replaces one that is running, whose `onArrival` is then never called.
    void Drive(const Node& place, double seconds, Ease moving, Ease turning, std::function<void()> onArrival);

private:
    TweenSlot _move;
    TweenSlot _turn;
};

// A place in the drive-thru lane, for one car.
class QueuePosition final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    bool IsCorner = false; // cars turn late on their way to a corner
    // The car that stands here or is on its way here.
    Ref<CarBehaviour> Car;
};

// Moves the cars up the lane, place by place. Cars keep moving while the restaurant is paused.
class DriveThruEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Event<Ref<CarBehaviour>> CarReachedFrontOfLine;

    bool IsQueueFull() const;
    // Null unless a car stands at the window and waits for boxes.
    CarBehaviour* CustomerAtFrontOfLine() const;
    void SpawnCar(Customer order);
    // The car at the window leaves, and the others move up.
    void ServeCustomer();

private:
    void MoveToPosition(CarBehaviour& car, std::size_t place);
    void Arrive(std::size_t place);
    void MoveUp(std::size_t place);

    std::vector<Template<CarBehaviour>> _possibleCars;
    std::vector<Ref<QueuePosition>> _queuePositions; // the place at the window first
    Ref<Node> _spawnPoint;
    Ref<Node> _exitPoint;
};
}
