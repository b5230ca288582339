#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <vector>

namespace Corvalenta
{
class Animator;
class NavigationAgent;
class Renderer;
}

namespace Corvalenta::RiruRazadav
{
class Farm;
class Village;

// A villager, who looks for free land and farms it. Until he has found some he earns a little by idling.
class RiruRazadavCharacter final : public Component
{
public:
    // The height of a villager's feet when he stands in the sea.
    static constexpr float WadingHeight = -0.3f;

    void Fields(FieldVisitor& visit) override;
    void OnFixedUpdate() override;
    void OnUpdate() override;

    void Setup(Village& village);
    // Walks out of his house to `nextPos`, and then begins to wander.
    void StepOut(Vector3 nextPos, bool lookAtNextPos);
    // Takes the villager off his farm and destroys him.
    void RemoveCharacter();

    // Called by the villager's farm after it has removed him from its workers.
    void LeaveFarm();
    void StayOnSpot(Vector3 spot);
    void StartHarvestAnimation();
    void StopHarvestAnimation();

private:
    void StartWandering();
    Task<> Wander(CancellationToken ct);
    // Enables the villager's navigation agent if he stands on the navigation surface. Returns whether he does.
    bool FindFooting();
    void GoToFarmland();
    void GoToRandomPoint();
    void GetAshore();
    void Face(Vector3 point);

    Ref<NavigationAgent> _agent;
    Ref<Animator> _animator;
    float _range = 5; // how far he strolls
    std::vector<Ref<Renderer>> _shirt;
    std::vector<Color> _shirtColors;

    Ref<Village> _village;
    Ref<Farm> _myFarm;
    Routine _wandering;
    TweenSlot _move; // moves or turns him without his agent
    bool _idle = false;
    float _idleTime = 0;
    bool _moving = false;
};
}
