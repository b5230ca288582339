#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::ExampleGame
{
// Bobs up and down.
class SimpleMovement final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    // The height that it rises to, in the world.
    float _movementAmount = 5;
};
}
