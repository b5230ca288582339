/*
 * Small components that each control their own node: one removes it after a delay, others hide,
 * turn or bob it. The removal runs as a task begun in OnStart, while turning and bobbing follow
 * the clock on each update.
 */
#include "Legacy/Scripts/Scenes/SmallBehaviours.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Random/Random.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"

#include <cmath>

namespace Corvalenta::Legacy
{
COMPONENT(DestroyAfterSeconds, Component, _seconds, _disableLoopingInParticles, _tweenOutTime)
REGISTER(DisableOnStart)
COMPONENT(Rotate, Component, _rotateSpeed)
COMPONENT(WaterBob, Component, _height, _period)

void DestroyAfterSeconds::OnStart()
{
    if (_disableLoopingInParticles)
    {
        for (ParticleEmitter* emitter : GetNode().GetAllBelow<ParticleEmitter>(Search::All))
        {
            emitter->SetLooping(false);
        }
    }
    Expire().Forget();
}

Task<> DestroyAfterSeconds::Expire()
{
    co_await Delay(_seconds);
    // The shrinking comes on top of the delay: 2 seconds and a tween of 0.5 destroy the node after
    // 2.5.
    if (_tweenOutTime > 0)
    {
        co_await ScaleTo(*this, 0, _tweenOutTime);
    }
    Destroy(GetNode());
}

void Rotate::OnUpdate()
{
    const auto seconds = static_cast<float>(GetClock().Delta());
    // Multiplying on the right turns about the node's own axes. At 90 degrees per second, a frame
    // of 0.02 seconds adds 1.8 degrees.
    GetNode().SetLocalRotation(GetNode().LocalRotation() * FromEuler(_rotateSpeed * seconds));
}

void WaterBob::OnCreated()
{
    _initialPosition = GetNode().LocalPosition();
    _offset = GetRandom().Float(-1, 1);
}

void WaterBob::OnUpdate()
{
    const double time = GetClock().Now();
    // A _period of 1 gives a full swing in about 6.28 seconds, 2 in about 3.14.
    const auto swing = static_cast<float>(std::sin((time + _offset) * _period));
    GetNode().SetLocalPosition(_initialPosition - Axis::Up * (_height * swing));
}
}
