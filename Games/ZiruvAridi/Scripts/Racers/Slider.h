#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Math/Color.h"
#include "Engine/Platform/HapticStrength.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Splines/SplineCurve.h"
#include "Engine/Time/TimeSpan.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/ZiruvAridi/Scripts/Racers/Flight.h"

#include <limits>
#include <optional>
#include <string>

namespace Corvalenta
{
class Body;
class ClipPlayer;
class ParticleEmitter;
class Spline;
class SplineFollower;
class SplineProjector;
}

namespace Corvalenta::Application
{
class IAvatarExtensionConfig;
}

namespace Corvalenta::Legacy
{
class CharacterVisuals;
}

namespace Corvalenta::ZiruvAridi
{
class QuarterPipe;
class UnderwaterTint;

// What a racer goes through, for sounds and effects.
enum class SliderMoment
{
    Hop,
    EnterChute,
    Slide,
    SpeedUp,
    Bump,
    KnockOut,
    Obstacle,
    JumpPad,
    Star,
    TakeOff,
    LoseGlider,
    Land,
    FinalJump,
    Dive,
    FallIntoSea,
    HitSurface,
};

// A racer. His own node stays in the start area: the follower keeps his place along the track, and his character is
// its child while he slides. Slider.cpp has his set-up, speed and contacts, SliderRace.cpp the way from start to pool.
class Slider final : public Component
{
public:
    enum class RaceEndReason
    {
        ReachedGoal,
        Crashed,
    };

    struct RaceEnd
    {
        RaceEndReason Reason = RaceEndReason::Crashed;
        TimeSpan Duration; // pauses and advertisements included
        double FlyRatio = 0;
    };

    // Decides where he wants to be. Offsets are units to the right of the center line, rotations degrees of heading.
    class INavigator
    {
    public:
        virtual void ResetSlideXOffset(float initialValue) = 0;
        virtual float GetTargetSlideXOffset() const = 0;
        virtual void ResetFlightRotation(float initialValue) = 0;
        virtual float GetTargetFlightRotation() const = 0;
        virtual bool IsAllowedToFly() const = 0;
        virtual float TargetSlidingSpeed() const = 0;

    protected:
        ~INavigator() = default;
    };

    // Whoever runs the race.
    class ICallbacks
    {
    public:
        struct Landing
        {
            Vector3 Point;
            Color FogColor;
        };

        virtual void OnStartedSliding(Slider& slider) = 0;
        virtual void OnStartedFlying(Slider& slider, const ReadOnlyProperty<float>& gliderDuration) = 0;
        virtual Landing OnSliderStartedFinalJump(Slider& slider) = 0;
        virtual void OnSliderApproachFinalJump(Slider& slider) = 0;
        // These come from the player's racer only.
        virtual void PlayHapticsFeedback(HapticStrength strength) = 0;
        virtual void StarCollected() = 0;

    protected:
        ~ICallbacks() = default;
    };

    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // ---- Before the race ----
    void Setup(Spline* spline, ReadOnlyProperty<float> gliderDuration);
    void SetupCallbacks(ICallbacks* callbacks) { _callbacks = callbacks; }
    void SetupRandomVisuals();
    void SetDisplayName(std::string displayName) { _displayName = std::move(displayName); }
    // Does nothing for a model without a "Prop Slot".
    Task<> SetupHat(Asset<Application::IAvatarExtensionConfig> hatConfig, CancellationToken ct);
    void JumpToTrack();

    // ---- The race. `navigator` outlives it ----
    Task<RaceEnd> RaceUntilEnd(INavigator& navigator, CancellationToken ct);
    void SetRank(int rank) { _currentRank.Set(rank); }
    // He meets nothing on the way.
    void TeleportToRaceProgress(double newProgress);

    bool IsPlayer() const { return _isPlayer; }
    const std::string& DisplayName() const { return _displayName; }
    const ReadOnlyProperty<int>& CurrentRank() const { return _currentRank; }
    const ReadOnlyProperty<int>& KillCount() const { return _killCount; }
    // The share of the track, as of his last frame of sliding.
    const ReadOnlyProperty<double>& RaceProgress() const { return _raceProgress; }
    double CurrentRaceProgress() const { return _raceProgress; }
    // The same as it is now, also in flight.
    double GetCachedFollowerPercent() const;
    // As it is seen, in units per second; measured for the player only.
    const ReadOnlyProperty<float>& Speed() const { return _speed; }
    const ReadOnlyProperty<float>& RecommendedXPositionFromSlideObjectsAhead() const
    {
        return _recommendedXPositionFromSlideObjectsAhead;
    }
    Node& Character() const { return *_character; }
    Vector3 CharacterWorldPosition() const { return _character->Position(); }
    bool IsSliding() const { return _isSliding; }
    bool IsSpeedDefault() const;
    const std::optional<Flight>& CurrentFlight() const { return _flight; }
    const Event<SliderMoment>& Happened() const { return _happened; }

    // ---- What befalls him ----
    // For 3.3 s times the first, by 45 % times the second. Refused while another change has more seconds left than the
    // first says.
    void SpeedUp(float durationMultiplier, float speedMultiplier);
    // The same, but never refused.
    void ForceSpeedUp(float durationMultiplier, float speedMultiplier);
    void BumpForward() { SpeedUp(0.1f, 1); }
    void SlowDown();
    void ResetSpeedModifier();
    void JumpPad();
    void CollideWith(Slider& other);
    // He is thrown to the right if `xRelativePos` is above 0, else to the left.
    void DieFromBlow(float xRelativePos) { _killForceDirection = xRelativePos; }
    void DieOnSurface(Vector3 normalDirection, Vector3 position) { _killSurface = {normalDirection, position}; }
    void Fail();
    void MarkAsReadyForFinalJump() { _isMarkedAsReadyForFinalJump = true; }
    void ApproachFinalJump();
    void StarCollected();
    void SetRecommendedXPositionFromSlideObjectsAhead(float recommendedXPosition);

private:
    enum class SlideEndReason
    {
        ReachedGoal,
        EnteredFlight,
        Killed,
    };
    enum class FlyEndReason
    {
        ReachedGoal,
        EnteredSlide,
        Crashed,
    };

    struct Surface
    {
        Vector3 Normal;
        Vector3 Position;
    };

    void MeasureSpeed(float seconds);
    void Vibrate(HapticStrength strength) const;
    Task<> HopOntoTrack();
    Task<> RideJumpPad();

    Task<SlideEndReason> Slide(INavigator& navigator, CancellationToken ct);
    void EnterSlide(INavigator& navigator);
    std::optional<SlideEndReason> SlideOn(const INavigator& navigator);
    std::optional<SlideEndReason> EvaluateSliderYOffsetAndRotation(const INavigator& navigator);
    SplineSample SampleAtFollower() const;

    Task<FlyEndReason> Fly(INavigator& navigator, CancellationToken ct);
    void TakeOff(INavigator& navigator);
    void FlyOn(const INavigator& navigator);
    std::optional<FlyEndReason> EvaluateCharacterFlyPosition();
    void EndFlight();

    void ShowCrash();
    Task<> AnimateKillFromForce(float killForceDirection);
    Task<> FinalJump(CancellationToken ct);
    Task<> RotateAndSplash(CancellationToken ct);
    Task<> JumpAndLand(Vector3 landingPosition, CancellationToken ct);

    bool _isPlayer = false;
    Template<ClipPlayer> _gliderPrefab;
    Ref<Node> _character;
    Ref<Body> _characterRigidbody;
    Ref<Legacy::CharacterVisuals> _cv;
    Ref<UnderwaterTint> _underwaterTint;
    Template<Node> _splashEffect;
    Ref<SplineFollower> _follower;
    Ref<SplineProjector> _splineProjector;
    float _jumpDelay = 0;
    float _rotationMultiplier = 20; // degrees of roll for each unit beside the center line
    Asset<QuarterPipe> _quarterPipe;
    Ref<ParticleEmitter> _slideParticles;
    Template<Node> _bumpEffect;
    Curve _flySpeedMultiplierOverTime;
    Curve _flyFallSpeedOverTime;
    Ref<ParticleEmitter> _flyParticles;

    Ref<ICallbacks> _callbacks;
    Event<SliderMoment> _happened;
    std::string _displayName;
    Property<int> _currentRank;
    Property<int> _killCount;
    Property<double> _raceProgress;
    Property<float> _recommendedXPositionFromSlideObjectsAhead;
    Property<float> _speed;
    std::optional<Vector3> _lastPosition;

    bool _isSliding = false;
    float _defaultSpeed = 0;
    float _speedModifier = 1;
    float _speedDuration = std::numeric_limits<float>::max(); // seconds that the modifier has left
    std::optional<float> _jumpHeight;                         // above the pipe, while a jump pad's hop lasts
    TweenSlot _uprightTween;

    ReadOnlyProperty<float> _gliderMaxDuration{0.0f};
    Property<float> _currentGliderDuration; // goes on below 0
    std::optional<Flight> _flight;
    Ref<ClipPlayer> _glider;

    std::optional<float> _killForceDirection;
    std::optional<Surface> _killSurface;
    bool _isMarkedAsReadyForFinalJump = false;
    bool _hasFailed = false;
};
}
