#include "Games/TownMerge/Scripts/TownMergeController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Core/Log.h"
#include "Engine/Files/Files.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Waits.h"
#include "Games/TownMerge/Scripts/Board/TownMergeBlock.h"
#include "Games/TownMerge/Scripts/Configs/TownMergeConfig.h"
#include "Games/TownMerge/Scripts/SaveState/TownMergeSaveState.h"
#include "Games/TownMerge/Scripts/TownMergeConstants.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

#include <fmt/format.h>
#include <stdexcept>

namespace Corvalenta::TownMerge
{
using namespace Application;
using namespace Shared;

namespace
{
constexpr const char* UnreadableBoardFile = "townmerge.board.bad";
}

TownMergeController::TownMergeController(
    IUniversalMetaController& meta, IScenesController& scenes, ISceneEnginesController& sceneEngines,
    ILoadingScreenController& loadingScreen, ISaveStateController& saveState, ITargetFrameRateController& frameRate,
    ITimeController& time, IHapticsController& haptics, ISoundsController& sounds, IUIController& ui,
    IUIBlockerController& uiBlocker, IHighlightController& highlights, IAdsController& ads,
    IInterstitialAdsController& interstitials, IMissionSystemController& missions, IBoostTokensController& boostTokens,
    IPlayerCharacterVisualsController& visuals, ITownMergeAnalyticsController& analytics,
    IAddressableResourcesProvider<TownMergeConfig>& configProvider, Files& files, CancellationToken cancellationToken)
    : _meta(meta),
      _scenes(scenes),
      _sceneEngines(sceneEngines),
      _loadingScreen(loadingScreen),
      _saveState(saveState),
      _frameRate(frameRate),
      _time(time),
      _haptics(haptics),
      _sounds(sounds),
      _ui(ui),
      _uiBlocker(uiBlocker),
      _highlights(highlights),
      _ads(ads),
      _interstitials(interstitials),
      _missions(missions),
      _boostTokens(boostTokens),
      _visuals(visuals),
      _analytics(analytics),
      _configProvider(configProvider),
      _files(files),
      _cancellationToken(std::move(cancellationToken))
{
}

void TownMergeController::Initialize()
{
    const Stream<bool> isInputBlocked =
        Map(_uiBlocker.CurrentBlockType(), [](UIBlockType type) { return type != UIBlockType::None; });
    OrLatest(_isMainUIBlocked, isInputBlocked)
        .Subscribe(this, [this](bool isBlocked) { _isTouchEnabled.Set(!isBlocked); });
}

Task<GameId> TownMergeController::Run(CancellationToken ct)
{
    return _meta.RunUntilNextGame([this](CancellationToken run) { return RunInternal(std::move(run)); }, std::move(ct));
}

Task<> TownMergeController::RunInternal(CancellationToken ct)
{
    _townMergeConfig = co_await _configProvider.Get(ct);
    if (!_townMergeConfig)
    {
        throw std::runtime_error(fmt::format("There is no configuration \"{}\".", CONFIG_NAME));
    }
    // Before the price, which asks for the record and so makes one.
    const bool hasPlayedBefore = LoadGame().has_value();
    UpdatePremiumCost();
    if (!hasPlayedBefore)
    {
        co_await RunIntro(ct);
    }
    co_await RunMainScene(ct);
}

Task<> TownMergeController::RunIntro(CancellationToken ct)
{
    CancellationSource intro{ct};
    const Utils::Scope closeScreens{[&intro] { intro.Cancel(); }};
    co_await _meta.OpenUniversalMetaUI(_isInFocusMode, intro.Token());
    const auto scene = co_await _scenes.LoadScene(INTRO_SCENE_NAME, ct);
    _showWorkerButton.Set(_boostTokens.HasReceivedFreeTutorialTokens());
    co_await StartScene(INTRO_SCENE_NAME, true, intro.Token(), ct);
    co_await _loadingScreen.HideLoadingScreen(ct);
    {
        const auto fluent = _frameRate.AddTarget(FrameRate::High);
        co_await _meta.HandleAnyPendingProcess(ct);
        _frameRate.ResetFrameRateTracking();
        co_await WaitUntil([this] { return _introCompleted; });
        _frameRate.SendFrameRateTrackingReport(GAME_ID, "tm_intro_game");
        co_await _loadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
        intro.Cancel();
    }
    co_await scene->DisposeAsync();
}

Task<> TownMergeController::RunMainScene(CancellationToken ct)
{
    const auto scene = co_await _scenes.LoadScene(MAIN_SCENE_NAME, ct);
    // The screen holds the coins, so it must not end with `ct` but after the last save.
    CancellationSource visit;
    const Utils::Scope closeScreen{[&visit] { visit.Cancel(); }};
    co_await StartScene(MAIN_SCENE_NAME, false, visit.Token(), ct);
    const Utils::Scope save{[this]
                            {
                                if (_townMergeEngine)
                                {
                                    _townMergeEngine->SaveForLeaving();
                                }
                            }};
    ListenToEngine(ct);
    co_await _meta.OpenUniversalMetaUI(_isInFocusMode, ct);
    co_await _loadingScreen.HideLoadingScreen(ct);
    // Not before: its popup waits for a press, which the cover would keep from it.
    if (_isWorkerAllowed)
    {
        co_await TryRunBoostTokensTutorial(ct);
    }

    const Utils::Scope adWindow = _interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::FreelyAllowed);
    const auto fluent = _frameRate.AddTarget(FrameRate::High);
    co_await _meta.HandleAnyPendingProcess(ct);
    _frameRate.ResetFrameRateTracking();
    const Utils::Scope report{[this] { _frameRate.SendFrameRateTrackingReport(GAME_ID, "tm_main_game"); }};
    _ads.HasPreloadedRewardedAd().Subscribe(ct, [this](bool isReady) { _rewardedAdAvailable.Set(isReady); });
    co_await Forever();
}

Task<> TownMergeController::StartScene(std::string sceneName, bool firstTimeOpen, CancellationToken screenLife,
                                       CancellationToken ct)
{
    _townMergeEngine = _sceneEngines.GetEngineAtSceneRoot<ITownMergeEngine>();
    if (!_townMergeEngine)
    {
        throw std::runtime_error(fmt::format("The scene \"{}\" has no TownMergeEngine.", sceneName));
    }
    const auto screen =
        std::make_shared<TownMergeUIHandle>(_townMergeEngine, _rewardedAdAvailable, _premiumGiftCost, _showWorkerButton,
                                            _isBoostTokenTutorialRequired, _highlights, *_townMergeConfig, *this);
    _ui.ShowUI(screen, screenLife).Forget();
    co_await screen->WaitUntilShown(ct);
    _townMergeEngine->Initialize({.UserInput = *this,
                                  .PremiumGiftCost = _premiumGiftCost,
                                  .IsTouchEnabled = _isTouchEnabled,
                                  .IsInFocusMode = _isInFocusMode,
                                  .IsWorkerAllowed = _isWorkerAllowed,
                                  .Analytics = _analytics,
                                  .Meta = _meta,
                                  .Appearance = _visuals,
                                  .Haptics = _haptics,
                                  .Sounds = _sounds},
                                 firstTimeOpen);
}

void TownMergeController::ListenToEngine(const CancellationToken& ct)
{
    _townMergeEngine->ItemLevelUpAfterMerge.Subscribe(ct, [this](bool isHouse) { OnItemLevelUpAfterMerge(isHouse); });
    _townMergeEngine->LandBlockRaised.Subscribe(ct, [this] { OnLandBlockRaised(); });
    _townMergeEngine->AdBubbleCreated.Subscribe(ct, [this](const Ref<TownMergeBlock>& block)
                                                { block->SetUpAdBubble(_ads, _time); });
    _townMergeEngine->ItemMerged.Subscribe(ct, [this] { OnItemMerged(); });
}

void TownMergeController::SaveGame(std::string prototypeSaveString)
{
    _saveState.ModifyState(TownMergePrototypeSaveCommand{std::move(prototypeSaveString)});
}

std::optional<std::string> TownMergeController::LoadGame()
{
    if (!_saveState.HasState(GAME_ID))
    {
        return std::nullopt;
    }
    return _saveState.GetCurrentState<TownMergeSaveState>(GAME_ID).PrototypeSaveString;
}

void TownMergeController::SetUnreadableBoardAside(const std::string& text, const std::string& reason)
{
    std::string fate = fmt::format("It is kept as {}.", UnreadableBoardFile);
    try
    {
        _files.Write(UnreadableBoardFile, text);
    }
    catch (const FileError& error)
    {
        fate = fmt::format("It could not be kept: {}", error.what());
    }
    LogError("The board in townmerge.json cannot be read ({}). {}", reason, fate);
}

void TownMergeController::PurchasePremiumContainer()
{
    // Written with the board that holds the crate.
    _saveState.ModifyState(TownMergePremiumGiftPurchaseCommand{});
    UpdatePremiumCost();
}

Task<bool> TownMergeController::ShowRewardedAd(std::string adPlacement)
{
    if (!_ads.HasPreloadedRewardedAd().Get())
    {
        co_return false;
    }
    co_return co_await _ads.ShowPreloadedRewardedAd(std::move(adPlacement), _cancellationToken);
}

void TownMergeController::OnItemMerged()
{
    _missions.AdvanceMission(MERGE_ITEM_MISSION_ID, MissionProgress{1}, true);
}

void TownMergeController::OnItemLevelUpAfterMerge(bool isHouse)
{
    _meta.GainStarPassPoints(1, "tm_item_level_up", nullptr, _cancellationToken).Forget();
    _missions.AdvanceMission(LEVEL_UP_BY_MERGE_MISSION_ID, MissionProgress{1}, true);
    if (isHouse)
    {
        _missions.AdvanceMission(CREATE_HOUSE_MISSION_ID, MissionProgress{1}, true);
    }
    FollowUpLevelUp(_cancellationToken).Forget();
}

void TownMergeController::OnLandBlockRaised()
{
    _meta.GainStarPassPoints(1, "tm_land_block_raised", nullptr, _cancellationToken).Forget();
}

Task<> TownMergeController::FollowUpLevelUp(CancellationToken ct)
{
    co_await HandlePendingProcessesBehindBlock(ct);
    if (_isWorkerAllowed)
    {
        co_await TryRunBoostTokensTutorial(ct);
    }
    co_await HandlePendingProcessesBehindBlock(ct);
}

Task<> TownMergeController::HandlePendingProcessesBehindBlock(CancellationToken ct)
{
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    co_await _meta.HandleAnyPendingProcess(ct);
}

Task<> TownMergeController::TryRunBoostTokensTutorial(CancellationToken ct)
{
    const Utils::Scope noAds = _interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::Blocked);
    co_await WaitUntil([this] { return !_meta.IsBusy().Get(); });
    _showWorkerButton.Set(true);
    if (co_await _boostTokens.TryProvideFreeTutorialTokens(ct))
    {
        _isBoostTokenTutorialRequired.Set(true);
    }
}

Task<> TownMergeController::PayWorker(bool isForced, CancellationToken ct)
{
    if (co_await _meta.TrySpendBoostTokens(1, {}, "tm_worker_button", isForced, nullptr, ct) && _townMergeEngine)
    {
        _townMergeEngine->AddWorkerTime();
    }
}

void TownMergeController::UpdatePremiumCost()
{
    const int purchases = _saveState.GetCurrentState<TownMergeSaveState>(GAME_ID).PremiumPurchaseCount;
    _premiumGiftCost.Set(_townMergeConfig->PremiumCost(purchases));
}
}
