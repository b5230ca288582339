#pragma once

#include "Engine/Physics/Physics.h"

#include <limits>

namespace Corvalenta
{
// Isolates a layer: it then only touches the layer `partner`, which may be the same one. Ending the isolation lets it
// touch all layers.
inline void SetLayerIsolated(int layer, int partner, bool isIsolated)
{
    for (int other = 0; other < std::numeric_limits<LayerMask>::digits; ++other)
    {
        Physics::Current().SetLayersTouch(layer, other, !isIsolated || other == partner);
    }
}
}
