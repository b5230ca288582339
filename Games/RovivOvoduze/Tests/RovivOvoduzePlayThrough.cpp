/*
 * Plays the tutorial by following whatever instruction is shown until the record says that the
 * third table is unlocked, and fails with the last instruction if that takes too long.
 */
#include "Engine/Engine.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Engine/Time/Clock.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Testing/Restaurateur.h"

using namespace Corvalenta;
using namespace Corvalenta::RovivOvoduze;

// From the empty lot to the third table, by the tutorial's words.
PLAY_THROUGH("RovivOvoduze")
{
    constexpr double longestTutorial = 12 * 60;
    Restaurateur owner{player};
    const double end = player.GetEngine().GetClock().Now(TimeBase::Scaled) + longestTutorial;
    while (!SavedLevel().IsUnlocked("Table 3"))
    {
        // The limit is 720 seconds of scaled time, and is looked at only between two instructions.
        if (player.GetEngine().GetClock().Now(TimeBase::Scaled) > end)
        {
            throw PlayerError("The tutorial does not get past: " + owner.Instruction());
        }
        owner.FollowInstruction();
    }
    player.Stand(2);
}
