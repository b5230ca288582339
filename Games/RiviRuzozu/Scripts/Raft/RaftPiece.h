#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftLayout.h"

#include <functional>

namespace Corvalenta
{
class ClipPlayer;
class Renderer;

}

namespace Corvalenta::RiviRuzozu
{
class Cannon;
class IHomeIsland;

// Tells what a piece sails over.
class RaftCollisionDetector final : public Component
{
public:
    Event<IResource*> ResourceDetected;

    const ReadOnlyProperty<Ref<IHomeIsland>>& CurrentHomeIsland() const { return _currentHomeIsland; }

    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    Property<Ref<IHomeIsland>> _currentHomeIsland;
};

// The basket in which metal is gathered for a cannon.
class CannonResourceHolder final : public Component
{
public:
    Ref<Node> ResourceParent;
    Ref<ClipPlayer> Animation; // when it is full

    void Fields(FieldVisitor& visit) override;
};

// One square of a raft, on the node of its hit box. It has room for a person, a basket or a cannon.
class RaftPiece final : public Component, public ICannonTargetable
{
public:
    // A ball of another raft has burst on it, flying in that direction.
    Event<RaftPiece*, Vector3> ProjectileCollision;

    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;

    Vector3 Position() const override { return GetNode().Position(); }
    IRaft* Raft() const override { return _raft.Get(); }
    bool HasBeenTargeted() const override { return _hasBeenTargeted; }
    void SetTargeted() override { _hasBeenTargeted = true; }
    void UnsetTargeted() override { _hasBeenTargeted = false; }

    void Setup(IRaft& raft, Cell coordinates);
    void PlayCreateEffect();
    // Whoever stands on it must have left.
    void Die();

    Cell Coordinates() const { return _coordinates; }
    RaftCollisionDetector& CollisionDetector() const { return *_collisionDetector; }
    bool IsOccupied() const { return _currentCharacter || _currentCannon || _isCannonConstruction; }

    ICharacterResource* CurrentCharacter() const { return _currentCharacter.Get(); }
    // He counts at once. `onLanded` is not called if he leaves, or the piece goes, before that.
    void AddCharacter(ICharacterResource& character, std::function<void()> onLanded = {});
    void RemoveCharacter() { _currentCharacter = nullptr; }

    Cannon* CurrentCannon() const { return _currentCannon.Get(); }
    void AddCannon();
    // False if it has none that lives.
    bool DestroyCannon(Vector3 direction);

    bool IsCannonConstruction() const { return _isCannonConstruction; }
    // The ninth makes a cannon, and so does each one after it.
    void AddMetal(IResource& metal, std::function<void()> onCannonConstructed);
    // The metal in the basket is lost, though it still counts.
    void DestroyCannonConstruction();

private:
    void PlaceInBasket(IResource& metal);
    void CompleteCannon(std::function<void()> onCannonConstructed);

    Template<CannonResourceHolder> _basketPrefab;
    Ref<Node> _metalPoint;
    float _metalOffset = 0.2f;
    Template<Cannon> _cannonPrefab;
    Ref<RaftCollisionDetector> _collisionDetector;
    Ref<Node> _slotPoint;
    Template<Node> _destructionEffect;
    Template<Node> _resourceLandEffect;
    Ref<Renderer> _model;
    Ref<Renderer> _lashings; // in the crew's colour
    Color _enemyTint = Color::White;
    Template<Node> _enemyFlag; // on the piece in the middle

    Ref<IRaft> _raft;
    Cell _coordinates{0, 0};
    Ref<ICharacterResource> _currentCharacter;
    Ref<Cannon> _currentCannon;
    Ref<CannonResourceHolder> _basket;
    bool _isCannonConstruction = false;
    int _metalCount = 0; // all that was ever put here
    bool _hasBeenTargeted = false;
};
}
