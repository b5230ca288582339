#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::DivirazuDadevod
{
class SurvivorEnemy;
class SurvivorEngine;

// Rings of monsters that close in on the character, for as long as his attempt lasts. Each is larger than the one
// before, and its monsters are tougher and faster, so that in the end one is too much for him.
class MonsterWaves final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    Task<> SendWaves(SurvivorEngine& engine);
    void SendWave(SurvivorEngine& engine, int wave) const;

    std::vector<Template<SurvivorEnemy>> _monsters; // by turns
    double _interval = 60;                          // seconds, also before the first
    float _radius = 30;
    int _firstCount = 15;
    int _moreEachWave = 5;
    int _mostCount = 60;
    float _healthGrowth = 0.3f; // each wave's share on top of the one before
    float _speedGrowth = 0.05f; // of the monster's own speed
};
}
