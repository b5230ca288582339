/*
 * Runs the game round by round. Setup loads a level, StartGame sets the climbers and the tasks of
 * the race going, and the round ends in EndClimb, by a win through CheckLevelWin or a loss through
 * FailLevel. ContinueFromGameOverScreen then loads the next round. In between, the climbers report
 * their grips and deaths to the engine. Flags connect these calls: _focusmode blocks a second
 * start, _playing keeps CheckRace going, _hasResult admits one result for each round, and
 * _isReviving holds off a loss during a revive.
 */
#include "Games/RozIderuvu/Scripts/Climb/RozIderuvuEngine.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Games/RozIderuvu/Scripts/RozIderuvuConstants.h"
#include "Games/RozIderuvu/Scripts/RozIderuvuSaveState.h"
#include "Games/RozIderuvu/Scripts/UI/ClimbQueries.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

#include <algorithm>
#include <cassert>
#include <cmath>
#include <string>
#include <utility>

namespace Corvalenta::RozIderuvu
{
using namespace Application;
using namespace RozIderuvuConstants;

namespace
{
constexpr double StartSeconds = 1.6; // from the tap on the start button to the first swing
// The placement on the screen, and the rank that is sent after a loss, can be about this old.
constexpr double RaceCheckSeconds = 0.3;
constexpr float RivalStartDistance = 6; // a rival starts to climb when the player is less than this far below
constexpr float LookDownHeight = 5;     // the camera looks down at a fall from above this height
constexpr float SlowedWaterFactor = 0.4f;
constexpr float BoostJumpHeight = 3;
constexpr float ReviveBoostSeconds = 2;
constexpr float ReviveWaterDistance = 4; // a revive lowers the water to this far below the last strike
constexpr double ReviveLeadSeconds = 1;  // from the player's return until the rivals go on
constexpr float GripDepth = -0.25f;      // the z of all climbers; the face of the rock is at 0
constexpr float RivalVolume = 0.3f;
constexpr float HearingDistance = 10;

// Templates can also be nodes in the scene, which must be hidden. Templates from assets are never active.
void HideIfInScene(const Component& original)
{
    if (original.GetNode().IsActive())
    {
        original.GetNode().SetActive(false);
    }
}
}

COMPONENT(RozIderuvuEngine, Component, _riseWater, _maxWaterRiseSpeed, _waterStartRiseSpeed, _waterRiseSpeedIncrease,
          _riseSpeedMultiplier, _waterStopOffset, _cameraRig, _startingLevels, _loopingLevels, _playerTemplate,
          _starTemplate, _starsTweenedIconsSource)

void RozIderuvuEngine::Check() const
{
    // ChooseLevel takes a remainder by the number of looping levels, which therefore must not be
    // zero.
    if (_loopingLevels.empty())
    {
        throw JsonError{"there is no looping level"};
    }
}

void RozIderuvuEngine::Setup(const ClimbServices& services)
{
    assert(!_services && "Must be called once.");
    // Must come before LoadNewLevel, which reads the save state and asks for the visuals.
    _services.emplace(services);
    _starSourceRegistration = services.TweenedIcons.RegisterSource(STARSOURCE_KEY, *_starsTweenedIconsSource);
    LoadNewLevel();
}

int RozIderuvuEngine::WonMatchesCount() const
{
    return GetGameSaveState(_services->SaveState).Level;
}

void RozIderuvuEngine::LoadNewLevel()
{
    LoadCharacter().Forget();
    _finishedClimbers = 0;
    _focusmode.Set(false);
    _cameraRig->ReturnToFoot();
    _cameraRig->ShowStartView();
    if (_level)
    {
        Destroy(_level->GetNode());
    }
    std::ranges::for_each(_startingLevels, [](const auto& level) { HideIfInScene(*level); });
    std::ranges::for_each(_loopingLevels, [](const auto& level) { HideIfInScene(*level); });

    const RozIderuvuSaveState& record = GetGameSaveState(_services->SaveState);
    LogInfo("Current Level: {} Attempt count: {}", record.Level, record.Attempt);
    _level = ChooseLevel(record.Level).Instantiate(GetNode());
    _level->GetNode().SetActive(true);
    _level->CreateLevel(_starTemplate);
    // The old entries belong to the level that was destroyed above. The search takes active
    // climbers only, so the new level must be switched on before it.
    _opponents.clear();
    for (RozIderuvuCharacter* opponent : _level->GetNode().GetAllBelow<RozIderuvuCharacter>(Search::Active))
    {
        _opponents.emplace_back(opponent);
    }
    _reviveUsed = false;
    _hasResult = false;
}

// The starting levels are played once, then the looping ones in turn. With 3 starting and 2
// looping levels, level 2 is the last starting one, levels 3 and 4 are the looping ones, and level
// 5 is the first looping one again.
const Template<RozIderuvuLevel>& RozIderuvuEngine::ChooseLevel(int level) const
{
    const auto index = static_cast<std::size_t>(level);
    return index < _startingLevels.size() ? _startingLevels[index]
                                          : _loopingLevels[(index - _startingLevels.size()) % _loopingLevels.size()];
}

Task<> RozIderuvuEngine::LoadCharacter()
{
    HideIfInScene(*_playerTemplate);
    if (_player)
    {
        Destroy(_player->GetNode());
    }
    const Ref<RozIderuvuCharacter> player = _playerTemplate.Instantiate(GetNode());
    _player = player;
    player->Setup(*this);
    // A revived climber appears at the foot of the cliff, where the water may be above him. He
    // must be sheltered before his node becomes active, and stays so until the boost from
    // PutPlayerBack has landed.
    if (_isReviving)
    {
        player->ShelterUntilBoostLands();
    }
    player->GetNode().SetActive(true);

    // The handle is not kept, because the controller drops it together with the visuals.
    const auto handle = _services->Visuals.AddVisuals(player->CharacterVisuals());
    handle->RegisterListener(*this);
    co_await handle->InstantiateVisuals(player->DestructionToken());
    // The climber may have been destroyed during the wait, for example by another LoadCharacter.
    // The local reference is tested because _player may already be the next climber.
    if (player)
    {
        player->CharacterVisuals().SetClimbAnimation(true);
        LogInfo("Player Loaded");
    }
}

void RozIderuvuEngine::OnAllAccessoriesChanged(IAvatarBehaviour*)
{
    LogInfo("Character vis updated");
}

void RozIderuvuEngine::StartGame()
{
    // Stays true until the player leaves the result, so a second tap cannot start the same round
    // twice.
    if (_focusmode.Get())
    {
        return;
    }
    // Each climb needs a source of its own, because ContinueFromGameOverScreen cancels the one
    // before.
    _cts = CancellationSource{DestructionToken()};
    _gameOver = false;
    StartClimb(_cts.Token()).Forget();
}

Task<> RozIderuvuEngine::StartClimb(CancellationToken ct)
{
    _focusmode.Set(true);
    _cameraRig->DrawBackToPlayView();
    co_await Delay(StartSeconds);

    // Rivals get their engine only now, whereas the player got his in LoadCharacter. They do not
    // climb yet: CheckRace activates each of them when the player comes near.
    for (const auto& opponent : _opponents)
    {
        opponent->Setup(*this);
        _services->UI.SendQuery(AddNameUI{*opponent});
    }
    _player->Activate();
    // The player can buy boosts while the camera still moves, and with enough of them may already have reached the top.
    _playing = !_hasResult;
    CheckRace(ct).Forget();
    if (_riseWater)
    {
        RaiseWater(ct).Forget();
    }
}

Task<> RozIderuvuEngine::CheckRace(CancellationToken ct)
{
    while (_playing)
    {
        // Each rival who has finished, or who is alive and higher, costs the player one place.
        // With one finished, one alive above and one dead above, the player is third.
        int placement = 1;
        for (const auto& opponent : _opponents)
        {
            // This loop goes on while a revive is offered, as _playing is still true then. Without
            // the test for a dead player it would wake the rivals that TryShowRevive has just
            // stopped. Finished and dead rivals can get here too, but Activate ignores them.
            if (!_player->Dead() && !opponent->Active() &&
                opponent->BodyHeight() < _player->BodyHeight() + RivalStartDistance)
            {
                opponent->Activate();
            }
            // A finished rival stands on the summit, but his `BodyHeight` is still that of his last grip.
            if (opponent->HasFinished() || (!opponent->Dead() && opponent->BodyHeight() > _player->BodyHeight()))
            {
                ++placement;
            }
        }
        _playerPlacement = placement;
        _services->UI.SendQuery(SetPlacementText{placement});
        co_await Delay(RaceCheckSeconds);
    }
}

Task<> RozIderuvuEngine::RaiseWater(CancellationToken ct)
{
    _riseSpeedMultiplier = 1;
    // Only one loop may move the water, or it would rise at double speed. A second call has
    // already done its work by resetting the multiplier.
    if (std::exchange(_rising, true))
    {
        co_return;
    }
    const Utils::Scope rise{[this] { _rising = false; }};
    const Ref<Node> water = _level->Water();
    float speed = _waterStartRiseSpeed;
    while (water->Position().y < _cameraRig->Height() + _waterStopOffset)
    {
        // With the default values the speed grows from 0.1 to 1 in about 9 seconds, and may pass
        // the maximum by the increase of one frame. The multiplier is applied only to the step
        // below, so slowed water goes on gaining speed underneath.
        if (speed < _maxWaterRiseSpeed)
        {
            speed += _waterRiseSpeedIncrease * DeltaTime();
        }
        water->SetPosition(water->Position() + water->Up() * (speed * _riseSpeedMultiplier * DeltaTime()));
        co_await NextFrame();
    }
}

void RozIderuvuEngine::SlowWaterRiseSpeed()
{
    _riseSpeedMultiplier = SlowedWaterFactor;
}

void RozIderuvuEngine::ReportPlayerHeight(float height, bool isStartHeight)
{
    if (isStartHeight)
    {
        // A revived climber is also created at the foot of the cliff, but the metres up to the last height have been
        // counted already.
        if (!_isReviving)
        {
            _meters.StartAt(height);
        }
    }
    else if (const float meters = _meters.Reach(height); meters > 0)
    {
        _services->Missions.AdvanceMission(MissionTypeId{"meters_climbed"}, MissionProgress{meters}, SaveLater);
    }
}

bool RozIderuvuEngine::CheckLevelWin(RozIderuvuCharacter& climber)
{
    if (climber.CurrectHeight() < _level->Goal().Position().y)
    {
        return false;
    }
    // A player who has lost through FailLevel can still climb to the top, and must not get a
    // second result.
    if (climber.IsPlayer && !_hasResult)
    {
        // The counter is raised only after both uses. If one rival is already on the summit it is
        // 1 here, so the player is placed second and takes the summit place with index 1.
        WinLevel(_finishedClimbers + 1);
    }
    climber.CharacterVisuals().Celebrate(_level->PlaceOnSummit(_finishedClimbers));
    ++_finishedClimbers;
    return true;
}

void RozIderuvuEngine::WinLevel(int placement)
{
    _services->UI.SendQuery(ShowGameOverUI{.WonGame = true, .Placement = placement});
    _cameraRig->ZoomOut();
    _level->ShowWinEffect();
    EndClimb(/*hasFinished=*/true, placement);
    // Must come after `EndClimb`, whose event names the level that has just been played.
    _services->SaveState.ModifyState(IncreaseRozIderuvuLevelCommand{});
    _services->Missions.AdvanceMission(MissionTypeId{"level_complete"}, MissionProgress{1}, SaveNow);
    if (placement == 1)
    {
        _services->Missions.AdvanceMission(MissionTypeId{"match_won"}, MissionProgress{1}, SaveNow);
    }
}

void RozIderuvuEngine::TryShowRevive(float lastHeight)
{
    _services->Haptics.HeavyFeedback();
    // Die calls this before the fall begins, so the body is still at the height where the climber
    // struck.
    if (_player->BodyHeight() > LookDownHeight)
    {
        _cameraRig->LookDown();
    }
    // The first death finds false here and leads to the offer. A second death in the same round
    // finds true and ends the climb.
    if (std::exchange(_reviveUsed, true))
    {
        FailLevel();
        return;
    }
    _reachedHeight = lastHeight;
    _services->UI.SendQuery(ShowReviveUI{});
    for (const auto& opponent : _opponents)
    {
        opponent->Deactivate();
    }
}

void RozIderuvuEngine::FailLevel()
{
    // The first test rejects calls before the race and after a result.
    if (!_playing || _isReviving)
    {
        return;
    }
    // Rivals who were stopped for the offer of a revive climb on behind the result. Those who were
    // still waiting for the player start as well.
    for (const auto& opponent : _opponents)
    {
        if (!opponent->Active())
        {
            opponent->Activate();
        }
    }
    LogInfo("Game Over");
    _services->UI.SendQuery(ShowGameOverUI{.WonGame = false, .Placement = 0});
    EndClimb(/*hasFinished=*/false, _playerPlacement);
}

void RozIderuvuEngine::EndClimb(bool hasFinished, int rank)
{
    _playing = false;
    _hasResult = true;
    // The attempt is counted before the record is read, so the event includes this climb in its
    // number.
    _services->SaveState.ModifyState(IncreaseRozIderuvuAttemptCommand{});

    using namespace AnalyticsParameters;
    const RozIderuvuSaveState& record = GetGameSaveState(_services->SaveState);
    _services->Analytics.SendEvent(
        {"tc_level_ended",
         {Dimensions::Result(hasFinished ? "finished" : "failed"), Dimensions::Rank(std::to_string(rank)),
          Dimensions::Type(_reviveUsed ? "reviveUsed" : "noReviveUsed"), Dimensions::Level(record.Level),
          Metrics::Attempt(record.Attempt)}});
}

void RozIderuvuEngine::Revive()
{
    // A dead player in a race that is still going means that a revive is on offer. The last test
    // ignores further taps while the advertisement or the return is in progress.
    if (_playing && _player->Dead() && !_isReviving)
    {
        RunRevive(_cts.Token()).Forget();
    }
}

Task<> RozIderuvuEngine::RunRevive(CancellationToken ct)
{
    {
        // The flag covers only this block. When the advertisement was not watched, leaving the
        // block makes both Revive and FailLevel possible again. After a return, the player may
        // give up during the lead over the rivals.
        _isReviving = true;
        const Utils::Scope reviving{[this] { _isReviving = false; }};
        const bool hasWatched = co_await _services->Ads.ShowPreloadedRewardedAd("tc_revive", ct);
        _services->UI.SendQuery(ReviveButtonResult{hasWatched});
        if (!hasWatched)
        {
            co_return;
        }
        co_await PutPlayerBack();
    }
    co_await Delay(ReviveLeadSeconds);
    RaiseWater(ct).Forget();
    for (const auto& opponent : _opponents)
    {
        opponent->Activate();
    }
}

Task<> RozIderuvuEngine::PutPlayerBack()
{
    // From a last strike at 10 the water goes down to 6, and from one at 3 it goes to 0 rather
    // than below the foot. Water that is already lower stays where it is.
    const float waterHeight = std::max(_reachedHeight - ReviveWaterDistance, 0.0f);
    if (_level->Water().Position().y > waterHeight)
    {
        _level->Water().SetPosition({0, waterHeight, 0});
    }
    // From here on _player is the new climber, so he can be placed only after this wait. For a
    // last strike at 10 he is put at 7, and the jump of 3 brings him back to 10.
    co_await LoadCharacter();

    // The boost carries the climber back up to the height of the last strike.
    _player->GetNode().SetPosition({0, _reachedHeight - BoostJumpHeight, GripDepth});
    _cameraRig->ShowStartView();
    _player->Activate();
    _player->StartBoost(BoostJumpHeight, ReviveBoostSeconds);
    _cameraRig->DrawBackToPlayView();
}

void RozIderuvuEngine::ContinueFromGameOverScreen()
{
    if (!_hasResult)
    {
        return;
    }
    _gameOver = true;
    // The tasks must end before LoadNewLevel destroys the level they work on. The water, for one,
    // may still be rising, since its loop does not stop at a result.
    _cts.Cancel();
    LoadNewLevel();
}

Task<> RozIderuvuEngine::UseBoostToken()
{
    if (co_await _services->Meta.TrySpendBoostTokens(1, {}, "tc_boost_a", /*isForcedUsage=*/false, &BOOSTSOURCE_KEY_A,
                                                     DestructionToken()))
    {
        // Read after the wait, so that the boost goes to the current climber even if a revive has
        // replaced him in the meantime.
        _player->StartBoost(BoostJumpHeight, BoostSeconds);
        _services->UI.SendQuery(AddBoostTime{});
    }
}

void RozIderuvuEngine::GiveStarFromLevel(Vector3 position)
{
    LightHapticsFeedback();
    // Setup registered this source under STARSOURCE_KEY, so it must stand where the star was
    // before the points are gained under that key.
    _starsTweenedIconsSource->GetNode().SetPosition(position);
    _services->Meta.GainStarPassPoints(1, "tc_level_star", &STARSOURCE_KEY, DestructionToken()).Forget();
}

void RozIderuvuEngine::LightHapticsFeedback() const
{
    _services->Haptics.LightFeedback();
}

void RozIderuvuEngine::PlaySound(const Asset<AudioClip>& clip, const RozIderuvuCharacter& source, float pitch) const
{
    if (source.IsPlayer)
    {
        // The player is heard at full volume wherever the camera is. A rival 5 units from the rig
        // plays at 0.15, half of RivalVolume, and one 10 or more units away is not played at all.
        _services->Sounds.Play(clip, pitch);
    }
    else if (const float away = std::abs(source.BodyHeight() - _cameraRig->Height()) / HearingDistance; away < 1)
    {
        // On another source, so that rivals' sounds never interrupt those of the player.
        _services->Sounds.Play(clip, pitch, RivalVolume * (1 - away), ISoundsController::Source::FX2);
    }
}
}
