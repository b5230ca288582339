/*
 * Runs the game as an endless series of levels, each with a freshly loaded scene. `RunCycle` sets
 * the order: load the scene, find its engines and subscribe to them, open the screens, play, show
 * the result, dispose of the scene. The engine decides when the ball dies or wins; this class
 * turns its events into sounds, haptics, stars, missions and analytics, and steers the screens
 * through properties. `_engine` and `_pressEngine` belong to the current scene, so `SetUpLevel`
 * must run before anything else uses them.
 */
#include "Games/ZazerOrivuv/Scripts/ZazerOrivuvController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/Sounds/SoundPitchHelper.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Tasks/Flows.h"
#include "Games/ZazerOrivuv/Scripts/Analytics/IZazerOrivuvAnalyticsController.h"
#include "Games/ZazerOrivuv/Scripts/Config/ZazerOrivuvRewardsConfig.h"
#include "Games/ZazerOrivuv/Scripts/SaveState/ZazerOrivuvSaveState.h"
#include "Games/ZazerOrivuv/Scripts/UI/GameUI.h"
#include "Games/ZazerOrivuv/Scripts/UI/LevelProgressBarUI.h"
#include "Games/ZazerOrivuv/Scripts/UI/ResultUIs.h"
#include "Games/ZazerOrivuv/Scripts/ZazerOrivuvConstants.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Scope.h"

#include <algorithm>

namespace Corvalenta::ZazerOrivuv
{
using namespace Application;
using namespace Shared;

namespace
{
constexpr const char* LevelScene = "ZazerOrivuv/ZazerOrivuv";
// Later pops keep the pitch of this step.
constexpr int HighestPopStep = 24; // of the major scale, which the pops of one fall climb
// Compared with the index, so the levels with index 0, 1 and 2 show instructions.
constexpr int LevelsWithInstructions = 3;
}

ZazerOrivuvController::ZazerOrivuvController(Services services, CancellationToken cancellationToken)
    : _services(services),
      _cancellationToken(std::move(cancellationToken)),
      _record(GetZazerOrivuvSaveState(services.SaveState))
{
}

Task<GameId> ZazerOrivuvController::Run(CancellationToken ct)
{
    // The meta controller starts the loop with a token of its own, and its result names the game
    // to run next.
    return _services.Meta.RunUntilNextGame([this](CancellationToken run) { return RunGameLoop(std::move(run)); },
                                           std::move(ct));
}

Task<> ZazerOrivuvController::RunGameLoop(CancellationToken ct)
{
    // A win and a loss both lead to another round. Which level comes next depends only on the save
    // state, which `SetUpLevel` reads again.
    while (!ct.IsCancelled())
    {
        // All screens and subscriptions of a level end with this token, however the level is left.
        CancellationSource cycle{ct};
        // Declared after `cycle`, so it is destroyed first and can still cancel it. It also runs
        // if `RunCycle` throws.
        const Utils::Scope end{[&cycle] { cycle.Cancel(); }};
        co_await RunCycle(cycle.Token());
    }
}

Task<> ZazerOrivuvController::RunCycle(CancellationToken ct)
{
    const auto scene = co_await _services.Scenes.LoadScene(LevelScene, ct);
    // Needs the loaded scene, because the engines are looked up at its root.
    co_await SetUpLevel(ct);
    // Open these before the meta screen, because its buttons must be above the press area.
    OpenUIs(ct);
    co_await _services.Meta.OpenUniversalMetaUI(_isInFocusMode, ct);
    {
        // Block touches until a blocking screen opens, which lifts the block. The game's own screen is one, and lets
        // all touches through to the press area.
        const auto block = _services.UIBlocker.AddUIBlock(UIBlockType::Blocked);
        co_await _services.LoadingScreen.HideLoadingScreen(ct);
        co_await _services.Meta.HandleAnyPendingProcess(ct);
        co_await Game(ct);
        // Covers the screen before the scene goes away. The next round hides it again once its own
        // level is ready.
        co_await _services.LoadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
        _services.Missions.FlushMissionState();
    }
    // Awaited, so that the old scene is gone before the loop loads the next one.
    co_await scene->DisposeAsync();
}

Task<> ZazerOrivuvController::SetUpLevel(CancellationToken ct)
{
    _engine = _services.SceneEngines.RequireEngineAtSceneRoot<IZazerOrivuvEngine>();
    _pressEngine = _services.SceneEngines.RequireEngineAtSceneRoot<IPressInputEngine>();
    // This object outlives the level, so the counters and flags of the last one must be cleared
    // before new events arrive.
    _isInBoostMode = false;
    _boostStreakCountForNextStar = 0;
    _popStreak = 0;
    // Kept for the whole level. A win is saved before the victory phase, which must still work
    // with the level that was just played.
    _levelIndex = _record.CurrentLevelIndex;
    _pressEngine->Initialize(_services.UI, ct);

    // The returned handle isn't needed: the avatar's looks end with the character, which belongs to the scene.
    co_await _services.Visuals.AddVisualsAndUpdateAppearance(_engine->CharacterVisuals(), ct);
    // Builds the level before the subscriptions below, so the handlers only deal with an engine
    // that is set up.
    _engine->InitialSetup(_levelIndex, _pressEngine->GetPressStatus());
    _pressEngine->GetPressStatus().Subscribe(ct, [this](PressStatus status) { OnPressStatus(status); });
    _engine->LevelProgress().Subscribe(ct, [this](int brokenRings) { OnLevelProgress(brokenRings); });
    _engine->OnBoostStarted().Subscribe(ct, [this] { OnBoostStarted(); });
    _engine->OnBoostEnded().Subscribe(ct, [this] { OnBoostEnded(); });
    _engine->OnBlockBroken().Subscribe(ct, [this] { OnBlockBroken(); });
    _engine->PlaySoundEvent().Subscribe(ct, [this](const Asset<AudioClip>& clip) { _services.Sounds.Play(clip); });
}

void ZazerOrivuvController::OpenUIs(CancellationToken ct)
{
    // The first touch of the previous level left this false, and the start screen would close at
    // once if it weren't set again first.
    _shouldShowStart.Set(true);
    // Not awaited, because the screen stays open beside the rest of the setup until
    // `OnPressStatus` sees the first touch.
    StartPhase(_shouldShowStart, ct).Forget();
    constexpr bool showTutorial = false; // the start screen has the instructions
    _pressEngine->OpenPress(showTutorial, ct).Forget();
}

Task<> ZazerOrivuvController::StartPhase(ReadOnlyProperty<bool> shouldShow, CancellationToken ct)
{
    return _services.UI.ShowUI(
        std::make_shared<StartUIHandle>(std::move(shouldShow), _levelIndex < LevelsWithInstructions), std::move(ct));
}

Task<> ZazerOrivuvController::Game(CancellationToken ct)
{
    // Counts from here, so lifts before the level starts don't get into the analytics.
    _tapReleasesCount = 0;
    const bool won = co_await GamePhase(ct);
    _pressEngine->SetPressEnabled(false);
    // End focus mode here: at the goal the finger is still down, and lifting it is no longer reported.
    _isInFocusMode.Set(false);
    co_await PostGamePhase(won, _levelIndex, ct);
}

Task<bool> ZazerOrivuvController::GamePhase(CancellationToken ct)
{
    // Raised before the event is sent, so that this event and the one at the end carry the number
    // of the current attempt. An extra life continues the same attempt and doesn't count again.
    _services.SaveState.ModifyState(IncreaseAttemptCount{});
    _services.Analytics.SendGameStarted(LevelNumber(_levelIndex), _record.AttemptCount);

    Property<bool> isGameFinished{false};
    OpenGameUIs(isGameFinished, ct);
    bool won = co_await _engine->Gameplay(ct);
    // Each death leads to an offer. Accepting returns to `Gameplay`; declining ends the loop with
    // `won` still false. There is no limit on the number of extra lives.
    while (!won && co_await HandleDeath(ct))
    {
        won = co_await _engine->Gameplay(ct);
    }
    // Closes the gauges after a win as well as a loss. The progress bar has a property of its own,
    // because it stays longer after a win.
    isGameFinished.Set(true);
    co_return won;
}

void ZazerOrivuvController::OpenGameUIs(const ReadOnlyProperty<bool>& isGameFinished, const CancellationToken& ct)
{
    // The last level ended with true here, which would close the new bar immediately.
    _shouldHideLevelProgressBar.Set(false);
    const auto gauges = std::make_shared<GameUIHandle>(isGameFinished, _engine->IsBoostActivationTimerVisible(),
                                                       _engine->IsBoostActive(), _engine->BoostActivationTimerAmount(),
                                                       _engine->BoostTimerAmount());
    const auto bar =
        std::make_shared<LevelProgressBarUIHandle>(_engine->LevelProgress(), _shouldHideLevelProgressBar,
                                                   _engine->IsBoostActive(), _engine->GetStackHeight(), _levelIndex);
    // Neither screen is awaited, because both must stay open while `Gameplay` runs. They end
    // through their properties, or with the level's token.
    _services.UI.ShowUI(gauges, ct).Forget();
    _services.UI.ShowUI(bar, ct).Forget();
}

Task<bool> ZazerOrivuvController::HandleDeath(CancellationToken ct)
{
    // Read once, so that the offer on the screen and the payment below agree even if the count
    // changes while the screen is open.
    const bool hasBoostTokens = _services.BoostTokens.TokensCount().Get() > 0;
    if (!co_await _services.UI.ShowUIWithResult(std::make_shared<ExtraLifeUIHandle>(hasBoostTokens), ct))
    {
        co_return false;
    }
    // If the payment fails, the engine still reports the death, so the caller offers the extra life again.
    if (co_await (hasBoostTokens
                      ? _services.BoostTokens.TryUseTokens(1, {}, "sd_extra_life", /*isForcedUsage=*/false, ct)
                      : _services.Ads.ShowPreloadedRewardedAd("sd_extra_life", ct)))
    {
        // Must come before the caller's next `Gameplay`, which would otherwise report the same
        // death again.
        _engine->ContinueGame();
    }
    co_return true;
}

Task<> ZazerOrivuvController::PostGamePhase(bool won, int levelIndex, CancellationToken ct)
{
    // Read once, so that all events about the end of this level carry the same attempt.
    const int attempt = _record.AttemptCount;
    if (won)
    {
        _services.Haptics.MediumFeedback();
        _services.Analytics.SendGameWon(LevelNumber(levelIndex), attempt, _tapReleasesCount);
        // Save the win before the first wait, because the player may leave the game at the victory screen.
        _services.SaveState.ModifyState(IncreaseZazerOrivuvLevelCommand{});
        _services.Missions.AdvanceMission(ZazerOrivuvConstants::COMPLETE_LEVELS_MISSION_ID, MissionProgress{1},
                                          SaveNow);
        co_await VictoryPhase(levelIndex, attempt, ct);
    }
    else
    {
        _services.Haptics.HeavyFeedback();
        _services.Analytics.SendGameFailed(LevelNumber(levelIndex), attempt, _tapReleasesCount);
        co_await GameOverPhase(ct);
    }
    // Comes after the result screen for a win and a loss alike, and before `RunCycle` covers the
    // game with the loading screen.
    co_await _services.Interstitials.TryShowAdIfRulesAllow(ct);
}

Task<> ZazerOrivuvController::VictoryPhase(int levelIndex, int attempt, CancellationToken ct)
{
    const int stars = _engine->RewardsConfig().GetRewardsForLevel(levelIndex, /*shouldUseTutorialRewards=*/true);
    // Kept as a task instead of being awaited here, so that the stars can fly while the victory
    // screen is open.
    Task<> starFlight = _services.Meta.GainStarPassPoints(stars, "sd_lvl_win", FromMiddleOfScreen, ct);
    constexpr bool hasAd = false, hasWatchedAd = false, hasWatchError = false; // the victory screen offers none
    _services.Analytics.SendRewardUIOpen(LevelNumber(levelIndex), attempt, hasAd);
    // Waits for both, so the closing event is sent only after the player has continued and the
    // stars have arrived.
    co_await WhenAll(std::move(starFlight),
                     _services.UI.AwaitUI(std::make_shared<VictoryUIHandle>(NextLevelNumber(levelIndex)), ct));
    _services.Analytics.SendRewardUIClose(LevelNumber(levelIndex), attempt, hasAd, hasWatchedAd, hasWatchError);
    // Hidden only now, so the bar with the lit box of the next level stays during the victory
    // screen. After a loss it is hidden before the screen opens.
    _shouldHideLevelProgressBar.Set(true);
}

Task<> ZazerOrivuvController::GameOverPhase(CancellationToken ct)
{
    _shouldHideLevelProgressBar.Set(true);
    // The ball died on the ring after the broken ones: 12 broken rings give ring 13.
    const int ringNumber = _engine->LevelProgress().Get() + 1;
    co_await _services.UI.AwaitUI(std::make_shared<GameOverUIHandle>(ringNumber, _engine->GetStackHeight()), ct);
}

void ZazerOrivuvController::OnPressStatus(PressStatus status)
{
    if (status == PressStatus::Down)
    {
        _shouldShowStart.Set(false);
    }
    else if (status == PressStatus::Up)
    {
        // Only a lift counts as a release. Any other status besides `Down` still ends focus mode
        // below, but leaves the counters alone.
        ++_tapReleasesCount;
        // Lifting the finger ends the fall, so the next pop starts again at the bottom of the
        // scale.
        _popStreak = 0;
    }
    _isInFocusMode.Set(status == PressStatus::Down);
}

void ZazerOrivuvController::OnLevelProgress(int brokenRings)
{
    // Skips the value 0, at which no ring is broken yet and nothing should pop.
    if (brokenRings < 1)
    {
        return;
    }
    // Raised before the pitch is chosen, so the first pop of a fall plays step 1, and the 30th
    // plays step 24 because of the limit.
    ++_popStreak;
    _services.Haptics.LightFeedback();
    const float pitch =
        SoundPitchHelper::GetMusicalScalePitch(SoundPitchHelper::Scale::Major, std::min(_popStreak, HighestPopStep));
    _services.Sounds.Play(_services.Sounds.DefaultPop(), pitch, /*volumeScale=*/1, ISoundsController::Source::FX2);
    // Only noted here: the shell saves this progress every few seconds, and `FlushMissionState` after the level.
    _services.Missions.AdvanceMission(ZazerOrivuvConstants::BREAK_BLOCKS_MISSION_ID, MissionProgress{1}, SaveLater);
}

void ZazerOrivuvController::OnBoostStarted()
{
    _isInBoostMode = true;
    const int stars = _engine->RewardsConfig().StarsForEnterRageMode;
    // Uses the controller's token and not the level's, so that the end of the level doesn't cancel
    // stars that are still on their way.
    _services.Meta.GainStarPassPoints(stars, "sd_enter_boost", FromMiddleOfScreen, _cancellationToken).Forget();
    _services.Analytics.BoostActivated(LevelNumber(_levelIndex));
    _boostStreakCountForNextStar = 0;
}

void ZazerOrivuvController::OnBoostEnded()
{
    _isInBoostMode = false;
    // Blocks that didn't complete a star are dropped. If a star takes 10 blocks, the 7 broken in
    // this boost don't help the next one.
    _boostStreakCountForNextStar = 0;
}

void ZazerOrivuvController::OnBlockBroken()
{
    // The count goes up only in boost mode, because `&&` skips the increment otherwise. With a
    // setting of 10, the tenth block gives one star and the count starts over; with 1 or less,
    // every block in a boost gives one.
    if (_isInBoostMode && ++_boostStreakCountForNextStar >= _engine->RewardsConfig().BlocksForRageModeStar)
    {
        _services.Meta.GainStarPassPoints(1, "sd_boost_blocks", FromMiddleOfScreen, _cancellationToken).Forget();
        _boostStreakCountForNextStar = 0;
    }
}
}
