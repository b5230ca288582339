#include "Engine/Testing/Player.h"
#include "Games/RaraDuvavad/Testing/CampPlay.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::RaraDuvavad
{
// The numbers are the missions' progress per minute of play.
PASTIME("RaraDuvavad", {"build-building", 4.7}, {"chop-tree", 18}, {"complete-level", 0.6}, {"earn-coins", 945})
{
    BeginToPlay(player);
    return [&player] { PlayCampLevel(player); };
}
}
