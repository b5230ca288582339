/*
 * Runs a level from the first punch to the claimed reward. `EnterFightScene` starts two background
 * loops, one for the boss's blows and one that drains the tempo, while the player's taps arrive
 * through `Attack`. The flags `_attacking` and `_bossAttacking` keep the two fighters' blows from
 * overlapping. The blow that would use up the boss's hit points becomes the final kick, and
 * `WatchFlight` then works out, shows and saves the reward. `Prepare` has to run first on a level,
 * because it resets the flags and subscribes to that level's events.
 */
#include "Games/DedozIvozir/Scripts/Rules/FightRules.h"

#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/MissionSystem/Mission.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Core/Log.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Games/DedozIvozir/Scripts/Ads/IDedozIvozirAdsController.h"
#include "Games/DedozIvozir/Scripts/Analytics/IDedozIvozirAnalyticsController.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirFightAnimator.h"
#include "Games/DedozIvozir/Scripts/Config/DedozIvozirConfig.h"
#include "Games/DedozIvozir/Scripts/Config/Presentation.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirState.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"
#include "Games/DedozIvozir/Scripts/Level/DedozIvozirLevelVisuals.h"
#include "Games/DedozIvozir/Scripts/Rules/Stage.h"
#include "Games/DedozIvozir/Scripts/SaveState/DedozIvozirSaveState.h"

#include <exception>
#include <memory>
#include <utility>

namespace Corvalenta::DedozIvozir
{
using namespace Application;

namespace
{
const MissionTypeId COMPLETE_LEVELS_MISSION_ID{"complete-levels"};

float Ratio(int part, int whole)
{
    // The casts come before the division: 30 / 40 as integers would give 0 instead of 0.75.
    return static_cast<float>(part) / static_cast<float>(whole);
}
}

FightRules::FightRules(Stage& stage, IDedozIvozirAnalyticsController& analytics, IDedozIvozirAdsController& ads,
                       ISaveStateController& saveState, IMissionSystemController& missions)
    : _stage(stage), _state(stage.State), _analytics(analytics), _ads(ads), _saveState(saveState), _missions(missions)
{
}

void FightRules::Prepare()
{
    const DedozIvozirConfig& config = *_stage.Config;
    // After a won fight `_finalKickStarted` is still true and `_bossAttacking` may be. Without
    // this reset the tempo would not drain on the next level, and taps could be ignored.
    _attacking = _bossAttacking = _finalKickStarted = _state.EnteredFight = false;
    _state.HardWallHit.Set(false);
    // The giant gets unscaled values for now, and `EnterFightScene` replaces them once his size at
    // the end of the road is known. The boss's values are scaled here and nowhere else, which is
    // why his lost hit points stay lost after a revive.
    _state.PlayerHp.Set(config.PlayerBaseHp);
    _playerDamage = config.PlayerBaseDamage;
    _bossDamage = config.GetSizeAppliedStat(config.BossBaseDamage, _state.BossSize);
    _state.BossMaxHp = config.GetSizeAppliedStat(config.BossBaseHp, _state.BossSize);
    _state.BossHp.Set(_state.BossMaxHp);

    _stage.Level().PieceReached.Subscribe(_stage.LevelToken, [this] { _stage.PlaySoundWithIncreasingPitch(); });
    _stage.Level().ScoreWallHit.Subscribe(
        _stage.LevelToken, [this](const DedozIvozirLevelVisuals::WallHit& hit)
        { ScoreWallCollision(hit.View, hit.Boss, hit.IsHardWall, _stage.LevelToken).Forget(); });
}

Task<> FightRules::EnterFightScene(bool enteredFromRun, CancellationToken ct)
{
    const DedozIvozirConfig& config = *_stage.Config;
    // `RunRules` reads this flag to choose the camera and the analytics of a death, and to decide
    // whether a revive leads back to the fight or to the road.
    _state.EnteredFight = true;
    _state.FightTempoScore.Set(0);
    _stage.EndRageMode();
    _stage.Level().DisableBossLevelText();
    _state.PlayerHp.Set(config.GetSizeAppliedStat(config.PlayerBaseHp, _state.PlayerSizeScore));
    _playerDamage = config.GetSizeAppliedStat(config.PlayerBaseDamage, _state.PlayerSizeScore);

    // The buttons and both loops come only after the stance has been taken, so no blow can fall
    // before it.
    co_await _stage.Character->EnterFightStance(_stage.Level(), ct);
    _stage.Level().ShowMultiplierRoad(config.SoftAndHardWallSeparation, config.DefaultWallDistance,
                                      _state.WallDistanceLevel, config.WallDistanceLevelEffect);
    _stage.ShowUIAndForget(std::make_shared<DedozIvozirFightingUiHandle>(*this, _state));
    // Both loops run beside the caller and end by themselves when `IsFightOn` turns false. A
    // revive starts new ones, because the death has ended the old ones.
    BossAttackLoop(ct).Forget();
    FightTempoScoreLoop(ct).Forget();
    // A revive skips this, so that one fight is not reported as started twice.
    if (enteredFromRun)
    {
        _analytics.StartFight(_state.Level, _state.LevelAttempts, Ratio(_state.PlayerHp, _state.BossHp));
    }
}

// Follows from the hit points, so there is no separate flag to keep in step. It stays true during
// the final kick, because the boss loses his last hit points only when that kick is over.
bool FightRules::IsFightOn() const
{
    return _state.PlayerHp.Get() > 0 && _state.BossHp.Get() > 0 && !_state.CloseAllUIs.Get();
}

Task<> FightRules::FightTempoScoreLoop(CancellationToken ct)
{
    // `IsFightOn` alone would let the tempo drain during the final kick, which is given the tempo
    // as an input.
    while (IsFightOn() && !_finalKickStarted)
    {
        // Scaling by the frame's length makes the drain independent of the frame rate. With a
        // reset time of 2, a frame of 0.02 takes off 0.01, and a full tempo is gone after 2
        // seconds.
        _state.FightTempoScore.Set(
            Clamp01(_state.FightTempoScore.Get() - DeltaTime() / _stage.Config->FightTempoResetTime));
        co_await NextFrame();
    }
}

Task<> FightRules::Attack()
{
    return PlayerAttack(_stage.LevelToken);
}

Task<> FightRules::PlayerAttack(CancellationToken ct)
{
    // A tap during the boss's blow is dropped entirely and does not even raise the tempo.
    if (_bossAttacking || !IsFightOn())
    {
        co_return;
    }
    // Comes before the check of `_attacking`, so that quick taps during a punch still raise the
    // tempo, though they add no damage.
    _state.FightTempoScore.Set(Clamp01(_state.FightTempoScore.Get() + _stage.Config->FightTempoIncrease));
    // Sets the flag and tests its old value in one step: the first tap gets false and strikes, a
    // second one during the punch gets true and leaves.
    if (std::exchange(_attacking, true))
    {
        co_return;
    }
    // With a damage of 10, a boss with 11 hit points takes a normal punch and keeps 1, while one
    // with exactly 10 gets the final kick.
    if (_state.BossHp.Get() > _playerDamage)
    {
        _stage.Play(&SoundsConfig::PunchingSound);
        _stage.PlayLightHapticsFeedback();
        co_await _stage.Character->Attack(ct);
    }
    else
    {
        co_await FinalKick(ct);
    }
    // The hit points must change before the flag is cleared: `BossAttack` waits for the flag and
    // then reads them to see whether the boss is still standing.
    _state.BossHp.Set(_state.BossHp.Get() - _playerDamage);
    _attacking = false;
}

Task<> FightRules::FinalKick(CancellationToken ct)
{
    _finalKickStarted = true;
    // The same formula as in `EnterFightScene`, so the ratio is the share of hit points that the
    // giant has left: 30 of 120 is reported as 0.25.
    const int fullHp = _stage.Config->GetSizeAppliedStat(_stage.Config->PlayerBaseHp, _state.PlayerSizeScore);
    _analytics.FightWon(_state.Level, _state.LevelAttempts, _state.PlayerSizeScore, Ratio(_state.PlayerHp, fullHp));
    _stage.Play(&SoundsConfig::WhooshSound);
    co_await _stage.Character->PlayersFinishingAttack(_stage.Level(), _state.FightTempoScore, _state.KickLevel, ct);
    // Not awaited, so that `PlayerAttack` can go on and take the boss's last hit points while he
    // is still flying.
    WatchFlight(ct).Forget();
    _stage.ShowUIAndForget(std::make_shared<DedozIvozirFlyUiHandle>(_state));
}

Task<> FightRules::BossAttackLoop(CancellationToken ct)
{
    while (IsFightOn())
    {
        // The first blow also comes only after a full interval. The fight may end during the wait,
        // hence the second check below.
        co_await Delay(_stage.Config->GetBossAttackInterval(Ratio(_state.PlayerSizeScore, _state.BossSize)));
        if (IsFightOn())
        {
            co_await BossAttack(ct);
        }
    }
}

Task<> FightRules::BossAttack(CancellationToken ct)
{
    // Set before the wait, so that no new punch can begin. Otherwise a player who taps fast enough
    // could hold the boss off for good.
    _bossAttacking = true;
    co_await WaitUntil([this] { return !_attacking; });
    if (_state.BossHp.Get() <= 0)
    {
        // The fight is over, and `_bossAttacking` stays true until the next level.
        co_return;
    }
    DedozIvozirFightAnimator& boss = _stage.Level().BossAnimator();
    if (_state.PlayerHp.Get() > _bossDamage)
    {
        _stage.Play(&SoundsConfig::PunchingSound);
        _stage.PlayLightHapticsFeedback();
        boss.AnimatePunch();
        co_await boss.WaitForPunchImpact(ct);
    }
    else
    {
        boss.FinalKick();
        co_await boss.WaitForFinalKickImpact(ct);
        _stage.Play(&SoundsConfig::FinalBlowSound);
        _stage.PlayLightHapticsFeedback();
        // `RunRules` has subscribed to this event and starts the death. The hit points drop just
        // below, which then ends the loops.
        _stage.PlayerKilled.Raise(DeathSource::boss);
    }
    // The result can be negative, for example 5 - 8 = -3, so checks for the end of the fight must
    // not compare with exactly 0.
    _state.PlayerHp.Set(_state.PlayerHp.Get() - _bossDamage);
    _bossAttacking = false;
}

Task<> FightRules::ScoreWallCollision(Ref<VirtualCamera> camera, Ref<Node> boss, bool hardWall, CancellationToken ct)
{
    if (hardWall)
    {
        // Set before the delay, so that a call for an earlier wall that is still waiting finds it
        // when it wakes up.
        _state.HardWallHit.Set(true);
    }
    camera->SetFollow(boss.Get());
    camera->SetLookAt(boss.Get());
    camera->Snap();
    _stage.Character->SetActiveCamera(camera.Get());
    _stage.Play(&SoundsConfig::WallCollisionSound);
    co_await Delay(0.2);
    // After a strong kick the boss is at the hard wall by now, and that wall's camera must not be cut short.
    if (hardWall || !_state.HardWallHit.Get())
    {
        _stage.Character->SetActiveCamera(_stage.Level().KickFlyFollowCamera());
    }
}

Task<> FightRules::WatchFlight(CancellationToken ct)
{
    const float multiplier = co_await _stage.Level().WaitUntilBossStops(ct);
    // Hide the number on the wall: behind the win screen it would look like the player's reward.
    _stage.Level().DisableHardWallLevelText();
    // Rounded to whole coins: 12 coins at a multiplier of 1.3 give 15.6 and so 16. The field keeps
    // the result for `MultipliedAdWatch`.
    _reward = RoundToInt(multiplier * static_cast<float>(_state.CoinsCollected.Get()));
    _stage.ShowUIAndForget(
        std::make_shared<DedozIvozirWinScreenUIHandle>(*this, _state, _ads.ADLoaded(), multiplier, _reward));
    // Save the reward when the screen opens, because the player may leave without claiming it.
    _saveState.ModifyState(DedozIvozirLevelCompleteCommand{_reward});
    _analytics.WinResultScreen(_state.Level, _state.LevelAttempts, _stage.Level().WallHitState(), multiplier,
                               _state.CoinsCollected, _state.CoinInBank);
    _missions.AdvanceMission(COMPLETE_LEVELS_MISSION_ID, MissionProgress{1}, SaveNow);
}

Task<bool> FightRules::MultipliedAdWatch(int multiplier)
{
    // Stays false if the advertisement throws, so a failure counts as not rewarded and the win
    // screen still gets its answer.
    bool isRewarded = false;
    try
    {
        isRewarded = co_await _ads.ShowWinScreenMultiplierAd(_stage.GameToken);
    }
    catch (const std::exception&)
    {
        LogException(std::current_exception(), "the advertisement of the win screen");
    }
    if (isRewarded)
    {
        // The reward itself was saved in `WatchFlight`, so only the difference is added: a reward
        // of 40 with a multiplier of 3 brings 80 more, 120 in all.
        const int extra = _reward * (multiplier - 1);
        _saveState.ModifyState(DedozIvozirWinScreenAdRewardedCommand{extra});
        _analytics.WinAdMultiplierRewarded(_state.Level, _state.LevelAttempts, multiplier, extra, _state.CoinInBank);
    }
    co_return isRewarded;
}

// Pays nothing, because the coins were saved when the screen opened. It only reports the closing
// and leaves the level.
Task<> FightRules::WinScreenClaim()
{
    _analytics.WinResultScreenClose(_state.Level, _state.LevelAttempts);
    return LeaveLevel(_stage.LevelToken);
}

Task<> FightRules::LeaveLevel(CancellationToken ct)
{
    co_await Delay(0.5);
    // The load gets the game's token instead of `ct`, because it replaces the very level to which
    // `ct` belongs.
    co_await _stage.ShowLoadingScreenAndLoadCurrentLevel(_stage.GameToken);
}
}
