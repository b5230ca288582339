#pragma once

namespace Corvalenta::RozIderuvu
{
// Counts the metres that the player climbs above the greatest height so far. Fractions of a metre are kept for the next
// level.
class ClimbedMeters
{
public:
    void StartAt(float height) { _lastMaxHeight = height; }
    // Returns the number of whole metres to report now that `height` is reached. 0 unless more than one metre is in
    // store.
    float Reach(float height);

private:
    float _lastMaxHeight = 0;
    float _storedHeight = 0;
};
}
