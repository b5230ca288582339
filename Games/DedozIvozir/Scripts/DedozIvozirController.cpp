/*
 * Runs the game from loading the scene to its end. `Run` lets the meta controller start
 * `RunInternal`, which loads the scene and the settings and then stays in `GameLoop`. Levels are
 * loaded in tasks of their own, started at the beginning and whenever the stage requests it, and a
 * failed load ends the loop through `_failure`. Everything shared with the rules lies in `Stage`.
 * Two tokens limit the work: the game's, and within it one for each level.
 */
#include "Games/DedozIvozir/Scripts/DedozIvozirController.h"

#include "Application/Scripts/Avatars/IAvatarsController.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterCustomizationController.h"
#include "Application/Scripts/Hats/IHatsController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Engine/Content/Assets.h"
#include "Games/DedozIvozir/Scripts/Ads/IDedozIvozirAdsController.h"
#include "Games/DedozIvozir/Scripts/Analytics/IDedozIvozirAnalyticsController.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirCharacterEngine.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirFightAnimator.h"
#include "Games/DedozIvozir/Scripts/Config/DedozIvozirConfig.h"
#include "Games/DedozIvozir/Scripts/Config/Presentation.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirState.h"
#include "Games/DedozIvozir/Scripts/Level/DedozIvozirLevelEngine.h"
#include "Games/DedozIvozir/Scripts/Rules/FightRules.h"
#include "Games/DedozIvozir/Scripts/Rules/MenuRules.h"
#include "Games/DedozIvozir/Scripts/Rules/RunRules.h"
#include "Games/DedozIvozir/Scripts/Rules/Stage.h"
#include "Games/DedozIvozir/Scripts/UI/MenuUIs.h"
#include "Games/DedozIvozir/Scripts/UI/PlayUIs.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Scope.h"

#include <exception>
#include <memory>
#include <optional>
#include <stdexcept>
#include <utility>

namespace Corvalenta::DedozIvozir
{
using namespace Application;
using namespace Shared;

namespace
{
constexpr const char* GAME_SCENE = "DedozIvozir/Scene";
constexpr const char* ConfigKey = "DedozIvozirConfig";
constexpr const char* SoundsKey = "DedozIvozir/Sounds";
}

// The state belongs to the stage. The controller keeps a reference to it, so the rules and the
// controller work on the same values.
DedozIvozirController::DedozIvozirController(Services services, Stage& stage)
    : _services(services), _stage(stage), _state(stage.State)
{
}

Task<GameId> DedozIvozirController::Run(CancellationToken ct)
{
    return _services.Meta.RunUntilNextGame([this](CancellationToken run) { return RunInternal(std::move(run)); },
                                           std::move(ct));
}

Task<> DedozIvozirController::RunInternal(CancellationToken ct)
{
    const auto scene = co_await _services.Scenes.LoadScene(GAME_SCENE, ct);
    // Looking up the key first gives a missing configuration a clear message. Without a
    // configuration no level can be built, so this ends the game.
    if (Assets::Current().FindKeys(ConfigKey).empty())
    {
        throw std::runtime_error{"No configuration was found for the game."};
    }
    _stage.Config = co_await Assets::Current().Load<DedozIvozirConfig>(ConfigKey);
    // Sounds are optional, unlike the configuration: without the asset, `_stage.Sounds` stays as
    // it was.
    if (!Assets::Current().FindKeys(SoundsKey).empty())
    {
        _stage.Sounds = co_await Assets::Current().Load<SoundsConfig>(SoundsKey);
    }
    // Cancel the game's token before the scene is unloaded, also after an error: screens and tasks use the scene.
    CancellationSource game{ct};
    // Locals are destroyed in reverse order, so this runs before `game` and `scene` go. It must
    // stay below both.
    const Utils::Scope end{[&game] { game.Cancel(); }};
    co_await GameLoop(game.Token());
}

Task<> DedozIvozirController::GameLoop(CancellationToken ct)
{
    // Set this before anything can request a level: `ActivateMenuAndLoadCurrentLevel` checks this
    // token and passes it to the load.
    _stage.GameToken = ct;
    _services.Cameras.SetupFromCurrentScene();
    _services.Meta.OpenUniversalMetaUI(_state.LevelStarted, ct).Forget();
    co_await InitializeAndStoreEngines(ct);
    // Until here a request for a level is ignored, because loading uses the character and the
    // level engine that were stored just above.
    _isGameRunning = true;
    _stage.LevelLoadRequested.Subscribe(ct, [this] { ActivateMenuAndLoadCurrentLevel(); });
    ActivateMenuAndLoadCurrentLevel();
    _services.Ads.AdLoadedCheckLoop(ct).Forget();
    // The loads are not awaited, so their errors arrive here. A successful load doesn't complete
    // this wait, and the loop goes on through any number of levels.
    co_await _failure.Wait();
}

Task<> DedozIvozirController::InitializeAndStoreEngines(CancellationToken ct)
{
    _stage.Character = _services.SceneEngines.RequireEngineAtSceneRoot<DedozIvozirCharacterEngine>();
    _stage.LevelEngine = _services.SceneEngines.RequireEngineAtSceneRoot<DedozIvozirLevelEngine>();
    _stage.Character->Setup(_services.Cameras, _stage.Sounds);
    // Both flags are true because nothing has been loaded yet. Later changes pass on which of the
    // two parts has changed.
    co_await _stage.Character->LoadPlayerVisuals(_services.Hats, _services.Avatars, /*avatarChanged=*/true,
                                                 /*hatChanged=*/true);
    _services.Customization.CurrentAppearance().OnChange(
        ct,
        [this](const std::optional<CharacterCustomizationSetup>& setup)
        {
            if (setup)
            {
                _stage.Character
                    ->LoadPlayerVisuals(_services.Hats, _services.Avatars, setup->AvatarChanged, setup->HatChanged)
                    .Forget();
            }
        });
    _stage.Character->Visuals().HookContacts(_services.Run);
    // The level engine works with the giant's fight animator, so it needs the current one after
    // the character has changed.
    _stage.Character->HasCharacterChanged.Subscribe(
        ct, [this] { _stage.LevelEngine->UpdatePlayerFightVisuals(_stage.Character->GetPlayerFightAnimator()); });
    _stage.ListenToCharacter();
}

void DedozIvozirController::ActivateMenuAndLoadCurrentLevel()
{
    // A request during a load is dropped, not queued. The load lasts until `LoadCurrentLevel`
    // returns, which includes hiding the loading screen and the meta controller's pending process.
    if (_isGameRunning && !_waitingForLevelLoad && !_stage.GameToken.IsCancelled())
    {
        LoadOrFail(_stage.GameToken).Forget();
    }
}

Task<> DedozIvozirController::LoadOrFail(CancellationToken ct)
{
    _waitingForLevelLoad = true;
    // Clears the flag on every way out. If it stayed set after an exception, later requests would
    // be ignored.
    const Utils::Scope release{[this] { _waitingForLevelLoad = false; }};
    try
    {
        co_await LoadCurrentLevel(ct);
    }
    catch (const std::exception&)
    {
        // Nobody awaits this task, so the error is handed to the wait in `GameLoop`.
        _failure.SetError(std::current_exception());
    }
}

Task<> DedozIvozirController::LoadCurrentLevel(CancellationToken ct)
{
    // There is nothing to cancel at the first load. Later, this ends the work tied to the previous
    // level's token, before its screens are awaited.
    if (_levelLife)
    {
        _levelLife->Cancel();
    }
    _stage.Character->ReturnToStart();
    co_await _stage.WaitForNoUiHandlesActive(ct);
    // Made from the game's token, so that the end of the game also cancels the level. The old
    // source was cancelled above and can be replaced.
    _levelLife = std::make_unique<CancellationSource>(std::initializer_list{ct});
    _stage.LevelToken = _levelLife->Token();
    // The saved values are taken over only after the old screens have closed, since these still
    // show the values of the last run.
    _stage.UpdateRunTimeValuesToMatchConfigsAndSave();
    _state.LevelStarted.SetAndNotify(false);
    _state.RunSegmentCompleted.SetAndNotify(false);
    co_await BuildLevel(ct);

    // Prepare everything before the loading screen is hidden. After that the player sees the signs, and may start to
    // run.
    _stage.Level().SetHardWallLevelText(_state.HardWallMultiplier);
    _services.Run.Prepare();
    _services.Fight.Prepare();
    // The menu lies above the steering, and lets the drag through that starts the run.
    _stage.ShowUIAndForget(std::make_shared<DedozIvozirMovementInputUIHandle>(_services.Run, _state));
    _stage.ShowUIAndForget(std::make_shared<DedozIvozirMenuUIHandle>(_services.Menu, _state, _services.Ads.ADLoaded()));
    _services.Analytics.ShowMenu(_state.Level, _state.LevelAttempts);
    co_await _services.LoadingScreen.HideLoadingScreen(ct);
    co_await _services.Meta.HandleAnyPendingProcess(ct);
}

Task<> DedozIvozirController::BuildLevel(CancellationToken ct)
{
    const DedozIvozirConfig& config = *_stage.Config;
    const DedozIvozirLevelConfig& level = config.GetLevelConfig(_state.Level);
    const auto chunks = config.GetGeneratedChunkVisuals(_state.Level, level);
    // No chunks means a hand-made level, which has its own boss size. Otherwise the sum starts at
    // 0: chunks that add 4, 6 and 5 make a boss of size 15.
    _state.BossSize = chunks.empty() ? level.BossSize : 0;
    for (const auto& chunk : chunks)
    {
        _state.BossSize += chunk->SizeIncreaseInChunk();
    }
    _state.MaxRageScore = level.MaxRageScore;
    _state.RageDuration = config.RageModeDuration;

    _stage.Character->SetMenuCamera();
    DedozIvozirFightAnimator& giant = _stage.Character->GetPlayerFightAnimator();
    giant.SetKickLevelEffect(config.KickLevelEffect);
    // The boss's size must be final by now, because it is passed to the level engine here.
    co_await _stage.LevelEngine->LoadLevel({.LevelPrefab = level.LevelPrefab,
                                            .InjectedChunks = chunks,
                                            .ScoreMultiplierStep = config.ScoreMultiplierStep,
                                            .BossSize = _state.BossSize,
                                            .VisualSizeMultiplier = config.VisualSizeMultiplier,
                                            .StarCount = level.MissionRoadPoints,
                                            .Level = _state.Level,
                                            .LevelTries = _state.LevelAttempts},
                                           giant, ct);
    // The boss comes with the level, so his animator can be fetched only after `LoadLevel` has
    // finished.
    giant.Initialize(_stage.Level().BossAnimator(), config.DefaultKickDistanceSteps);
    _stage.SetColor(level.StartingColor);
}
}
