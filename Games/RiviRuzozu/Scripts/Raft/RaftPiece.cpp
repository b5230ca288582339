/*
 * Runs one piece of a raft: it carries a character or a cannon, gathers metal for a cannon, and
 * reports projectiles that hit it. A separate detector reports resources, swimmers and the current
 * home island. Metal goes into a basket until there is enough; then a timed sequence lets the new
 * cannon shoot and removes the basket. `Setup` must come first, because hits, characters and
 * cannons use the raft it stores.
 */
#include "Games/RiviRuzozu/Scripts/Raft/RaftPiece.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Core/Log.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Random/Random.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Games/RiviRuzozu/Scripts/Cannon/Cannon.h"
#include "Games/RiviRuzozu/Scripts/Cannon/Projectile.h"
#include "Games/RiviRuzozu/Scripts/Level/IHomeIsland.h"
#include "Games/RiviRuzozu/Scripts/Resource/IResource.h"
#include "Games/RiviRuzozu/Scripts/Sea.h"
#include "Shared/Scripts/Motions/Squash.h"

namespace Corvalenta::RiviRuzozu
{
namespace
{
constexpr int MetalPerCannon = 9;
constexpr int MetalPerRow = 3;
constexpr double MetalPlacingSeconds = 0.6;
constexpr double FullBasketSeconds = 0.5;
}

REGISTER(RaftCollisionDetector)

void RaftCollisionDetector::OnTriggerEnter(Collider& other)
{
    if (auto* const resource = other.Get<IResource>())
    {
        ResourceDetected.Raise(resource);
    }
    // The first island stays current while others are entered. Leaving one of those changes
    // nothing, as `OnTriggerExit` compares the islands.
    if (auto* const island = other.Get<IHomeIsland>(); island && !_currentHomeIsland.Get())
    {
        _currentHomeIsland.Set(island);
    }
}

void RaftCollisionDetector::OnTriggerStay(Collider& other)
{
    auto* const resource = other.Get<IResource>();
    if (resource && resource->GetResourceType() == ResourceType::Character)
    {
        // Raised on each stay call, so subscribers must cope with repeats for the same swimmer.
        SwimmerAlongside.Raise(resource);
    }
}

void RaftCollisionDetector::OnTriggerExit(Collider& other)
{
    if (const auto* const island = other.Get<IHomeIsland>(); island && _currentHomeIsland.Get() == island)
    {
        _currentHomeIsland.Set(nullptr);
    }
}

COMPONENT(CannonResourceHolder, Component, ResourceParent, Animation)

COMPONENT(RaftPiece, Component, _basketPrefab, _metalPoint, _metalOffset, _cannonPrefab, _collisionDetector, _slotPoint,
          _destructionEffect, _resourceLandEffect, _model, _lashings, _enemyTint, _enemyFlag)

void RaftPiece::OnTriggerEnter(Collider& other)
{
    auto* const projectile = other.Get<Projectile>();
    // Ignores shots from its own raft and shots that are already exploding. The direction is read
    // before `Explode`, while the projectile is still in flight.
    if (projectile && !projectile->IsExploding() && !projectile->IsFromRaft(_raft))
    {
        const Vector3 direction = projectile->Direction();
        projectile->Explode();
        ProjectileCollision.Raise(this, direction);
    }
}

void RaftPiece::Setup(IRaft& raft, Cell coordinates)
{
    _raft = raft;
    _coordinates = coordinates;
    GetNode().SetLocalPosition(FromSea(coordinates));

    _lashings->SetTint(raft.CharacterMaterial().Tint);
    _model->SetTint(raft.IsPlayerRaft() ? Color::White : _enemyTint);
    if (!raft.IsPlayerRaft() && coordinates == Cell{0, 0})
    {
        _enemyFlag.Instantiate(_model->GetNode());
    }
}

void RaftPiece::PlayCreateEffect()
{
    PunchScale(*_model, {0.3f, -0.3f, 0.3f}, 0.5, 2, 0.5f);
}

void RaftPiece::Die()
{
    // Has no parent, so that the effect is not destroyed together with this node.
    _destructionEffect.Instantiate(nullptr, {Position()});
    Destroy(GetNode());
}

void RaftPiece::AddCharacter(ICharacterResource& character, std::function<void()> onLanded)
{
    // Set before the jump starts, so the piece has its character even while that is in the air.
    _currentCharacter = character;
    Node& body = character.Pickup(*_slotPoint);

    Sequence landing(*this);
    landing.Append(LocalJumpTo(body, Vector3{0}, 2, 0.5)).Join(RotateTo(body, Vector3{0}, 0.5));
    landing.AppendCall(
        [this, character = Ref{character}, onLanded = std::move(onLanded)]
        {
            _resourceLandEffect.Instantiate(*_slotPoint, {_slotPoint->Position()});
            character->SetCharacterMaterial(_raft->CharacterMaterial());
            // `onLanded` may be empty, unlike `onCannonConstructed` in `CompleteCannon`, which is
            // called untested.
            if (onLanded)
            {
                onLanded();
            }
        });
    character.SetMotion(landing);
}

void RaftPiece::AddCannon()
{
    // Give the cannon the world's rotation instead of the piece's, so that its meter always faces the camera.
    _currentCannon = _cannonPrefab.Instantiate(GetNode(), {Position()});
    _currentCannon->Setup(_raft);
}

bool RaftPiece::DestroyCannon(Vector3 direction)
{
    if (!_currentCannon || _currentCannon->IsDying())
    {
        return false;
    }
    // Clears the field before `Die`, so that the piece has no cannon from this moment on, even if
    // the old one takes time to vanish.
    std::exchange(_currentCannon, nullptr)->Die(direction);
    return true;
}

void RaftPiece::AddMetal(IResource& metal, std::function<void()> onCannonConstructed)
{
    if (metal.GetResourceType() != ResourceType::Metal)
    {
        LogWarning("Resource is not metal");
        return;
    }

    _isCannonConstruction = true;
    if (!_basket)
    {
        _basket = _basketPrefab.Instantiate(GetNode());
    }
    // Placed before the count goes up, so at a count of 0 the metal gets the first slot. Counting
    // from there, the ninth metal completes the cannon.
    PlaceInBasket(metal);
    if (++_metalCount >= MetalPerCannon)
    {
        CompleteCannon(std::move(onCannonConstructed));
    }
}

void RaftPiece::DestroyCannonConstruction()
{
    _isCannonConstruction = false;
    if (const Ref<CannonResourceHolder> basket = std::exchange(_basket, nullptr))
    {
        Destroy(basket->GetNode());
    }
}

void RaftPiece::PlaceInBasket(IResource& metal)
{
    Node& scrap = metal.Pickup(*_basket->ResourceParent);
    // Fills rows of three: at a count of 4, the slot is 4 % 3 = 1 along x and -(4 / 3) = -1 along
    // z.
    const Vector3 slot{_metalCount % MetalPerRow, 0, -(_metalCount / MetalPerRow)};
    const auto yaw = static_cast<float>(GetRandom().Int(-5, 5));

    Sequence placing(scrap);
    // The turn takes 0.6 seconds, longer than the jump and the scaling with 0.5, so the squash
    // begins after `MetalPlacingSeconds`.
    placing.Append(LocalJumpTo(scrap, _metalPoint->LocalPosition() + _metalOffset * slot, 2, 0.5))
        .Join(ScaleTo(scrap, 0.7f, 0.5))
        .Join(RotateTo(scrap, {0, yaw, 0}, MetalPlacingSeconds))
        .Append(Shared::Squash(scrap));
    metal.SetMotion(placing);
}

void RaftPiece::CompleteCannon(std::function<void()> onCannonConstructed)
{
    _isCannonConstruction = false;
    // Forget the basket now: if the cannon is lost before it can fire, the next metal needs a new basket.
    const Ref<CannonResourceHolder> basket = std::exchange(_basket, nullptr);
    basket->Animation->Play();

    AddCannon();
    _currentCannon->DisableShooting(true);
    // Waits until the last metal has landed and been squashed, then leaves the full basket for
    // another half second. The sum relies on the timing in `PlaceInBasket`, so change both
    // together.
    const double seconds =
        _currentCannon->JumpOutOfBasket(MetalPlacingSeconds + Shared::SquashSeconds + FullBasketSeconds);
    Sequence(*this).AppendInterval(seconds).AppendCall(
        [cannon = _currentCannon, basket, onCannonConstructed = std::move(onCannonConstructed)]
        {
            // The cannon may have been destroyed during the wait. The basket still has to go then,
            // and the callback still runs.
            if (cannon)
            {
                cannon->DisableShooting(false);
            }
            Destroy(basket->GetNode());
            onCannonConstructed();
        });
}
}
