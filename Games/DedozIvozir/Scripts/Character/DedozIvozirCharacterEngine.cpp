/*
 * Directs the giant through the menu, the run, the rage, the fight and his death, and chooses the
 * camera for each. The body itself is moved and painted by his visuals and animated by his fight
 * animator; this component orders their steps and raises events for sounds and haptics. `Setup`
 * must come before any switch of cameras, since the camera controller is stored there. Rage lives
 * as a flag in the visuals, and the loop that attracts collectables runs until that flag is
 * cleared.
 */
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirCharacterEngine.h"

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Application/Scripts/Avatars/IAvatarsController.h"
#include "Application/Scripts/Hats/IHatsController.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Math/Vector.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirCharacterVisuals.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirFightAnimator.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"
#include "Games/DedozIvozir/Scripts/Level/DedozIvozirLevelVisuals.h"
#include "Games/DedozIvozir/Scripts/Level/RoadPieces.h"
#include "Shared/Scripts/Camera/ICameraController.h"

#include <utility>
#include <vector>

namespace Corvalenta::DedozIvozir
{
namespace
{
// Footsteps are quieter than the other sounds, which are raised with the default volume of 1.
constexpr float FootstepVolume = 0.35f;
constexpr double DeathSeconds = 1.5; // from the beginning of the fall
}

COMPONENT(DedozIvozirCharacterEngine, Component, _menuCamera, _runningCamera, _runningSpecialCamera, _deathCamera,
          _playerCharacterVisuals, _modelContainer, _cameraRetreat)

void DedozIvozirCharacterEngine::OnCreated()
{
    GetPlayerFightAnimator().Stepped.Subscribe(this, &DedozIvozirCharacterEngine::OnFootStepDown);
    // Taken once, before the first update moves the camera, so that the retreat is measured from
    // the authored offset and does not add up.
    _nearestCameraOffset = _runningCamera->FollowOffset();
}

// Moves the running camera back as the giant grows, because he would hide the road otherwise. At first it hardly moves,
// so that he is seen to grow.
void DedozIvozirCharacterEngine::OnUpdate()
{
    const float scale = Visuals().GetNode().LocalScale().y;
    // The factor is 0 at a scale of 1, 0.5 at 2 and 2.25 at 4; for a big giant it comes close to
    // the scale minus 2.
    const Vector3 offset = _nearestCameraOffset + _cameraRetreat * ((scale - 1) * (scale - 1) / scale);
    // Goes only a part of the way in each frame, so that a sudden change of size does not make the
    // camera jump. At 60 frames a second that part is 0.025.
    _runningCamera->SetFollowOffset(Lerp(_runningCamera->FollowOffset(), offset, DeltaTime() * 1.5f));
}

void DedozIvozirCharacterEngine::Setup(Shared::ICameraController& cameras, Asset<SoundsConfig> sounds)
{
    _cameras = cameras;
    _soundsConfig = std::move(sounds);
}

Task<> DedozIvozirCharacterEngine::LoadPlayerVisuals(Application::IHatsController& hats,
                                                     Application::IAvatarsController& avatars, bool avatarChanged,
                                                     bool hatChanged)
{
    if (avatarChanged)
    {
        const Application::IAvatarBehaviour* avatar =
            co_await avatars.UpdateAvatar(*_modelContainer, DestructionToken());
        // Without a new model the giant keeps his former one, together with its slot for the hat.
        if (avatar && avatar->GameObject())
        {
            _propSlot = avatar->PropSlot();
            Visuals().SetupNewAvatar(*avatar);
        }
    }
    if (avatarChanged || hatChanged)
    {
        // If only the hat has changed, the slot is the one remembered from an earlier avatar.
        if (_propSlot)
        {
            co_await hats.AttachCurrentHatToObject(*_propSlot, DestructionToken());
        }
        // Raised last, so that listeners find the new avatar and its hat in place.
        HasCharacterChanged.Raise();
    }
}

DedozIvozirFightAnimator& DedozIvozirCharacterEngine::GetPlayerFightAnimator() const
{
    return Visuals().FightAnimator();
}

float DedozIvozirCharacterEngine::PlayerDistanceFromStart() const
{
    // The start is the origin, where `ResetCharacterPositionAndAnimation` puts him, so his z is
    // the distance.
    return Visuals().GetNode().Position().z;
}

void DedozIvozirCharacterEngine::SetMenuCamera()
{
    SetActiveCamera(_menuCamera.Get());
}

Task<> DedozIvozirCharacterEngine::SetRunningCamera(float delay, CancellationToken ct)
{
    co_await Delay(delay);
    SetActiveCamera(_runningCamera.Get());
    // Steering comes back together with the camera, not during the delay.
    Visuals().EnableMovementInput();
}

void DedozIvozirCharacterEngine::SetSpecialRunningCamera()
{
    SetActiveCamera(_runningSpecialCamera.Get());
}

void DedozIvozirCharacterEngine::SetDeathCamera()
{
    SetActiveCamera(_deathCamera.Get());
}

void DedozIvozirCharacterEngine::SetActiveCamera(VirtualCamera* camera)
{
    // Without a camera the present one stays in use, and the game goes on.
    if (!camera)
    {
        LogError("Failed to set virtual camera, it was null, returning..");
        return;
    }
    _cameras->ApplyCamera(*camera);
}

void DedozIvozirCharacterEngine::ReturnToStart()
{
    EndRageMode();
    // Running must end before the reset, or the next update would carry him away from the start
    // again.
    Visuals().EndRunningLogic();
    Visuals().ResetCharacterPositionAndAnimation();
}

void DedozIvozirCharacterEngine::StartRageMode(const DedozIvozirLevelVisuals& level, float radius, CancellationToken ct)
{
    // A second call during rage changes nothing: the first loop goes on with its own radius, and
    // no second one pulls at the same pieces.
    if (!Visuals().IsRageOn())
    {
        // The flag must be set before the loop starts, because the loop ends as soon as it finds
        // it cleared.
        Visuals().SetRageModeVisuals(true);
        PlaySound(&SoundsConfig::WhooshSound);
        RageModeLoop(level.GetAllCollectableVisuals(), radius, std::move(ct)).Forget();
    }
}

void DedozIvozirCharacterEngine::EndRageMode()
{
    if (Visuals().IsRageOn())
    {
        Visuals().SetRageModeVisuals(false);
    }
}

Task<> DedozIvozirCharacterEngine::RageModeLoop(std::vector<Ref<CollectableVisual>> collectables, float radius,
                                                CancellationToken ct)
{
    while (Visuals().IsRageOn())
    {
        // Read anew in each frame, because he keeps running while the pieces fly.
        const Vector3 giant = Visuals().GetNode().Position();
        for (const auto& collectable : collectables)
        {
            // A piece may be destroyed or already collected while the loop holds its reference.
            if (collectable && collectable->IsActive() &&
                glm::distance(collectable->GetNode().Position(), giant) < radius)
            {
                Node& node = collectable->GetNode();
                // Aims one unit ahead of him, as he is moving forward. At 50 frames a second a
                // piece covers a fifth of the remaining way in each frame: 1 unit when it is 5
                // away.
                node.SetPosition(Lerp(node.Position(), giant + Axis::Forward, DeltaTime() * 10));
            }
        }
        co_await NextFrame();
    }
}

Task<> DedozIvozirCharacterEngine::EnterFightStance(DedozIvozirLevelVisuals& level, CancellationToken ct)
{
    // The run sets his position in every update, so it has to stop before the walk below moves
    // him.
    Visuals().EndRunningLogic();
    Node& giant = Visuals().GetNode();
    // He stops short of the fighting position by his reach, which grows with his scale, so a
    // bigger giant stands farther back.
    const Vector3 place = level.GetFightingPosition() -
                          Axis::Forward * giant.LocalScale().x * DedozIvozirStatic::CHARACTER_REACH_PER_SCALE;
    SetActiveCamera(level.FightCamera());
    const float walkingSpeed = Visuals().GetMovementSpeedPerSecond() / 2;
    // The time follows from the distance, so he walks at the same pace from anywhere. With a
    // movement speed of 4 and 6 units to go, he walks at 2 and needs 3 seconds. The speed must be
    // above 0.
    co_await MoveTo(giant, place, glm::distance(place, giant.Position()) / walkingSpeed).Eased(Ease::Linear);
    Visuals().ShowLevelText(false);
    GetPlayerFightAnimator().SetCombatStance();
    level.BossAnimator().SetCombatStance();
}

Task<> DedozIvozirCharacterEngine::Attack(CancellationToken ct)
{
    GetPlayerFightAnimator().AnimatePunch();
    co_await GetPlayerFightAnimator().WaitForPunchImpact(ct);
}

Task<> DedozIvozirCharacterEngine::PlayersFinishingAttack(DedozIvozirLevelVisuals& level, float fightTempoScore,
                                                          int kickLevel, CancellationToken ct)
{
    DedozIvozirFightAnimator& fighter = GetPlayerFightAnimator();
    // The level and tempo are set before the kick they apply to.
    fighter.SetKickLevel(kickLevel, fightTempoScore);
    // The cameras change at their own moments in the kick, so this runs beside it instead of
    // holding back the impact.
    FollowKickWithCameras(level, ct).Forget();
    fighter.FinalKick();
    co_await fighter.WaitForFinalKickImpact(ct);
    PlaySound(&SoundsConfig::FinalBlowSound);
    LightHapticsEvent.Raise();
}

// Takes a `Ref` by value, because it runs detached and must hold its own handle to the level after
// the caller has gone on.
Task<> DedozIvozirCharacterEngine::FollowKickWithCameras(Ref<DedozIvozirLevelVisuals> level, CancellationToken ct)
{
    co_await GetPlayerFightAnimator().WaitForProperKickCameraSetTime(ct);
    SetActiveCamera(level->KickCamera());
    co_await GetPlayerFightAnimator().WaitForProperFlyCameraSetTime(ct);
    SetActiveCamera(level->KickFlyFollowCamera());
}

Task<> DedozIvozirCharacterEngine::DeathAnimation(CancellationToken ct)
{
    Visuals().ShowLevelText(false);
    PlaySound(&SoundsConfig::PlayerDieSound);
    LightHapticsEvent.Raise();
    // Stops the run, so that he falls where he died instead of sliding on.
    Visuals().EndRunningLogic();
    GetPlayerFightAnimator().DeathAnimation();
    co_await Delay(DeathSeconds);
}

void DedozIvozirCharacterEngine::ReviveCharacter(float immortalTime)
{
    Visuals().ShowLevelText(true);
    Visuals().SetImmortalTime(immortalTime);
    // He is on his feet again but does not run yet; `StartRunningAnimation` of the visuals sets
    // him going.
    GetPlayerFightAnimator().SetAlive();
}

void DedozIvozirCharacterEngine::OnFootStepDown()
{
    // An empty list has nothing to pick from, so the step stays silent.
    if (_soundsConfig && !_soundsConfig->FootstepSounds.empty())
    {
        PlaySoundEvent.Raise({GetRandom().Pick(_soundsConfig->FootstepSounds), FootstepVolume});
    }
}

// Callers name a sound by its member, so that the check for missing sounds is needed only here.
void DedozIvozirCharacterEngine::PlaySound(Asset<AudioClip> SoundsConfig::* sound)
{
    if (_soundsConfig)
    {
        PlaySoundEvent.Raise({(*_soundsConfig).*sound});
    }
}
}
