/*
 * Keeps the holes in a queue, oldest first, and animates their whole life: a hole grows when it is
 * added, and shrinks before it is destroyed once there are too many.
 */
#include "Games/VarIvur/Scripts/Pets/PetEngine.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Tweens/NodeTweens.h"

namespace Corvalenta::VarIvur
{
namespace
{
constexpr double OpeningSeconds = 1.5;
constexpr double ClosingSeconds = 0.5;

Task<> Close(Node& hole, CancellationToken ct)
{
    // The opening tween may still be running, and would set the scale against the closing one.
    KillTweens(hole);
    co_await ScaleTo(hole, 0, ClosingSeconds);
    Destroy(hole);
}
}

COMPONENT(PetEngine, Component, _petPrefabs, _holePrefab, _navMesh, PlayerTransform)

void PetEngine::BuildNavMesh()
{
    _navMesh->Rebuild();
}

void PetEngine::AddHole(const Pose& pose)
{
    Node& hole = _holePrefab.Instantiate(GetNode(), pose);
    // The scale that the new instance already has is the end of the tween, so the prefab decides
    // the final size.
    ScaleTo(hole, hole.LocalScale(), OpeningSeconds).From(Vector3(0));
    _holes.emplace_back(hole);
    if (_holes.size() > MostHoles)
    {
        // The 31st hole is the first to exceed the limit of 30. The oldest one leaves the queue at
        // once, while its closing goes on by itself for half a second.
        Close(*_holes.front(), _holes.front()->DestructionToken()).Forget();
        _holes.pop_front();
    }
}
}
