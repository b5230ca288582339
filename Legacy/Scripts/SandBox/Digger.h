#pragma once

#include "Engine/Content/Template.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

#include <vector>

namespace Corvalenta::Legacy::SandBox
{
class Block;
class NPC;

// The player's tool. While a block or an enemy is within reach, the character plays its digging animation, and each
// blow in that animation damages one of them. Enemies come first, so that the player doesn't hack at the wall that he
// defends.
class Digger final : public SingletonBehaviour<Digger>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    // Without mining, the tool spares blocks, but still hits enemies.
    void SetMining(bool isMining);
    float Speed() const { return _speed; }
    void SetDigSpeed(float change);

    void CheckForTargets();
    std::vector<Ref<Block>> TargetsInAttackDistance() const;
    void Attack();

private:
    void Mine();
    NPC* EnemyInReach() const;
    float DistanceTo(const Block& block) const;

    Ref<Node> _digPoint;
    float _attackPower = 1;
    float _attackDistance = 2;
    int _maxTargets = 1;       // how many blocks one blow can hit
    Template<Node> _hitEffect; // on an enemy
    float _speed = 1;

    bool _active = true;
    std::vector<Ref<Block>> _targets; // sorted by distance, the nearest first
};
}
