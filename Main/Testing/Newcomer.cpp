/*
 * Plays a newcomer's first minutes by touch, in the order in which the screens come up, and stops
 * when the level after the second is ready.
 */
#include "Main/Testing/Newcomer.h"

#include "Games/RaraDuvavad/Testing/CampPlay.h"
#include "Shared/Testing/MetaPlay.h"

namespace Corvalenta::Main
{
void PlayFirstMinutes(Player& player)
{
    player.Tap(ConsentButton);
    player.Await(Shared::IsSelectionReady, "he may choose");
    player.Advance(2);
    Shared::LeaveForGame(player, "RaraDuvavad");

    RaraDuvavad::BeginToPlay(player);
    RaraDuvavad::PlayCampLevel(player);
    RaraDuvavad::PlayCampLevel(player);
    Shared::ClaimStarPassRewards(player);
    RaraDuvavad::AwaitLevel(player);
}
}
