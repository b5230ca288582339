/*
 * Finds the way to play a game by its name and repeats it round by round.
 */
#include "Main/Testing/Pastimes.h"

#include "Engine/Testing/Player.h"
#include "Shared/Testing/MetaPlay.h"

namespace Corvalenta::Main
{
Round BeginPastime(std::string_view game, Player& player)
{
    Shared::DealWithMetaLayer(player);
    if (const Shared::Pastime* const pastime = Shared::Pastime::Find(game))
    {
        return pastime->Begin(player);
    }
    // Each such round is ten seconds of waiting. It refers to the player, who must outlive it.
    return [&player] { player.AdvanceUntil([] { return false; }, 10); };
}

void KeepPlaying(std::string_view game, Player& player)
{
    const Round round = BeginPastime(game, player);
    while (true)
    {
        round();
    }
}
}
