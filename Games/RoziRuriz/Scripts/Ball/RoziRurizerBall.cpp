#include "Games/RoziRuriz/Scripts/Ball/RoziRurizerBall.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizCharacter.h"
#include "Games/RoziRuriz/Scripts/Level/RoziRurizLevel.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::RoziRuriz
{
namespace
{
constexpr double ShrinkSeconds = 0.5;
constexpr float RadiusPerSize = 0.3f;
// Balls can grow without limit. Between these sizes a ball becomes more and more transparent, because it would hide the
// field.
constexpr float LargestOpaqueSize = 5;
constexpr float FaintestSize = 12;
constexpr float LeastOpacity = 0.45f;
constexpr float ShareBeforePlayer = 0.35f; // of these sizes, for a ball that lies between the player and the viewer
constexpr float FadeSeconds = 0.4f;
constexpr float LargestSpraySize = 4; // the sprays grow with the ball, but only up to this size
constexpr Color GiantOutlineColor{1, 0.82f, 0.12f};
constexpr Color GiantColor{0.45f, 0.9f, 1};
}

COMPONENT(RoziRurizerBall, Component, _growSpeed, _meltSpeed, _boostedGrowSpeed, _sizeImpactMultiplier, _minLaunchSize,
          _launchedRollSpeed, _ballLifetimeAfterLaunch, _modelParent, _model, _rigidbody, _breakEffect,
          _snowEraseParticles, _trailParticles, _standingPoint, _meltParticles, _rivalsOutline)

void RoziRurizerBall::Setup(RoziRurizCharacter& owner, Node& field)
{
    _owner = owner;
    _field = field;
    _lastPlace = GetNode().Position();
    Renderer& snow = *_model->Get<Renderer>();
    if (owner.IsNPC())
    {
        snow.SetOutline(snow.Outline() * 2, _rivalsOutline);
    }
    _outline = snow.Outline();
    ScaleTo(*_model, 1, 0.15).From(0.2f);
}

RoziRurizCharacter* RoziRurizerBall::Owner() const
{
    return _owner.Get();
}

void RoziRurizerBall::OnUpdate()
{
    const Vector3 place = GetNode().Position();
    const float way = glm::length(WithY(place - std::exchange(_lastPlace, place), 0));
    _model->SetLocalRotation(
        glm::normalize(AngleAxis(glm::degrees(way / (RadiusPerSize * _size)), Axis::Right) * _model->LocalRotation()));

    UpdateOpacity();
    _snowEraseParticles->GetNode().SetPosition(WithY(_model->Position(), 0));
    // The ball leaves no track over the sea or on a walkway.
    if (place.y < -0.1f)
    {
        _snowEraseParticles->Stop();
    }
    else if (!_snowEraseParticles->IsPlaying())
    {
        _snowEraseParticles->Play();
    }
}

void RoziRurizerBall::Grow(float growAmount, bool boosted)
{
    SetSize(_size + (boosted ? _boostedGrowSpeed : _growSpeed) * growAmount);
}

void RoziRurizerBall::Melt(float meltAmount)
{
    SetSize(_size - _meltSpeed * meltAmount);
}

void RoziRurizerBall::SetSize(float size)
{
    _size = size;
    _modelParent->SetLocalScale(size);
    for (const Ref<ParticleEmitter>& spray : {_snowEraseParticles, _trailParticles, _meltParticles})
    {
        spray->GetNode().SetLocalScale(LargestSpraySize / std::max(size, LargestSpraySize));
    }
}

void RoziRurizerBall::UpdateOpacity()
{
    const Camera* camera = Camera::Main();
    const bool isInPlayersHands = _owner && !_owner->IsNPC() && _owner->MyBall() == this;
    // 1 for a ball between the player and the viewer, 0 for one beside the player or beyond him.
    const float hiding =
        isInPlayersHands && camera
            ? std::max(0.0f, -glm::dot(GetNode().Forward(), Normalized(WithY(camera->GetNode().Forward(), 0))))
            : 0;
    const float share = Lerp(1, ShareBeforePlayer, hiding);
    const bool hidesDanger =
        isInPlayersHands && _field->Get<RoziRurizLevel>()->IsUnsafeNear(Middle(), RadiusPerSize * _size * 2 + 1);
    const float wanted = hidesDanger ? 1 : InverseLerp(LargestOpaqueSize * share, FaintestSize * share, _size);
    _faintness = MoveTowards(_faintness, wanted, DeltaTime() / FadeSeconds);
    Renderer& snow = *_model->Get<Renderer>();
    const bool isPlayersGiant = IsGiant() && _owner && !_owner->IsNPC();
    snow.SetTint((isPlayersGiant ? GiantColor : Color::White).WithAlpha(Lerp(1, LeastOpacity, _faintness)));
    // A transparent ball has no outline, because that is a solid shape behind the model.
    const float outline = _faintness > 0 ? 0 : _outline;
    isPlayersGiant ? snow.SetOutline(outline * 2, GiantOutlineColor) : snow.SetOutline(outline);
}

void RoziRurizerBall::EmitMeltParticles(bool emit)
{
    emit ? _meltParticles->Play() : _meltParticles->Stop();
}

bool RoziRurizerBall::Launch()
{
    GetNode().SetParent(_field.Get());
    if (_size < _minLaunchSize)
    {
        // Otherwise the fighter would climb it when walking on, and get over a bank.
        GetNode().GetBelow<RoziRurizerBallCollider>(Search::All)->Get<Collider>()->SetEnabled(false);
        ScaleTo(*this, 0, ShrinkSeconds).OnDone([this] { Destroy(GetNode()); });
        return false;
    }
    _rigidbody->SetKinematic(false);
    Roll().Forget();
    return true;
}

Task<> RoziRurizerBall::Roll()
{
    for (float time = 0; time < _ballLifetimeAfterLaunch; time += DeltaTime())
    {
        _rigidbody->SetVelocity(WithY(GetNode().Forward() * _launchedRollSpeed, _rigidbody->Velocity().y));
        co_await NextFrame();
    }
    co_await ScaleTo(*this, 0, ShrinkSeconds).Eased(Ease::Linear);
    DisableParticles();
    Destroy(GetNode());
}

void RoziRurizerBall::DisableParticles()
{
    _trailParticles->Stop();
    _snowEraseParticles->LetGo();
    if (_snowEraseParticles)
    {
        _snowEraseParticles->GetNode().SetParent(_field.Get());
    }
}

void RoziRurizerBall::Break()
{
    if (_dead || (_owner && _owner->OnRoad()))
    {
        return;
    }
    _dead = true;
    if (_owner && _owner->MyBall() == this)
    {
        _owner->LostBall();
    }
    ParticleEmitter& powder = _breakEffect.Instantiate(_field.Get(), {_model->Position(), FromEuler(0, 0, 0)});
    powder.GetNode().SetLocalScale(std::clamp(_size * 0.5f, 1.0f, 4.0f));
    powder.Play();
    DisableParticles();
    Destroy(GetNode());
}

COMPONENT(RoziRurizerBallCollider, Component, MyBall)

void RoziRurizerBallCollider::OnCreated()
{
    // `OnContactBegin` is called only on the node of the body, which is a parent of this one.
    Get<Collider>()->Contacts().Begin.Subscribe(this, &RoziRurizerBallCollider::Meet);
}

void RoziRurizerBallCollider::Meet(const Contact& contact)
{
    const auto* other = contact.Other.Get<RoziRurizerBallCollider>();
    if (!other)
    {
        return;
    }
    // A broken ball gets no more contacts, so the first call decides for both balls.
    RoziRurizerBall& own = *MyBall;
    RoziRurizerBall& theirs = *other->MyBall;
    if (theirs.Size() <= own.Size())
    {
        theirs.Break();
    }
    if (own.Size() <= theirs.Size())
    {
        own.Break();
    }
}
}
