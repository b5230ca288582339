#pragma once

#include "Engine/Time/TimeSpan.h"

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
// When players may and must choose among games. A level is the number of completed steps on the mission road. Once a
// player has completed a whole road, every level counts as reached.
struct GameSelectionConfig
{
    int ForceToPromotedGameAfterStarPassLevel = 4;
    int UnlockGameSelectionAfterStarPassLevel = 7;
    int StartCrossPromotingGamesAfterStarPassLevel = 2;
    TimeSpan CrossPromotingCooldown = TimeSpan::FromMinutes(8);

    void Fields(FieldVisitor& visit);
};
}
