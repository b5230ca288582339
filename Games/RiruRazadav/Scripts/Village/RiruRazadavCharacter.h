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

// A villager. He looks for free land and farms it; until he has found some he earns a little by idling.
class RiruRazadavCharacter final : public Component
{
public:
    // Of his feet, when he stands in the sea.
    static constexpr float WadingHeight = -0.3f;

    void Fields(FieldVisitor& visit) override;
    void OnFixedUpdate() override;
    void OnUpdate() override;

    void Setup(Village& village);
    // Out of his house; then he begins to wander.
    void StepOut(Vector3 nextPos, bool lookAtNextPos);
    // He leaves his farm, and the world.
    void RemoveCharacter();

    // For his farm, which has taken him off its list.
    void LeaveFarm();
    void StayOnSpot(Vector3 spot);
    void StartHarvestAnimation();
    void StopHarvestAnimation();

private:
    void StartWandering();
    Task<> Wander(CancellationToken ct);
    // Lets the agent walk him if he stands on the navigation surface, and says whether he does.
    bool FindFooting();
    void GoToFarmland();
    void GoToRandomPoint();
    void GetAshore();
    void Face(Vector3 point);

    Ref<NavigationAgent> _agent;
    Ref<Animator> _animator;
    float _range = 5; // of a stroll
    std::vector<Ref<Renderer>> _shirt;
    std::vector<Color> _shirtColors;

    Ref<Village> _village;
    Ref<Farm> _myFarm;
    Routine _wandering;
    TweenSlot _move; // where the agent does not move him
    bool _idle = false;
    float _idleTime = 0;
    bool _moving = false;
};
}
