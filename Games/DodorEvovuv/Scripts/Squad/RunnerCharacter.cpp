/*
 * Runs one runner's body, look, links and power. Power, additional damage, fire rate and visual
 * level are properties: the text, the colors and the shooter follow them through what `OnCreated`
 * and `Setup` connect, so other methods just set values. A link is stored in both neighbours, and
 * the methods here change both ends together. In a merge as in the final jump, a runner becomes a
 * child of his host without physics of his own, moves to the host's center and is destroyed, and
 * his power is added to the host's.
 */
#include "Games/DodorEvovuv/Scripts/Squad/RunnerCharacter.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Link.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/DodorEvovuv/Scripts/Shooting/Shooter.h"
#include "Legacy/Scripts/Characters/CharacterBackText.h"
#include "Utils/Values/AddSaturated.h"

#include <cmath>

namespace Corvalenta::DodorEvovuv
{
using Utils::AddSaturated;

namespace
{
constexpr const char* ANIM_TRIGGER_TAKE_DAMAGE = "Take Damage";
constexpr const char* ANIM_BOOL_MOVING = "moving";

constexpr Vector3 DeathTorque{-5000, 500, 1000};   // tips the runner over backwards, and a little to the left
constexpr Vector3 GrowthPunch{-0.2f, 0.5f, -0.2f}; // taller and thinner for a moment
constexpr int SparkCount = 50;
constexpr float FinalScalePerPower = 0.05f;
constexpr float JumpHeight = 3;

// All durations are in seconds.
constexpr double PullDuration = 0.3;
constexpr double SlideDuration = 0.3;
constexpr double PunchDuration = 0.3;
constexpr double FinalScaleDuration = 0.4;
constexpr double JumpDuration = 0.4;
constexpr double JumpSparksDelay = 0.3; // just before the jump ends
constexpr double RevertDuration = 0.5;

// The color of levels beyond `_levelColors`. It repeats every five levels.
Color ComputedColor(int level, float brightness)
{
    // The cast keeps the division from being done in integers, which would give hue 0 for all
    // levels. Level 7 gives 2 / 5 = 0.4.
    return Color::FromHsv({static_cast<float>(level % 5) / 5, 0.9f, brightness});
}
}

COMPONENT(RunnerCharacter, Component, _animator, _collider, _trigger, _rigidBody, _shooter, _frictionlessMaterial,
          _frictionMaterial, _levelText, _levelColors, _defaultMaterial, _finalColor, _finalMaterial,
          _skinnedMeshRenderer, _mergeParticles)

void RunnerCharacter::OnCreated()
{
    _power.Subscribe(this, &RunnerCharacter::OnPowerChanged);
    _visualLevel.Subscribe(this, &RunnerCharacter::OnVisualLevelChanged);
}

void RunnerCharacter::Setup(PrefabPoolProvider& prefabPoolProvider,
                            Ref<IProjectileShotCallbacks> projectileShotCallbacks,
                            Ref<IProjectileHitCallbacks> projectileHitCallbacks)
{
    // The shooter gets streams and not values, so later changes of power, additional damage or
    // fire rate reach it without another `Setup`. A fire rate of 5 gives an interval of 0.5 - 0.15
    // = 0.35 seconds.
    _shooter->Setup(prefabPoolProvider, CombineLatest(&AddSaturated, _power, _additionalDamage),
                    Map(_fireRate, &ShootingInterval), std::move(projectileShotCallbacks),
                    std::move(projectileHitCallbacks));
}

void RunnerCharacter::OnPowerChanged(int power)
{
    _levelText->SetText(std::to_string(power));
    // A change of power brings a hidden text back, so `HidePowerText` holds only until the next
    // change.
    ShowPowerText();
}

void RunnerCharacter::OnVisualLevelChanged(int level)
{
    // A merge that ends after the finish line must not replace the golden look.
    if (!_hasFinalLook)
    {
        Wear(GetBodyColor(level));
    }
    _shooter->SetColor(GetShooterColor(level));
}

Color RunnerCharacter::GetBodyColor(int level) const
{
    // Levels count from 0: with four colors in the list, level 3 takes the last one and level 4 is
    // computed. An empty list is fine too.
    return level < std::ssize(_levelColors) ? _levelColors[level] : ComputedColor(level, 0.7f);
}

Color RunnerCharacter::GetShooterColor(int level) const
{
    if (level >= std::ssize(_levelColors))
    {
        return ComputedColor(level, 0.9f);
    }
    constexpr float glow = 0.2f;
    const Color body = _levelColors[level];
    // Nothing is clamped here, so a component of 0.9 becomes 1.1. The alpha is raised as well.
    return {body.R + glow, body.G + glow, body.B + glow, body.A + glow};
}

void RunnerCharacter::Wear(Color color)
{
    // Tints a copy, so that `_defaultMaterial` stays the same base for the next color.
    Material material = _defaultMaterial;
    material.Tint = color;
    _skinnedMeshRenderer->ReplaceMaterial(material);
}

void RunnerCharacter::Sparkle(Color color)
{
    _mergeParticles->SetColor(color);
    _mergeParticles->Emit(SparkCount);
}

void RunnerCharacter::ShowPowerText()
{
    _levelText->SetVisible(true);
}

void RunnerCharacter::HidePowerText()
{
    _levelText->SetVisible(false);
}

void RunnerCharacter::StartShooting()
{
    _shooter->SetActive(true);
}

void RunnerCharacter::StopShooting()
{
    _shooter->SetActive(false);
}

void RunnerCharacter::StartMoveAnimation()
{
    _animator->SetFlag(ANIM_BOOL_MOVING, true);
}

void RunnerCharacter::StopMoveAnimation()
{
    _animator->SetFlag(ANIM_BOOL_MOVING, false);
}

void RunnerCharacter::SetBodyFriction(float friction)
{
    // Reads the settings, changes one and writes them all back, so that frozen axes and the
    // kinematic state are kept.
    BodySettings settings = _rigidBody->Settings();
    settings.Friction = friction;
    _rigidBody->SetSettings(settings);
}

void RunnerCharacter::MoveForward(float moveSpeed)
{
    // The vertical speed is kept, so that a runner who is falling goes on falling.
    _rigidBody->SetVelocity({0, _rigidBody->Velocity().y, moveSpeed});
}

void RunnerCharacter::MoveSideways(float normalizedDelta)
{
    // A delta of -0.25 moves him 1.5 units to the left. There is no limit at the edge here;
    // `IsOutOfBounds` tells when he has gone too far.
    GetNode().SetPosition(GetNode().Position() + Axis::Right * (UnitsPerScreen * normalizedDelta));
}

void RunnerCharacter::KillVelocity()
{
    _rigidBody->SetVelocity(Vector3{0});
    // The runner has sunk into the belt a little. As a body without friction whose height is fixed, he would be pushed
    // along the track.
    _rigidBody->SetKinematic(true);
}

bool RunnerCharacter::IsOutOfBounds() const
{
    // The middle of the track is x = 0, and a runner at exactly 3.9 on either side already counts
    // as lost.
    return std::abs(GetNode().Position().x) >= TrackEdge;
}

void RunnerCharacter::TakeDamageAndDie()
{
    _animator->SetTrigger(ANIM_TRIGGER_TAKE_DAMAGE);
    // The body must be freed before the torque is added: `KillVelocity` may have made it
    // kinematic, and a kinematic body does not react to torque. Links and membership in the row
    // are not touched here.
    BodySettings loose = _rigidBody->Settings();
    loose.Friction = _frictionMaterial;
    loose.IsKinematic = false;
    loose.FrozenPosition = {};
    loose.FrozenRotation = {};
    _rigidBody->SetSettings(loose);
    _rigidBody->AddTorque(DeathTorque);
    _hasDied = true;
}

void RunnerCharacter::ConnectToCharacter(RunnerCharacter& otherCharacter, bool isLeftConnection)
{
    // Two runners who are already linked, on whichever side, do not get a second link, and no
    // values are copied.
    if (LeftConnection() == &otherCharacter || RightConnection() == &otherCharacter)
    {
        return;
    }
    Link& link = PullTogether(otherCharacter, isLeftConnection);
    otherCharacter.SetFireRate(_fireRate);
    otherCharacter.SetAdditionalDamage(_additionalDamage);
    // Both ends refer to the same link. Whoever was stored on these sides is overwritten, so an
    // old neighbour must be disconnected beforehand.
    Side(isLeftConnection) = {otherCharacter, link};
    otherCharacter.Side(!isLeftConnection) = {*this, link};
}

Link& RunnerCharacter::PullTogether(RunnerCharacter& other, bool isLeft)
{
    // The other runner's place is `Spacing` beside this one. `limit` is how far from there he may be: at first the
    // distance between the two, and after `PullDuration` nothing.
    Link& link = GetNode().Add<Link>();
    const auto setLimit = [this, &link, isLeft](float limit)
    {
        // A link scales its anchors with their nodes, and this runner may be squashed at the moment.
        link.SetAnchors({(isLeft ? -Spacing : Spacing) / GetNode().WorldScale().x, 0, 0}, Vector3{0});
        link.SetReach({limit, 0, limit});
    };
    setLimit(glm::distance(GetNode().Position(), other.GetNode().Position()));
    link.SetOther(other._rigidBody.Get());
    // Runs on fixed time, in step with the physics that obeys the link. Runners who start 1.2
    // apart are given a reach of 1.2, which shrinks to 0.
    TweenValue<float>(link, [&link] { return link.Reach().x; }, setLimit, 0.0f, PullDuration).On(TimeBase::Fixed);
    return link;
}

void RunnerCharacter::DisconnectFromCharacter(RunnerCharacter& otherCharacter)
{
    for (const bool isLeft : {true, false})
    {
        if (Connection(isLeft) == &otherCharacter)
        {
            // The link is shared, so it is destroyed once, from this end, and the other end is
            // just cleared. For a runner who is not a neighbour, nothing happens.
            Destroy(*std::exchange(Side(isLeft), {}).Joint);
            otherCharacter.Side(!isLeft) = {};
        }
    }
}

void RunnerCharacter::DisconnectFromAndConnectNeighbors()
{
    // Both neighbours are read first, because disconnecting clears the sides they are stored in.
    RunnerCharacter* const left = LeftConnection();
    RunnerCharacter* const right = RightConnection();
    for (RunnerCharacter* neighbor : {left, right})
    {
        if (neighbor)
        {
            DisconnectFromCharacter(*neighbor);
        }
    }
    // At an end of the row there is just one neighbour, who becomes the new end. Otherwise the
    // left one takes over the values of the right one.
    if (left && right)
    {
        right->ConnectToCharacter(*left, /*isLeftConnection=*/true);
    }
}

Task<> RunnerCharacter::Grow(int power, CancellationToken ct)
{
    SetPower(power);
    _visualLevel.Set(_visualLevel + 1);
    Sparkle(GetShooterColor(_visualLevel));
    // Finishes what is still moving or scaling this runner, so that the new punch starts from a
    // settled size.
    CompleteTweens(GetNode());
    // One of the tweens may have been this runner's jump into the center, which ends by destroying him.
    if (!IsDestroyed())
    {
        co_await PunchScale(GetNode(), GrowthPunch, PunchDuration, /*vibration=*/1, /*elasticity=*/0.2f);
    }
}

Task<> RunnerCharacter::AbsorbAndGrow(Ref<RunnerCharacter> absorb, CancellationToken ct)
{
    absorb->BecomePartOf(*this);
    co_await LocalMoveTo(absorb->GetNode(), Vector3{0}, SlideDuration);
    // Read after the slide, so that a change of his power on the way still counts, and before he
    // is destroyed. Two runners of power 4 make one of 8.
    const int absorbedPower = absorb->GetPower();
    Destroy(absorb->GetNode());
    co_await Grow(AddSaturated(_power, absorbedPower), ct);
}

void RunnerCharacter::BecomePartOf(RunnerCharacter& host)
{
    // Without this, the runner would collide with the host he slides into, and physics could pull
    // him away from his new parent.
    _collider->SetEnabled(false);
    _trigger->SetEnabled(false);
    _rigidBody->SetKinematic(true);
    GetNode().SetParent(&host.GetNode());
}

void RunnerCharacter::ActivateFinalRunVisuals()
{
    _hasFinalLook = true;
    _skinnedMeshRenderer->ReplaceMaterial(_finalMaterial);
    BodySettings settings = _rigidBody->Settings();
    settings.FrozenPosition[1] = true; // the height
    _rigidBody->SetSettings(settings);
    UpdateFinalRunSize();
}

void RunnerCharacter::UpdateFinalRunSize()
{
    // Power 20 gives a scale of 1 + 0.05 * 20 = 2. After a wall has taken 5 of it, the next call
    // shrinks him to 1.75.
    ScaleTo(GetNode(), 1 + FinalScalePerPower * static_cast<float>(_power.Get()), FinalScaleDuration);
}

void RunnerCharacter::FinalJumpInto(RunnerCharacter& centerCharacter)
{
    FinalMergeParticles(centerCharacter).Forget();
    // Unlinked before the jump, as a link would hold him back and drag his neighbours along. They
    // close the gap behind him.
    DisconnectFromAndConnectNeighbors();
    BecomePartOf(centerCharacter);
    // This runner is a child of the center now, so the reference to the center stays valid.
    LocalJumpTo(GetNode(), Vector3{0}, JumpHeight, JumpDuration)
        .Eased(Ease::Linear)
        .OnDone(
            [this, &centerCharacter]
            {
                // The power is added on landing, before this runner is destroyed. The size must be
                // updated after it, because it is computed from the new power.
                centerCharacter.SetPower(AddSaturated(centerCharacter.GetPower(), _power));
                centerCharacter.UpdateFinalRunSize();
                Destroy(GetNode());
            });
}

Task<> RunnerCharacter::FinalMergeParticles(Ref<RunnerCharacter> centerCharacter)
{
    co_await Delay(JumpSparksDelay);
    centerCharacter->EmitFinalRunParticles();
}

void RunnerCharacter::RevertBackToNormal()
{
    HidePowerText();
    ShrinkToNormal().Forget();
}

Task<> RunnerCharacter::ShrinkToNormal()
{
    // The final look stays until he has shrunk, and then changes together with the sparks.
    // `_visualLevel` keeps its count, so only the look goes back to level 0.
    co_await ScaleTo(GetNode(), 1, RevertDuration);
    _hasFinalLook = false;
    Wear(GetBodyColor(0));
    Sparkle(GetShooterColor(0));
}
}
