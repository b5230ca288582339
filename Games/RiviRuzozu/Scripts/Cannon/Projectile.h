#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::RiviRuzozu
{
class IRaft;

// A cannon ball. It flies to where its target was when the shot was fired, and bursts on the first piece of another
// raft that it meets.
class Projectile final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // `direction` is where people and cannons are thrown if the ball hits them.
    void FlyToTarget(Vector3 target, Vector3 direction, Ref<IRaft> sourceRaft, float unitsPerSecond);
    void Explode();

    Vector3 Direction() const { return _direction; }
    bool IsExploding() const { return _isExploding; }
    bool IsFromRaft(const Ref<IRaft>& raft) const { return _sourceRaft && _sourceRaft == raft; }

private:
    void Splash();

    Template<Node> _explosionEffect;
    Template<Node> _splashEffect;

    Vector3 _direction{0};
    bool _isExploding = false;
    Ref<IRaft> _sourceRaft;
};
}
