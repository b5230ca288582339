#pragma once

#include "Engine/Math/Vector.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

namespace Corvalenta::Legacy
{
// Draws the world bent around its node while this component is enabled.
class CurveOffset final : public SingletonBehaviour<CurveOffset>
{
public:
    // Runs after components that move this node, and before those that read the bend.
    static constexpr int UpdateOrder = 1;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnLateUpdate() override;
    void OnDisabled() override;

    bool IsCurveEnabled() const { return _curveEnabled; }
    void SetCurveEnabled(bool isEnabled) { _curveEnabled = isEnabled; }

    // As in `WorldBend`, `x` bends the world with the distance in z, and `z` with the distance in x. Numbers below 0
    // bend it down.
    void SetBendParams(float x, float z) { _bend = {x, z}; }
    float BendX() const { return _bend.x; }
    float BendZ() const { return _bend.y; }

private:
    Vector2 _curveValues{0}; // the bend at the start
    float _curveOffset = 0;  // distance in z from the node to the place where the world is level

    Vector2 _bend{0};
    bool _curveEnabled = true;
};
}
