#pragma once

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
};
}
