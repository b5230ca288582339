#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Body.h"
#include "Engine/Splines/SplineFollower.h"
#include "Engine/Splines/SplineProjector.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/ZiruvAridi/Scripts/Configs/SlideConfigs.h"
#include "Games/ZiruvAridi/Scripts/Racers/Slider.h"
#include "Games/ZiruvAridi/Scripts/Racers/SliderParts.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::ZiruvAridi
{
namespace
{
// A landing racer is placed at least this far inside the edge. Otherwise the next flight would start at once.
constexpr float LipMargin = 0.1f;
constexpr float TakeOffHeight = 5;     // above the chute, after a jump pad
constexpr double ShortestFlight = 0.5; // seconds before a racer can land
// The distance from the center line is multiplied by this, so that landing is easier than the chute's real width
// allows.
constexpr float LandingWidthFactor = 0.7f;
constexpr float LandingHeight = 1; // the greatest distance above or below the chute's surface
constexpr float SeaLevel = -8.9f;
// Ends a flight that for some reason has not touched the sea.
constexpr float LowestFlight = -20;

// The distance of a point to the right of the center line. Can be larger than half the width of the chute.
float GetUncappedXOffset(Vector3 characterPosition, const SplineSample& sample)
{
    return glm::dot(characterPosition - sample.Position, sample.Rotation * Axis::Right);
}
}

Task<Slider::RaceEnd> Slider::RaceUntilEnd(INavigator& navigator, CancellationToken ct)
{
    const auto now = [] { return GetClock().UtcNow(); };
    const DateTime startTime = now();
    TimeSpan flyDuration;
    _killCount.Set(0);
    _hasFailed = false;
    _killForceDirection.reset();
    _killSurface.reset();
    _defaultSpeed = navigator.TargetSlidingSpeed();

    bool hasReachedGoal = false;
    while (true)
    {
        if (const SlideEndReason end = co_await Slide(navigator, ct); end != SlideEndReason::EnteredFlight)
        {
            hasReachedGoal = end == SlideEndReason::ReachedGoal;
            break;
        }
        const DateTime flyStartTime = now();
        const FlyEndReason end = co_await Fly(navigator, ct);
        flyDuration += now() - flyStartTime;
        if (end != FlyEndReason::EnteredSlide)
        {
            hasReachedGoal = end == FlyEndReason::ReachedGoal;
            break;
        }
        SpeedUp(0.3f, 0.5f); // half as strong as a pad, for a second
        _happened.Raise(SliderMoment::Land);
    }

    if (hasReachedGoal)
    {
        _raceProgress.Set(1);
        _follower->SetShare(1);
        co_await FinalJump(ct);
    }
    else
    {
        ShowCrash();
    }
    const TimeSpan duration = now() - startTime;
    co_return RaceEnd{hasReachedGoal ? RaceEndReason::ReachedGoal : RaceEndReason::Crashed, duration,
                      duration > TimeSpan{} ? flyDuration / duration : 0};
}

// ---- Sliding ----

Task<Slider::SlideEndReason> Slider::Slide(INavigator& navigator, CancellationToken ct)
{
    EnterSlide(navigator);
    std::optional<SlideEndReason> end;
    while (!(end = SlideOn(navigator)))
    {
        co_await NextFrame();
    }
    _isSliding = false;
    _uprightTween.Kill();
    _slideParticles->Stop();
    co_return *end;
}

void Slider::EnterSlide(INavigator& navigator)
{
    const Pose arrival = _character->WorldPose();
    _follower->SetShare(_splineProjector->Share());
    _character->SetParent(&_follower->GetNode());
    _isSliding = true;
    _raceProgress.Set(GetCachedFollowerPercent());

    const SplineSample sample = SampleAtFollower();
    const float widest = std::max(_quarterPipe->Lip(sample.Size) - LipMargin, 0.0f);
    navigator.ResetSlideXOffset(std::clamp(GetUncappedXOffset(arrival.Position, sample), -widest, widest));
    const float x = navigator.GetTargetSlideXOffset();
    _uprightTween = LocalRotateTo(*_character, Vector3{0}, 0.1);
    _character->SetLocalPosition({x, _quarterPipe->Height(x, sample.Size), 0});
    _cv->AnimSlide();
    if (_callbacks)
    {
        _callbacks->OnStartedSliding(*this);
    }
    _slideParticles->Play();
}

std::optional<Slider::SlideEndReason> Slider::SlideOn(const INavigator& navigator)
{
    _defaultSpeed = navigator.TargetSlidingSpeed();
    // The speed modifier counts twice, because `OnUpdate` also changes the follower's speed towards the modified one.
    _follower->Move(_follower->Speed() * _speedModifier * DeltaTime());
    _raceProgress.Set(GetCachedFollowerPercent());
    if (CurrentRaceProgress() >= 1)
    {
        return SlideEndReason::ReachedGoal;
    }
    return _killForceDirection ? SlideEndReason::Killed : EvaluateSliderYOffsetAndRotation(navigator);
}

void Slider::MoveAsideInStep(const INavigator& navigator)
{
    if (_isSliding)
    {
        EvaluateSliderYOffsetAndRotation(navigator);
    }
}

std::optional<Slider::SlideEndReason> Slider::EvaluateSliderYOffsetAndRotation(const INavigator& navigator)
{
    const float size = SampleAtFollower().Size;
    const float lip = _quarterPipe->Lip(size);
    const float wanted = navigator.GetTargetSlideXOffset();
    const float x = navigator.IsAllowedToFly() ? wanted : std::clamp(wanted, -lip, lip);
    if (_rotationMultiplier > 0)
    {
        _character->SetRotation(WithEulerZ(_character->Rotation(), x * _rotationMultiplier));
    }
    const float jumpHeight = _jumpHeight.value_or(0);
    _character->SetLocalPosition({x, _quarterPipe->Height(x, size) + jumpHeight, _character->LocalPosition().z});
    if (navigator.IsAllowedToFly() && (std::abs(x) > lip || jumpHeight > TakeOffHeight))
    {
        return SlideEndReason::EnteredFlight;
    }
    return std::nullopt;
}

SplineSample Slider::SampleAtFollower() const
{
    const Spline* const spline = _follower->GetSpline();
    return spline ? spline->Evaluate(_follower->Share()) : SplineSample{};
}

// ---- Flying ----

Flight::Way Flight::Step(float seconds, float gliderDuration)
{
    constexpr float freeFallStartSpeed = 3;                   // units per second
    constexpr float freeFallAccelerationRate = 11;            // units per second, in each second
    constexpr float freeFallGlideDecelerationDuration = 3.5f; // seconds until the racer falls straight down

    const auto time = static_cast<float>(_flyTime);
    if (_gliderActive && time > gliderDuration)
    {
        _gliderActive = false;
        _freeFallSpeed = freeFallStartSpeed;
    }
    if (!_gliderActive)
    {
        _freeFallGlideFactor = std::max(_freeFallGlideFactor - seconds / freeFallGlideDecelerationDuration, 0.0f);
        _freeFallSpeed += freeFallAccelerationRate * seconds;
    }
    _flyTime += seconds;
    return {.Forward = _forwardSpeedUnitsPerSecond * _speedMultiplier->Evaluate(time) * _freeFallGlideFactor * seconds,
            .Down = (_fallSpeed->Evaluate(time) + _freeFallSpeed) * seconds};
}

Task<Slider::FlyEndReason> Slider::Fly(INavigator& navigator, CancellationToken ct)
{
    TakeOff(navigator);
    // Moves only within the fixed steps, so that the picture is interpolated between them.
    co_await NextFixedStep();
    std::optional<FlyEndReason> end;
    while (!end)
    {
        FlyOn(navigator);
        if (_flight->Time() > ShortestFlight)
        {
            end = EvaluateCharacterFlyPosition();
        }
        co_await NextFixedStep();
        if (_hasFailed || _killSurface || _killForceDirection || _character->Position().y < LowestFlight)
        {
            end = FlyEndReason::Crashed;
        }
    }
    EndFlight();
    co_return *end;
}

void Slider::TakeOff(INavigator& navigator)
{
    ResetSpeedModifier();
    const float heading = ToEuler(_character->Rotation()).y;
    navigator.ResetFlightRotation(heading);
    _flight.emplace(_flySpeedMultiplierOverTime, _flyFallSpeedOverTime, _follower->Speed());
    // Set before the callback, because the timer on the screen uses the value at that moment as its full length.
    _currentGliderDuration.Set(_gliderMaxDuration);
    if (_callbacks)
    {
        _callbacks->OnStartedFlying(*this, _currentGliderDuration);
    }
    _character->SetParent(&GetNode());
    _character->SetRotation(AngleAxis(heading, Axis::Up));
    _characterRigidbody->SetKinematic(false);
    _cv->AnimFly();
    _flyParticles->Play();
    _glider = _gliderPrefab.Instantiate(_cv->CharacterSlot());
    _glider->Play("Glider Appear");
    _happened.Raise(SliderMoment::TakeOff);
}

void Slider::FlyOn(const INavigator& navigator)
{
    const bool hadGlider = _flight->IsGliderActive();
    const Flight::Way way = _flight->Step(DeltaTime(), _gliderMaxDuration);
    _currentGliderDuration.Set(_currentGliderDuration - DeltaTime());
    if (hadGlider && !_flight->IsGliderActive())
    {
        _glider->Play("Glider Disappear");
        _cv->FreeFallStart();
        _happened.Raise(SliderMoment::LoseGlider);
    }
    _character->SetWorldPose({_character->Position() + _character->Forward() * way.Forward - Axis::Up * way.Down,
                              AngleAxis(navigator.GetTargetFlightRotation(), Axis::Up)});
}

std::optional<Slider::FlyEndReason> Slider::EvaluateCharacterFlyPosition()
{
    const Vector3 position = _character->Position();
    const SplineSample sample = _splineProjector->Sample();
    _follower->SetShare(sample.Share);
    if (_isMarkedAsReadyForFinalJump)
    {
        return FlyEndReason::ReachedGoal;
    }
    const float x = GetUncappedXOffset(position, sample) * LandingWidthFactor;
    const float surface = sample.Position.y + _quarterPipe->Height(x, sample.Size);
    // If the racer is behind the start, the nearest sample is the start itself, however far away that is.
    const bool isAlongside =
        std::abs(glm::dot(position - sample.Position, sample.Rotation * Axis::Forward)) < sample.Size;
    if (isAlongside && std::abs(x) < _quarterPipe->Lip(sample.Size) && std::abs(position.y - surface) < LandingHeight)
    {
        return FlyEndReason::EnteredSlide;
    }
    return std::nullopt;
}

void Slider::EndFlight()
{
    _characterRigidbody->SetKinematic(true);
    _flyParticles->Stop();
    if (_flight->IsGliderActive())
    {
        _glider->Play("Glider Disappear");
    }
    Start(*_glider,
          [&node = _glider->GetNode()](CancellationToken ct) -> Task<>
          {
              co_await Delay(2, TimeBase::Unscaled);
              Destroy(node);
          });
    _flight.reset();
}

// ---- The end ----

void Slider::ShowCrash()
{
    if (_killForceDirection)
    {
        AnimateKillFromForce(*_killForceDirection).Forget();
    }
    else if (_killSurface)
    {
        _characterRigidbody->Teleport({_killSurface->Position + _killSurface->Normal,
                                       FromTo(_character->Up(), _killSurface->Normal) * _character->Rotation()});
        _cv->AnimDieAgainstSurface();
        _happened.Raise(SliderMoment::HitSurface);
    }
    else
    {
        // The last step of a free fall can end far below the water's surface.
        const Vector3 place = _character->Position();
        _characterRigidbody->Teleport({WithY(place, std::max(place.y, SeaLevel)), _character->Rotation()});
        _cv->AnimSwim();
        _happened.Raise(SliderMoment::FallIntoSea);
    }
}

Task<> Slider::AnimateKillFromForce(float killForceDirection)
{
    _bumpEffect.Instantiate(nullptr, {_character->Position() + _character->Forward() * 5.0f});
    _cv->AnimSlideTakeDamage();
    const Vector3 side = killForceDirection > 0 ? Axis::Right : -Axis::Right;
    const Vector3 target = _character->LocalPosition() + side * 10.0f + Axis::Forward * 20.0f;
    co_await LocalJumpTo(*_character, target, /*height=*/1.5f, /*seconds=*/1.5);
    // After the jump the character would hang in the air beside the chute, so it falls.
    _cv->FreeFallStart();
    co_await MoveYTo(*_character, LowestFlight, 3).Eased(Ease::InQuad);
}

Task<> Slider::FinalJump(CancellationToken ct)
{
    _flyParticles->Play();
    _cv->ParticleZiruvAridi().GetNode().SetActive(true);
    _cv->AnimFly();
    _cv->RemoveRighHandItem();
    _happened.Raise(SliderMoment::FinalJump);
    if (_callbacks)
    {
        const ICallbacks::Landing landing = _callbacks->OnSliderStartedFinalJump(*this);
        _underwaterTint->Begin(landing.FogColor);
        co_await WhenAll(RotateAndSplash(ct), JumpAndLand(WithY(landing.Point, 0), ct));
    }
}

Task<> Slider::RotateAndSplash(CancellationToken ct)
{
    co_await RotateTo(*_character, {-10, 0, 0}, 0.8);
    co_await RotateTo(*_character, {80, 0, 0}, 1);
    // Two splashes at once look like a larger one.
    _splashEffect.Instantiate(nullptr, {_character->Position()});
    _splashEffect.Instantiate(nullptr, {_character->Position()});
    _happened.Raise(SliderMoment::Dive);
}

Task<> Slider::JumpAndLand(Vector3 landingPosition, CancellationToken ct)
{
    constexpr float diveDepth = 6;
    constexpr double seconds = 2; // for the jump, and for the dive
    co_await JumpTo(*_character, landingPosition, /*height=*/12, seconds);
    _flyParticles->Stop();
    _cv->ParticleZiruvAridi().Stop();
    _cv->ParticleBubbles().GetNode().SetActive(true);
    _cv->AnimSwim();

    _uprightTween = RotateTo(*_character, Vector3{0}, 1.6);
    co_await JumpTo(*_character, landingPosition + Axis::Forward * 4.0f, -diveDepth, seconds);
    _cv->ParticleBubbles().Stop();
    _cv->ParticleSwim().GetNode().SetActive(true);
    _cv->ParticleSwim().Emit(3);
}
}
