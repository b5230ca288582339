/*
 * Moves floating things through their life: they rise or lie on the water, are collected, and may
 * be thrown back into the sea to be collected again. The public methods put their tweens into one
 * slot, keep the collider in step with the collected state, and call the hooks by which people add
 * their own behaviour. `DriftingLook` listens to the same `Collected` event to change the look of
 * the thing.
 */
#include "Games/RiviRuzozu/Scripts/Resource/ResourceBehaviour.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Legacy/Scripts/Scenes/SmallBehaviours.h"

namespace Corvalenta::RiviRuzozu
{
COMPONENT(ResourceBehaviour, Component, _collider, _resourceType)

void ResourceBehaviour::SpawnUnderWater()
{
    // Nothing can touch it on its way up from 4 units below, which takes 2 seconds. It doesn't
    // count as collected meanwhile.
    _collider->SetEnabled(false);
    _motion = MoveYTo(*this, 0, 2).From(-4).OnDone([this] { _collider->SetEnabled(true); });
}

void ResourceBehaviour::Respawn(Vector3 direction)
{
    GetNode().SetParent(_originalParent.Get());
    GetNode().SetRotation(LookRotation(-direction));
    // Thrown from (5, 1, 0) along (1, 0, 0), it dives to (7, -1, 0). It is afloat again after 0.6
    // + 0.8 = 1.4 seconds.
    const Vector3 plunge = WithY(Position() + 2.0f * direction, -1);
    OnRespawn();

    Sequence fall(*this);
    fall.Append(JumpTo(*this, plunge, 2, 0.6).Eased(Ease::InSine)).Append(MoveYTo(*this, 0, 0.8));
    fall.AppendCall(
        [this, direction]
        {
            SetAfloat(true);
            OnSurfaced(direction);
        });
    fall.OnUpdate(
        [this, hasHitWater = false]() mutable
        {
            // True in one update per throw: the first at or below the surface sets the flag, and
            // the way up from the dive is then ignored.
            if (Position().y <= 0 && !std::exchange(hasHitWater, true))
            {
                OnRespawnHitWater();
            }
        });
    _motion = fall;
}

void ResourceBehaviour::PushDown()
{
    Sequence dip(*this);
    _motion = dip.Append(MoveYTo(*this, -0.8f, 0.5)).Append(MoveYTo(*this, 0, 2));
}

// Unlike `Pickup`, this leaves parent, motion and `OnPickUp` alone. It suits crew who are created
// for a raft and were never in the water.
void ResourceBehaviour::SetCollected()
{
    SetAfloat(false);
    _collected.Raise();
}

Node& ResourceBehaviour::Pickup(Node& parent)
{
    _motion.Kill();
    SetAfloat(false);
    GetNode().SetParent(&parent);
    OnPickUp();
    _collected.Raise();
    return GetNode();
}

void ResourceBehaviour::SetAfloat(bool isAfloat)
{
    _isCollected = !isAfloat;
    _collider->SetEnabled(isAfloat);
}

// Shows wood and metal larger than life while they drift, bobbing in a ring of foam, so that the player sees them.
// Aboard they shrink to their real size and lie still.
class DriftingLook final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Needs a `ResourceBehaviour` on the same node.
    void OnCreated() override { Get<ResourceBehaviour>()->Collected().Subscribe(this, &DriftingLook::Stow); }

private:
    void Stow()
    {
        _foam->SetActive(false);
        _model->SetEnabled(false);
        // These tweens stay out of the resource's own slot, so they run beside its leap aboard.
        LocalMoveYTo(_model->GetNode(), 0, 0.3);
        ScaleTo(_model->GetNode(), 1, 0.4);
    }

    Ref<Node> _foam;
    Ref<Legacy::WaterBob> _model;
};

COMPONENT(DriftingLook, Component, _foam, _model)
}
