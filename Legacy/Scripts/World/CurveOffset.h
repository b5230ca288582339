#pragma once

#include "Engine/Math/Vector.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

namespace Corvalenta::Legacy
{
// Bends the world around its node for as long as it is there.
class CurveOffset final : public SingletonBehaviour<CurveOffset>
{
public:
    // After those that move its node, before those that read the bend.
    static constexpr int UpdateOrder = 1;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnLateUpdate() override;
    void OnDisabled() override;

    bool IsCurveEnabled() const { return _curveEnabled; }
    void SetCurveEnabled(bool isEnabled) { _curveEnabled = isEnabled; }

    // As in `WorldBend`: how much it rises with the distance in z, and in x.
    void SetBendParams(float x, float z) { _bend = {x, z}; }
    float BendX() const { return _bend.x; }
    float BendZ() const { return _bend.y; }

private:
    Vector2 _curveValues{0};
    float _curveOffset = 0; // from the node to where the world is level, in z

    Vector2 _bend{0};
    bool _curveEnabled = true;
};
}
