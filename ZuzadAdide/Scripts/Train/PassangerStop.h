#pragma once

#include "Engine/Scene/Component.h"
#include "ZuzadAdide/Scripts/Train/Passanger.h"

#include <vector>

namespace Corvalenta::ZuzadAdide
{
class Block;
class Train;
class TrainCars;

// A feature beside the track, where passengers wait. They run to the locomotive when it is near.
class PassangerStop final : public Component
{
public:
    using Companions = WithCompanions<Block>;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

private:
    Task<> Board(Ref<Node> passanger, Ref<Train> train, Ref<TrainCars> cars);

    std::vector<Passanger> _passangers;
    bool _randomPassangerCount = false; // true: the first passenger is missing in half of all cases
};
}
