/*
 * Throws a number of objects out of an item in arcs, then makes the item wait before it can do so
 * again. A clip event starts a throw if the recharge time has passed. The throw resets `_time` and
 * shows the bar, `OnUpdate` fills the bar, and when it is full the item's
 * `InteractableItemBehavior` is closed. `_time` only advances while `_barActive` is set, so the
 * two must change together.
 */
#include "Engine/Animation/AnimatedComponent.h"
#include "Engine/Animation/AnimationClip.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Drawing/WorldShape.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Math/Vector.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/Home/Scripts/Grid/GridItemHolder.h"
#include "Games/Home/Scripts/Grid/Layers.h"
#include "Games/Home/Scripts/Items/ItemComponents.h"
#include "Games/Home/Scripts/Pets/PetsController.h"
#include "Shared/Scripts/Motions/Squash.h"

namespace Corvalenta::Home
{
namespace
{
// Throws things out at the item's clip event "Dispense", and closes the item when it has recharged.
class ObjectDispenser final : public Component, public IClipEventHandler
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;
    void OnClipEvent(const ClipEvent& event) override;

private:
    void Dispense();
    Vector3 FindLandingPoint() const;

    Template<Node> _objectToDispense;
    int _amountToDispense = 1;
    float _dispenseRadius = 0;
    float _rechargeTime = 4;
    Ref<Node> _rechargeBarParent;
    Ref<WorldShape> _rechargeBar;
    bool _onlyDispenseIfPetsActive = true; // whether the scene must have a `PetsEngine`; the player needs no pet

    float _time = 0; // time since things were last thrown out
    bool _barActive = false;
    TweenSlot _barScaling;
};

COMPONENT(ObjectDispenser, Component, _objectToDispense, _amountToDispense, _dispenseRadius, _rechargeTime,
          _rechargeBarParent, _rechargeBar, _onlyDispenseIfPetsActive)

void ObjectDispenser::OnStart()
{
    _rechargeBarParent->SetActive(false);
    // The item starts charged. Without this the timer would stand at 0 and never run, since the
    // bar is not active yet.
    _time = _rechargeTime;
}

void ObjectDispenser::OnClipEvent(const ClipEvent& event)
{
    // An event that comes during the recharge is dropped, not kept for later.
    if (event.Name == "Dispense" && _time >= _rechargeTime &&
        (!_onlyDispenseIfPetsActive || FindInSceneRoots<PetsEngine>(Search::Active)))
    {
        Dispense();
    }
}

void ObjectDispenser::Dispense()
{
    _time = 0;
    for (int i = 0; i < _amountToDispense; ++i)
    {
        Node& thrown =
            _objectToDispense.Instantiate(nullptr, {GetNode().Position(), LookRotation(GetRandom().OnSphere())});
        Sequence flight{thrown};
        // The turn and the jump run together, and the squash follows when the longer of them ends,
        // after 0.7 seconds.
        flight.Append(RotateTo(thrown, Vector3(0), 0.69))
            .Join(JumpTo(thrown, FindLandingPoint(), 4, 0.7).Eased(Ease::Linear))
            .Append(Shared::Squash(thrown));
    }
    _rechargeBarParent->SetActive(true);
    // The recharge already counts while the bar waits: with 4 seconds, it is 0.6 / 4 = 15% full
    // when it starts to grow.
    _barScaling = ScaleTo(*_rechargeBarParent, 1, 0.5).From(0).Delayed(0.6);
    _barActive = true;
}

Vector3 ObjectDispenser::FindLandingPoint() const
{
    constexpr int tries = 4;
    for (int i = 0; i < tries; ++i)
    {
        // A point is good if a ray from one unit above it meets the ground layer. After four
        // misses the item's own position is used.
        const Vector2 way = GetRandom().InCircle() * _dispenseRadius;
        const Vector3 candidate = GetNode().Position() + Vector3(way.x, 0, way.y);
        if (Physics::Current().Raycast({candidate + Axis::Up, -Axis::Up}, Physics::Endless,
                                       {.Layers = GroundLayerMask}))
        {
            return candidate;
        }
    }
    return GetNode().Position();
}

void ObjectDispenser::OnUpdate()
{
    if (!_barActive)
    {
        return;
    }
    _time += DeltaTime();
    _rechargeBar->SetFill(_time / _rechargeTime);
    if (_time >= _rechargeTime)
    {
        _barActive = false;
        _barScaling = ScaleTo(*_rechargeBarParent, 0, 0.5).OnDone([this] { _rechargeBarParent->SetActive(false); });
        // With the flag cleared, the next interaction switches the item on again and does not
        // switch it off.
        Get<InteractableItemBehavior>()->Close();
    }
}
}
}
