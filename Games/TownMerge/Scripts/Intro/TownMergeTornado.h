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
    Ref<Node> _suckPoint;       // pulls the upper storeys
    Ref<Node> _groundSuckPoint; // pulls the blocks that stand on the water
    float _suckPointRadius = 2; // blocks and bricks vanish within this distance of their suck point
    float _spinTime = 1;        // seconds for one turn
    float _sucktime = 3;        // seconds of a block's flight, at whose end it has vanished
    float _brickSuckTime = 1;   // seconds of a brick's flight
    float _suckDistance = 3;    // blocks this near to their suck point come off at once, others within about a second
    Curve _suckMoveCurve;
    Curve _suckScaleCurve;
    Template<Node> _buildingBrick;
};
}
