#pragma once

#include "Engine/Tasks/Waits.h"

namespace Corvalenta
{
// While one of these exists, scaled and fixed time stand still, beginning with the next frame. For screens that lie
// over the play and hide it. The time scale belongs to the play and is not changed.
class Standstill
{
public:
    Standstill();
    Standstill(const Standstill&) = delete;
    Standstill& operator=(const Standstill&) = delete;
    ~Standstill();

    // Whether time stands still. Code that runs on scaled or fixed time need not ask.
    static bool IsOn();
    // Waits until time goes on, and costs no frame if it does already. A game awaits this after something that runs on
    // unscaled time, such as the end of a screen, before it shows its next level or result: the player may have opened
    // another screen meanwhile, and nothing of the game follows him there.
    static Detail::ConditionWait WaitForEnd();
};
}
