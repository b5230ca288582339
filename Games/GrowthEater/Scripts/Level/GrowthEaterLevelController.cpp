/*
 * Keeps the rules of a running level: its countdown, the eater's growth and the shots at the boss.
 * The numbers live in the session's level state, while the level and player engines act in the
 * scene. `LoadLevel` has to come first because it stores both engines, and `ActivateLevel` then
 * starts the timer. `LoadBoss` or a plain `DisposeLevel` ends the eating by setting the status to
 * `Boss`, which also stops the timer.
 */
#include "Games/GrowthEater/Scripts/Level/GrowthEaterLevelController.h"

#include "Engine/Math/Numbers.h"
#include "Engine/Tasks/Beat.h"
#include "Games/GrowthEater/Scripts/SaveState/GrowthEaterCommands.h"

#include <algorithm>
#include <memory>
#include <utility>

namespace Corvalenta::GrowthEater
{
using namespace Application;

GrowthEaterLevelController::GrowthEaterLevelController(GrowthEaterSession& session, ISaveStateController& saveState,
                                                       Shared::IUniversalMetaController& meta,
                                                       IMissionSystemController& missions, Clock& clock)
    : _session(session), _meta(meta), _missions(missions), _clock(clock)
{
    // A higher skin level lengthens the level even if the selected id stays the same, which the
    // subscription to `SelectedSkinId` would not report.
    saveState.SubscribeToChanges<GrowthEaterSkinUpgradeCommand>(this, [this] { UpdateStartingTime(); });
}

// Needs the session's `BeginLevel` to have run, since that creates the state used here.
Task<> GrowthEaterLevelController::LoadLevel(GrowthEaterLevelEngine& level, GrowthEaterPlayerEngine& player,
                                             CancellationToken ct)
{
    _levelEngine = level;
    _playerEngine = player;
    GrowthEaterLevelState& state = _session.State();
    state.BossHp = _session.LevelConfig().BossHp;
    state.BossMaxHp = _session.LevelConfig().BossHp;
    _meta.IsGameBlocked().Subscribe(ct, [this](bool isBlocked) { _isGameBlocked = isBlocked; });
    state.PlayerTimeLevel.Subscribe(ct, [this] { UpdateStartingTime(); });
    state.SelectedSkinId.Subscribe(ct, [this] { UpdateStartingTime(); });
    player.EdibleEaten.Subscribe(ct, [this, ct](float size) { EdibleEaten(size, ct); });
    co_await level.LoadLevel(_session, player.PlayerVisual(), ct);
    state.Initialize(_session.Record());
}

void GrowthEaterLevelController::UpdateStartingTime()
{
    GrowthEaterLevelState& state = _session.State();
    // The same property holds the starting time and the countdown, so a new calculation during the
    // eating would give back the time already spent.
    if (state.LevelStatus.Get() != LevelStatus::Active)
    {
        const GrowthEaterConfig& config = _session.Config();
        const double skinLevel = _session.GetSkinLevel(state.SelectedSkinId.Get());
        // Time level 1 adds nothing and level 4 adds three increases, but a skin counts from its
        // first level, and a locked one adds 0.
        state.LevelDurationLeft =
            TimeSpan::FromSeconds(_session.LevelConfig().LevelDuration +
                                  config.TimeIncreasePerTimeLevel * (state.PlayerTimeLevel.Get() - 1.0) +
                                  config.TimeIncreasePerSkinLevel * skinLevel);
    }
}

void GrowthEaterLevelController::ActivateLevel(CancellationToken ct)
{
    _session.State().LevelStatus = LevelStatus::Active;
    RunTimer(std::move(ct)).Forget();
}

Task<> GrowthEaterLevelController::RunTimer(CancellationToken ct)
{
    constexpr double Tick = 0.1;
    GrowthEaterLevelState& state = _session.State();
    // A pause does not end the loop, because the player may still get more time.
    for (Beat beat; state.LevelStatus.Get() != LevelStatus::Boss; co_await beat.Next(Tick))
    {
        if (!state.Paused.Get() && !_isGameBlocked)
        {
            state.LevelDurationLeft = state.LevelDurationLeft.Get() - TimeSpan::FromSeconds(Tick);
            // Running out of time pauses the level, so the countdown stands still until
            // `SetLevelPause(false)`.
            state.Paused = !state.HasTimeLeft();
        }
    }
}

void GrowthEaterLevelController::AddTime(int seconds)
{
    Property<TimeSpan>& left = _session.State().LevelDurationLeft;
    // Does not end the pause. If the time has run out, add some before resuming, or the next tick
    // pauses again.
    left = left.Get() + TimeSpan::FromSeconds(seconds);
}

void GrowthEaterLevelController::SetLevelPause(bool isPaused)
{
    _session.State().Paused = isPaused;
    if (!isPaused)
    {
        // Resume only before the level is disposed of, as this would overwrite the status `Boss`.
        _session.State().LevelStatus = LevelStatus::Active;
    }
}

void GrowthEaterLevelController::EdibleEaten(float size, const CancellationToken& ct)
{
    GrowthEaterLevelState& state = _session.State();
    const float experience = _session.ExperienceFor(size);
    state.PlayerExperience = state.PlayerExperience.Get() + experience;
    state.TotalExperienceCollected = state.TotalExperienceCollected.Get() + experience;
    state.TotalSizeCollected = state.TotalSizeCollected.Get() + size;

    const int requirement = _session.LevelConfig().GetExperienceRequirementForLevel(state.PlayerSizeLevel.Get());
    // One bite raises the size by one level at most. With 25 points and a requirement of 10, 15
    // are carried over, and the next bite checks them against the next level's requirement.
    if (requirement != UNREACHABLE_EXPERIENCE && state.PlayerExperience.Get() >= static_cast<float>(requirement))
    {
        state.PlayerExperience = state.PlayerExperience.Get() - static_cast<float>(requirement);
        state.PlayerSizeLevel = state.PlayerSizeLevel.Get() + 1;
        _meta.GainStarPassPoints(2, "ge_size_up", Shared::FromMiddleOfScreen, ct).Forget();
    }
    _missions.AdvanceMission(MissionTypeId{"edible-eaten"}, MissionProgress{1}, SaveLater);
}

Task<> GrowthEaterLevelController::DisposeLevel()
{
    co_await _levelEngine->DisposeLevel();
    // Set only after the map is gone, so the timer loop lives on during the disposal.
    _session.State().LevelStatus = LevelStatus::Boss;
}

Task<> GrowthEaterLevelController::LoadBoss()
{
    constexpr float MostSecondsOfFire = 5; // even if the eater has swallowed a whole town
    constexpr float LeastShotsPerSecond = 30;
    GrowthEaterLevelState& state = _session.State();
    state.PlayerAmmunition = _levelEngine->GetEatenBlocksCount();
    // 600 eaten blocks give a rate of 120, while 90 would give 18 and are raised to 30.
    _shotsPerSecond =
        std::max(static_cast<float>(state.PlayerAmmunition.Get()) / MostSecondsOfFire, LeastShotsPerSecond);
    // Decided before the first shot, because firing uses up the ammunition.
    _canBeatBoss = state.CanPlayerKillBoss();
    _levelEngine->LoadBoss();
    return DisposeLevel();
}

// Runs until it is cancelled or the level engine is gone, even when one side has no points left.
// Shots are rounded up per frame: a rate of 30 at 60 frames per second gives 0.5, so one shot each
// frame.
Task<> GrowthEaterLevelController::FireAtBoss(std::shared_ptr<Property<int>> bossHp, CancellationToken ct)
{
    Property<int>& ammunition = _session.State().PlayerAmmunition;
    // `_levelEngine` is checked because a finger may still be down when the game ends, and the scene is destroyed
    // before the screen.
    for (double frame = 1.0 / 60; _levelEngine && !ct.IsCancelled(); frame = _clock.Delta())
    {
        // At least one, but none while time stands still: the finger may be down below the list of games.
        for (int shots = CeilToInt(frame * _shotsPerSecond); shots > 0; --shots)
        {
            // The side that wins always keeps its last point.
            ammunition = std::max(ammunition.Get() - 1, _canBeatBoss ? 1 : 0);
            *bossHp = std::max(bossHp->Get() - 1, _canBeatBoss ? 0 : 1);
            // True only in a fight that the player can win, since otherwise the boss keeps 1
            // point.
            _levelEngine->FireAtBoss(bossHp->Get() < 1);
        }
        co_await NextFrame();
    }
}

void GrowthEaterLevelController::AttackPlayer()
{
    _levelEngine->AttackPlayer();
    _playerEngine->PlayerDeadAnimation();
}
}
