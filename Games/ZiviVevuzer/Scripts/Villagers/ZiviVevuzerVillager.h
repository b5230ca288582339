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

// Strolls until he is given work. He has one task at a time; one that he gets while he is still coming out of a door or
// a building begins when he has the floor under his feet.
class ZiviVevuzerVillager final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(ZiviVevuzerEngine& engine);
    void StepOut(Vector3 nextPos, bool lookAtNextPos);

    // Strikes until it is used up, then reports back as idle.
    void HarvestResource(IdleBuildlerHarvestable& resource);
    // The block is a generator, and carries him along until he leaves.
    void GotoAssignedBuilding(ZiviVevuzerBlock& block, bool remainVisible);
    void LeaveAssignedBuilding();

    void SetHarvestingAnimation(bool show);
    void CancelAnimations();

private:
    // Ends his present task.
    CancellationToken BeginWork();
    void StartBaseLoop();

    Task<> BeBorn(Vector3 nextPos, bool lookAtNextPos, CancellationToken ct);
    Task<> LeaveIfOffNavmesh(CancellationToken ct);
    Task<> JumpOut(CancellationToken ct);
    Task<> Stroll(CancellationToken ct);
    // Done at once if it has vanished by the time he can set out.
    Task<> HurryTo(Ref<Component> place, float stoppingDistance, CancellationToken ct);
    Task<> Harvest(Ref<IdleBuildlerHarvestable> resource, CancellationToken ct);
    Task<> Strike(Ref<IdleBuildlerHarvestable> resource, CancellationToken ct);
    Task<> Enter(Ref<ZiviVevuzerBlock> block, bool remainVisible, CancellationToken ct);

    Ref<Shared::TownWalker> _walker;
    std::vector<Ref<Node>> _props; // he carries at most one
    float _taskSpeed = 2;

    Ref<ZiviVevuzerEngine> _engine;
    CancellationSource _cts;     // of his task
    CancellationSource _arrival; // of his way out of a door or a building
    TweenSlot _growth;
    bool _isAtWork = false;
};
}
