/*
 * Holds the state and motions that wood, metal and people share. The interface's methods are final
 * here, so a derived class changes them only through the hooks, and the order of steps stays the
 * same for all.
 */
#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/RiviRuzozu/Scripts/Resource/IResource.h"

namespace Corvalenta::RiviRuzozu
{
// Wood and metal, and the base class of people.
class ResourceBehaviour : public Component, public virtual IResource
{
public:
    void Fields(FieldVisitor& visit) override;

    ResourceType GetResourceType() const final { return _resourceType; }
    Vector3 Position() const final { return GetNode().Position(); }
    bool IsCollected() const final { return _isCollected; }
    const Event<>& Collected() const final { return _collected; }

    void Setup() final { _originalParent = GetNode().Parent(); }
    void SpawnOnWater() final { OnSpawn(); }
    void SpawnUnderWater() final;
    void Respawn(Vector3 direction) final;
    void PushDown() final;
    void SetCollected() final;
    Node& Pickup(Node& parent) final;
    void SetMotion(const Tween& motion) final { _motion = motion; }

protected:
    // `SpawnOnWater` calls the first; `Respawn` calls the next three in this order; `Pickup` calls
    // the last, before `Collected` is raised.
    virtual void OnSpawn() {}
    virtual void OnRespawn() {}
    virtual void OnRespawnHitWater() {}
    virtual void OnSurfaced(Vector3 direction) {}
    virtual void OnPickUp() {}

    // Takes the motion to its end, where `Pickup` breaks it off.
    void FinishMotion() { _motion.Complete(); }

private:
    void SetAfloat(bool isAfloat);

    Ref<Collider> _collider;
    ResourceType _resourceType = ResourceType::Wood;

    Event<> _collected;
    Ref<Node> _originalParent;
    TweenSlot _motion;
    // The collider is off while this is true.
    bool _isCollected = false;
};
}
