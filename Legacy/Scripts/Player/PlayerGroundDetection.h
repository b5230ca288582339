#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Event.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

#include <cstdint>

namespace Corvalenta::Legacy
{
// Lets the player climb steps, and remembers where the player last stood on firm ground.
class PlayerGroundDetection final : public SingletonBehaviour<PlayerGroundDetection>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnFixedUpdate() override;
    void OnUpdate() override;

    // Raised in each frame in which the player is more than `_maxFallDistance` below height 0.
    Event<> FallingOff;

    void ResetToLastSafePosition();

    float MaxStepHeight() const { return _maxStepHeight; }
    void SetMaxStepHeight(float height) { _maxStepHeight = height; }

private:
    void ClimbStep(Node& player);
    void RememberSafePosition();

    float _offset = 0.3f; // how far ahead of the player steps are looked for
    float _maxStepHeight = 1;
    float _maxFallDistance = 4;
    std::uint32_t _layer = ~0u; // the layers that can be climbed, one bit each

    Vector3 _prevPos{0};
    Vector3 _lastSafePosition{0};
    bool _jumped = false;
};
}
