#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Math/Curve.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::TownMerge
{
class TownMergeBlock;

// Sucks up each block that its trigger meets, in a swirl of bricks. The scene moves the tornado by an animation.
class TownMergeTornado final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnTriggerEnter(Collider& other) override;

private:
    Task<> SuckRoutine(Ref<TownMergeBlock> block);
    Task<> SuckBricks(Ref<TownMergeBlock> block);
    Node& SuckPointOf(const TownMergeBlock& block) const;
    Vector3 RandomEndPoint() const;

    Ref<Node> _suckPointsParent;
    Ref<Node> _suckPoint;
    Ref<Node> _groundSuckPoint;
    float _suckPointRadius = 2;
    float _spinTime = 1; // seconds for one turn
    float _sucktime = 3;
    float _brickSuckTime = 1;
    float _suckDistance = 3; // blocks nearer than this to the suck point vanish at once
    Curve _suckMoveCurve;
    Curve _suckScaleCurve;
    Template<Node> _buildingBrick;
};
}
