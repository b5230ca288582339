#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::ExampleGame
{
// Moves its node up and down without end, beginning at the height at which the node stands.
class SimpleMovement final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    // The height at which the node turns back, in world space.
    float _movementAmount = 5;
};
}
