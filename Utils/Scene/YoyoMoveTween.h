#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Utils
{
// Moves its node down and up again, forever. Not used at present.
class YoyoMoveTween final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    float _endValue = 0.2f; // how far down, in units of the world
    float _duration = 1;    // seconds for one way
};
}
