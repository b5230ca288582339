#pragma once

namespace Corvalenta::RozIderuvu
{
// Counts the metres that the player climbs above the greatest height so far. Fractions of a metre are kept for the next
// level.
class ClimbedMeters
{
public:
    void StartAt(float height) { _lastMaxHeight = height; }
    // Returns the number of whole metres that were completed by reaching `height`. Usually 0.
    float Reach(float height);

private:
    float _lastMaxHeight = 0;
    float _storedHeight = 0;
};
}
