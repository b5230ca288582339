#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::DivirazuDadevod
{
class SurvivorEnemy;

// Monsters placed evenly on a circle round this node. They set off with the attempt, so the distance says when they
// arrive.
class MonsterRing final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    Template<SurvivorEnemy> _monster;
    int _count = 14;
    float _radius = 60;
    // Multiples of the monster's own values.
    float _health = 1;
    float _speed = 1;
    float _damage = 1;
};
}
