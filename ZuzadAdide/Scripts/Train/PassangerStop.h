#pragma once

#include "Engine/Scene/Component.h"
#include "ZuzadAdide/Scripts/Train/Passanger.h"

#include <vector>

namespace Corvalenta::ZuzadAdide
{
class Block;
class Train;
class TrainCars;

// A feature beside the track, where passengers wait until the locomotive is near and then run to it.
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
    bool _randomPassangerCount = false; // the first one is there in half of all cases
};
}
