/*
 * Takes the player and the computer's racers down a spline chute and into the pool. `ReadyRace`
 * makes every subscribed racer jump onto its spline follower, and a start event for each kind of
 * racer then sets the followers moving. From then on the player is updated each frame in one of
 * two modes. Riding probes for the surface below and turns into flight when there is none, and
 * flying probes for the chute and hands the projected share back to the follower on landing. Both
 * kinds of racer leave their follower at the end and finish with the shared `Dive`.
 */
#include "Legacy/Scripts/Slide/Racers.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Core/Log.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/TypeTable.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Random/Random.h"
#include "Engine/Splines/SplineFollower.h"
#include "Engine/Splines/SplineProjector.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/Window/Screen.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Input/Pointer.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Scenes/ChangeScene.h"
#include "Legacy/Scripts/Slide/GameManager.h"

#include <algorithm>
#include <functional>

namespace Corvalenta::Legacy::Slide
{
COMPONENT(SlidePlayerController, Component, _dragTarget, _follower, _splineProjector, _flyCamera, _slideParticles,
          _flyParticles, _startScreenPoint, _againHint, _speed, _rotationMultiplier, _flySpeed, _fallSpeed,
          _flyRotateSpeed, _layerMask)
COMPONENT(SlideNPC, Component, _cv, _follower, _lane, _splineProjector, _minSpeed, _maxSpeed)
REGISTER(EndCollider)

namespace
{
constexpr float SecondsBeforeSteering = 0.5f; // after the start and after each landing
constexpr float SecondsBeforeLanding = 1;     // after the racer has left the chute
constexpr float LongestSideStep = 0.4f;
constexpr double LongestGlide = 5; // seconds, after which a flying player hardly ever lands on the chute any more

GameManager& Game()
{
    return *GameManager::Instance();
}

// Moves the follower ahead by `share` from where it is, not to `share`. The sum is capped at the
// end of the spline: 0.05 + 0.92 gives 0.97, but 0.2 + 0.92 gives 1.
void Advance(SplineFollower& follower, float share)
{
    follower.SetShare(std::min(follower.Share() + share, 1.0f));
}

// Lets the racer jump onto its follower, and returns that jump. `splashesAt` is the node where the water splashes
// shortly before the racer lands.
Tween JumpOnto(Node& racer, CharacterVisuals& cv, Node& follower, float height, Node& splashesAt,
               std::function<void()> onSliding)
{
    cv.AnimJump();
    racer.SetRotation(LookRotation(follower.Position() - racer.Position()));
    // The turn takes 0.5 seconds and the jump 0.8, so the slide animation, `onSliding` and the
    // splash come about 0.3 seconds before the landing. The callbacks hold references, so the
    // racer, its visuals and both nodes must outlive these tweens.
    LookAt(racer, follower.Position(), 0.5)
        .OnDone(
            [&racer, &cv, &splashesAt, onSliding = std::move(onSliding)]
            {
                cv.AnimSlide();
                onSliding();
                Game().Splash(splashesAt.Position());
                // The scale is set to 1 at the end, so nothing of the punch remains.
                PunchScale(racer, {0.2f, -0.4f, 0.2f}, 0.3, /*vibration=*/1, /*elasticity=*/0.2f)
                    .OnDone([&racer] { racer.SetLocalScale(1); });
            });
    // The final turn starts when the jump ends and is a tween of its own. Whoever awaits the
    // returned jump does not wait for that extra second.
    return JumpTo(racer, follower.Position(), height, 0.8)
        .OnDone([&racer, &follower] { RotateTo(racer, ToEuler(follower.Rotation()), 1); });
}

Task<> TintUnderWater(const Node& racer, const CharacterVisuals& cv, CancellationToken ct)
{
    // The water surface lies at height 0.
    co_await WaitUntil([&] { return racer.Position().y < 0; });
    for (Renderer* renderer : cv.CharacterSlot().GetAllBelow<Renderer>(Search::All))
    {
        // Multiplying keeps the differences between the character's own colours. It also means
        // that a second call would tint the same renderers once more.
        renderer->SetTint(renderer->GetTint() * Game().WaterFogColor());
    }
}

// Lets the racer jump high into the pool, turn under water, and come up to swim.
Task<> Dive(Node& racer, CharacterVisuals& cv, ParticleEmitter& spray, Vector3 landing, CancellationToken ct)
{
    constexpr float depth = 6;
    cv.AnimFly();
    // Runs beside the dive, because the racer crosses the surface in the middle of a jump that is
    // awaited below.
    TintUnderWater(racer, cv, ct).Forget();
    // This sequence is not awaited, so it plays during the jump. Its turns take 0.8 + 1 = 1.8
    // seconds, which puts the splash about 0.2 seconds before the end of the 2-second jump.
    Sequence(racer)
        .Append(RotateTo(racer, {-10, 0, 0}, 0.8))
        .Append(RotateTo(racer, {80, 0, 0}, 1))
        .AppendCall(
            [&racer]
            {
                // A dive throws up twice as much water as a jump onto the chute.
                Game().Splash(racer.Position());
                Game().Splash(racer.Position());
            });
    co_await JumpTo(racer, landing, /*height=*/12, 2);

    spray.Stop();
    cv.ParticleBubbles().GetNode().SetActive(true);
    cv.AnimSwim();
    RotateTo(racer, Vector3(0), 1.6);
    // The negative height turns the arc upside down: the racer dips by `depth` and comes back up
    // to the landing height, 4 units further along z. The levelling turn of 1.6 seconds is over
    // before this arc of 2 seconds ends.
    co_await JumpTo(racer, landing + Vector3(0, 0, 4), -depth, 2);

    cv.ParticleBubbles().Stop();
    cv.ParticleSwim().GetNode().SetActive(true);
    cv.ParticleSwim().Emit(3);
}
}

// ---- The player ----

void SlidePlayerController::OnStart()
{
    _cv = Manager::Instance()->GetCharacterVisuals();
    _cv->SetTrackingPoint(GetNode());
    _cv->ParticleBubbles().GetNode().SetActive(false);
    // Follower and projector must share one spline, because `CheckForSlide` gives the projector's
    // share to the follower.
    _follower->SetSpline(&Game().Track());
    _splineProjector->SetSpline(&Game().Track());
    _cv->RemoveRighHandItem();
    _flyParticles->GetNode().SetActive(false);
    Spray(false);
    _cv->GetAnimator().Play("Idle");
    _follower->SetSpeed(_speed);
    // The follower stands still until `Race`, so the racer can jump onto a resting target.
    _follower->SetFollowing(false);
    _cv->DustEffect().SetActive(false);
    GetNode().SetWorldPose(_startScreenPoint->WorldPose());
    Game().ReadyRace.Subscribe(this, &SlidePlayerController::JumpToTrack);
    // The player has a start event of its own; the other racers listen to `StartRace`.
    Game().PlayerStartRace.Subscribe(this, &SlidePlayerController::Race);
}

float SlidePlayerController::Share() const
{
    // In flight the follower stays where the racer left the chute, so only the projector knows how
    // far the racer has come.
    return _flying ? _splineProjector->Share() : _follower->Share();
}

void SlidePlayerController::JumpToTrack()
{
    // Nothing more to start at this point, as the spray waits for `Race`.
    const auto onSliding = [] {};
    JumpOnto(GetNode(), *_cv, _follower->GetNode(), /*height=*/0.5f, GetNode(), onSliding);
}

void SlidePlayerController::Race()
{
    _active = true;
    _follower->SetFollowing(true);
    if (Game().TestsEnd())
    {
        // Skips most of the chute, so that the end of the race is soon reached.
        Advance(*_follower, 0.92f);
    }
    Spray(true);
}

void SlidePlayerController::OnUpdate()
{
    // `_active` is false before `Race`, after the final jump and after a fall into the sea. Other
    // routines then move the racer undisturbed.
    if (_active)
    {
        _flying ? Fly() : Ride();
    }
}

void SlidePlayerController::Ride()
{
    // While `_landing` runs, `TweenPosition` writes the pose each frame, and steering would fight
    // with it. The time still counts meanwhile, so the wait for steering and the landing overlap
    // instead of adding up.
    if (_time <= SecondsBeforeSteering || _landing.IsRunning())
    {
        _time += DeltaTime();
        return;
    }
    const Pointer pointer = Pointer::Current();
    const float from = GetNode().LocalPosition().x;
    // The frame in which the finger lifts still counts, so the last bit of a drag is not lost.
    // Without a finger `way` is 0, which leaves one step that only fits the racer to the surface.
    const float way = pointer.IsHeld || pointer.WentUp ? _dragTarget->LocalPosition().x - from : 0;
    // In short steps: a racer who crosses the rim in one long frame would take off without having climbed it.
    const int steps = 1 + static_cast<int>(std::abs(way) / LongestSideStep);
    // Example: a `way` of 1.0 gives 1 + 2 = 3 steps. `rest` runs through 2/3, 1/3 and 0, so the
    // racer is tested at a third, two thirds and the whole of the way. If it takes off at the
    // first step, two thirds of the finger's movement go into steering.
    for (int left = steps - 1; left >= 0 && !_flying; --left)
    {
        const float rest = static_cast<float>(left) / static_cast<float>(steps);
        GetNode().SetLocalPosition(WithX(GetNode().LocalPosition(), from + way * (1 - rest)));
        MatchSurface();
        if (_flying)
        {
            // The rest of the finger's movement counts for the flight.
            Steer(pointer.Movement.x * rest);
        }
    }
}

void SlidePlayerController::MatchSurface()
{
    Node& node = GetNode();
    // The ray starts 5 units above the racer and is 10 long, so it finds a surface up to 5 units
    // above or below. A miss means that the racer is beyond the edge.
    const auto hit = Physics::Current().Raycast({node.Position() + Axis::Up * 5.0f, -Axis::Up}, 10, {_layerMask});
    if (!hit)
    {
        JumpOverEdge();
        return;
    }
    const Quaternion aligned = LookRotation(Normalized(ProjectOnPlane(node.Forward(), hit->Normal)), hit->Normal);
    // With a multiplier of 20, a racer 0.5 units from the middle rolls by 10 degrees. With 0 it
    // takes the roll of the surface it stands on.
    const float roll = _rotationMultiplier > 0 ? node.LocalPosition().x * _rotationMultiplier : ToEuler(aligned).z;
    // Only the roll is the racer's own; the other two angles come from the follower. The racer is
    // kept 0.1 units above the surface.
    node.SetWorldPose({hit->Point + Axis::Up * 0.1f, WithEulerZ(_follower->GetNode().Rotation(), roll)});
}

void SlidePlayerController::JumpOverEdge()
{
    _follower->SetFollowing(false);
    _flying = true;
    // The follower stays behind, so the camera has to follow the racer itself until it has landed.
    PointCameraAt(GetNode());
    // Keeps only the heading. `Fly` moves along the forward axis, so a remaining tilt would change
    // the rate of descent.
    GetNode().SetRotation(FromEuler(0, ToEuler(GetNode().Rotation()).y, 0));
    _cv->AnimFly();
    // Starts the wait before landing. Without it, `CheckForSlide` could find the chute the racer
    // has only just left and land it at once.
    _time = 0;
    GetNode().SetParent(nullptr);
    FlyOffParticles();
    _offer = StartRoutine([this](CancellationToken ct) { return OfferAnotherTry(std::move(ct)); });
}

Task<> SlidePlayerController::OfferAnotherTry(CancellationToken ct)
{
    co_await Delay(LongestGlide);
    _againHint->SetActive(true);
}

void SlidePlayerController::Spray(bool isSliding)
{
    // The sound is a component on the particles' node, which must have one.
    AudioSource& water = *_slideParticles->Get<AudioSource>();
    if (isSliding)
    {
        _slideParticles->Play();
        water.Play();
    }
    else
    {
        _slideParticles->Stop();
        water.Stop();
    }
}

void SlidePlayerController::FlyOffParticles()
{
    Spray(false);
    // The node goes off first so that it is activated anew on every flight; a landing stops the
    // emitter but leaves the node on.
    _flyParticles->GetNode().SetActive(false);
    _flyParticles->GetNode().SetActive(true);
    _flyParticles->Play();
}

void SlidePlayerController::PointCameraAt(Node& target) const
{
    _flyCamera->SetFollow(&target);
    _flyCamera->SetLookAt(&target);
}

void SlidePlayerController::Steer(float pixels)
{
    // With a swipe width of 500 pixels, a movement of 5 pixels is 1 percent, which turns the racer
    // by 10 degrees at the default speed. `DeltaTime` has no place here, as the movement is
    // already that of one frame.
    const float percent = 100 * pixels / Screen::Current().SwipeWidth();
    GetNode().SetRotation(GetNode().Rotation() * FromEuler(0, _flyRotateSpeed * percent, 0));
}

void SlidePlayerController::Fly()
{
    Steer(Pointer::Current().Movement.x);
    Node& node = GetNode();
    // At the default speeds of 15 and 5, the racer loses one unit of height for every three it
    // flies forward.
    node.SetPosition(node.Position() + (node.Forward() * _flySpeed - Axis::Up * _fallSpeed) * DeltaTime());
    // The water is tested before the chute, so a racer below the surface can no longer land.
    if (node.Position().y < 0)
    {
        FallIntoTheSea().Forget();
    }
    else if (_time > SecondsBeforeLanding)
    {
        CheckForSlide();
    }
    else
    {
        _time += DeltaTime();
    }
}

void SlidePlayerController::CheckForSlide()
{
    // The ray starts 1 unit above the racer and is 2 long: a chute 0.9 units below counts as a
    // landing, one 1.2 units below does not.
    if (!Physics::Current().Raycast({GetNode().Position() + Axis::Up, -Axis::Up}, 2, {_layerMask}))
    {
        return;
    }
    _flying = false;
    _offer.Stop();
    _againHint->SetActive(false);
    const float share = _splineProjector->Share();
    LogInfo("Moving player to {}", share);
    // The follower must be at the landing place before the routine below starts, because that
    // routine moves the racer towards it.
    _follower->SetShare(share);
    _follower->SetFollowing(true);
    _landing = StartRoutine([this](CancellationToken ct) { return TweenPosition(std::move(ct)); });
    _cv->AnimSlide();
    // The landing ends in the middle of the follower, so the drag target returns there too.
    // Otherwise the racer would be pulled to where the finger was before the flight.
    _dragTarget->SetLocalPosition(Vector3(0));
    _time = 0;
    Spray(true);
    _flyParticles->Stop();
}

Task<> SlidePlayerController::TweenPosition(CancellationToken ct)
{
    const Pose landed = GetNode().WorldPose();
    Node& follower = _follower->GetNode();
    // `share` grows by 2 per second, so this takes half a second. The start pose is fixed while
    // the follower's pose is read anew each frame, so the racer closes in on a moving target.
    for (float share = 0; share < 1; share += 2 * DeltaTime())
    {
        GetNode().SetWorldPose(
            {Lerp(landed.Position, follower.Position(), share), Slerp(landed.Rotation, follower.Rotation(), share)});
        co_await NextFrame();
    }
    // The last pose in the loop has a share below 1, so the remaining gap is closed here. Only as
    // a child of the follower is the racer carried along and steered by its local x again.
    GetNode().SetPosition(follower.Position());
    GetNode().SetParent(&follower);
    PointCameraAt(follower);
}

Task<> SlidePlayerController::FallIntoTheSea()
{
    // Ends the updates, and makes `FinalJump` do nothing during the fall.
    _active = false;
    _flyParticles->Stop();
    // The camera stops travelling but keeps looking at the racer as it sinks.
    _flyCamera->SetFollow(nullptr);
    Game().Splash(WithY(GetNode().Position(), 0));
    co_await MoveTo(*this, GetNode().Position() + GetNode().Forward() * 2.0f - Axis::Up * 3.0f, 1);
    GetNode().GetOrAdd<ChangeScene>().ResetScene();
}

void SlidePlayerController::FinalJump()
{
    // Ignores a second contact with the trigger, and one after a fall into the sea.
    if (!_active)
    {
        return;
    }
    Game().Endrace();
    FlyOffParticles();
    _active = false;
    // A landing still in progress would go on writing the pose during the dive and tie the racer
    // to its follower again.
    _landing.Stop();
    _offer.Stop();
    _againHint->SetActive(false);
    GetNode().SetParent(nullptr);
    Game().ShowEndCamera();
    StartRoutine(
        [this](CancellationToken ct)
        { return Dive(GetNode(), *_cv, *_flyParticles, Game().DrawLandingPoint(/*isPlayer=*/true), std::move(ct)); });
}

void EndCollider::OnTriggerEnter(Collider& other)
{
    // Other racers touch the trigger without effect: they jump when their follower's share reaches
    // 1.
    if (auto* player = other.Get<SlidePlayerController>())
    {
        player->FinalJump();
    }
}

// ---- The others ----

void SlideNPC::OnStart()
{
    _follower->SetSpline(&Game().Track());
    _splineProjector->SetSpline(&Game().Track());
    _cv->SetRandomCharacter(0, 0); // any character
    _cv->SetRandomProp();
    _cv->RemoveRighHandItem();
    _cv->DustEffect().SetActive(false);
    _follower->SetFollowing(false);
    _follower->SetSpeed(GetRandom().Float(_minSpeed, _maxSpeed));
    Game().ReadyRace.Subscribe(this, &SlideNPC::JumpToTrack);
    Game().StartRace.Subscribe(this, &SlideNPC::Race);
}

void SlideNPC::OnUpdate()
{
    if (!HasJumped() && _follower->Share() >= 1)
    {
        FinalJump();
    }
}

bool SlideNPC::HasJumped() const
{
    // The inactive follower is itself the mark of the jump, so `OnUpdate` calls `FinalJump` just
    // once.
    return !_follower->IsActive();
}

void SlideNPC::JumpToTrack()
{
    Advance(*_follower, _splineProjector->Share()); // to the part of the chute beside which the racer waits
    JumpToTrackSequence().Forget();
}

Task<> SlideNPC::JumpToTrackSequence()
{
    co_await Delay(_jumpDelay);
    // The character becomes a child of the lane before it jumps, so it moves with the follower
    // from then on.
    _cv->GetNode().SetParent(_lane.Get());
    co_await JumpOnto(_cv->GetNode(), *_cv, *_lane, /*height=*/1.5f, *_lane,
                      [this] { _cv->ParticleZiruvAridi().GetNode().SetActive(true); });
    _cv->SetTrackingPoint(*_lane);
}

void SlideNPC::Race()
{
    _follower->SetFollowing(true);
    if (Game().TestsEnd())
    {
        MoveToEnd();
    }
}

void SlideNPC::MoveToEnd()
{
    // The random share spreads the racers out: from 0.03, one may get to 0.93 and another to 0.95.
    Advance(*_follower, GetRandom().Float(0.9f, 0.92f));
}

void SlideNPC::FinalJump()
{
    // The lane hangs below the follower. Its pose is read and the character moved to this node
    // before the follower is switched off, or the character would vanish with it.
    const Pose end = _lane->WorldPose();
    _cv->GetNode().SetParent(&GetNode());
    GetNode().SetWorldPose(end);
    _cv->SetTrackingPoint(GetNode());
    _follower->GetNode().SetActive(false);
    StartRoutine(
        [this](CancellationToken ct)
        {
            return Dive(GetNode(), *_cv, _cv->ParticleZiruvAridi(), Game().DrawLandingPoint(/*isPlayer=*/false),
                        std::move(ct));
        });
    _cv->RemoveRighHandItem();
}
}
