#pragma once

#include "Engine/Content/Assets.h"
#include "Engine/Scene/Scene.h"
#include "Games/DivirazuDadevod/Testing/Survivor.h"

#include <string>

// Puts the running game into states that a player would need a long time to reach.
namespace Corvalenta::DivirazuDadevod
{
// Adds a monster, which is `speed` times as fast as others of its kind. `kind` is "Walker", "Runner", "Brute" or, in
// levels that have one, "King".
inline SurvivorEnemy& PlaceMonster(const std::string& kind, Vector3 place, float speed = 1)
{
    const Template<SurvivorEnemy> monster{Assets::Current().Load<SurvivorEnemy>("DivirazuDadevod/" + kind)};
    Node& level = FindInSceneRoots<DivirazuDadevodLevel>(Search::Active)->GetNode();
    SurvivorEnemy& enemy = monster.Instantiate(level, {place});
    enemy.Strengthen(1, speed, 1);
    enemy.Setup(Survivor::Run());
    return enemy;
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
