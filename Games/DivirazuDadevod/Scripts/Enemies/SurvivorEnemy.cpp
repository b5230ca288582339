/*
 * Drives a monster from its setup until its body is gone, and handles the crystal that it may
 * leave. `Setup` registers it with the engine and starts `MainLoop`, which rests, climbs or walks
 * in short strides. The tasks share the `_dead` flag and test it after their waits, so setting it
 * is enough to end the movement. Death comes through `TakeDamage` or `GetRunOver`; both take the
 * monster off the engine's list and end in `FallOver`, but only the first goes on to drop a
 * crystal and destroy the body.
 */
#include "Games/DivirazuDadevod/Scripts/Enemies/SurvivorEnemy.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Games/DivirazuDadevod/Scripts/Character/Climbing.h"
#include "Games/DivirazuDadevod/Scripts/Run/Layers.h"
#include "Games/DivirazuDadevod/Scripts/Run/SurvivorEngine.h"

#include <algorithm>

namespace Corvalenta::DivirazuDadevod
{
namespace
{
constexpr double RestSeconds = 0.5;   // for which a monster stands still beside the character
constexpr double StrideSeconds = 0.1; // after so many seconds a monster looks again where the character is
constexpr float ChestHeight = 1;      // at which a monster looks for something to climb
constexpr float ClimbSpeed = 2;
constexpr double FallDelay = 0.1;
// Counted from the fall, so the color changes 0.3 seconds after a deadly shot, but 0.2 seconds
// after being run over.
constexpr double DeadColorDelay = 0.2;
constexpr double ShrinkSeconds = 1;
constexpr double DropSeconds = 0.4;
const Color FuriousColor{0.85f, 0.08f, 0.12f};
// How far below the feet the blast begins. The center of the body is at its feet, so a blast from where the shot really
// hits would only press it into the ground.
constexpr float BlastDepth = 0.3f;

// Both functions hold the renderer by reference, so it must exist for as long as the tween runs.
ValueTween<Color> TintTo(Renderer& renderer, Color color, double seconds)
{
    return TweenValue<Color>(
        renderer, [&renderer] { return renderer.GetTint(); },
        [&renderer](const Color& tint) { renderer.SetTint(tint); }, color, seconds);
}
}

COMPONENT(SurvivorEnemy, Component, _health, _damage, _speed, _moveAnimationSpeed, _climbAnimationSpeed,
          _attackDistance, _recoilSpeed, _animator, _rigidbody, _weaponAnimationName, _deadColor, _bleedEffect,
          Optional(_deathEffect), _bodyClearDelay, _pickupValue)

void SurvivorEnemy::Strengthen(float health, float speed, float damage)
{
    _health *= health;
    _speed *= speed;
    // The walking animation gets the same factor as the speed, so that the steps still match the
    // distance covered.
    _moveAnimationSpeed *= speed;
    _damage *= damage;
    for (Renderer* renderer : GetNode().GetAllBelow<Renderer>(Search::Active))
    {
        // A `speed` of 1 keeps the tint, 2 mixes in half of the red and 4 three quarters. The
        // factor must not be 0.
        renderer->SetTint(Lerp(renderer->GetTint(), FuriousColor, 1 - 1 / speed));
    }
}

void SurvivorEnemy::Setup(SurvivorEngine& engine)
{
    _engine = engine;
    engine.AddEnemy(*this);
    // `FlashWhite` and `SetDeadColor` work from this list. It takes the tints as they are now,
    // including the red from `Strengthen`, which is why that has to come first.
    for (Renderer* renderer : GetNode().GetAllBelow<Renderer>(Search::Active))
    {
        if (renderer->IsSolid())
        {
            _originalColors.emplace_back(renderer, renderer->GetTint());
        }
    }
    HoldWeapon(true);
    _animator->SetNumber("Climb Speed", _climbAnimationSpeed);
    _animator->SetNumber("Move Speed", _moveAnimationSpeed);
    MainLoop().Forget();
}

Task<> SurvivorEnemy::MainLoop()
{
    Node& node = GetNode();
    while (!_dead)
    {
        const Vector3 way = _engine->PlayerTransform().Position() - node.Position();
        // The distance includes height, so a monster right below a character on a roof is not near
        // enough to rest and goes on looking for a ledge.
        if (glm::length(way) <= _attackDistance)
        {
            _animator->SetFlag("moving", false);
            co_await Delay(RestSeconds);
            continue;
        }
        node.SetRotation(FromEuler(0, Yaw(way), 0));
        // Monsters climb the truck too, or its roof would be a refuge. While the character drives, nobody is up there.
        const QueryFilter& obstacles = _engine->IsInCar().Get() ? OnlyScenery : SceneryAndCar;
        if (const auto ledge = FindLedge(node, ChestHeight, obstacles))
        {
            co_await Climb(*ledge);
        }
        // The monster may have died during the climb, and a plain `true` would make its body walk
        // again.
        _animator->SetFlag("moving", !_dead);
        // Adds up frame times until a stride is over: about six frames at 60 per second. The
        // tolerance keeps a rounding error in the sum from costing an extra frame. The direction
        // stays the same for the whole stride.
        for (double walked = 0; walked < StrideSeconds - Clock::Tolerance && !_dead;)
        {
            // A container that it has appeared in would press it under the ground, and its crystal with it.
            const Vector3 step = node.Position() + node.Forward() * _speed * DeltaTime();
            node.SetPosition(WithY(step, std::max(step.y, 0.0f)));
            walked += DeltaTime();
            co_await NextFrame();
        }
    }
}

// Works in two stages: the body rises frame by frame until `ClimbTowards` returns false, then a
// tween carries it onto the ledge. Death ends the first stage and skips the second, and the weapon
// comes back only if the monster is still alive.
Task<> SurvivorEnemy::Climb(Vector3 targetPoint)
{
    HoldWeapon(false);
    _animator->SetFlag("Climbing", true);
    while (!_dead && ClimbTowards(targetPoint, *_rigidbody, ClimbSpeed))
    {
        co_await NextFrame();
    }
    _animator->SetFlag("Climbing", false);
    if (!_dead)
    {
        _animator->SetTrigger("Jump");
        co_await MoveTo(*this, targetPoint, MountSeconds).Eased(Ease::Linear);
    }
    if (!_dead)
    {
        // The edge has pushed the monster back while it moved over it, and the large ones would slide off again.
        _rigidbody->SetVelocity(Vector3(0));
        HoldWeapon(true);
    }
}

void SurvivorEnemy::HoldWeapon(bool isHeld)
{
    if (!_weaponAnimationName.empty())
    {
        _animator->SetFlag(_weaponAnimationName, isHeld);
    }
}

void SurvivorEnemy::OnContactBegin(const Contact& contact)
{
    if (auto* player = contact.Other.Get<SurvivorPlayerController>())
    {
        // Flattened, so that the monster bounces back along the ground and isn't thrown up or
        // pressed down.
        const Vector3 away = Normalized(WithY(GetNode().Position() - player->GetNode().Position(), 0));
        _rigidbody->SetVelocity(away * _recoilSpeed);
        LogInfo("Player hit");
        player->TakeDamage(_damage);
    }
}

void SurvivorEnemy::TakeDamage(float damage, const Blast& blast)
{
    if (_dead)
    {
        return;
    }
    FlashWhite();
    _health -= damage;
    if (_health <= 0)
    {
        // Set before `Die` begins to wait, so that further hits during `FallDelay` return early
        // and can't count the kill or drop a crystal twice.
        _dead = true;
        _engine->RemoveEnemy(*this);
        Die(blast).Forget();
    }
}

bool SurvivorEnemy::GetRunOver(const Blast& blast)
{
    // Tests and sets the flag in one step, so a monster that was shot just before is neither
    // counted nor thrown again.
    if (std::exchange(_dead, true))
    {
        return false;
    }
    _engine->RemoveEnemy(*this);
    FallOver(blast);
    _bleedEffect->SetActive(true);
    _engine->KeepRunOverBody(GetNode());
    return true;
}

Task<> SurvivorEnemy::Die(Blast blast)
{
    co_await Delay(FallDelay);
    FallOver(blast);
    DropPickup();
    if (_deathEffect)
    {
        _deathEffect.Instantiate(nullptr, {GetNode().Position()});
    }
    co_await Delay(_bodyClearDelay);
    co_await ScaleTo(*this, 0, ShrinkSeconds).Eased(Ease::InQuad);
    Destroy(GetNode());
}

void SurvivorEnemy::FallOver(const Blast& blast)
{
    // While `SurvivorLayers` is enabled, this layer touches only scenery, so bodies block neither
    // the character nor shots nor other monsters.
    GetNode().SetLayer(Layer::Dead);
    LogInfo("Current layer: {}", GetNode().Layer());
    Sequence(*this).InsertCall(DeadColorDelay, [this] { SetDeadColor(); });
    HoldWeapon(false);
    _animator->SetFlag("moving", false);
    _animator->SetFlag("Incapacitated", true);
    _animator->SetTrigger("Take Damage");

    // Rotation has to be released before the explosion, or the blast could push the body but not
    // topple it. `settings` is a copy, so it must be written back.
    BodySettings settings = _rigidbody->Settings();
    settings.FrozenRotation.fill(false);
    _rigidbody->SetSettings(settings);
    _rigidbody->AddExplosion(blast.Force, WithY(blast.Point, GetNode().Position().y - BlastDepth), blast.Radius);
}

void SurvivorEnemy::DropPickup()
{
    const Vector3 place = GetNode().Position();
    DivirazuDadevodPickup& pickup = _engine->CreatePickup(place);
    pickup.Value = _pickupValue;
    // The crystal hops to a random spot nearby, at the same height and within the yard. Its
    // trigger is switched on only when the hop is done.
    JumpTo(pickup, _engine->ClampToYard(place + WithY(GetRandom().InSphere(), 0)), 1, DropSeconds)
        .Eased(Ease::Linear)
        .OnDone([&pickup] { pickup.ReadyForPickup(); });
}

void SurvivorEnemy::FlashWhite()
{
    for (const auto& [renderer, color] : _originalColors)
    {
        // Finishes a flash that is still running, so that quick hits don't fight over the tint.
        // The way back leads to the recorded color, not the current one, which might be half
        // white.
        CompleteTweens(*renderer);
        Sequence(*renderer).Append(TintTo(*renderer, Color::White, 0.01)).Append(TintTo(*renderer, color, 0.2));
    }
}

void SurvivorEnemy::SetDeadColor()
{
    for (const auto& [renderer, color] : _originalColors)
    {
        // Stops the flash where it is. If it ran on, it would bring the original color back over
        // the dead one.
        KillTweens(*renderer);
        TintTo(*renderer, _deadColor, 0.02);
        renderer->SetOutline(renderer->Outline(), _deadColor);
    }
}

COMPONENT(DivirazuDadevodPickup, Component, Value, _triggerCollider, _collider, _rigidbody)

void DivirazuDadevodPickup::Pickup()
{
    // Without its trigger, the crystal can't be collected a second time while it is being moved.
    _triggerCollider->SetEnabled(false);
    _collider->SetEnabled(false);
    _rigidbody->SetKinematic(true);
}
}
