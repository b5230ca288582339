#include "Legacy/Scripts/Hexa/Harvestable.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Legacy/Scripts/Hexa/GameManager.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Player/PlayerController.h"
#include "Legacy/Scripts/Prototypes/Motions.h"

namespace Corvalenta::Legacy::Hexa
{
COMPONENT(WorldResource, Component, _type, _amount)
COMPONENT(Loot, Component, _resource, _count)
COMPONENT(Resource, Component, Kind, Icon, ParticleMesh)
COMPONENT(Harvestable, Entity, _damageParticles, _resource)

namespace
{
constexpr float ChasingSpeed = 10;
constexpr float CollectingDistance = 0.4f;
constexpr float SmallestScale = 0.4f;
}

void WorldResource::OnTriggerEnter(Collider& other)
{
    _isChasing = _isChasing || other.Get<PlayerController>();
}

void WorldResource::OnUpdate()
{
    if (!_isChasing)
    {
        return;
    }
    const Vector3 player = GameManager::Instance()->PlayerPosition();
    GetNode().SetPosition(MoveTowards(GetNode().Position(), player, ChasingSpeed * DeltaTime()));
    if (glm::distance(GetNode().Position(), player) <= CollectingDistance)
    {
        Collect();
        Destroy(GetNode());
    }
}

void WorldResource::Collect() const
{
    if (_type == ResourceType::Gem)
    {
        Manager::Instance()->AddGems(_amount);
        Manager::Instance()->SaveGameData();
    }
}

void WorldResource::Throw(const Template<WorldResource>& piece, Vector3 from)
{
    Node& node = piece.Instantiate(nullptr, {from}).GetNode();
    Collider& col = *node.Get<Collider>();
    col.SetEnabled(false);
    Motions::Tumble(node);
    Motions::HopAway(node).OnDone([&col] { col.SetEnabled(true); });
}

void Loot::OnUpdate()
{
    if (Get<Entity>()->IsDead())
    {
        for (int i = 0; i < _count; ++i)
        {
            WorldResource::Throw(_resource, GetNode().Position());
        }
        SetEnabled(false);
    }
}

void Harvestable::TakeDamage(float amount, Node* attacker)
{
    Node& model = *GetNode().FindBelow("Model");
    _wobble.Complete();
    if (attacker)
    {
        Motions::TurnAway(GetNode(), *model.FindBelow("Model Rotator"), GetNode().Position(), attacker->Position());
    }
    _damageParticles->Emit(10);
    _wobble = Motions::Wobble(model);
    SpawnResource();
    Entity::TakeDamage(amount, nullptr);
    ScaleTo(model, Lerp(SmallestScale, 1.0f, Health() / OriginalHealth()), 0.3);
}

void Harvestable::SpawnResource()
{
    WorldResource::Throw(_resource, GetNode().Position());
}

void Harvestable::Die()
{
    // Otherwise the tumbling object would push the player.
    for (Collider* collider : GetNode().GetAll<Collider>())
    {
        collider->SetEnabled(collider->IsTrigger());
    }
    Motions::Tumble(GetNode());
    ScaleTo(*this, 0, Motions::TumbleSeconds);
    Motions::HopAway(GetNode()).OnDone([this] { Destroy(GetNode()); });
}
}
