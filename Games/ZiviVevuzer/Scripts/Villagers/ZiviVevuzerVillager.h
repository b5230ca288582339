#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta::Shared
{
class TownWalker;
}

namespace Corvalenta::ZiviVevuzer
{
class IdleBuildlerHarvestable;
class ZiviVevuzerBlock;
class ZiviVevuzerEngine;

// A villager, who strolls until he gets work. He has one task at a time. If he gets one while he is still stepping out
// of a door or building, it begins when he stands on the floor.
class ZiviVevuzerVillager final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(ZiviVevuzerEngine& engine);
    void StepOut(Vector3 nextPos, bool lookAtNextPos);

    // Walks to the resource and harvests it until nothing is left, then reports back as idle.
    void HarvestResource(IdleBuildlerHarvestable& resource);
    // Walks to a generator and enters it. The villager's node stays below the building's until `LeaveAssignedBuilding`,
    // so that it moves along with the building.
    void GotoAssignedBuilding(ZiviVevuzerBlock& block, bool remainVisible);
    void LeaveAssignedBuilding();

    void SetHarvestingAnimation(bool show);
    void CancelAnimations();

private:
    // Cancels the current task, and returns the token for the new one.
    CancellationToken BeginWork();
    void StartBaseLoop();

    Task<> BeBorn(Vector3 nextPos, bool lookAtNextPos, CancellationToken ct);
    Task<> LeaveIfOffNavmesh(CancellationToken ct);
    Task<> JumpOut(CancellationToken ct);
    Task<> Stroll(CancellationToken ct);
    // Walks to `place`. Returns at once if `place` has vanished before the villager can set out.
    Task<> HurryTo(Ref<Component> place, float stoppingDistance, CancellationToken ct);
    Task<> Harvest(Ref<IdleBuildlerHarvestable> resource, CancellationToken ct);
    Task<> Strike(Ref<IdleBuildlerHarvestable> resource, CancellationToken ct);
    Task<> Enter(Ref<ZiviVevuzerBlock> block, bool remainVisible, CancellationToken ct);

    Ref<Shared::TownWalker> _walker;
    std::vector<Ref<Node>> _props; // at most one of these is shown
    float _taskSpeed = 2;

    Ref<ZiviVevuzerEngine> _engine;
    CancellationSource _cts;     // cancels the current task
    CancellationSource _arrival; // cancels the way out of a door or building
    TweenSlot _growth;
    bool _isAtWork = false;
};
}
