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

// Moments of a race for which there are sounds and effects.
enum class SliderMoment
{
    Hop,
    EnterChute,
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

// A racer. This node itself stays in the start area. The racer's place along the track is that of `_follower`, and
// while the racer slides, the visible character is a child of the follower. Slider.cpp contains the set-up, speed and
// contacts, SliderRace.cpp the race from the start to the pool.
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
        TimeSpan Duration;   // including pauses and advertisements
        double FlyRatio = 0; // share of the duration that the racer spent in the air
    };

    // Decides where the racer wants to be. Offsets are in units to the right of the center line, rotations are headings
    // in degrees.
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

    // Implemented by the object that runs the race.
    class ICallbacks
    {
    public:
        struct Landing
        {
            Vector3 Point;
            Color FogColor; // tints the racer while he is under water
        };

        virtual void OnStartedSliding(Slider& slider) = 0;
        // `gliderDuration` has the seconds that the glider has left.
        virtual void OnStartedFlying(Slider& slider, const ReadOnlyProperty<float>& gliderDuration) = 0;
        virtual Landing OnSliderStartedFinalJump(Slider& slider) = 0;
        virtual void OnSliderApproachFinalJump(Slider& slider) = 0;
        // The next two are called for the player's racer only.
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
    // Does nothing if the model has no node "Prop Slot".
    Task<> SetupHat(Asset<Application::IAvatarExtensionConfig> hatConfig, CancellationToken ct);
    void JumpToTrack();

    // ---- The race. `navigator` outlives it ----
    Task<RaceEnd> RaceUntilEnd(INavigator& navigator, CancellationToken ct);
    // Moves a sliding racer aside to where `navigator` wants him. Called in the fixed steps that tell of swipes, so
    // that he is drawn on the way between two steps. He would jerk if he were only moved in frames, which may hold no
    // step or several.
    void MoveAsideInStep(const INavigator& navigator);
    void SetRank(int rank) { _currentRank.Set(rank); }
    // Moves the racer without touching anything on the way.
    void TeleportToRaceProgress(double newProgress);

    bool IsPlayer() const { return _isPlayer; }
    const std::string& DisplayName() const { return _displayName; }
    const ReadOnlyProperty<int>& CurrentRank() const { return _currentRank; }
    const ReadOnlyProperty<int>& KillCount() const { return _killCount; }
    // Share of the track at the last frame in which the racer was sliding. 1 as soon as he has reached the goal.
    const ReadOnlyProperty<double>& RaceProgress() const { return _raceProgress; }
    double CurrentRaceProgress() const { return _raceProgress; }
    // The current share of the track, also during a flight, except in its first half second.
    double GetCachedFollowerPercent() const;
    // Speed of the visible character in units per second. Measured for the player only.
    const ReadOnlyProperty<float>& Speed() const { return _speed; }
    // The free lane at the obstacles that the racer has neared last, as its distance to the right of the center line.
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

    // ---- What happens to the racer ----

    // Speeds the racer up for 3.3 seconds times `durationMultiplier`: at once by 45 % times `speedMultiplier`, and
    // gradually by the same share again. Only vibrates while another change of speed has more than `durationMultiplier`
    // seconds left.
    void SpeedUp(float durationMultiplier, float speedMultiplier);
    // Like `SpeedUp`, but also replaces another change of speed.
    void ForceSpeedUp(float durationMultiplier, float speedMultiplier);
    void BumpForward() { SpeedUp(0.1f, 1); }
    void SlowDown();
    void ResetSpeedModifier();
    void JumpPad();
    void CollideWith(Slider& other);
    // Throws the racer off the chute: to the right if `xRelativePos` is positive, otherwise to the left.
    void DieFromBlow(float xRelativePos) { _killForceDirection = xRelativePos; }
    void DieOnSurface(Vector3 normalDirection, Vector3 position) { _killSurface = {normalDirection, position}; }
    // Ends the flight, because the racer has fallen into the sea.
    void Fail();
    // Called in the goal's area. A flight that gets there ends with the final jump, without a landing.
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
    Ref<Legacy::CharacterVisuals> _cv; // the visible figure, which joins `_character` when it hops onto the track
    Ref<UnderwaterTint> _underwaterTint;
    Template<Node> _splashEffect;
    Ref<SplineFollower> _follower;
    Ref<SplineProjector> _splineProjector;
    float _jumpDelay = 0;           // seconds before the racer hops onto the track
    float _rotationMultiplier = 20; // degrees of roll for each unit of distance from the center line
    Asset<QuarterPipe> _quarterPipe;
    Ref<ParticleEmitter> _slideParticles;
    Template<Node> _bumpEffect;
    // The two curves of a `Flight`.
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
    float _speedDuration = std::numeric_limits<float>::max(); // seconds for which `_speedModifier` still applies
    std::optional<float> _jumpHeight; // height above the chute after a jump pad; empty while not jumping
    TweenSlot _uprightTween;

    ReadOnlyProperty<float> _gliderMaxDuration{0.0f};
    Property<float> _currentGliderDuration; // seconds left; continues below 0
    std::optional<Flight> _flight;
    Ref<ClipPlayer> _glider;

    std::optional<float> _killForceDirection;
    std::optional<Surface> _killSurface;
    bool _isMarkedAsReadyForFinalJump = false;
    bool _hasFailed = false;
};
}
