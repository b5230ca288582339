#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Reactive/Property.h"

#include <vector>

namespace Corvalenta::ZuzadAdide
{
class Train;

// The cars behind the locomotive and those who ride in them. Every three passengers bring another car.
class TrainCars final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Picked up since the last station.
    const ReadOnlyProperty<int>& Passangers() const { return _passangers; }
    void AddPassanger();
    // All of them get off.
    void ClearPassangers() { _passangers = 0; }

    // Adds a car that stands where the last vehicle is now.
    void CreateTrainCar();
    // Sends off one that was added for passengers: when the locomotive enters its next block.
    void SetTrainCar();
    const std::vector<Ref<Train>>& Cars() const { return _trainCars; }
    // They stay where they are, and the next passengers begin a new row.
    void LeaveBehind();

private:
    void CheckPassangerCapacity();

    Ref<Train> _train; // the locomotive
    Template<Train> _trainCarTemplate;

    std::vector<Ref<Train>> _trainCars; // oldest first
    Property<int> _passangers;
    int _passangerCapacity = 0;  // free seats in the newest car
    int _trainsCarsToCreate = 0; // not sent off yet
};
}
