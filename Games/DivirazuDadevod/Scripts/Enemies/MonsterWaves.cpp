/*
 * Sends numbered waves of monsters at a fixed interval. `OnStart` finds the engine and starts an
 * endless task, which waits, then has `SendWave` derive the size, kind and strength of the wave
 * from its number alone.
 */
#include "Games/DivirazuDadevod/Scripts/Enemies/MonsterWaves.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Time/Clock.h"
#include "Games/DivirazuDadevod/Scripts/Run/SurvivorEngine.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::DivirazuDadevod
{
COMPONENT(MonsterWaves, Component, _monsters, _interval, _radius, _firstCount, _moreEachWave, _mostCount, _healthGrowth,
          _speedGrowth)

void MonsterWaves::OnStart()
{
    SendWaves(*FindInSceneRoots<SurvivorEngine>(Search::Active)).Forget();
}

Task<> MonsterWaves::SendWaves(SurvivorEngine& engine)
{
    for (int wave = 0;; ++wave)
    {
        co_await Delay(_interval);
        SendWave(engine, wave);
    }
}

void MonsterWaves::SendWave(SurvivorEngine& engine, int wave) const
{
    // With the defaults, wave 0 has 15 monsters and wave 9 has 15 + 9 * 5 = 60, where the size
    // stays.
    const int count = std::min(_firstCount + wave * _moreEachWave, _mostCount);
    const float firstAngle = GetRandom().Float(0, 360);
    for (int i = 0; i < count; ++i)
    {
        const float angle = firstAngle + 360 * static_cast<float>(i) / static_cast<float>(count);
        // `_monsters` must not be empty, because the index is taken modulo its size. A null result
        // skips that monster.
        if (SurvivorEnemy* monster = engine.SpawnEnemy(_monsters[wave % _monsters.size()], angle, _radius))
        {
            // Health compounds while speed grows linearly: by default, wave 2 gets 1.3 * 1.3 =
            // 1.69 times the health and 1.1 times the speed.
            monster->Strengthen(std::pow(1 + _healthGrowth, static_cast<float>(wave)),
                                1 + _speedGrowth * static_cast<float>(wave));
        }
    }
}
}
