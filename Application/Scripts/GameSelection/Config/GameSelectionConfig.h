#pragma once

#include "Engine/Time/TimeSpan.h"

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
// Levels are completed steps of the mission road; a completed road counts as all of them.
struct GameSelectionConfig
{
    int ForceToPromotedGameAfterStarPassLevel = 4;
    int UnlockGameSelectionAfterStarPassLevel = 7;
    int StartCrossPromotingGamesAfterStarPassLevel = 2;
    TimeSpan CrossPromotingCooldown = TimeSpan::FromMinutes(8);

    void Fields(FieldVisitor& visit);
};
}
