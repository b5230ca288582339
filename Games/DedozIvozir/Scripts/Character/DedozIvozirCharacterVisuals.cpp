/*
 * Moves the giant along the road, and shows his size, color, shoes and rage on whichever avatar he
 * wears. Steering only shifts a target across the road; the update brings him towards it while he
 * runs forward. Colliders find him through a marker component and report what he touched; he
 * passes most of it on to his run contacts, which decide the outcome, and adds the effects. His
 * look is kept as state apart from the model, so that a new avatar can be dressed from it at once.
 */
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirCharacterVisuals.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirFightAnimator.h"
#include "Games/DedozIvozir/Scripts/Character/IRunContacts.h"
#include "Games/DedozIvozir/Scripts/Effects.h"
#include "Games/DedozIvozir/Scripts/Level/RoadPieces.h"

#include <fmt/format.h>

#include <algorithm>
#include <memory>
#include <utility>

namespace Corvalenta::DedozIvozir
{
COMPONENT(DedozIvozirCharacterRunCameraTarget, Component, _cameraTarget, _recoverSpeed, _changeMultiplier)

void DedozIvozirCharacterRunCameraTarget::OnLateUpdate()
{
    const Vector3 target = _cameraTarget->Position();
    // Each sideways step of the giant pushes the target along, and the push then fades towards the
    // middle. With a multiplier of 0.5, a step of 2 from the middle swings it to 1, and a recovery
    // share of 0.1 leaves 0.9. Height and depth follow him directly.
    const float swung = GetNode().Position().x + (target.x - _lastCharacterXPosition) * _changeMultiplier;
    GetNode().SetPosition(WithX(target, Lerp(swung, 0.0f, DeltaTime() * _recoverSpeed)));
    _lastCharacterXPosition = target.x;
}

COMPONENT(CharacterCollider, Component, _characterVisuals)

DedozIvozirCharacterVisuals* CharacterCollider::GiantOf(const Collider& collider)
{
    const auto* marker = collider.Get<CharacterCollider>();
    // Colliders without the marker give null, which tells callers that it was not the giant.
    return marker ? marker->_characterVisuals.Get() : nullptr;
}

COMPONENT(DedozIvozirCharacterVisuals, Component, _movementUpdateResponsiveness, _movementSensitivity,
          _forwardMovementSpeed, _startAcceleration, _turnAnimationSensitivity, _fightAnimator, _levelIndicatorPrefab,
          _shoePrefab, _rageModeMaterial, Required(_colorMaterials), _characterCollectedEffectPrefab,
          _coinCollectedEffectPrefab, _sizePlusOneEffect, _sizeMinusOneEffect, _colorGateEnteredEffectPrefab,
          _rageModeTransitionEffectPrefab, _rageModeParticles)

void DedozIvozirCharacterVisuals::OnCreated()
{
    // The authored scale and radius are kept as a base, so that repeated changes of size start
    // from them and do not build on each other.
    _defaultScale = GetNode().LocalScale();
    _defaultColliderRadius = _fightAnimator->GetMainCapsuleCollider().Shape().Radius;
}

void DedozIvozirCharacterVisuals::OnUpdate()
{
    _immortalTime -= DeltaTime();
    if (_immortalTime < 0)
    {
        _immortal = false;
    }
    // A frame of zero length covers no distance, so he is neither moved nor turned in it.
    if (_running && DeltaTime() > 0)
    {
        Run(DeltaTime());
    }
}

void DedozIvozirCharacterVisuals::Run(float seconds)
{
    // The forward target is kept apart from the node, so he runs on at the same pace whatever his
    // sideways motion.
    _targetPositionZ += (_forwardMovementSpeed - _startSlowDown) * seconds;
    const Vector3 from = GetNode().Position();
    Vector3 to = WithZ(from, _targetPositionZ);
    if (_movementInputEnabled)
    {
        to.x = Lerp(from.x, _targetPositionX, seconds * _movementUpdateResponsiveness);
    }
    // Asked for at the new place. Where there is no road he keeps his height, and he never sinks
    // below 0.
    if (const auto height = DedozIvozirStatic::GetRoadHeightOnPosition(to))
    {
        to.y = std::max(*height, 0.0f);
    }
    // The sensitivity scales only the sideways part of the direction he faces, not the way he
    // goes.
    GetNode().SetWorldPose({to, LookRotation((to - from) * Vector3{_turnAnimationSensitivity, 1, 1})});
    // The share is limited to 1, so the slowdown never turns into extra speed. With a speed of 8
    // and an acceleration of 2, a step of 0.1 seconds lowers it from 8 to 6.4, and he next runs at
    // 1.6.
    _startSlowDown *= 1 - Clamp01(seconds * _startAcceleration);
}

void DedozIvozirCharacterVisuals::SetupNewAvatar(const Application::IAvatarBehaviour& avatar)
{
    _fightAnimator->SetupNewAvatar(avatar);
    // The new model must be told whether he is running, since he can change avatars at any time.
    _fightAnimator->SetMoving(_running);
    _meshRenderers.clear();
    for (Renderer* renderer : avatar.GameObject()->GetAllBelow<Renderer>(Search::All))
    {
        // Don't paint the face, nor the glass before it.
        const std::string& part = renderer->GetNode().Name();
        if (renderer->IsSolid() && part != "Features" && part != "Visor")
        {
            _meshRenderers.emplace_back(renderer);
        }
    }
    _shoes.clear();
    for (Node* slot : {avatar.LeftShoe(), avatar.RightShoe()})
    {
        if (slot)
        {
            _shoes.emplace_back(_shoePrefab.Instantiate(slot));
        }
    }
    // An avatar without a back slot has no level text, so every use of it checks for null.
    _sizeLevelText = avatar.BackSlot() ? &_levelIndicatorPrefab.Instantiate(avatar.BackSlot()) : nullptr;
    // The shoes, the size and the color are remembered here, and are now put on the new model.
    ShowShoes();
    ShowSize();
    Paint();
}

void DedozIvozirCharacterVisuals::ResetCharacterPositionAndAnimation()
{
    // Killed rather than completed, because the scale is set right below and a live tween would
    // change it again. The score, the color and the shoes stay as they are.
    _scaleTween.Kill();
    GetNode().SetLocalScale(_defaultScale);
    GetNode().SetWorldPose({});
    _targetPositionX = 0;
    _targetPositionZ = 0;
    _fightAnimator->SetMoving(false);
    _fightAnimator->DisableCombatStanceAnimation();
    _fightAnimator->SetAlive();
    ShowLevelText(true);
}

void DedozIvozirCharacterVisuals::StartRunningAnimation()
{
    GetNode().SetRotation(FromEuler(0, 0, 0));
    _movementInputEnabled = true;
    _running = true;
    _fightAnimator->SetMoving(true);
    // A slowdown as large as the speed lets him start from a standstill.
    _startSlowDown = _forwardMovementSpeed;
}

void DedozIvozirCharacterVisuals::EndRunningLogic()
{
    _running = false;
    GetNode().SetRotation(FromEuler(0, 0, 0));
}

void DedozIvozirCharacterVisuals::AddToTargetPosition(float amount)
{
    // The amount is a share of the road's width: 0.25 at a sensitivity of 1 moves the target by a
    // quarter of it. The target itself is limited, so a drag beyond the edge is not stored up, and
    // turning back takes effect at once.
    _targetPositionX =
        std::clamp(_targetPositionX + amount * ROAD_WIDTH * _movementSensitivity, -ROAD_WIDTH / 2, ROAD_WIDTH / 2);
}

void DedozIvozirCharacterVisuals::SetImmortalTime(float seconds)
{
    _immortalTime = seconds;
    _immortal = true;
}

void DedozIvozirCharacterVisuals::OnPlayerSizeScoreChange(int sizeScore, float visualSizeMultiplier)
{
    // Stores the new score while comparing it with the old one; `ShowSize` below already reads the
    // new one.
    const bool hasGrown = sizeScore > std::exchange(_lastSizeScore, sizeScore);
    ShowSize();
    // The score adds to the scale evenly: from 1, a score of 10 with a multiplier of 0.05 gives
    // 1.5.
    const Vector3 scale = _defaultScale + static_cast<float>(sizeScore) * visualSizeMultiplier;
    // A punch still running would otherwise go on changing the scale after it is set.
    _scaleTween.Complete();
    GetNode().SetLocalScale(scale);

    // Keep the collider's width in the world, so that even a big giant touches only the pieces in his lane.
    // It is narrower than authored: the length of a scale of 1 is 1.73.
    CapsuleCollider& capsule = _fightAnimator->GetMainCapsuleCollider();
    CapsuleShape shape = capsule.Shape();
    // A default radius of 0.5 becomes about 0.289 at a scale of 1 and 0.144 at 2; times the scale,
    // both are 0.289 in the world.
    shape.Radius = _defaultColliderRadius / glm::length(scale);
    capsule.SetShape(shape);
    if (hasGrown)
    {
        _scaleTween = PunchScale(*this, Vector3{0.12f}, 0.25, /*vibration=*/1);
    }
}

void DedozIvozirCharacterVisuals::ShowSize()
{
    if (_sizeLevelText)
    {
        // The score counts from 0 and the shown level from 1.
        _sizeLevelText->SetText(fmt::format("Lv. {}", _lastSizeScore + 1));
    }
}

void DedozIvozirCharacterVisuals::SetColor(PlayColor color)
{
    // Stored in rage as well, though it is seen only when the rage material goes away.
    _color = color;
    Paint();
}

void DedozIvozirCharacterVisuals::Paint()
{
    for (const Ref<Renderer>& renderer : _meshRenderers)
    {
        if (renderer)
        {
            renderer->ReplaceMaterial(_rageModeOn ? _rageModeMaterial : _colorMaterials->Of(_color));
        }
    }
}

void DedozIvozirCharacterVisuals::SetRageModeVisuals(bool isOn)
{
    // Set before painting, because `Paint` chooses the material by it.
    _rageModeOn = isOn;
    Paint();
    if (isOn)
    {
        _rageModeParticles->Play();
    }
    else
    {
        _rageModeParticles->Stop();
    }
    PlayerLevelUpEffect();
}

void DedozIvozirCharacterVisuals::PlayerLevelUpEffect()
{
    SpawnEffect(_rageModeTransitionEffectPrefab, GetNode().Position(), &GetNode());
}

void DedozIvozirCharacterVisuals::ShowLevelText(bool isShown)
{
    if (_sizeLevelText)
    {
        _sizeLevelText->GetNode().SetActive(isShown);
    }
}

void DedozIvozirCharacterVisuals::ShowShoes()
{
    for (const Ref<Node>& shoe : _shoes)
    {
        if (shoe)
        {
            shoe->SetActive(_hasShoes);
        }
    }
}

void DedozIvozirCharacterVisuals::OnCollectableCollide(const CollectableVisual& collectable)
{
    // Taken before the report, which can change the score through `OnPlayerSizeScoreChange`.
    // Comparing the two shows whether the piece had an effect.
    const int sizeBefore = _lastSizeScore;
    _contacts->CollectableCollected(collectable.GetCollectableType(), collectable.GetColor());
    switch (collectable.GetCollectableType())
    {
    case CollectableType::Shoe:
        PlayerLevelUpEffect();
        _hasShoes = true;
        ShowShoes();
        break;
    case CollectableType::Gem:
        SpawnEffect(_coinCollectedEffectPrefab, collectable.GetNode().Position());
        break;
    case CollectableType::Character:
        // The smallest giant loses nothing, and so is told nothing.
        if (_sizeLevelText && _lastSizeScore != sizeBefore)
        {
            const bool isGain = IsGain(collectable.GetColor());
            if (isGain)
            {
                SpawnCharacterEffect(_characterCollectedEffectPrefab, collectable.GetColor());
            }
            SpawnEffect(isGain ? _sizePlusOneEffect : _sizeMinusOneEffect, _sizeLevelText->GetNode().Position(),
                        &GetNode());
        }
        break;
    case CollectableType::Star:
        break;
    }
}

void DedozIvozirCharacterVisuals::OnColorGateCollide(PlayColor color)
{
    _contacts->ColorGatePass(color);
    SpawnCharacterEffect(_colorGateEnteredEffectPrefab, color);
}

void DedozIvozirCharacterVisuals::OnSizeColorGateCollide(PlayColor color, int sizeScore)
{
    // The contacts decide whether the gate counts; if not, there is no effect either.
    if (_contacts->SizeColorGatePass(color, sizeScore))
    {
        SpawnCharacterEffect(_colorGateEnteredEffectPrefab, color);
    }
}

std::shared_ptr<CancellationSource> DedozIvozirCharacterVisuals::OnWallCollision(PlayColor color, int wallLevel,
                                                                                 VirtualCamera& camera)
{
    // A wall without a color never matches, even if he has none himself.
    if (color != PlayColor::NoColor && color == _color)
    {
        _triggeredRightColorWall = true;
    }
    AimAtHim(camera);
    // He cannot be steered from here until `EnableMovementInput` or a new start of the run.
    _movementInputEnabled = false;
    return _contacts->WallCollision(color, wallLevel);
}

void DedozIvozirCharacterVisuals::OnTrapCollision(VirtualCamera& camera, DeathSource source)
{
    // In rage he runs through traps: neither the camera nor the contacts hear of it.
    if (!_rageModeOn)
    {
        ShowLevelText(false);
        AimAtHim(camera);
        _movementInputEnabled = false;
        _contacts->TrapCollision(camera, source);
    }
}

void DedozIvozirCharacterVisuals::OnRunSegmentCompleted()
{
    _contacts->RunSegmentCompleted();
}

void DedozIvozirCharacterVisuals::AimAtHim(VirtualCamera& camera) const
{
    // Aims at the main rigid body and not at his own node, so that the camera stays with the body
    // when physics moves it.
    Node& body = _fightAnimator->MainRigidBody().GetNode();
    camera.SetFollow(&body);
    camera.SetLookAt(&body);
    // Comes last, because it must jump to the new target and not to the old one.
    camera.Snap();
}

void DedozIvozirCharacterVisuals::SpawnCharacterEffect(const Template<Node>& effect, PlayColor color)
{
    for (auto* emitter :
         SpawnEffect(effect, GetNode().Position(), &GetNode()).GetAllBelow<ParticleEmitter>(Search::All))
    {
        // Tinted before playing, so that the first particles have the color too.
        emitter->SetColor(_colorMaterials->Of(color).Tint);
        emitter->Play();
    }
}
}
