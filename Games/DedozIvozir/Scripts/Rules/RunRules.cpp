/*
 * Turns what the giant meets on the road into changes of his size, color, rage and life. The first
 * movement starts the level, after which pickups, gates, walls and traps report here. The end of
 * the road hands over to `FightRules`. Deaths on the road and in the fight both go through `Die`
 * to the fail screen, which leads to a reload of the level or to a revive in the phase where he
 * fell. `Prepare` must run before play, because it resets the scores and subscribes to the deaths
 * that the fight reports.
 */
#include "Games/DedozIvozir/Scripts/Rules/RunRules.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tasks/Waits.h"
#include "Games/DedozIvozir/Scripts/Ads/IDedozIvozirAdsController.h"
#include "Games/DedozIvozir/Scripts/Analytics/IDedozIvozirAnalyticsController.h"
#include "Games/DedozIvozir/Scripts/Config/Presentation.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirState.h"
#include "Games/DedozIvozir/Scripts/Rules/FightRules.h"
#include "Games/DedozIvozir/Scripts/Rules/Stage.h"
#include "Games/DedozIvozir/Scripts/SaveState/DedozIvozirSaveState.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

#include <algorithm>
#include <memory>

namespace Corvalenta::DedozIvozir
{
using namespace Application;

namespace
{
// A giant who hits two colored walls side by side is saved by the one of his color, if he reaches it within this time.
constexpr double SecondsUntilWallKills = 0.22;
constexpr float SizeLeftByLevelWall = 0.75f; // as a share
constexpr int RumblePulses = 3;
constexpr float WallCameraSeconds = 0.2f; // how long a wall that gives way changes the camera
}

RunRules::RunRules(Stage& stage, FightRules& fight, IDedozIvozirAnalyticsController& analytics,
                   IDedozIvozirAdsController& ads, ISaveStateController& saveState,
                   Shared::IUniversalMetaController& meta)
    : _stage(stage),
      _state(stage.State),
      _fight(fight),
      _analytics(analytics),
      _ads(ads),
      _saveState(saveState),
      _meta(meta)
{
}

void RunRules::Prepare()
{
    _stage.SetPlayerSizeScore(0);
    _state.IsDead = false;
    _state.RageScore.Set(0);
    _state.CoinsCollected.Set(0);
    _state.CharactersCollected.Set(0);
    // Only the boss's deadly blow arrives through this event. Walls and traps call `Die` directly.
    _stage.PlayerKilled.Subscribe(_stage.LevelToken,
                                  [this](DeathSource source) { Die(source, _stage.LevelToken).Forget(); });
}

void RunRules::OnMovement(float amount)
{
    // From the end of the road on, movement no longer steers the giant.
    if (_state.RunSegmentCompleted.Get())
    {
        return;
    }
    // The movement that starts the level is not lost: it also moves the giant below.
    if (!_state.LevelStarted.Get())
    {
        StartOrContinueLevel(/*isFromStart=*/true);
    }
    _stage.Character->Visuals().AddToTargetPosition(amount);
}

void RunRules::StartOrContinueLevel(bool isFromStart)
{
    _state.LevelStarted.Set(true);
    _stage.Character->Visuals().StartRunningAnimation();
    _stage.Character->SetRunningCamera(/*delay=*/0, _stage.LevelToken).Forget();
    // The countdown of a rage bought in the menu begins here, so time spent in the menu does not
    // use it up.
    if (_state.IsRageModeOn())
    {
        ResetRageModeAfterDelay(_stage.LevelToken).Forget();
    }
    // A revive skips this block, since the level is already under way and must not be counted as a
    // new start.
    if (isFromStart)
    {
        _stage.ShowUIAndForget(std::make_shared<DedozIvozirMovementUIHandle>(_state));
        _stage.Level().OnLevelStart(_stage.Character->Visuals().GetNode());
        _saveState.ModifyState(DedozIvozirLevelStartCommand{});
        _stage.UpdateRunTimeValuesToMatchConfigsAndSave();
        _analytics.StartLevel(_state.Level, _state.LevelAttempts);
    }
}

// A negative amount shrinks him. No limit is applied here.
void RunRules::Grow(int amount)
{
    _stage.SetPlayerSizeScore(_state.PlayerSizeScore.Get() + amount);
}

void RunRules::Rumble()
{
    _stage.PlayRepeatHapticsFeedback(RumblePulses, _stage.GameToken).Forget();
}

void RunRules::CollectableCollected(CollectableType type, PlayColor color)
{
    _stage.PlayLightHapticsFeedback();
    switch (type)
    {
    case CollectableType::Star:
        _meta.GainStarPassPoints(1, "gr_collect_star", Shared::FromMiddleOfScreen, _stage.GameToken).Forget();
        Grow(1);
        break;
    case CollectableType::Gem:
        _stage.Play(&SoundsConfig::CollectCoinSound);
        _state.CoinsCollected.Set(_state.CoinsCollected.Get() + 1);
        break;
    case CollectableType::Character:
        CollectCharacter(color);
        break;
    case CollectableType::Shoe:
        break;
    }
}

void RunRules::CollectCharacter(PlayColor color)
{
    // In rage, characters of any color count as his own.
    if (color == _state.PlayerColor || _state.IsRageModeOn())
    {
        _stage.Play(&SoundsConfig::CollectPositiveSound);
        _state.CharactersCollected.Set(_state.CharactersCollected.Get() + 1);
        AddToRageScore();
        Grow(1);
    }
    else
    {
        _stage.Play(&SoundsConfig::CollectNegativeSound);
        // The clamp keeps the score from going negative: 2 less 5 gives 0. This branch runs only
        // outside rage, so the loss can't cut one short.
        _state.RageScore.Set(
            std::clamp(_state.RageScore.Get() - _stage.Config->RageScoreReduceAmount, 0, _state.MaxRageScore));
        Grow(-1);
    }
}

void RunRules::AddToRageScore()
{
    // Characters collected during a rage neither prolong it nor count towards the next one.
    if (_state.IsRageModeOn())
    {
        return;
    }
    _state.RageScore.Set(_state.RageScore.Get() + 1);
    // The same question as above, now after the increment, so it is true only for the character
    // that fills the score. With a maximum of 10 that is the step from 9 to 10.
    if (_state.IsRageModeOn())
    {
        StartRageMode();
        _analytics.EnterRageMode(_state.Level, _state.LevelAttempts, _stage.LevelCompletePercentage());
    }
}

// Expects the rage score to be full already: both callers see to that first.
void RunRules::StartRageMode()
{
    _stage.Character->StartRageMode(_stage.Level(), _stage.Config->RageModeRadius, _stage.LevelToken);
    _stage.LevelEngine->StartRageMode();
    // A rage that is bought in the menu lasts from the start of the run. But a quick finger can start the run while the
    // offer is still opening.
    if (_state.LevelStarted.Get())
    {
        ResetRageModeAfterDelay(_stage.LevelToken).Forget();
    }
}

Task<> RunRules::ResetRageModeAfterDelay(CancellationToken ct)
{
    co_await Delay(_state.RageDuration);
    if (_state.IsRageModeOn())
    {
        // Emptying the score is what makes another rage possible, because `AddToRageScore` does
        // nothing while one is on.
        _state.RageScore.Set(0);
        _stage.EndRageMode();
    }
}

void RunRules::ColorGatePass(PlayColor color)
{
    _stage.SetColor(color);
    _stage.Play(&SoundsConfig::PassGateSound);
    Rumble();
}

bool RunRules::SizeColorGatePass(PlayColor color, int sizeScore)
{
    const bool isHisColor = color == _state.PlayerColor;
    // A gate worth 5 adds 5 for his color and takes 5 for another. Unlike with characters and
    // walls, rage makes no difference here.
    Grow(isHisColor ? sizeScore : -sizeScore);
    if (isHisColor)
    {
        _stage.Play(&SoundsConfig::PassGateSound);
    }
    Rumble();
    return isHisColor;
}

// The wall gets the returned source in either case and can cancel a death that is still pending.
// If the wall gives way, there is nothing to cancel.
std::shared_ptr<CancellationSource> RunRules::WallCollision(PlayColor color, int wallLevel)
{
    _stage.Character->SetSpecialRunningCamera();
    _stage.Play(&SoundsConfig::WallCollisionSound);
    Rumble();
    // Built on the level's token, so a pending death also ends with the level.
    const auto outcome = std::make_shared<CancellationSource>(std::initializer_list{_stage.LevelToken});
    // Size matters only for a wall without a color: at `wallLevel` 5, size 5 passes and size 4
    // does not. A colored wall looks at the color alone.
    const bool givesWay =
        color == PlayColor::NoColor ? _state.PlayerSizeScore.Get() >= wallLevel : color == _state.PlayerColor;
    // Rage breaks through walls that would otherwise stop him.
    if (givesWay || _state.IsRageModeOn())
    {
        _stage.Character->SetRunningCamera(WallCameraSeconds, _stage.LevelToken).Forget();
    }
    else
    {
        CancellableWallCollisionTask(color, outcome->Token()).Forget();
    }
    return outcome;
}

Task<> RunRules::CancellableWallCollisionTask(PlayColor color, CancellationToken ct)
{
    co_await Delay(SecondsUntilWallKills); // if `ct` is cancelled meanwhile, the task ends here
    // Something else may have killed him during the wait. A second death would open a second fail
    // screen.
    if (_state.IsDead)
    {
        co_return;
    }
    if (color == PlayColor::NoColor)
    {
        // He keeps three quarters of his size, rounded: 11 becomes 8.25 and so 8. A revive does
        // not give the rest back.
        _stage.SetPlayerSizeScore(RoundToInt(static_cast<float>(_state.PlayerSizeScore.Get()) * SizeLeftByLevelWall));
    }
    _state.PlayerHp.Set(0);
    // Use the level's token instead of `ct`: the wall may cancel that one, but a death that has begun must reach the
    // fail screen.
    Die(color == PlayColor::NoColor ? DeathSource::wall : DeathSource::wall_colored, _stage.LevelToken).Forget();
}

void RunRules::TrapCollision(VirtualCamera& camera, DeathSource source)
{
    // A giant who is already dying can touch further traps, which must change neither the camera
    // nor the cause of death.
    if (!_state.IsDead)
    {
        _stage.Character->SetActiveCamera(&camera);
        Rumble();
        _state.PlayerHp.Set(0);
        Die(source, _stage.LevelToken).Forget();
    }
}

void RunRules::RunSegmentCompleted()
{
    if (!_state.RunSegmentCompleted.Get())
    {
        // Set before the fight begins, so that a repeated report can't start a second one.
        _state.RunSegmentCompleted.Set(true);
        _fight.EnterFightScene(/*enteredFromRun=*/true, _stage.LevelToken).Forget();
    }
}

Task<> RunRules::Die(DeathSource source, CancellationToken ct)
{
    // Set before the animation, because walls and traps check it and must not start another death
    // while he falls.
    _state.IsDead = true;
    co_await _stage.Character->DeathAnimation(ct);
    // Must be stored before the next call, which reports it.
    _state.KilledBy = source;
    PlayerDiedVisually();
}

void RunRules::PlayerDiedVisually()
{
    // Kept in a field because `Revive` has to wait until this very screen is hidden.
    _failScreen = std::make_shared<DedozIvozirFailScreenUIHandle>(*this, _state, _ads.ADLoaded());
    _stage.ShowUIAndForget(_failScreen);
    if (_state.EnteredFight)
    {
        _stage.Character->SetDeathCamera();
        // The last value is the share of hit points the boss has left: 30 of 120 gives 0.25.
        _analytics.PlayerDiedFighting(_state.Level, _state.LevelAttempts, _state.PlayerSizeScore,
                                      static_cast<float>(_state.BossHp.Get()) / static_cast<float>(_state.BossMaxHp));
    }
    else
    {
        _analytics.PlayerDiedRunning(_state.Level, _state.LevelAttempts, _state.PlayerSizeScore,
                                     _stage.LevelCompletePercentage(), _state.KilledBy);
    }
}

void RunRules::FailScreenContinueClick()
{
    CloseFailScreen(DedozIvozirStatic::CloseSource::click);
}

void RunRules::FailScreenAutomaticContinue()
{
    CloseFailScreen(DedozIvozirStatic::CloseSource::automatic);
}

// A click and the automatic continue differ only in what is reported. Both reload the level.
void RunRules::CloseFailScreen(DedozIvozirStatic::CloseSource source)
{
    _analytics.CloseFailScreen(_state.Level, _state.LevelAttempts, source, _stage.LevelCompletePercentage());
    _stage.ShowLoadingScreenAndLoadCurrentLevel(_stage.GameToken).Forget();
}

Task<bool> RunRules::ReviveAdWatch()
{
    // Copied before the advertisement, because `_stage.LevelToken` may belong to another level by
    // the time it ends. If the old level is gone, there is no one left to revive.
    const CancellationToken level = _stage.LevelToken;
    if (!co_await _ads.ShowReviveAd(_stage.GameToken) || level.IsCancelled())
    {
        co_return false;
    }
    // Not awaited, because it lasts until the fail screen is hidden, and the answer to that screen
    // must not wait for this.
    Revive(level).Forget();
    _analytics.ReviveAdRewarded(_state.Level, _state.LevelAttempts, _state.KilledBy, _stage.LevelCompletePercentage());
    co_return true;
}

Task<> RunRules::Revive(CancellationToken ct)
{
    // Let the giant lie until the screen has closed: behind it, the player could neither see nor steer him.
    co_await _failScreen->WaitUntilHidden(ct);
    // From here on walls and traps can start a death again, so the time of immortality follows at
    // once.
    _state.IsDead = false;
    _stage.Character->ReviveCharacter(_stage.Config->ReviveImmortalityDuration);
    if (_state.EnteredFight)
    {
        // Also refills the giant's hit points and restarts the loops that his death ended.
        _fight.EnterFightScene(/*enteredFromRun=*/false, _stage.LevelToken).Forget();
    }
    else
    {
        StartOrContinueLevel(/*isFromStart=*/false);
    }
}
}
