/*
 * Runs the game level after level until a restart or cancellation. `RunInternal` races the loop of
 * levels against a restart request; each level loads a scene, and `RunLevel` takes it through
 * start screen, countdown, race and then results or game over. Cancellation tokens are nested as
 * run, level and race, so that ending an outer one ends what it holds. `_record` reflects saved
 * commands at once, so code that needs the old values copies them first. `_isLevelActive` and
 * `_isPlayerFlying` tell the screens beside the race when to close.
 */
#include "Games/ZiruvAridi/Scripts/ZiruvAridiController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/AvatarExtensions/IAvatarExtensionConfig.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/Hats/IHatsController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/SaveStateQueries.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Content/Assets.h"
#include "Engine/Core/Log.h"
#include "Engine/Tasks/Flows.h"
#include "Games/ZiruvAridi/Scripts/Analytics/IZiruvAridiAnalyticsController.h"
#include "Games/ZiruvAridi/Scripts/Configs/ZiruvAridiRewardsConfig.h"
#include "Games/ZiruvAridi/Scripts/SaveState/ZiruvAridiSaveState.h"
#include "Games/ZiruvAridi/Scripts/UI/NameTagUI.h"
#include "Games/ZiruvAridi/Scripts/UI/RaceUIs.h"
#include "Games/ZiruvAridi/Scripts/UI/ResultsUI.h"
#include "Games/ZiruvAridi/Scripts/ZiruvAridiConstants.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Shared/Scripts/Swipe/ISwipeController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Scope.h"
#include "Utils/Values/AddSaturated.h"

#include <stdexcept>

namespace Corvalenta::ZiruvAridi
{
using namespace Application;
using namespace Shared;
using namespace ZiruvAridiConstants;

namespace
{
constexpr const char* DoubleStars = "ws_win_screen_double_stars";
constexpr double SecondsForDoubledStars = 1.5;
}

ZiruvAridiController::ZiruvAridiController(Services services)
    : _services(services), _record(GetZiruvAridiSaveState(services.SaveState))
{
}

// Remembers that the tutorial has been shown, so that `RunLevel` does not ask for it again. A lost
// race sets the flag back in `GameOverPhase`.
void ZiruvAridiController::Initialize()
{
    _services.Swipe.TutorialShown().Subscribe(this, [this]
                                              { _services.SaveState.ModifyState(SetHasShownTutorialCommand{true}); });
}

// ---- The run ----

Task<GameId> ZiruvAridiController::Run(CancellationToken ct)
{
    return _services.Meta.RunUntilNextGame([this](CancellationToken run) { return RunInternal(std::move(run)); },
                                           std::move(ct));
}

Task<> ZiruvAridiController::RunInternal(CancellationToken ct)
{
    _rewardDataConfig = co_await Assets::Current().Load<ZiruvAridiRewardsConfig>("ZiruvAridi/RewardsConfig");
    if (!_rewardDataConfig)
    {
        throw std::runtime_error("The slide race has no rewards configuration.");
    }

    CancellationSource source{ct};
    // Declared after `source`, so it is destroyed first and cancels a source that still exists.
    // This also happens when an exception leaves the method.
    const Utils::Scope end{[&source] { source.Cancel(); }};
    // Kept as a member for work that must outlive a single level, such as granting stars and
    // paying for a boost.
    _runToken = source.Token();
    _services.Meta.OpenUniversalMetaUI(_universalFocusMode, _runToken).Forget();
    // The loop of levels runs until it is cancelled, so the usual end is a restart:
    // `CoverAtRestart` finishes once the loading screen covers the game, and only then is the
    // level given up.
    co_await Race([this](CancellationToken run) { return CoverAtRestart(std::move(run)); },
                  [this](CancellationToken run) { return RunGameLoop(std::move(run)); });
}

Task<> ZiruvAridiController::CoverAtRestart(CancellationToken ct)
{
    co_await Next(_restartRequested);
    co_await _services.LoadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
}

Task<> ZiruvAridiController::RunGameLoop(CancellationToken ct)
{
    while (!ct.IsCancelled())
    {
        // Ends the screens, subscriptions and rivals of a level, however the level is left.
        CancellationSource level{ct};
        const Utils::Scope end{[&level] { level.Cancel(); }};
        const auto scene = co_await _services.Scenes.LoadScene("ZiruvAridi/Slide", level.Token());
        co_await RunLevel(level.Token());
        co_await _services.Interstitials.TryShowAdIfRulesAllow(ct);
        // The scene is disposed of only after the loading screen covers it, so that the player
        // does not see it vanish.
        co_await _services.LoadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
        co_await scene->DisposeAsync();
    }
}

// The order matters: cameras, engine and characters are set up under the loading screen, and the
// start screen comes only after that is hidden and pending processes are handled.
Task<> ZiruvAridiController::RunLevel(CancellationToken ct)
{
    _services.Cameras.SetupFromCurrentScene();
    _services.Swipe.OpenControl(!_record.HasShownTutorial, ct).Forget();
    co_await SetupFromCurrentScene(ct);
    _universalFocusMode.Set(false);
    _isLevelActive.Set(false);
    co_await _services.LoadingScreen.HideLoadingScreen(ct);
    co_await _services.Meta.HandleAnyPendingProcess(ct);
    {
        // Lives only in this block, so it ends before the countdown.
        const auto adsAllowed = _services.Interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::FreelyAllowed);
        co_await StartPhase(ct);
        _isLevelActive.Set(true);
        _universalFocusMode.Set(true);
        // Reset at the start of each race, so that stars from a lost race do not count in the next
        // one.
        _starsCollected = 0;
    }

    // Held until the end of this method, so it covers the countdown, the race and the screens
    // after it.
    const auto frameRate = _services.FrameRate.AddTarget(FrameRate::High);
    co_await CountdownPhase(ct);
    const ReadOnlyProperty<bool>& isAdReady = _services.Ads.HasPreloadedRewardedAd();
    const auto boosts = std::make_shared<ZiruvAridiBoostUIHandle>(
        _isLevelActive, isAdReady, _services.BoostTokens.TokensCount(), isAdReady, _playerSpeed,
        /*showUseTutorial=*/false, static_cast<ICallbacks&>(*this));
    _services.UI.ShowUI(boosts, ct).Forget();
    const RaceResult result = co_await RacePhase(ct);
    co_await PostRacePhase(result, ct);
}

// ---- Set-up ----

Task<> ZiruvAridiController::SetupFromCurrentScene(CancellationToken ct)
{
    // Fetched again for each level, because the engine belongs to the scene that has just been
    // loaded.
    _engine = _services.SceneEngines.RequireEngineAtSceneRoot<IZiruvAridiEngine>();
    // Must come before `InitialSetup`, which takes the world and level from the record.
    co_await MendStoredTrack(ct);
    co_await _engine->InitialSetup({.World = _record.CurrentWorld,
                                    .Level = _record.CurrentLevel,
                                    .LevelAttempts = _record.CurrentLevelAttemptCount,
                                    .DistancePerStar = _rewardDataConfig->DistancePerStar(),
                                    .GliderDuration = _gliderDuration},
                                   ct);
    // Passes the speed on to a property of the controller, which is what the boost screen watches.
    _engine->PlayerSpeed().Subscribe(ct, [this](float speed) { _playerSpeed.Set(speed); });
    // The returned handle is not needed, because the character ends with the scene.
    co_await _services.Visuals.AddVisualsAndUpdateAppearance(_engine->GetPlayerCharacterVisuals(), ct);
    co_await SetupHats(ct);
    _engine->CurrentPlayerKillCount().Subscribe(ct, [this](int count) { OnKillCount(count); });
    _gliderDuration.Set(_rewardDataConfig->GetGliderDuration(_record.GliderLevel));
}

Task<> ZiruvAridiController::MendStoredTrack(CancellationToken ct)
{
    const int world = _record.CurrentWorld;
    const int track = _record.CurrentLevel;
    // Track 0 of world 0 is not checked, because it is itself the fallback. If world 2 with track
    // 7 is stored and the engine does not have it, the record goes back to 0 and 0.
    if ((world != 0 || track != 0) && !co_await _engine->HasTrack(world, track, ct))
    {
        LogWarning("The slide race has no track {} in world {}. It begins again with the first.", track, world);
        _services.SaveState.ModifyState(UpdateLevelCommand{.Track = 0, .World = 0});
    }
}

Task<> ZiruvAridiController::SetupHats(CancellationToken ct)
{
    const HatConfig playerHat = co_await GetPlayerHatConfig(_services.SaveState.GetCurrentState(), _services.Hats, ct);
    std::vector<HatConfig> others = co_await _services.Hats.GetAllHatConfigs(ct);
    // Takes the player's hat out of the rivals' choice. If the player has none, nothing is
    // removed.
    std::erase_if(others, [&](const HatConfig& hat) { return playerHat && hat->Id() == playerHat->Id(); });
    co_await _engine->SetupHats(std::move(others), ct);
}

// ---- The phases of a level ----

Task<> ZiruvAridiController::StartPhase(CancellationToken ct)
{
    co_await AwaitScreen(std::make_shared<ZiruvAridiUIHandle>(_interactableStartButton, _record.GliderLevel,
                                                              _services.Ads.HasPreloadedRewardedAd(),
                                                              _services.BoostTokens.TokensCount()),
                         ct);
    // Saved only after the screen has closed normally. A cancelled screen throws in `AwaitScreen`,
    // so it does not count as a start.
    _services.SaveState.ModifyState(StartZiruvAridiLevelCommand{});
    _services.Analytics.SendSlideStarted(TotalLevelNumber(), _record.CurrentLevelAttemptCount);
}

Task<> ZiruvAridiController::CountdownPhase(CancellationToken ct)
{
    _engine->ActivateCountdownCamera(_services.Cameras);
    _engine->ReadyForRace();
    co_await AwaitScreen(std::make_shared<CountdownUIHandle>(), ct);
}

Task<RaceResult> ZiruvAridiController::RacePhase(CancellationToken ct)
{
    _services.UI.ShowUI(std::make_shared<NameTagUIHandle>(_engine->Sliders()), ct).Forget();
    _services.UI.ShowUI(std::make_shared<KillCountUIHandle>(_engine->CurrentPlayerKillCount()), ct).Forget();

    CancellationSource race{ct};
    const Utils::Scope end{[&race] { race.Cancel(); }};
    // Listens before the race starts, so that no event is missed, and stops with `race`, so that
    // events during the results change neither cameras nor stars.
    ListenToRace(race.Token());
    _services.Swipe.SetSwipeEnabled(true);
    // Uses the level's token and not that of `race`, so that the rivals go on while the results are shown.
    const RaceResult result = co_await _engine->Race(_services.Swipe.HorizontalChange(), ct);
    _services.Swipe.SetSwipeEnabled(false);
    // After a crash in the air there is no landing that would close the glider's timer.
    _isPlayerFlying.Set(false);
    if (result.Outcome == ZiruvAridiEngineRaceResult::PlayerFailed)
    {
        // Closes the boost screen. Otherwise the player could still spend a token after the game-over screen has
        // closed.
        _isLevelActive.Set(false);
        _engine->ActivateFailCamera(_services.Cameras);
    }
    co_return result;
}

Task<> ZiruvAridiController::PostRacePhase(RaceResult result, CancellationToken ct)
{
    // Read before the win is saved, because the win resets the count.
    const int attempt = _record.CurrentLevelAttemptCount;
    if (result.Outcome == ZiruvAridiEngineRaceResult::PlayerFinished)
    {
        _services.Analytics.SendSlideWon(TotalLevelNumber(), attempt, _engine->CurrentPlayerRank(), result.Duration,
                                         result.FlyRatio);
        _services.SaveState.ModifyState(WinZiruvAridiLevelCommand{});
        co_await ResultPhase(ct);
    }
    else
    {
        _services.Analytics.SendSlideFailed(TotalLevelNumber(), attempt, result.Duration, result.FlyRatio);
        co_await GameOverPhase(ct);
    }
}

Task<> ZiruvAridiController::ResultPhase(CancellationToken ct)
{
    // Copied before `UpdateToNextLevel` changes the record, because the results are about the
    // track just finished.
    const int world = _record.CurrentWorld;
    const int track = _record.CurrentLevel;
    const int attempt = _record.CurrentLevelAttemptCount + 1; // always 1, because the win has reset the count
    const int rank = _engine->CurrentPlayerRank();
    // All rewards are saved before the first wait, because the player may leave the game while the results are shown.
    UpdateToNextLevel();
    // The stars for the rank join those picked up on the way: 4 collected and 3 for the rank show
    // as 7 in the results.
    if (const int stars = _rewardDataConfig->StarsForRank(rank); stars > 0)
    {
        GainStars(stars, "ws_stars_from_rank");
        _starsCollected += stars;
    }
    if (rank == 1)
    {
        // `SaveLater` leaves the writing to `FlushMissionState` below, so that both missions are
        // saved together.
        _services.Missions.AdvanceMission(BE_FIRST_MISSION_ID, MissionProgress{1}, SaveLater);
    }
    _services.Missions.AdvanceMission(COMPLETE_LEVELS_MISSION_ID, MissionProgress{1}, SaveLater);
    _services.Missions.FlushMissionState();

    const ReadOnlyProperty<bool>& isAdReady = _services.Ads.HasPreloadedRewardedAd();
    const auto results = std::make_shared<ResultsUIHandle>(_engine->FinishedRacers(), _starsCollected, world, track,
                                                           _engine->GetCurrentWorldTrackCount(), isAdReady);
    _services.Analytics.SendRewardUIOpen(track + 1, attempt, isAdReady);
    co_await AwaitScreen(results, ct);

    const bool wantsAd = results->Result == ResultsUIHandle::ResultType::WatchAd;
    // The advertisement is shown only if the player asked for it. If it is not watched, the report
    // marks it as failed and no stars are added.
    const bool hasWatched = wantsAd && co_await _services.Ads.ShowPreloadedRewardedAd(DoubleStars, ct);
    _services.Analytics.SendRewardUIClose(track + 1, attempt, isAdReady, hasWatched, wantsAd && !hasWatched);
    if (hasWatched)
    {
        // The first amount has already been granted, so granting it once more doubles it: 7 stars
        // become 14.
        GainStars(_starsCollected, DoubleStars);
        co_await Delay(SecondsForDoubledStars);
    }
}

Task<> ZiruvAridiController::GameOverPhase(CancellationToken ct)
{
    // Makes the next attempt open the swipe control with the tutorial again.
    _services.SaveState.ModifyState(SetHasShownTutorialCommand{false});
    return AwaitScreen(std::make_shared<GameOverUIHandle>(), std::move(ct));
}

Task<> ZiruvAridiController::AwaitScreen(std::shared_ptr<UIHandle> handle, CancellationToken ct)
{
    co_await _services.UI.ShowUI(handle, ct);
    // This can happen although `ct` is not cancelled: when the application quits, screens end before the games.
    if (handle->State() == UIState::Cancelled)
    {
        // Leaves all the phases at once, so that no later step takes a cancelled screen for the
        // player's answer.
        throw Cancelled{};
    }
}

// In a world of 5 tracks, track 3 leads to track 4, and track 4 to track 0 of the next world.
// After the last world it goes back to world 0.
void ZiruvAridiController::UpdateToNextLevel()
{
    UpdateLevelCommand next{.Track = _record.CurrentLevel + 1, .World = _record.CurrentWorld};
    if (next.Track >= _engine->GetCurrentWorldTrackCount())
    {
        next = {.Track = 0, .World = next.World + 1 < _engine->GetTotalWorldCount() ? next.World + 1 : 0};
    }
    _services.SaveState.ModifyState(next);
}

// The number of the level being played: after 7 wins it is 8. The saturated sum stops at the
// largest integer instead of overflowing.
int ZiruvAridiController::TotalLevelNumber() const
{
    return Utils::AddSaturated(_record.TotalWonLevelsCount, 1);
}

// ---- During the race ----

void ZiruvAridiController::ListenToRace(const CancellationToken& race)
{
    const RaceEvents& events = _engine->Events();
    events.PlayerSliderStartedSliding.Subscribe(race, [this] { OnPlayerSliderStartedSliding(); });
    events.PlayerSliderStartedFlying.Subscribe(race, [this](const ReadOnlyProperty<float>& timeLeft)
                                               { OnPlayerSliderStartedFlying(timeLeft); });
    events.PlayerSliderApproachFinalJump.Subscribe(race, [this] { OnPlayerSliderApproachFinalJump(); });
    events.PlayerSliderStartedFinalJump.Subscribe(race, [this] { OnPlayerSliderStartedFinalJump(); });
    events.LightHapticFeedback.Subscribe(race, [this] { _services.Haptics.LightFeedback(); });
    events.MediumHapticFeedback.Subscribe(race, [this] { _services.Haptics.MediumFeedback(); });
    events.HeavyHapticFeedback.Subscribe(race, [this] { _services.Haptics.HeavyFeedback(); });
    events.StarCollectedAction.Subscribe(race, [this] { StarCollected(); });
}

void ZiruvAridiController::OnPlayerSliderStartedSliding()
{
    _isPlayerFlying.Set(false);
    _engine->ActivateSlidingCamera(_services.Cameras);
}

void ZiruvAridiController::OnPlayerSliderStartedFlying(const ReadOnlyProperty<float>& timeLeft)
{
    // Must be true before the screen opens, because the glider's timer closes as soon as it reads
    // false.
    _isPlayerFlying.Set(true);
    _services.UI.ShowUI(std::make_shared<ZiruvAridiGliderUIHandle>(timeLeft, _isPlayerFlying), _runToken).Forget();
    _engine->ActivateFlyingCamera(_services.Cameras);
}

void ZiruvAridiController::OnPlayerSliderApproachFinalJump()
{
    // Ends the boost screen before the final jump. The second call, from
    // `OnPlayerSliderStartedFinalJump`, sets the same value again.
    _isLevelActive.Set(false);
    _engine->ActivateFinalJumpCamera(_services.Cameras);
}

void ZiruvAridiController::OnPlayerSliderStartedFinalJump()
{
    // The player may have reached the goal while flying.
    _isPlayerFlying.Set(false);
    OnPlayerSliderApproachFinalJump();
}

// Gives one star for each change, not `count` stars. 0 is the value before the first knock-out and
// earns nothing. These stars are not added to `_starsCollected`, so the results neither show nor
// double them.
void ZiruvAridiController::OnKillCount(int count)
{
    if (count != 0)
    {
        GainStars(1, "ws_enemy_killed");
        _services.Missions.AdvanceMission(KNOCK_OUT_MISSION_ID, MissionProgress{1}, SaveLater);
    }
}

// Grants the star at once, so that it does not depend on the outcome of the race, and counts it
// for the results.
void ZiruvAridiController::StarCollected()
{
    ++_starsCollected;
    GainStars(1, "ws_star_collected");
    _services.Haptics.LightFeedback();
}

// Not awaited, so the race goes on meanwhile. The token is that of the run, so that the end of a
// level does not cut the granting short.
void ZiruvAridiController::GainStars(int amount, const char* source)
{
    _services.Meta.GainStarPassPoints(amount, source, FromMiddleOfScreen, _runToken).Forget();
}

Task<bool> ZiruvAridiController::UseBoost(BoostType boostType)
{
    // Decided once and passed on, so that payment and report agree even if the number of tokens
    // changes meanwhile. 0 tokens mean an advertisement, 1 or more a token.
    const bool useAds = _services.BoostTokens.TokensCount().Get() < 1;
    if (!co_await PayForBoost(boostType, useAds, _runToken))
    {
        co_return false;
    }
    if (_engine)
    {
        _engine->BoostUsed(boostType);
    }
    _services.Haptics.LightFeedback();
    _services.Analytics.SendBoostUsed(boostType, _record.CurrentLevel, _record.CurrentLevelAttemptCount, useAds);
    // If the player paid with a token, the command was saved together with the payment.
    if (!_record.HasUsedBoost)
    {
        _services.SaveState.ModifyState(UseBoostCommand{boostType});
    }
    co_return true;
}

Task<bool> ZiruvAridiController::PayForBoost(BoostType boostType, bool useAds, CancellationToken ct)
{
    if (useAds)
    {
        co_return _services.Ads.HasPreloadedRewardedAd().Get() &&
            co_await _services.Ads.ShowPreloadedRewardedAd(UseBoostName(boostType), ct);
    }
    // Handed over with the payment, so that the spent token and the used boost are saved together.
    std::vector<SaveStateCommand> onSuccess{UseBoostCommand{boostType}};
    co_return co_await _services.Meta.TrySpendBoostTokens(1, std::move(onSuccess), UseBoostName(boostType),
                                                          /*isForcedUsage=*/false, FromMiddleOfScreen, ct);
}
}
