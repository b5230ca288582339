#include "Games/ZiruvAridi/Scripts/Racers/Slider.h"

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionConfig.h"
#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Content/AssetKey.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Body.h"
#include "Engine/Splines/SplineFollower.h"
#include "Engine/Splines/SplineProjector.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/ZiruvAridi/Scripts/Configs/SlideConfigs.h"
#include "Games/ZiruvAridi/Scripts/Racers/SliderParts.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"

#include <cmath>

namespace Corvalenta::ZiruvAridi
{
namespace
{
constexpr float Tolerance = 0.0001f;
constexpr float SpeedUpSeconds = 3.3f;
// Shares of the racer's speed.
constexpr float SpeedUpGain = 0.45f;
constexpr float SpeedLeftByObstacle = 0.4f;
// Racers whose shares of the track differ by less than this are side by side.
constexpr double SideBySideMargin = 0.0004f;
// The player's jump is high enough to start a flight, the rivals' is not.
constexpr float PlayersJumpHeight = 6;
constexpr float RivalsJumpHeight = 3;
}

COMPONENT(Slider, Component, _isPlayer, _gliderPrefab, _character, _characterRigidbody, _cv, _underwaterTint,
          _splashEffect, _follower, _splineProjector, _jumpDelay, _rotationMultiplier, _quarterPipe, _slideParticles,
          _bumpEffect, _flySpeedMultiplierOverTime, _flyFallSpeedOverTime, _flyParticles)

// ---- Before the race ----

void Slider::Setup(Spline* spline, ReadOnlyProperty<float> gliderDuration)
{
    _gliderMaxDuration = std::move(gliderDuration);
    _follower->SetFollowing(false);
    _follower->SetSpline(spline);
    _splineProjector->SetSpline(spline);
    // Without teleporting, the body would collide with everything between the scene's original start area and the one
    // of this track.
    TeleportToRaceProgress(_splineProjector->Share());
}

void Slider::SetupRandomVisuals()
{
    _cv->SetRandomCharacter(0, 0); // any of them
    _cv->SetRandomProp();
}

Task<> Slider::SetupHat(Asset<Application::IAvatarExtensionConfig> hatConfig, CancellationToken ct)
{
    const Asset<Node> hat = co_await hatConfig->Prefab().Load();
    if (Node* const slot = GetNode().FindBelow("Prop Slot"); hat && slot)
    {
        hat.KeepFor(Template<Node>(hat).Instantiate(*slot));
    }
}

void Slider::JumpToTrack()
{
    TeleportToRaceProgress(_splineProjector->Share());
    _raceProgress.Set(GetCachedFollowerPercent());
    _splineProjector->GetNode().SetParent(_character.Get());
    _splineProjector->GetNode().SetLocalPosition(Vector3{0});
    HopOntoTrack().Forget();
}

Task<> Slider::HopOntoTrack()
{
    co_await Delay(_jumpDelay);
    Node& visuals = _cv->GetNode();
    const Pose place = _follower->GetNode().WorldPose();
    visuals.SetParent(_character.Get());
    _cv->AnimJump();
    _happened.Raise(SliderMoment::Hop);
    // Only the horizontal direction counts, because the character would turn upside down when it gets close to `place`.
    visuals.SetRotation(LookRotation(WithY(place.Position - visuals.Position(), 0)));
    JumpTo(visuals, place.Position, /*height=*/1.5f, /*seconds=*/0.8)
        .OnDone([&visuals, place] { RotateTo(visuals, ToEuler(place.Rotation), 1); });

    co_await Delay(0.5);
    _cv->AnimSlide();
    _splashEffect.Instantiate(nullptr, {place.Position});
    _happened.Raise(SliderMoment::EnterChute);
    co_await PunchScale(visuals, {0.2f, -0.4f, 0.2f}, 0.3, /*vibration=*/1, /*elasticity=*/0.2f);
    visuals.SetLocalScale(1);
}

void Slider::TeleportToRaceProgress(double newProgress)
{
    _follower->SetShare(static_cast<float>(newProgress));
    _characterRigidbody->Teleport(_character->WorldPose());
}

double Slider::GetCachedFollowerPercent() const
{
    return _follower->Share();
}

// ---- Speed ----

void Slider::OnUpdate()
{
    const float seconds = DeltaTime();
    MeasureSpeed(seconds);
    _speedDuration -= seconds;
    if (const float target = _defaultSpeed * _speedModifier; std::abs(target - _follower->Speed()) > Tolerance)
    {
        _follower->SetSpeed(Lerp(_follower->Speed(), target, seconds));
    }
    if (_speedDuration < 0)
    {
        ResetSpeedModifier();
        if (_isSliding)
        {
            _cv->AnimSlide();
        }
    }
}

void Slider::MeasureSpeed(float seconds)
{
    // No time passes during an advertisement.
    if (_isPlayer && seconds > 0)
    {
        const Vector3 position = _cv->GetNode().ShownPosition();
        _speed.Set(glm::distance(position, _lastPosition.value_or(position)) / seconds);
        _lastPosition = position;
    }
}

bool Slider::IsSpeedDefault() const
{
    return std::abs(1 - _speedModifier) < Tolerance;
}

void Slider::SpeedUp(float durationMultiplier, float speedMultiplier)
{
    if (IsSpeedDefault() || _speedDuration <= durationMultiplier)
    {
        ForceSpeedUp(durationMultiplier, speedMultiplier);
    }
    else
    {
        Vibrate(HapticStrength::Light);
    }
}

void Slider::ForceSpeedUp(float durationMultiplier, float speedMultiplier)
{
    Vibrate(HapticStrength::Light);
    _cv->ShowBoostParticle();
    _speedDuration = durationMultiplier * SpeedUpSeconds;
    _speedModifier = 1 + SpeedUpGain * speedMultiplier;
    // Short boosts come from bumps and landings, which have their own moments.
    if (durationMultiplier >= 1)
    {
        _happened.Raise(SliderMoment::SpeedUp);
    }
}

void Slider::SlowDown()
{
    Vibrate(HapticStrength::Heavy);
    _cv->AnimSlideTakeDamage();
    _follower->SetSpeed(_follower->Speed() * SpeedLeftByObstacle);
    _happened.Raise(SliderMoment::Obstacle);
}

void Slider::ResetSpeedModifier()
{
    _speedModifier = 1;
    _speedDuration = std::numeric_limits<float>::max();
}

// ---- Contacts ----

void Slider::JumpPad()
{
    if (!_jumpHeight)
    {
        RideJumpPad().Forget();
    }
    Vibrate(HapticStrength::Light);
}

Task<> Slider::RideJumpPad()
{
    constexpr double secondsPerWay = 1; // up, and down again
    const auto heightTo = [this](float height)
    {
        return TweenValue<float>(
            *this, [this] { return *_jumpHeight; }, [this](float now) { _jumpHeight = now; }, height, secondsPerWay);
    };
    _jumpHeight = 0;
    _happened.Raise(SliderMoment::JumpPad);
    co_await heightTo(_isPlayer ? PlayersJumpHeight : RivalsJumpHeight).Eased(Ease::OutQuad);
    co_await heightTo(0).Eased(Ease::InQuad);
    _jumpHeight.reset();
}

void Slider::CollideWith(Slider& other)
{
    const bool isBehind = GetCachedFollowerPercent() < other.GetCachedFollowerPercent() - SideBySideMargin;
    const bool isAhead = GetCachedFollowerPercent() >= other.GetCachedFollowerPercent() + SideBySideMargin;
    if (_isPlayer && _isSliding)
    {
        Vibrate(HapticStrength::Medium);
        if (!other._killForceDirection && (isBehind || isAhead))
        {
            (isBehind ? other : *this).BumpForward();
            _happened.Raise(SliderMoment::Bump);
        }
        else if (!other._killForceDirection)
        {
            other.DieFromBlow(other._character->LocalPosition().x - _character->LocalPosition().x);
            _killCount.Set(_killCount + 1);
            _happened.Raise(SliderMoment::KnockOut);
        }
    }
    // Rivals bump each other only here. A rival whom the player has bumped above is not sped up again.
    if (!other._isPlayer && isBehind)
    {
        other.BumpForward();
    }
}

void Slider::Fail()
{
    _hasFailed = true;
    Vibrate(HapticStrength::Heavy);
}

void Slider::ApproachFinalJump()
{
    if (_callbacks)
    {
        _callbacks->OnSliderApproachFinalJump(*this);
    }
}

void Slider::StarCollected()
{
    _happened.Raise(SliderMoment::Star);
    if (_callbacks)
    {
        _callbacks->StarCollected();
    }
}

void Slider::SetRecommendedXPositionFromSlideObjectsAhead(float recommendedXPosition)
{
    // Also notifies if the value is the same as for the last group of obstacles, because the racer has left that lane
    // since.
    _recommendedXPositionFromSlideObjectsAhead.SetAndNotify(recommendedXPosition);
}

void Slider::Vibrate(HapticStrength strength) const
{
    if (_isPlayer && _callbacks)
    {
        _callbacks->PlayHapticsFeedback(strength);
    }
}
}
