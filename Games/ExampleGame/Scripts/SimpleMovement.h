#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::ExampleGame
{
// Moves its node up and down.
class SimpleMovement final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    // The largest height, in world space.
    float _movementAmount = 5;
};
}
