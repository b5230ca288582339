/*
 * Runs a visit to the game: loads the configuration, plays the intro if there is no saved state
 * yet, then stays in the main scene until it is cancelled. Both scenes begin in StartScene, which
 * shows the screen and then initializes the engine with this controller as its UserInput. In the
 * main scene the engine's events turn into mission progress and points, while saves and purchases
 * become commands on the saved state. The properties kept here, such as the premium price, carry
 * changes to the scene and its screen.
 */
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
#include "Engine/Time/Standstill.h"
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

TownMergeController::TownMergeController(Services services, CancellationToken cancellationToken)
    : _services(services), _cancellationToken(std::move(cancellationToken))
{
}

void TownMergeController::Initialize()
{
    const Stream<bool> isInputBlocked =
        Map(_services.UIBlocker.CurrentBlockType(), [](UIBlockType type) { return type != UIBlockType::None; });
    // Touch is on only while neither source blocks: an open main UI or one UI block is enough to
    // turn it off.
    OrLatest(_isMainUIBlocked, isInputBlocked)
        .Subscribe(this, [this](bool isBlocked) { _isTouchEnabled.Set(!isBlocked); });
}

Task<GameId> TownMergeController::Run(CancellationToken ct)
{
    // The meta starts RunInternal with a token of its own choosing, so everything inside must
    // follow that one and not ct.
    return _services.Meta.RunUntilNextGame([this](CancellationToken run) { return RunInternal(std::move(run)); },
                                           std::move(ct));
}

Task<> TownMergeController::RunInternal(CancellationToken ct)
{
    _townMergeConfig = co_await _services.ConfigProvider.Get(ct);
    // Stops here because UpdatePremiumCost and StartScene dereference the configuration without a
    // further test.
    if (!_townMergeConfig)
    {
        throw std::runtime_error(fmt::format("There is no configuration \"{}\".", CONFIG_NAME));
    }
    // Ask this before `UpdatePremiumCost`, which reads the game's saved state and thereby creates it.
    const bool hasPlayedBefore = LoadGame().has_value();
    // Needs the configuration from above, and must come before a scene starts, so that the first
    // price shown is the right one.
    UpdatePremiumCost();
    if (!hasPlayedBefore)
    {
        co_await RunIntro(ct);
    }
    co_await RunMainScene(ct);
}

Task<> TownMergeController::RunIntro(CancellationToken ct)
{
    // Linked to ct, so the intro's screens close when the intro is over and also when the whole
    // visit is cancelled.
    CancellationSource intro{ct};
    // Also closes the screens if one of the waits below throws.
    const Utils::Scope closeScreens{[&intro] { intro.Cancel(); }};
    co_await _services.Meta.OpenUniversalMetaUI(_isInFocusMode, intro.Token());
    const auto scene = co_await _services.Scenes.LoadScene(INTRO_SCENE_NAME, ct);
    _showWorkerButton.Set(_services.BoostTokens.HasReceivedFreeTutorialTokens());
    // The screen lives as long as the intro's token, while the waiting inside follows ct.
    co_await StartScene(/*firstTimeOpen=*/true, intro.Token(), ct);
    co_await _services.LoadingScreen.HideLoadingScreen(ct);
    {
        const auto fluent = _services.FrameRate.AddTarget(FrameRate::High);
        co_await _services.Meta.HandleAnyPendingProcess(ct);
        _services.FrameRate.ResetFrameRateTracking();
        co_await WaitUntil([this] { return _introCompleted; });
        _services.FrameRate.SendFrameRateTrackingReport(GAME_ID, "tm_intro_game");
        // The player may have opened the list of games in the frame that ended the intro. Wait until he is back, so
        // that the loading screen does not cover the list.
        co_await Standstill::WaitForEnd();
        co_await _services.LoadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
        // Cancelled only behind the loading screen, so that the player does not see the screens
        // vanish.
        intro.Cancel();
    }
    // The intro is gone before RunMainScene loads the next scene.
    co_await scene->DisposeAsync();
}

Task<> TownMergeController::RunMainScene(CancellationToken ct)
{
    const auto scene = co_await _services.Scenes.LoadScene(MAIN_SCENE_NAME, ct);
    // The screen gets a token of its own instead of `ct`: it counts the coins, so it must still exist when `save` below
    // runs.
    CancellationSource visit;
    // Declared before the save scope and therefore destroyed after it: the board is saved first,
    // then the screen closes.
    const Utils::Scope closeScreen{[&visit] { visit.Cancel(); }};
    co_await StartScene(/*firstTimeOpen=*/false, visit.Token(), ct);
    // Created only once StartScene is done, so a start that fails does not save a half-built
    // board.
    const Utils::Scope save{[this]
                            {
                                // The scene may already have been destroyed, in which case there
                                // is nothing left to save.
                                if (_townMergeEngine)
                                {
                                    _townMergeEngine->SaveForLeaving();
                                }
                            }};
    // What the engine raises during Initialize is not heard here, so setting up the board brings
    // neither points nor mission progress.
    ListenToEngine(ct);
    co_await _services.Meta.OpenUniversalMetaUI(_isInFocusMode, ct);
    co_await _services.LoadingScreen.HideLoadingScreen(ct);
    // Only after the loading screen has gone: the tutorial's popup waits for a press, which the loading screen would
    // block.
    if (_isWorkerAllowed)
    {
        co_await TryRunBoostTokensTutorial(ct);
    }

    const Utils::Scope adWindow =
        _services.Interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::FreelyAllowed);
    const auto fluent = _services.FrameRate.AddTarget(FrameRate::High);
    co_await _services.Meta.HandleAnyPendingProcess(ct);
    _services.FrameRate.ResetFrameRateTracking();
    const Utils::Scope report{[this] { _services.FrameRate.SendFrameRateTrackingReport(GAME_ID, "tm_main_game"); }};
    _services.Ads.HasPreloadedRewardedAd().Subscribe(ct, [this](bool isReady) { _rewardedAdAvailable.Set(isReady); });
    // Ends only by cancellation. The scopes above then unwind from the last to the first: the
    // report is sent, the board is saved, and the screen closes.
    co_await Forever();
}

Task<> TownMergeController::StartScene(bool firstTimeOpen, CancellationToken screenLife, CancellationToken ct)
{
    _townMergeEngine = _services.SceneEngines.RequireEngineAtSceneRoot<ITownMergeEngine>();
    const auto screen = std::make_shared<TownMergeUIHandle>(_townMergeEngine, _rewardedAdAvailable, _premiumGiftCost,
                                                            _showWorkerButton, _isBoostTokenTutorialRequired,
                                                            _services.Highlights, *_townMergeConfig, *this);
    // Not awaited here, since the screen is to stay open while the scene runs; the next line waits
    // just until it is shown.
    _services.UI.ShowUI(screen, screenLife).Forget();
    co_await screen->WaitUntilShown(ct);
    // Must follow the wait above, because the engine uses the screen's root right away.
    _townMergeEngine->Initialize({.UserInput = *this,
                                  .PremiumGiftCost = _premiumGiftCost,
                                  .IsTouchEnabled = _isTouchEnabled,
                                  .IsInFocusMode = _isInFocusMode,
                                  .IsWorkerAllowed = _isWorkerAllowed,
                                  .Analytics = _services.Analytics,
                                  .Meta = _services.Meta,
                                  .Appearance = _services.Visuals,
                                  .Haptics = _services.Haptics,
                                  .Sounds = _services.Sounds},
                                 firstTimeOpen);
}

void TownMergeController::ListenToEngine(const CancellationToken& ct)
{
    _townMergeEngine->ItemLevelUpAfterMerge.Subscribe(ct, [this](bool isHouse) { OnItemLevelUpAfterMerge(isHouse); });
    _townMergeEngine->LandBlockRaised.Subscribe(ct, [this] { OnLandBlockRaised(); });
    _townMergeEngine->AdBubbleCreated.Subscribe(ct, [this](const Ref<TownMergeBlock>& block)
                                                { block->SetUpAdBubble(_services.Ads, _services.Time); });
    _townMergeEngine->ItemMerged.Subscribe(ct, [this] { OnItemMerged(); });
}

void TownMergeController::SaveGame(std::string prototypeSaveString)
{
    _services.SaveState.ModifyState(TownMergePrototypeSaveCommand{std::move(prototypeSaveString)});
}

std::optional<std::string> TownMergeController::LoadGame()
{
    // Asked first because reading the state creates it, and the intro would then be skipped for a
    // new player.
    if (!_services.SaveState.HasState(GAME_ID))
    {
        return std::nullopt;
    }
    return _services.SaveState.GetCurrentState<TownMergeSaveState>(GAME_ID).PrototypeSaveString;
}

void TownMergeController::SetUnreadableBoardAside(const std::string& text, const std::string& reason)
{
    // Assumes success; the catch below replaces the text. A failed copy is not thrown on, so the
    // reason is logged either way.
    std::string fate = fmt::format("It is kept as {}.", UnreadableBoardFile);
    try
    {
        _services.PlayersFiles.Write(UnreadableBoardFile, text);
    }
    catch (const FileError& error)
    {
        fate = fmt::format("It could not be kept: {}", error.what());
    }
    LogError("The board in townmerge.json cannot be read ({}). {}", reason, fate);
}

void TownMergeController::PurchasePremiumContainer()
{
    // Written together with the new crate, because the scene saves its board in the same frame.
    _services.SaveState.ModifyState(TownMergePremiumGiftPurchaseCommand{});
    // After the command, so that the price is worked out from the new count.
    UpdatePremiumCost();
}

Task<bool> TownMergeController::ShowRewardedAd(std::string adPlacement)
{
    // Answers false at once when no ad is ready, instead of letting the player wait for one.
    if (!_services.Ads.HasPreloadedRewardedAd().Get())
    {
        co_return false;
    }
    co_return co_await _services.Ads.ShowPreloadedRewardedAd(std::move(adPlacement), _cancellationToken);
}

void TownMergeController::OnItemMerged()
{
    _services.Missions.AdvanceMission(MERGE_ITEM_MISSION_ID, MissionProgress{1}, SaveNow);
}

void TownMergeController::OnItemLevelUpAfterMerge(bool isHouse)
{
    // The handlers of events can't wait, so such tasks run on by themselves, under the
    // controller's own token.
    _services.Meta.GainStarPassPoints(1, "tm_item_level_up", FromMiddleOfScreen, _cancellationToken).Forget();
    _services.Missions.AdvanceMission(LEVEL_UP_BY_MERGE_MISSION_ID, MissionProgress{1}, SaveNow);
    // A new house advances two missions, this one and the one for the level-up, but earns a single
    // point.
    if (isHouse)
    {
        _services.Missions.AdvanceMission(CREATE_HOUSE_MISSION_ID, MissionProgress{1}, SaveNow);
    }
    FollowUpLevelUp(_cancellationToken).Forget();
}

void TownMergeController::OnLandBlockRaised()
{
    _services.Meta.GainStarPassPoints(1, "tm_land_block_raised", FromMiddleOfScreen, _cancellationToken).Forget();
}

Task<> TownMergeController::FollowUpLevelUp(CancellationToken ct)
{
    // The block ends with this call, so it no longer covers the screen when the tutorial's popup
    // waits for a press.
    co_await HandlePendingProcessesBehindBlock(ct);
    if (_isWorkerAllowed)
    {
        co_await TryRunBoostTokensTutorial(ct);
    }
    // Handles what has become pending in the meantime, whether or not the tutorial has run.
    co_await HandlePendingProcessesBehindBlock(ct);
}

Task<> TownMergeController::HandlePendingProcessesBehindBlock(CancellationToken ct)
{
    // Held until the coroutine ends. Through the stream in Initialize it also turns off touch on
    // the board.
    const auto block = _services.UIBlocker.AddUIBlock(UIBlockType::Blocked);
    co_await _services.Meta.HandleAnyPendingProcess(ct);
}

Task<> TownMergeController::TryRunBoostTokensTutorial(CancellationToken ct)
{
    const Utils::Scope noAds = _services.Interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::Blocked);
    // Waits for the meta to be idle, so that the tutorial does not start on top of something else.
    co_await WaitUntil([this] { return !_services.Meta.IsBusy().Get(); });
    // The button appears even if no tokens are given below; only the tutorial depends on them.
    _showWorkerButton.Set(true);
    if (co_await _services.BoostTokens.TryProvideFreeTutorialTokens(ct))
    {
        _isBoostTokenTutorialRequired.Set(true);
    }
}

Task<> TownMergeController::PayWorker(bool isForced, CancellationToken ct)
{
    // The engine is tested after the payment, because the scene may have closed while the player
    // was deciding.
    if (co_await _services.Meta.TrySpendBoostTokens(1, {}, "tm_worker_button", isForced, FromMiddleOfScreen, ct) &&
        _townMergeEngine)
    {
        _townMergeEngine->AddWorkerTime();
    }
}

void TownMergeController::UpdatePremiumCost()
{
    // Creates the game's state if there is none, with a count of 0, so a new player gets the price
    // for no purchases.
    const int purchases = _services.SaveState.GetCurrentState<TownMergeSaveState>(GAME_ID).PremiumPurchaseCount;
    _premiumGiftCost.Set(_townMergeConfig->PremiumCost(purchases));
}
}
