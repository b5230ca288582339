#include "Engine/Content/Assets.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Games/VarIvur/Scripts/Plants/Plant.h"
#include "Games/VarIvur/Testing/Meadow.h"
#include "Shared/Testing/MetaPlay.h"

#include <string>
#include <vector>

using namespace Corvalenta;
using namespace Corvalenta::VarIvur;

namespace
{
const std::string NextGame = "RaraDuvavad"; // open to every player
constexpr double AtOnce = 0;                // the limit for what must be true already

void PushThroughPoppies(Player& player)
{
    const Node& patch = *FindNode("Poppies");
    int bumps = 0;
    std::vector<Subscription> listening;
    for (Plant* const plant : patch.GetAllBelow<Plant>(Search::Active))
    {
        listening.push_back(plant->Bumped.Subscribe([&bumps] { ++bumps; }));
    }
    const Vector3 middle = patch.Position();
    player.WalkAlong({middle + Vector3(1, 0, -3), middle, middle + Vector3(-3.5f, 0, -1)});
    player.Await([&] { return bumps > 0; }, "plants have given way", AtOnce);
}

void WatchHoleBeingDug(Player& player)
{
    const int holes = HoleCount();
    player.Await([&] { return HoleCount() > holes; }, "a pet digs a hole", 120);
    player.Stand(2.5);
}

// A pet takes a target only as it meets it, so he leads the pack up, and away again if nothing comes of it.
void ChaseSlimesAway(Player& player)
{
    const auto areGone = [] { return !FindPet("Slime"); };
    for (int round = 0; round < 20 && !areGone(); ++round)
    {
        const Vector3 place = FindPet("Slime")->GetNode().Position();
        player.FindWayTo(place, {.Distance = 2.2f});
        if (!player.AdvanceUntil(areGone, 8))
        {
            player.FindWayTo({-1, 0, -10});
            player.Stand(1);
        }
    }
    player.Await(areGone, "the slimes are gone", AtOnce);
}
}

PLAY_THROUGH("VarIvur")
{
    Shared::DealWithMetaLayer(player);
    player.AwaitShown(LogButton, 20);
    player.Advance(2);
    player.Tap(LogButton);
    player.Await([] { return FindNode("Hearts")->Get<ParticleEmitter>()->IsAlive(); }, "the pets return his hello", 1);
    player.Advance(1);
    player.Tap(ExitButton);
    player.Advance(1.5);

    PushThroughPoppies(player);
    WatchHoleBeingDug(player);
    ChaseSlimesAway(player);
    player.Stand(2);
    // In a program without other games there is no games button.
    if (!Assets::Current().FindKeys(NextGame + "/Context").empty())
    {
        Shared::LeaveForGame(player, NextGame);
    }
}
