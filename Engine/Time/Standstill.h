#pragma once

namespace Corvalenta
{
// For what lies over the play and hides it: from the frame after its making until its end, scaled and fixed time stand
// still. The time scale is the play's own, and is kept.
class Standstill
{
public:
    Standstill();
    Standstill(const Standstill&) = delete;
    Standstill& operator=(const Standstill&) = delete;
    ~Standstill();

    // Whether there is any. Only what does not run on the play's time has to ask.
    static bool IsOn();
};
}
