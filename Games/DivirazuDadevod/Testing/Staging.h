#pragma once

#include "Engine/Content/Assets.h"
#include "Engine/Scene/Scene.h"
#include "Games/DivirazuDadevod/Testing/Survivor.h"

#include <string>

// Puts the running game into states that a player would need a long time to reach.
namespace Corvalenta::DivirazuDadevod
{
// Adds a monster, which is `speed` times as fast as others of its kind. `kind` is "Walker", "Runner" or "Brute", or
// another one whose asset the caller keeps loaded, such as "King".
inline SurvivorEnemy& PlaceMonster(const std::string& kind, Vector3 place, float speed = 1)
{
    const Template<SurvivorEnemy> monster{Assets::Current().Load<SurvivorEnemy>("DivirazuDadevod/" + kind)};
    Node& level = FindInSceneRoots<DivirazuDadevodLevel>(Search::Active)->GetNode();
    SurvivorEnemy& enemy = monster.Instantiate(level, {place});
    enemy.Strengthen(1, speed, 1);
    enemy.Setup(Survivor::Run());
    return enemy;
}

inline void PlaceHero(Vector3 place)
{
    Survivor::Hero().Get<Body>()->Teleport(place);
}

// Puts the truck down on its wheels. It keeps its heading.
inline void PlaceTruck(Vector3 ground)
{
    Survivor::Truck().Get<Body>()->Teleport(ground + Axis::Up * 0.35f);
}

// Gives the upgrade whose card has this name.
inline void GiveUpgrade(const char* name, int times = 1)
{
    for (int i = 0; i < times; ++i)
    {
        Survivor::Run().AddUpgradeToSession(*Survivor::Run().GetNode().FindBelow(name)->Get<DivirazuDadevodUpgrade>());
    }
}
}
