/*
 * Tears down the blocks that the tornado touches. A block entering the trigger starts two
 * coroutines side by side: SuckRoutine leans the block, pulls it loose and shrinks it away, while
 * SuckBricks throws bricks from wherever the block is at that moment. Blocks and bricks become
 * children of a suck point, so their flights are in its local space and follow the moving,
 * spinning tornado.
 */
#include "Games/TownMerge/Scripts/Intro/TownMergeTornado.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Games/TownMerge/Scripts/Board/TownMergeBlock.h"
#include "Games/TownMerge/Scripts/Scene/Effects.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"

namespace Corvalenta::TownMerge
{
namespace
{
// With pauses of 0.03 to 0.1 seconds, twelve bricks take between 0.36 and 1.2 seconds to come out.
constexpr int BricksPerBlock = 12;

void SpinForever(Node& node, double secondsPerTurn)
{
    // Linear easing keeps the speed the same where one turn ends and the next begins.
    RotateBy(node, {0, 360, 0}, secondsPerTurn).Eased(Ease::Linear).Repeated();
}
}

COMPONENT(TownMergeTornado, Component, _suckPointsParent, _suckPoint, _groundSuckPoint, _suckPointRadius, _spinTime,
          _sucktime, _brickSuckTime, _suckDistance, _suckMoveCurve, _suckScaleCurve, _buildingBrick)

void TownMergeTornado::OnStart()
{
    SpinForever(*_suckPointsParent, _spinTime);
}

void TownMergeTornado::OnTriggerEnter(Collider& other)
{
    if (auto* const block = other.Get<TownMergeBlock>())
    {
        SuckRoutine(block).Forget();
        SuckBricks(block).Forget();
    }
}

Node& TownMergeTornado::SuckPointOf(const TownMergeBlock& block) const
{
    return block.Coordinates.y == 0 ? *_groundSuckPoint : *_suckPoint;
}

Vector3 TownMergeTornado::RandomEndPoint() const
{
    // An offset from the suck point, not a place in the world: the callers use it as the target of
    // local moves.
    return GetRandom().InSphere() * _suckPointRadius;
}

Task<> TownMergeTornado::SuckRoutine(Ref<TownMergeBlock> block)
{
    Node& node = block->GetNode();
    Node& point = SuckPointOf(*block);
    Tween lean = LookAt(node, point.Position(), _sucktime);
    // The distance is measured anew in each frame because the tornado moves. A block that is near
    // enough already skips the loop, and one that stays far away comes loose after about a second.
    for (float waited = 0; waited <= 1 && glm::distance(node.Position(), point.Position()) >= _suckDistance;
         waited += DeltaTime())
    {
        co_await NextFrame();
    }
    // A small random pause keeps blocks that were caught together from coming off in the same
    // frame.
    co_await Delay(GetRandom().Float(0, 0.1f));

    // The lean and the spin below both turn the node, so the first has to end before the second
    // starts.
    lean.Kill();
    block->GetEngine().GetEffects().Play(Effect::Crumble, node.Position(), GetRandom().Float(0.8f, 1.2f));
    node.SetParent(&point);
    block->Dragged();
    // Blocks on the water are drawn in without an arc, while the upper storeys leap up first.
    const float jumpHeight = block->Coordinates.y == 0 ? 0 : 3;
    LocalJumpTo(node, RandomEndPoint(), jumpHeight, _sucktime).Eased(_suckMoveCurve);
    SpinForever(node, 2 * _spinTime);
    // The shrinking lasts as long as the jump, so the block is switched off when it has reached
    // its end point.
    co_await ScaleTo(node, 0, _sucktime).Eased(_suckScaleCurve);
    node.SetActive(false);
}

Task<> TownMergeTornado::SuckBricks(Ref<TownMergeBlock> block)
{
    Random& random = GetRandom();
    for (int i = 0; i < BricksPerBlock; ++i)
    {
        const Vector3Int angles{random.Int(0, 360), random.Int(0, 360), random.Int(0, 360)};
        const Pose pose{block->GetNode().Position() + random.InSphere() * 1.5f, FromEuler(Vector3(angles))};
        Node& brick = _buildingBrick.Instantiate(SuckPointOf(*block), pose);
        LocalMoveTo(brick, RandomEndPoint(), _brickSuckTime).Eased(_suckMoveCurve);
        // The brick grows for 0.1 seconds and then shrinks for _brickSuckTime, so by default it
        // lives 1.1 seconds and its move of one second is over before it is destroyed.
        Sequence(brick)
            .Append(ScaleTo(brick, 1, 0.1).From(0))
            .Append(ScaleTo(brick, 0, _brickSuckTime).Eased(_suckScaleCurve))
            .AppendCall([&brick] { Destroy(brick); });
        SpinForever(brick, 2 * _spinTime);
        co_await Delay(random.Float(0.03f, 0.1f));
    }
}
}
