#pragma once

#include "Engine/Content/Assets.h"
#include "Engine/Scene/Scene.h"
#include "Games/DivirazuDadevod/Testing/Survivor.h"

#include <string>

// Puts the running game into states that would take a player long to reach.
namespace Corvalenta::DivirazuDadevod
{
// "Walker", "Runner" or "Brute".
inline SurvivorEnemy& PlaceMonster(const std::string& kind, Vector3 place)
{
    const Template<SurvivorEnemy> monster{Assets::Current().Load<SurvivorEnemy>("DivirazuDadevod/" + kind)};
    Node& level = FindInSceneRoots<DivirazuDadevodLevel>(Search::Active)->GetNode();
    SurvivorEnemy& enemy = monster.Instantiate(level, {place});
    enemy.Setup(Survivor::Run());
    return enemy;
}

// By the name on its card.
inline void GiveUpgrade(const char* name, int times = 1)
{
    for (int i = 0; i < times; ++i)
    {
        Survivor::Run().AddUpgradeToSession(*Survivor::Run().GetNode().FindBelow(name)->Get<DivirazuDadevodUpgrade>());
    }
}
}
