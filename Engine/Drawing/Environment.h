#pragma once

#include "Engine/Drawing/Surroundings.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
// Gives the world its light, sky and fog while the component is active; below a camera's stage, only that stage. If
// several are active there, the one that was activated last counts. Without any, the defaults of `Surroundings` apply.
class Environment final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const Surroundings& GetSurroundings() const { return _surroundings; }
    void SetSurroundings(const Surroundings& surroundings) { _surroundings = surroundings; }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    Surroundings _surroundings;
};
}
