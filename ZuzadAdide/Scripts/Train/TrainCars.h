#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Reactive/Property.h"

#include <vector>

namespace Corvalenta::ZuzadAdide
{
class Train;

// The cars behind the locomotive, and their passengers. When all three seats of the last car are taken, the next
// passenger brings a new one.
class TrainCars final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // The number of passengers since the last station.
    const ReadOnlyProperty<int>& Passangers() const { return _passangers; }
    void AddPassanger();
    // Lets all passengers get off.
    void ClearPassangers();

    // Adds a car on the block of the last vehicle.
    void CreateTrainCar();
    // Called when the locomotive enters its next block. If a car was added for passengers, it starts to move.
    void SetTrainCar();
    const std::vector<Ref<Train>>& Cars() const { return _trainCars; }
    // Stops all cars where they are. The next passengers get new cars.
    void LeaveBehind();

private:
    void CheckPassangerCapacity();

    Ref<Train> _train; // the locomotive
    Template<Train> _trainCarTemplate;

    std::vector<Ref<Train>> _trainCars; // the oldest first
    Property<int> _passangers;
    int _passangerCapacity = 0;  // free seats in the newest car
    int _trainsCarsToCreate = 0; // cars that do not move yet
};
}
