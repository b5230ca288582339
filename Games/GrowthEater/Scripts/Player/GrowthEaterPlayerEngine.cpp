/*
 * Drives the eater from joystick input and the level state. `Initialize` must run first, as it
 * stores the session and wardrobe that loading a skin and growing depend on. After that, input
 * only sets direction and a moving flag, which the physics step turns into velocity, while a
 * change of the size level refreshes scale, mass, speed, camera and experience bar. The skin is
 * placed at the body's position in each physics step.
 */
#include "Games/GrowthEater/Scripts/Player/GrowthEaterPlayerEngine.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Utils/Values/AddSaturated.h"

#include <cmath>
#include <string>
#include <utility>

namespace Corvalenta::GrowthEater
{
COMPONENT(GrowthEaterPlayerEngine, Component, _playerMovementSpeed, _defaultCameraNearClip, _playerVisual,
          _playerCamera, _initialCamera, _bossCamera, _bossCameraAnimation, _bossCameraPivot,
          _bossCameraHighAngleTreshold, _damageSoundCooldown)

Task<> GrowthEaterPlayerEngine::Initialize(GrowthEaterSession& session, Wardrobe wardrobe, CancellationToken ct)
{
    _session = session;
    // `Wardrobe` holds references and cannot be assigned, so it is constructed in place.
    _wardrobe.emplace(wardrobe);
    _playerVisual->RigidBody().Teleport(session.LevelConfig().StartPosition);
    _playerVisual->ShowPlayerUI(false);
    _playerVisual->EdibleEaten.Subscribe(this, &GrowthEaterPlayerEngine::OnEdibleEaten);
    co_await LoadSkin(ct);

    const GrowthEaterLevelState& state = session.State();
    state.PlayerSizeLevel.Subscribe(this, &GrowthEaterPlayerEngine::OnPlayerLevelChange);
    state.PlayerExperience.Subscribe(
        this, [this, &state](float experience)
        { _playerVisual->ShowExperience(experience, state.PlayerExperienceRequirement.Get()); });
    state.SelectedSkinId.OnChange(this, [this] { ChangeSkin().Forget(); });
}

// Not a coroutine: the skin exists and is being scaled when this returns, and the task covers only
// the dressing. An unknown id leaves the present skin on.
Task<> GrowthEaterPlayerEngine::LoadSkin(CancellationToken ct)
{
    const std::string& id = _session->State().SelectedSkinId.Get();
    const GrowthEaterSkinConfig* const skin = _session->FindSkin(id);
    if (!skin)
    {
        LogError("No skin config found {}", id);
        return {};
    }
    Task<> dressing = _playerVisual->LoadSkin(skin->CharacterVisuals, *_wardrobe, std::move(ct));
    _playerVisual->CharacterVisual()->ScaleTo(_session->PlayerSize(), _session->LevelConfig().SizeFactor);
    return dressing;
}

// Runs the whole level change after dressing, so a new skin also brings the growing sound and,
// from level 2, the level-up effect.
Task<> GrowthEaterPlayerEngine::ChangeSkin()
{
    co_await LoadSkin(DestructionToken());
    OnPlayerLevelChange();
}

void GrowthEaterPlayerEngine::MovementStarted(Vector2 direction)
{
    // `exchange` returns the old value, so the UI that `Initialize` has hidden appears with the
    // first movement only.
    if (!std::exchange(HasMovedSinceLoad, true))
    {
        _playerVisual->ShowPlayerUI(true);
    }
    _isMoving = true;
    _movementDirection = direction;
}

void GrowthEaterPlayerEngine::MovementEnded()
{
    _isMoving = false;
    _movementDirection = Vector2{0};
    Stop();
}

void GrowthEaterPlayerEngine::Stop()
{
    _playerVisual->RigidBody().SetVelocity(Vector3{0});
    _playerVisual->RigidBody().SetAngularVelocity(Vector3{0});
}

void GrowthEaterPlayerEngine::OnFixedUpdate()
{
    GrowthEaterCharacterVisual* const skin = _playerVisual->CharacterVisual();
    if (!skin)
    {
        return;
    }
    skin->Move(_playerVisual->GetNode().Position());
    skin->SetMoving(_isMoving);
    if (!_isMoving)
    {
        // Repeated in every step, so that a push from another body does not make an idle eater
        // drift.
        Stop();
        return;
    }
    Body& body = _playerVisual->RigidBody();
    // `_playerMovementSpeed` is tuned for the length of a physics step as a factor.
    const float speed = _sizeMultiplierByLevel * DeltaTime() * _playerMovementSpeed * (1 + SpeedAddonMultiplier);
    // The joystick's y becomes z, as the eater walks on the ground plane. The vertical velocity is
    // kept below, so that falling is not interrupted.
    const Vector3 way{_movementDirection.x, 0, _movementDirection.y};
    skin->Face(way);
    body.SetVelocity(WithY(way * speed, body.Velocity().y));
}

void GrowthEaterPlayerEngine::OnPlayerLevelChange()
{
    const GrowthEaterLevelConfig& config = _session->LevelConfig();
    GrowthEaterLevelState& state = _session->State();
    // The sum stops at the limit of its type instead of overflowing. It includes the bonus and
    // sets the experience requirement, while the label shows the bought and earned level without
    // the bonus.
    const int level = Utils::AddSaturated(state.PlayerSizeLevel.Get(), state.SizeBonus.Get());
    const float size = _session->PlayerSize();

    _playerVisual->ShowLevel(state.PlayerSizeLevel.Get());
    if (GrowthEaterCharacterVisual* const skin = _playerVisual->CharacterVisual())
    {
        skin->ScaleTo(size, config.SizeFactor);
    }
    _session->PlaySound(&SoundsConfig::GrowingSound);
    // The size boost makes the eater larger, but not faster. The 1 makes `SizeFactor` the multiplier of size level 1.
    _sizeMultiplierByLevel = size / std::pow(config.PlayerLevelSizePow, static_cast<float>(state.SizeBonus.Get() + 1));

    BodySettings body = _playerVisual->RigidBody().Settings();
    // The eater weighs half as much as a block of his size.
    body.Mass = std::pow(config.MassRelationToSizePow, size) * 0.5f;
    _playerVisual->RigidBody().SetSettings(body);
    // Same target, length and easing as the first part of the skin's growth, so body and skin grow
    // in step.
    _growth = ScaleTo(*_playerVisual, size, 0.2).Eased(Ease::OutBack);

    // The clip planes follow the size: with a default of 1, an eater of size 3 gets 3 and 30.
    CameraLens lens = _playerCamera->Lens();
    lens.Near = size * _defaultCameraNearClip;
    lens.Far = 10 * lens.Near;
    _playerCamera->SetLens(lens);

    // Set before the bar is drawn, because the bar reads the new requirement.
    state.PlayerExperienceRequirement = config.GetExperienceRequirementForLevel(level);
    _playerVisual->ShowExperience(0, state.PlayerExperienceRequirement.Get());
    // Level 1 is the lowest, so nobody rises to it.
    if (level >= 2)
    {
        _playerVisual->LevelUpEffect();
    }
}

// Every bite raises the event and gives haptics, but sounds keep a distance. With a cooldown of
// 0.1 and a sound at 5.00, a bite at 5.06 is silent and one at 5.12 is heard, since silent bites
// do not move the time.
void GrowthEaterPlayerEngine::OnEdibleEaten(float size, bool skipsEffect)
{
    if (!_session)
    {
        return;
    }
    if (!skipsEffect)
    {
        _playerVisual->PlusExperienceEffect(_session->ExperienceFor(size));
    }
    EdibleEaten.Raise(size);
    if (GetClock().Now() - _lastDamageSoundTime > _damageSoundCooldown)
    {
        _lastDamageSoundTime = GetClock().Now();
        _session->PlaySound(&SoundsConfig::EatingSound);
    }
    _session->PlayLightHapticsFeedback();
}

void GrowthEaterPlayerEngine::EnterBossFight()
{
    _playerVisual->RigidBody().Teleport(Vector3{0});
    // Clears the velocity too, so that the eater does not slide away from the origin.
    MovementEnded();
    if (GrowthEaterCharacterVisual* const skin = _playerVisual->CharacterVisual())
    {
        // The skin is turned here because the physics step only turns it while the eater moves.
        skin->Move(Vector3{0});
        skin->Face(Axis::Forward);
    }
    // The scale of this node is what `_growth` animates to the eater's size, so it stands for the
    // size here.
    if (_playerVisual->GetNode().LocalScale().x > _bossCameraHighAngleTreshold)
    {
        LocalRotateTo(*_bossCameraPivot, {30, 0, 0}, 3).Delayed(1.2);
    }
    _playerVisual->ShowPlayerUI(false);
}

Task<> GrowthEaterPlayerEngine::Die()
{
    _bossCameraAnimation->SetTrigger("Die");
    co_await Delay(1.6); // until the boss lands on the eater
    // Looked up after the delay, because the skin may have been replaced in the meantime.
    if (GrowthEaterCharacterVisual* const skin = _playerVisual->CharacterVisual())
    {
        skin->DieAnimation();
    }
}
}
