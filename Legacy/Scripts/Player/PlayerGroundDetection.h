#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Event.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

#include <cstdint>

namespace Corvalenta::Legacy
{
// Lets the player climb steps, and knows where it last stood on firm ground.
class PlayerGroundDetection final : public SingletonBehaviour<PlayerGroundDetection>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnFixedUpdate() override;
    void OnUpdate() override;

    // In each frame in which the player is too low.
    Event<> FallingOff;

    void ResetToLastSafePosition();

    float MaxStepHeight() const { return _maxStepHeight; }
    void SetMaxStepHeight(float height) { _maxStepHeight = height; }

private:
    void ClimbStep(Node& player);
    void RememberSafePosition();

    float _offset = 0.3f; // how far ahead it looks
    float _maxStepHeight = 1;
    float _maxFallDistance = 4;
    std::uint32_t _layer = ~0u; // a bit for each layer of steps

    Vector3 _prevPos{0};
    Vector3 _lastSafePosition{0};
    bool _jumped = false;
};
}
