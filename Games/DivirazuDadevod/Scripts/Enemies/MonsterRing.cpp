/*
 * Creates a ring of monsters as soon as its node is created and multiplies their values, but
 * leaves their `Setup` to others.
 */
#include "Games/DivirazuDadevod/Scripts/Enemies/MonsterRing.h"

#include "Engine/Fields/Fields.h"
#include "Games/DivirazuDadevod/Scripts/Enemies/SurvivorEnemy.h"

namespace Corvalenta::DivirazuDadevod
{
COMPONENT(MonsterRing, Component, _monster, _count, _radius, _health, _speed, _damage)

void MonsterRing::OnCreated()
{
    for (int i = 0; i < _count; ++i)
    {
        // With a `_count` of 4, the yaws are 0, 90, 180 and 270.
        const float yaw = 360 * static_cast<float>(i) / static_cast<float>(_count);
        const Vector3 place = GetNode().ToWorldPoint(DirectionOfYaw(yaw) * _radius);
        _monster.Instantiate(GetNode(), {place}).Strengthen(_health, _speed, _damage);
    }
}
}
