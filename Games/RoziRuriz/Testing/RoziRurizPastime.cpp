#include "Engine/Testing/Player.h"
#include "Games/RoziRuriz/Testing/Roller.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::RoziRuriz
{
// The numbers are the missions' progress per minute of play.
PASTIME("RoziRuriz", {"match_won", 1.9}, {"opponent_defeated", 8.4})
{
    return [roller = Roller{player}]() mutable
    {
        roller.StartMatch();
        roller.Fight();
        roller.LeaveResults();
    };
}
}
