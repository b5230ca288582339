#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::ZuzadAdide
{
// Destroys its node after `_time` seconds. Not used at present.
class TimedDestroyer final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

private:
    float _time = 0; // seconds
    float _timeElapsed = 0;
};
}
