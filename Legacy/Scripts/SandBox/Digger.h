#pragma once

#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

#include <vector>

namespace Corvalenta::Legacy::SandBox
{
class Block;

// The player's tool. While a block is within reach, the character plays its digging animation, and each blow in that
// animation damages the block.
class Digger final : public SingletonBehaviour<Digger>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    void SetMining(bool isMining);
    float Speed() const { return _speed; }
    // Adds `change` to the speed of the digging animation.
    void SetDigSpeed(float change);

    void CheckForTargets();
    std::vector<Ref<Block>> TargetsInAttackDistance() const;
    void Attack();

private:
    void Mine();
    float DistanceTo(const Block& block) const;

    Ref<Node> _digPoint;
    float _attackPower = 1;
    float _attackDistance = 2;
    int _maxTargets = 1; // how many blocks one blow can hit
    float _speed = 1;    // of the digging animation

    bool _active = true;
    std::vector<Ref<Block>> _targets; // sorted by distance, the nearest first
};
}
