/*
 * Plays the game from its start through three levels, builds houses after each one and moves one
 * house in the first town. The fourth level must then show the magnet's button. A failed step
 * throws a PlayerError, which ends the run.
 */
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBlock.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeTown.h"
#include "Games/RaraDuvavad/Testing/CampPlay.h"

namespace Corvalenta::RaraDuvavad
{
namespace
{
void DragNewestHouse(Player& player)
{
    const BuilderModeBlock& block = *FindInScenes<BuilderModeTown>(Search::Active)->Blocks().back();
    const Vector3Int emptyPlot(1, 0, -2);
    player.Drag(block.GetNode().Position(), FloorOf(emptyPlot), 0.8);
    player.Advance(1);
    // The same block is asked again a second after the drag, so another house on that plot would
    // not pass for it.
    if (block.Coordinates() != emptyPlot)
    {
        throw PlayerError("the house was not moved");
    }
}
}

PLAY_THROUGH("RaraDuvavad")
{
    BeginToPlay(player);
    for (int level = 1; level <= 3; ++level)
    {
        PlayLevel(player);
        BuildHouses(player);
        if (level == 1)
        {
            DragNewestHouse(player);
        }
        const bool doublesReward = level == 2;
        LeaveTown(player, doublesReward);
    }
    AwaitLevel(player);
    if (!player.IsShown("OverlayUI/_magnetPowerUpButton"))
    {
        throw PlayerError("the magnet never came");
    }
}
}
