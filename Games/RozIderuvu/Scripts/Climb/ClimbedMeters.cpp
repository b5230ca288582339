/*
 * Stores each rise above the greatest height and pays out whole metres: after StartAt(0),
 * Reach(0.8) gives 0 and Reach(2.5) gives 2, with 0.5 left in store.
 */
#include "Games/RozIderuvu/Scripts/Climb/ClimbedMeters.h"

#include "Engine/Core/Log.h"

#include <cmath>

namespace Corvalenta::RozIderuvu
{
float ClimbedMeters::Reach(float height)
{
    if (height <= _lastMaxHeight)
    {
        return 0;
    }
    _storedHeight += height - _lastMaxHeight;
    _lastMaxHeight = height;
    if (_storedHeight <= 1)
    {
        return 0;
    }
    const float meters = std::floor(_storedHeight);
    _storedHeight -= meters;
    LogInfo("{} meter Added, max height: {} in store: {}", meters, _lastMaxHeight, _storedHeight);
    return meters;
}
}
