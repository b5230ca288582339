#include "Engine/Testing/Player.h"
#include "Games/ZiruvAridi/Testing/Rider.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::ZiruvAridi
{
// The numbers are the missions' progress per minute of play.
PASTIME("ZiruvAridi", {"be-first-in-slide", 1.1}, {"complete-levels", 1.4}, {"knock-out-enemies", 4.7})
{
    return [rider = Rider{player}, hunts = false]() mutable
    {
        hunts = !hunts;
        rider.StartRace();
        rider.Ride([] { return false; }, {.Hunts = hunts});
        rider.ContinueFromResults();
    };
}
}
