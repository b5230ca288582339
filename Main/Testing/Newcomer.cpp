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
    PlayCampLevel(player);
    PlayCampLevel(player);
    Shared::ClaimStarPassRewards(player);
    RaraDuvavad::AwaitLevel(player);
}

void PlayCampLevel(Player& player)
{
    using namespace RaraDuvavad;
    PlayLevel(player);
    BuildHouses(player);
    LeaveTown(player);
    AwaitLevel(player);
    // What the shell has to show comes a moment later.
    player.Advance(2);
    AwaitLevel(player);
}
}
