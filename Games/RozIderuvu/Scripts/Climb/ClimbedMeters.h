#pragma once

namespace Corvalenta::RozIderuvu
{
// Counts how far the player gets above his best height. Fractions are kept from level to level.
class ClimbedMeters
{
public:
    void StartAt(float height) { _lastMaxHeight = height; }
    // The whole metres that are due now, mostly 0.
    float Reach(float height);

private:
    float _lastMaxHeight = 0;
    float _storedHeight = 0;
};
}
