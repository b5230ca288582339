/*
 * Turns blows on a harvestable into loose pieces that end up with the player. `TakeDamage` plays
 * the effects and throws out a piece before `Entity` takes the health away, and `Die` lets the
 * thing hop off and shrink before its node is destroyed. A thrown piece waits for the player to
 * touch its trigger, then moves to him frame by frame until it is close enough to be collected.
 */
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
COMPONENT(Resource, Component, Kind, Icon, ParticleMesh)
COMPONENT(Harvestable, Entity, _damageParticles, _resource)

namespace
{
constexpr float ChasingSpeed = 10;
constexpr float CollectingDistance = 0.4f;
constexpr float SmallestScale = 0.4f; // of a thing without health
}

void WorldResource::OnTriggerEnter(Collider& other)
{
    // Once set, the flag stays set, so a player who leaves the trigger again does not stop the
    // chase.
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
    Entity::TakeDamage(amount, attacker);
    // With 1 of 4 health left, the model shrinks to 0.4 + 0.6 * 0.25 = 0.55 of its full size.
    ScaleTo(model, Lerp(SmallestScale, 1.0f, Health() / OriginalHealth()), 0.3);
}

void Harvestable::SpawnResource()
{
    Node& piece = _resource.Instantiate(nullptr, {GetNode().Position()}).GetNode();
    Collider& col = *piece.Get<Collider>();
    // The player cannot touch the piece during its hop, so the chase starts only after it has
    // landed.
    col.SetEnabled(false);
    Motions::Tumble(piece);
    Motions::HopAway(piece).OnDone([&col] { col.SetEnabled(true); });
}

void Harvestable::Die()
{
    // Otherwise the tumbling object would push the player.
    for (Collider* collider : GetNode().GetAll<Collider>())
    {
        // Triggers stay on, so `Player::CheckForTargets`, which finds entities by their triggers,
        // can still list the dying thing.
        collider->SetEnabled(collider->IsTrigger());
    }
    Motions::Tumble(GetNode());
    ScaleTo(*this, 0, Motions::TumbleSeconds);
    Motions::HopAway(GetNode()).OnDone([this] { Destroy(GetNode()); });
}
}
