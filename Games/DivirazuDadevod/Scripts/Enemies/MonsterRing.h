#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::DivirazuDadevod
{
class SurvivorEnemy;

// Creates monsters evenly on a circle around its own node. They start to walk when the attempt begins, so the radius
// determines when they arrive.
class MonsterRing final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    Template<SurvivorEnemy> _monster;
    int _count = 14;
    float _radius = 60;
    // Factors on the monster's own values.
    float _health = 1;
    float _speed = 1;
    float _damage = 1;
};
}
