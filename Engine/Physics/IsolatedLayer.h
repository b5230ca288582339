#pragma once

#include "Engine/Physics/Physics.h"

#include <limits>

namespace Corvalenta
{
// While it is isolated the layer touches only `partner`, which may be itself; otherwise it touches all.
inline void SetLayerIsolated(int layer, int partner, bool isIsolated)
{
    for (int other = 0; other < std::numeric_limits<LayerMask>::digits; ++other)
    {
        Physics::Current().SetLayersTouch(layer, other, !isIsolated || other == partner);
    }
}
}
