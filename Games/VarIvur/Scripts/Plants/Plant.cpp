/*
 * Lets plants sway by physics: noise pushes a body about, a spring pulls it back over the root,
 * and the model is tilted towards the place where the body is shown. Forces belong to the fixed
 * step, the tilt to the late update of each frame. When the player bumps into a plant, its solid
 * collider is switched off for a while, and `Bumped` tells the stem to play its effects. A
 * separate component changes which layers the plants collide with.
 */
#include "Games/VarIvur/Scripts/Plants/Plant.h"

#include "Engine/Audio/AudioSource.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Noise.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/IsolatedLayer.h"
#include "Engine/Random/Random.h"
#include "Engine/Time/Clock.h"

#include <cmath>

namespace Corvalenta::VarIvur
{
namespace
{
constexpr float WeakestWind = 5;
constexpr float StrongestWind = 10;
constexpr float LeastWindOffset = 1;
constexpr float GreatestWindOffset = 5;
constexpr double WindRate = 0.1;   // how far the wind moves through the noise in a second
constexpr double RippleRate = 2.4; // radians per second

bool IsPlayer(const Collider& collider)
{
    return collider.GetNode().Tag() == "Player";
}
}

COMPONENT(Plant, Component, _delay)
COMPONENT(PlantStem, Component, _body, _model, _spring, _height, _flutter, _rustle, _petals)
COMPONENT(PlantLayer, Component, _plantLayer, _playerLayer)

void Plant::OnCreated()
{
    _loadTime = GetClock().Now(TimeBase::Fixed);
}

void Plant::OnStart()
{
    for (Collider* const collider : GetNode().GetAll<Collider>())
    {
        if (!collider->IsTrigger())
        {
            // If there are several solid colliders, the last one found is used.
            _collider = collider;
        }
    }
    _rb = Get<Body>();
    _windForce = GetRandom().Float(WeakestWind, StrongestWind);
    _windOffset = GetRandom().Float(LeastWindOffset, GreatestWindOffset);
}

void Plant::OnUpdate()
{
    // Both conditions must hold. A player who leaves the trigger after 0.3 seconds still finds the
    // plant open until the default delay of 1 second is over, and one who stays for 5 seconds
    // keeps it open for all of them.
    _collider->SetEnabled(_timer > _delay && !_hit);
    _timer += DeltaTime();
}

void Plant::OnFixedUpdate()
{
    // Ten seconds after loading, a plant with an offset of 3 reads the noise at 10 * 0.1 + 3 = 4.
    const float place = static_cast<float>((GetClock().Now(TimeBase::Fixed) - _loadTime) * WindRate) + _windOffset;
    // The noise lies between 0 and 1, and is shifted so that the wind blows to and fro.
    _rb->AddForce(Vector3(Noise(place, place) - 0.5f, 0, Noise(2 * place, 2 * place) - 0.5f) * _windForce);
}

void Plant::OnContactBegin(const Contact& contact)
{
    if (IsPlayer(contact.Other))
    {
        // The collider is not switched off here but in the next `OnUpdate`, which reads this flag.
        _hit = true;
        _timer = 0;
        Bumped.Raise();
    }
}

void Plant::OnTriggerExit(Collider& other)
{
    if (IsPlayer(other))
    {
        // The timer is left alone, so the delay counts from the bump and not from the moment of
        // leaving.
        _hit = false;
    }
}

void PlantStem::OnStart()
{
    _body->Get<Plant>()->Bumped.Subscribe(this, &PlantStem::Rustle);
}

void PlantStem::Rustle()
{
    _rustle->Play();
    _petals->Play();
}

void PlantStem::OnFixedUpdate()
{
    // The height is removed, so the spring pulls only sideways. With the default of 12, a body 0.1
    // units away from the root is pulled back with a force of 1.2.
    _body->AddForce(WithY(GetNode().Position() - _body->GetNode().Position(), 0) * _spring);
}

void PlantStem::OnLateUpdate()
{
    const Vector3 root = GetNode().Position();
    // Depends on the position, so that the movement runs across neighbouring plants as a wave.
    const auto ripple = static_cast<float>(std::sin(GetClock().Now() * RippleRate - root.x - root.z / 2));
    // The height is replaced by a fixed one, so only the sideways offset decides the tilt. With
    // the default of 0.6, a body 0.6 units to the side tilts the model by 45 degrees, before the
    // ripple is added.
    const Vector3 lean = WithY(_body->GetNode().ShownPosition() - root, _height) + Axis::Right * (ripple * _flutter);
    _model->SetRotation(FromTo(Axis::Up, lean) * GetNode().Rotation());
}

void PlantLayer::SetTouchesAll(bool touchesAll) const
{
    SetLayerIsolated(_plantLayer, _playerLayer, !touchesAll);
}
}
