/*
 * Carries a climber from grip to grip. Taps, a rival's search and the end of a leap all lead to
 * TryToLatchOn, which ends in a hold, a short jump back or death. For a hold, ChangeHands moves
 * the pivot to the free axe and LatchOn hangs the body on it and lets it swing. Each grip of an
 * active rival starts the search for his next one, while the player waits for a tap. Setup must
 * come before Activate, because a grip reports to the engine.
 */
#include "Games/RozIderuvu/Scripts/Climber/RozIderuvuCharacter.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/RozIderuvu/Scripts/Climb/RozIderuvuEngine.h"
#include "Games/RozIderuvu/Scripts/Level/LevelParts.h"
#include "Utils/Scope.h"

#include <cmath>
#include <utility>

namespace Corvalenta::RozIderuvu
{
namespace
{
constexpr float LookDistance = 10; // how deep an axe searches for something to hold
// Largest distance from the middle of the cliff at which a boosted player still grips empty air.
constexpr float StrayDistance = 3;
// Shares of a full swing: after a usual grip, after the one in `Activate`, and after the one that ends a boost jump.
constexpr float FullSwingFactor = 1;
constexpr float FirstSwingFactor = 0.3f;
constexpr float BoostSwingFactor = 0.4f;
constexpr float RivalJumpHeight = 3;
constexpr float ReturnJumpHeight = 1; // of a player who has struck air beside the cliff
constexpr double JumpSeconds = 0.5;
constexpr float FallDepth = 50;
constexpr double FallSeconds = 10;
}

COMPONENT(RozIderuvuCharacter, Component, IsPlayer, Character, ClimberName, _rightPoint, _leftPoint, _rightPivotParent,
          _leftPivotParent, _pivotPoint, _nameParent, _boostEffect, _pointIndicatorEffect, _characterVisuals,
          _latchEffect, _boostLatchEffect, _wallHitDecal, _missEffect, _latchSound, _missSound, _jumpSound, _starSound,
          _rotateAmount, _rotateTime, _autoClimbRange, _npcAttemptsToFindGoodPoint, _npcSaveChance)
COMPONENT(RozIderuvuCharacterCollider, Component, _myCharacter)

void RozIderuvuCharacter::OnCreated()
{
    GetInput().FingerBegan.Subscribe(this,
                                     [this](const Finger& finger)
                                     {
                                         // A tap on a button, such as the one for a boost, must
                                         // not also swing an axe.
                                         if (IsActive() && !finger.HasBegunOverUI)
                                         {
                                             OnTap();
                                         }
                                     });
}

void RozIderuvuCharacter::OnTap()
{
    // A jump ends with a grip of its own, so taps are ignored until the climber has landed.
    if (IsPlayer && _active && !IsJumping())
    {
        TryToLatchOn(_boostActive, FullSwingFactor);
    }
}

void RozIderuvuCharacter::Setup(RozIderuvuEngine& engine)
{
    _engine = engine;
    if (IsPlayer)
    {
        engine.ReportPlayerHeight(CurrectHeight(), /*isStartHeight=*/true);
    }
}

void RozIderuvuCharacter::Activate()
{
    // The engine activates all rivals after a revive, including those who are dead or on the
    // summit.
    if (_dead || _hasFinished)
    {
        return;
    }
    // Must be set before the grip, because LatchOn starts a search only for an active rival.
    _active = true;
    // This grip also shows the indicator, and starts the search of a rival.
    TryToLatchOn(/*alwaysLatch=*/true, FirstSwingFactor);
}

void RozIderuvuCharacter::Deactivate()
{
    LogInfo("{} deactivated!", ClimberName);
    // A search or jump in progress may still bring one more grip, but LatchOn then starts no new
    // search.
    _active = false;
}

void RozIderuvuCharacter::SetAxePositions(const Node& root)
{
    if (const Node* hand = root.FindBelow("Hand.R"))
    {
        _rightPivotParent->SetPosition(hand->Position());
    }
    if (const Node* hand = root.FindBelow("Hand.L"))
    {
        _leftPivotParent->SetPosition(hand->Position());
    }
}

void RozIderuvuCharacter::CollectStar(RozIderuvuStar& star)
{
    const Vector3 position = star.GetNode().Position();
    star.Collect();
    _engine->PlaySound(_starSound, *this);
    _engine->GiveStarFromLevel(position);
}

// ---- Gripping ----

std::optional<QueryHit> RozIderuvuCharacter::LookIntoWall(Vector3 from)
{
    return Physics::Current().Raycast({from, Axis::Forward}, LookDistance);
}

// With `alwaysLatch` the climber holds whatever he strikes, even a wall that is not climbable or
// empty air, except for a player far beside the cliff. Without it, only a climbable wall holds:
// any other wall drops, and the climber dies as he does when he strikes none.
void RozIderuvuCharacter::TryToLatchOn(bool alwaysLatch, float rotateMultiplier)
{
    if (_dead || _hasFinished)
    {
        return;
    }
    ChangeHands();
    const std::optional<QueryHit> hit = LookIntoWall(Grip());
    if (auto* wall = hit ? hit->GetNode().Get<RozIderuvuWall>() : nullptr)
    {
        if (alwaysLatch || wall->Climbable)
        {
            LatchOn(rotateMultiplier, wall);
            return;
        }
        wall->Fall();
    }

    if (!alwaysLatch)
    {
        Die();
    }
    else if (IsPlayer && std::abs(Grip().x) > StrayDistance)
    {
        // The body may have been detached from the pivot while that was scaled by `Punch`, and would keep that size.
        Character->SetLocalScale(1);
        // Brings the player to x 1 or -1, on the side where his body is, and ends in another grip.
        Jump(ReturnJumpHeight, DestructionToken()).Forget();
    }
    else
    {
        constexpr RozIderuvuWall* emptyAir = nullptr;
        LatchOn(rotateMultiplier, emptyAir);
    }
}

void RozIderuvuCharacter::ChangeHands()
{
    // The body must leave the pivot first, or it would be dragged along when the pivot moves to
    // the other axe.
    Character->SetParent(&GetNode());
    // A moving wall must let go of the pivot before that is set on the next grip.
    if (const Ref<RozIderuvuWall> wall = std::exchange(_attachedWall, {}))
    {
        wall->Detach();
    }
    _pivotPoint->SetPosition(FreePoint().Position());

    Node& indicator = _pointIndicatorEffect->GetNode();
    indicator.SetActive(false);
    // LatchOn has not flipped the flag yet, so it still names the axe of the previous grip. That
    // axe is the next to strike, and gets the indicator.
    indicator.SetParent(_lastPointWasRight ? _rightPoint.Get() : _leftPoint.Get(), false);
    indicator.SetLocalPosition(Vector3(0));
    indicator.SetActive(true);
    _pointIndicatorEffect->Play();
}

void RozIderuvuCharacter::LatchOn(float rotateMultiplier, RozIderuvuWall* wall)
{
    if (IsPlayer && _boostActive)
    {
        SpawnAtGrip(_boostLatchEffect);
    }
    Character->SetParent(_pivotPoint.Get());
    if (wall)
    {
        BiteInto(*wall);
    }
    // The sign changes with the hand, so successive swings go opposite ways. With an amount of 60,
    // the first grip turns the body by 18 degrees from its present angle, and a usual grip by 60.
    const float targetAngle = _pivotAngle + (_lastPointWasRight ? 1 : -1) * _rotateAmount * rotateMultiplier;
    // Must follow BiteInto and the target angle, which both depend on the hand that grips now.
    _lastPointWasRight = !_lastPointWasRight;
    if (IsPlayer)
    {
        _engine->LightHapticsFeedback();
        _engine->MoveCamera(BodyHeight());
        _engine->ReportPlayerHeight(CurrectHeight(), /*isStartHeight=*/false);
    }
    // Completing the tweens ends the punch at its final size, and stops the endless swing where it is.
    CompleteTweens(*_pivotPoint);
    // A climber on the summit gets no new swing and no new search.
    if (_engine->CheckLevelWin(*this))
    {
        Finish();
        return;
    }
    Punch(*_pivotPoint);
    Swing(targetAngle);
    if (!IsPlayer && _active)
    {
        StartSearch();
    }
}

void RozIderuvuCharacter::BiteInto(RozIderuvuWall& wall)
{
    SpawnAtGrip(_latchEffect);
    const float pitch = _lastPointWasRight ? 1.12f : 1; // each axe sounds a little different
    _engine->PlaySound(_latchSound, *this, pitch);
    const Pose onWall{{Grip().x, Grip().y, 0}, FromEuler(0, 0, static_cast<float>(GetRandom().Int(0, 360)))};
    Node& mark = _wallHitDecal.Instantiate(_engine->EffectParent(), onWall);
    // The mark and the pivot must travel with a moving wall. The wall is remembered so that
    // ChangeHands can release the pivot at the next grip.
    if (wall.IsMoving())
    {
        mark.SetParent(&wall.GetNode());
        // A plank stands out from the rock.
        mark.SetPosition(mark.Position() - Axis::Forward * 0.1f);
        wall.Attach(*_pivotPoint);
        _attachedWall = wall;
    }
}

void RozIderuvuCharacter::Swing(float targetAngle)
{
    const auto turn = [this](float angle)
    {
        _pivotAngle = angle;
        _pivotPoint->SetLocalRotation(FromEuler(0, 0, angle));
    };
    // Each way takes half of _rotateTime, so one swing there and back takes all of it. The angle
    // is kept in _pivotAngle so that the next grip can go on from wherever the swing was stopped.
    TweenValue(*_pivotPoint, [this] { return _pivotAngle; }, turn, targetAngle, _rotateTime * 0.5).Yoyo();
}

void RozIderuvuCharacter::SpawnAtGrip(const Template<Node>& effect) const
{
    // A rival can die in the water before `Setup`.
    effect.Instantiate(_engine ? _engine->EffectParent() : GetNode(), Pose{Grip()});
}

void RozIderuvuCharacter::StopIndicator()
{
    _pointIndicatorEffect->Stop();
    _pointIndicatorEffect->GetNode().SetActive(false);
}

// ---- The two ends of a climb ----

void RozIderuvuCharacter::Finish()
{
    _hasFinished = true;
    _active = false;
    KillTweens(*Character); // there may be a second jump
    StopIndicator();
    LogInfo("{} finished!", ClimberName);
}

bool RozIderuvuCharacter::CanDie() const
{
    // A player with a result can no longer die, so no revive is offered behind the result.
    // IsPlayer is tested first because a rival may not have an engine yet.
    return !_dead && !IsSheltered() && !(IsPlayer && _engine->HasResult());
}

void RozIderuvuCharacter::Die()
{
    if (!CanDie())
    {
        return;
    }
    if (IsPlayer)
    {
        // Must come before Fall, as the engine uses the height of the body to decide whether the
        // camera looks down.
        _engine->TryShowRevive(CurrectHeight());
    }
    StopIndicator();
    _dead = true;
    Character->SetParent(_pivotPoint.Get());
    SpawnAtGrip(_missEffect);
    if (_engine)
    {
        _engine->PlaySound(_missSound, *this);
    }
    _rightPoint->SetActive(false);
    _leftPoint->SetActive(false);
    Fall();
}

void RozIderuvuCharacter::Fall()
{
    // A leap or swing still in progress would compete with the fall for the position of the body.
    KillTweens(*Character);
    KillTweens(*_pivotPoint);
    Punch(*Character);
    // The body sinks 5 units per second. At the end it is shrunk to nothing rather than destroyed,
    // because the engine still holds the climber and asks for his state.
    MoveTo(*Character, Character->Position() - Axis::Up * FallDepth, FallSeconds)
        .Eased(Ease::Linear)
        .OnDone([this] { Character->SetLocalScale(0); });
    RotateTo(*Character, {0, 0, _rotateAmount}, 2);
}

// ---- Jumps and boosts ----

Task<> RozIderuvuCharacter::Jump(float height, CancellationToken ct)
{
    // A usual jump keeps the climber on his side of the cliff, whereas a boost jump leads to the
    // middle.
    return Leap(Character->Position().x > 0 ? 1.0f : -1.0f, height, FullSwingFactor, std::move(ct));
}

Task<> RozIderuvuCharacter::BoostJump(float jumpHeight)
{
    co_await Leap(0, jumpHeight, BoostSwingFactor, DestructionToken());
    // Cleared only after the leap and its grip, so that a revived climber cannot die on the way
    // up.
    _isSheltered = false;
}

Task<> RozIderuvuCharacter::Leap(float x, float height, float rotateMultiplier, CancellationToken ct)
{
    if (_dead || _hasFinished)
    {
        co_return;
    }
    // A counter, not a flag, because boosts can overlap. When the first of two jumps lands the
    // count falls from 2 to 1, and taps stay blocked until the second has landed too.
    ++_jumps;
    const Utils::Scope jumping{[this] { --_jumps; }};
    _engine->PlaySound(_jumpSound, *this);
    TweenSlot turn;
    turn = RotateTo(*Character, Vector3(0), JumpSeconds);
    constexpr float arcHeight = 1; // above the straight way
    // The target is measured from the present height of the body: from 20, a jump of 3 leads to
    // 23.
    co_await JumpTo(*Character, {x, BodyHeight() + height, Character->Position().z}, arcHeight, JumpSeconds);
    TryToLatchOn(/*alwaysLatch=*/true, rotateMultiplier);
}

void RozIderuvuCharacter::StartBoost(float jumpHeight, float boostTime)
{
    BoostJump(jumpHeight).Forget();
    // Boosts add up: with 5 seconds left, another 2 make 7. The running countdown takes in the
    // added time, and a second one beside it would use it up twice as fast.
    _boostTime += boostTime;
    if (!_boostActive)
    {
        CountBoostDown().Forget();
    }
}

Task<> RozIderuvuCharacter::CountBoostDown()
{
    _boostActive = true;
    _boostEffect->SetActive(true);
    while (_boostTime > 0)
    {
        _boostTime -= DeltaTime();
        co_await NextFrame();
    }
    _boostActive = false;
    _boostEffect->SetActive(false);
}

// ---- A rival's search for its next grip ----

void RozIderuvuCharacter::StartSearch()
{
    // Leaves one search at a time. The new source is in place before the old one is cancelled, so
    // whatever the cancelling sets off already finds the new one.
    std::exchange(_search, CancellationSource{}).Cancel();
    NPCFindLatchPoint(_search.Token()).Forget();
}

bool RozIderuvuCharacter::IsStuck()
{
    if (BodyHeight() > _highestHeight)
    {
        _highestHeight = BodyHeight();
        _lowerTurns = 0;
        return false;
    }
    // The second grip in a row without a new greatest height counts as stuck. After grips at 10,
    // 9.5 and 9.8 the last returns true, and so does each later one until the rival gets above 10.
    return ++_lowerTurns >= 2;
}

Task<> RozIderuvuCharacter::NPCFindLatchPoint(CancellationToken ct)
{
    if (IsStuck())
    {
        co_return co_await Jump(RivalJumpHeight, ct);
    }
    // With 2 attempts, the passes at 2 and 1 accept only a good wall. The pass at 0 either saves
    // the rival by a jump or lets him strike whatever is in front of him, which may kill him.
    for (int tries = _npcAttemptsToFindGoodPoint; !_dead && _active; --tries)
    {
        const bool isOutOfTries = tries < 1;
        if (isOutOfTries && GetRandom().Chance(_npcSaveChance))
        {
            co_return co_await Jump(RivalJumpHeight, ct);
        }
        // The body swings during the wait, so each pass looks at a different spot.
        co_await Delay(GetRandom().Float(_autoClimbRange.x, _autoClimbRange.y));

        const std::optional<QueryHit> hit = LookIntoWall(FreePoint().Position());
        if (!hit)
        {
            // There is nothing to strike within LookDistance, so the rival jumps instead of dying.
            co_return co_await Jump(RivalJumpHeight, ct);
        }
        const auto* wall = hit->GetNode().Get<RozIderuvuWall>();
        if (isOutOfTries || (wall && wall->Climbable && !wall->SidePath))
        {
            // ChangeHands moves the pivot to the point that has just been tested, so the strike
            // meets what the search saw there.
            TryToLatchOn(/*alwaysLatch=*/false, FullSwingFactor);
            co_return;
        }
    }
}

void RozIderuvuCharacterCollider::OnTriggerEnter(Collider& other)
{
    // Rivals pass through the stars and leave them to the player.
    if (auto* star = other.Get<RozIderuvuStar>(); star && _myCharacter->IsPlayer)
    {
        _myCharacter->CollectStar(*star);
    }
}
}
