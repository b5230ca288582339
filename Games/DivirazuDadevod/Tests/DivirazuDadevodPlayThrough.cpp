/*
 * Plays one whole attempt, from upgrades on foot through a climb, a bomb and a drive to his death
 * and the start of the next. Steps wait for a state of the running game under a time limit, and a
 * PlayerError is thrown here when no monster is hit or the new start is wrong.
 */
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/PlayThrough.h"
#include "Games/DivirazuDadevod/Testing/Survivor.h"
#include "Shared/Testing/MetaPlay.h"

namespace Corvalenta::DivirazuDadevod
{
namespace
{
Vector3 NearestMonster()
{
    const SurvivorEnemy* enemy = Survivor::Run().GetClosestEnemy(Survivor::Place(), 15);
    // With no monster within 15 units, he steers for the origin.
    return enemy ? enemy->GetNode().Position() : Vector3(0);
}

// Drives backwards until `isEnough` is true, or until something behind the truck has stopped it.
void BackUp(Survivor& survivor, const Player::Condition& isEnough)
{
    bool hasRolled = false;
    const auto isOver = [&]
    {
        // The truck may stand or still roll forwards at first, so a speed near 0 means a stop only
        // after it has really rolled back.
        hasRolled |= Survivor::TruckSpeed() < -1;
        return isEnough() || (hasRolled && Survivor::TruckSpeed() > -0.2f);
    };
    survivor.Drive(Survivor::BackwardPedal, isOver, 10);
}

void RunOneOver(Survivor& survivor)
{
    const auto hasHit = [] { return FindNode("Splat") != nullptr; };
    for (int run = 0; run < 12 && !hasHit(); ++run)
    {
        int frames = 0;
        // A run without a hit ends when the condition is asked for the 121st time; backing up then
        // makes room for another.
        survivor.Drive(Survivor::ForwardPedal, [&] { return hasHit() || ++frames > 120; }, 10, NearestMonster);
        BackUp(survivor, [] { return Survivor::TruckSpeed() < -3; });
    }
    if (!hasHit())
    {
        throw PlayerError{"he runs no monster over"};
    }
}
}

PLAY_THROUGH("DivirazuDadevod")
{
    Shared::DealWithMetaLayer(player);
    Survivor survivor{player};
    survivor.AwaitStart();
    survivor.Survive([] { return Survivor::UpgradeCount() >= 2; }, 90);
    survivor.ClimbAndLeap(*FindNode("NearContainer"));
    survivor.SetOffBomb();

    survivor.GetIn();
    BackUp(survivor, [] { return Survivor::Truck().Position().z < -3; });
    survivor.Drive(Survivor::ForwardPedal, [] { return Survivor::TruckSpeed() > 5; }, 10);
    RunOneOver(survivor);
    survivor.GetOut();

    survivor.GetCaught();
    if (Survivor::Run().PlayerLevel() < 2 || glm::length(Survivor::Place()) > 3)
    {
        throw PlayerError{"he does not begin again in the middle, with his level"};
    }
    player.Stand(2);
}
}
