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

// Detects the things and the home island that a piece sails over.
class RaftCollisionDetector final : public Component
{
public:
    Event<IResource*> ResourceDetected;
    // Raised in each fixed step in which a swimmer touches the piece.
    Event<IResource*> SwimmerAlongside;

    const ReadOnlyProperty<Ref<IHomeIsland>>& CurrentHomeIsland() const { return _currentHomeIsland; }

    void OnTriggerEnter(Collider& other) override;
    void OnTriggerStay(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    Property<Ref<IHomeIsland>> _currentHomeIsland;
};

// The basket in which metal is gathered for a cannon.
class CannonResourceHolder final : public Component
{
public:
    Ref<Node> ResourceParent;
    Ref<ClipPlayer> Animation; // played when the basket is full

    void Fields(FieldVisitor& visit) override;
};

// One square of a raft, with room for one person, basket or cannon. Belongs on the node of the piece's hit box.
class RaftPiece final : public Component, public ICannonTargetable
{
public:
    // Raised when another raft's cannon ball has hit this piece, with the direction in which the ball flew.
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
    // Destroys the piece. A person on it must have been removed before.
    void Die();

    Cell Coordinates() const { return _coordinates; }
    RaftCollisionDetector& CollisionDetector() const { return *_collisionDetector; }
    bool IsOccupied() const { return _currentCharacter || _currentCannon || _isCannonConstruction; }

    ICharacterResource* CurrentCharacter() const { return _currentCharacter.Get(); }
    // Puts a person on the piece, who counts as aboard at once. `onLanded` is not called if he falls into the sea
    // before he has landed.
    void AddCharacter(ICharacterResource& character, std::function<void()> onLanded = {});
    void RemoveCharacter() { _currentCharacter = nullptr; }

    Cannon* CurrentCannon() const { return _currentCannon.Get(); }
    void AddCannon();
    // Throws the cannon into the sea. False if the piece has none, or one that is falling already.
    bool DestroyCannon(Vector3 direction);

    bool IsCannonConstruction() const { return _isCannonConstruction; }
    // Adds metal to the basket. The ninth piece of metal makes a cannon. If that cannon is lost, each further piece of
    // metal makes a new one.
    void AddMetal(IResource& metal, std::function<void()> onCannonConstructed);
    // Destroys the basket with its metal. The metal still counts towards the next cannon on this piece.
    void DestroyCannonConstruction();

private:
    void PlaceInBasket(IResource& metal);
    void CompleteCannon(std::function<void()> onCannonConstructed);

    Template<CannonResourceHolder> _basketPrefab;
    Ref<Node> _metalPoint;     // the place of the first piece of metal in the basket
    float _metalOffset = 0.2f; // from there to the next
    Template<Cannon> _cannonPrefab;
    Ref<RaftCollisionDetector> _collisionDetector;
    Ref<Node> _slotPoint; // where a person stands
    Template<Node> _destructionEffect;
    Template<Node> _resourceLandEffect;
    Ref<Renderer> _model;
    Ref<Renderer> _lashings; // get the crew's colour
    Color _enemyTint = Color::White;
    Template<Node> _enemyFlag; // only on the raft's middle piece

    Ref<IRaft> _raft;
    Cell _coordinates{0, 0};
    Ref<ICharacterResource> _currentCharacter;
    Ref<Cannon> _currentCannon;
    Ref<CannonResourceHolder> _basket;
    bool _isCannonConstruction = false;
    int _metalCount = 0; // all metal that was ever put on this piece
    bool _hasBeenTargeted = false;
};
}
