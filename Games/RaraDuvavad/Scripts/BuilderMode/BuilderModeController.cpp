/*
 * Runs one visit to the town, from loading its scene to paying the level's reward. The saved
 * record becomes a `TownVisit`, which the engine, the screen and this controller share: the engine
 * changes it, and subscriptions made here write each new house back to the save state. A visit has
 * a building phase and then an editing phase, and one that was left while editing resumes there.
 * The engine's state changes drive the step between the two, while the main path waits for the
 * screen to close. After that come the reward screen and the loading screen.
 */
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/MissionSystem/Mission.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Core/Log.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RaraDuvavad/Scripts/Analytics/IRaraDuvavadAnalyticsController.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBuildingData.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeConfig.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeEngine.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeUI.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/TownTutorial.h"
#include "Games/RaraDuvavad/Scripts/Economy/IEconomyController.h"
#include "Games/RaraDuvavad/Scripts/Level/ILevelController.h"
#include "Games/RaraDuvavad/Scripts/RaraDuvavadConstants.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadCommands.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
// The number of houses that the wood still in stock pays for, at the prices that follow the
// present size of the town.
int PendingBuildings(const TownVisit& visit)
{
    return visit.Config.GetPendingBuildingCount(visit.Buildings.Count(), visit.WoodAmount);
}
}

BuilderModeController::BuilderModeController(Services services)
    : _services(services), _record(GetRaraDuvavadSaveState(services.SaveState))
{
}

// Every step is awaited in turn, so the scene stays loaded until the reward has been dealt with.
// The caller's `isInFocusMode` is changed during the stay and must outlive this task.
Task<> BuilderModeController::RunBuilderMode(bool hasJustEntered, Property<bool>& isInFocusMode, CancellationToken ct)
{
    const auto scene = co_await _services.Scenes.LoadScene("RaraDuvavad/BuilderModeScene", ct);
    const auto highFrameRate = _services.FrameRates.AddTarget(FrameRate::High);
    const BuilderModeConfig* const config = co_await _services.Provider.Get(ct);
    const Ref<BuilderModeEngine> engine = _services.SceneEngines.RequireEngineAtSceneRoot<BuilderModeEngine>();
    // Without a configuration there is no visit and no reward: the scene is disposed of at once.
    if (config)
    {
        const auto visit = LoadVisit(*config);
        co_await Arrive(engine, visit, hasJustEntered, ct);
        co_await Stay(engine, visit, isInFocusMode, ct);
        co_await engine->EndEditingPhase(ct);
        // A level whose reward is already recorded as paid skips the screen, and with it a second
        // payment.
        if (!_record.IsLevelRewardPaid)
        {
            co_await ShowRewardScreen(*visit, ct);
        }
        // Comes before the scene is disposed of, so that the player does not see the town vanish.
        co_await _services.LoadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
    }
    co_await scene->DisposeAsync();
}

// Pays the level's reward a second time, on top of what `ShowRewardScreen` has paid: with a reward
// of 180 the player ends up with 360. `_levelReward` must be set before the screen can call this.
// Without a preloaded advertisement, or if showing it does not succeed, nothing is paid and the
// result is false.
Task<bool> BuilderModeController::OnWatchAd(CancellationToken ct)
{
    if (!_services.Ads.HasPreloadedRewardedAd().Get() ||
        !co_await _services.Ads.ShowPreloadedRewardedAd("wc_level_completed", ct))
    {
        co_return false;
    }
    // Pay now and not when the screen has closed: the program may end while the coins are being counted up.
    _services.Economy.GainLevelReward(_levelReward);
    co_return true;
}

std::shared_ptr<TownVisit> BuilderModeController::LoadVisit(const BuilderModeConfig& config) const
{
    // Wrong costs are only logged, and the visit goes on: `GetBuildingCostForIndex` raises each
    // price to at least 1.
    if (!config.HasValidCosts())
    {
        LogError("RaraDuvavad/BuilderModeConfig needs building costs of at least 1");
    }
    // The houses are added before `Arrive` subscribes to the list, so loading them neither saves
    // the town again nor advances a mission.
    const auto visit = std::make_shared<TownVisit>(config);
    for (const BuilderModeBuildingData& building : ReadBuildings(_record.SerializedBuilderModeData.value_or("")))
    {
        visit->Buildings.Add(building);
    }
    visit->WoodAmount.Set(_record.BuilderWoodAmount);
    visit->IsInEditMode.Set(_record.CurrentLevelPhase == RaraDuvavadSaveState::EditingPhase);
    return visit;
}

Task<> BuilderModeController::Arrive(Ref<BuilderModeEngine> engine, std::shared_ptr<TownVisit> visit,
                                     bool hasJustEntered, CancellationToken ct)
{
    // The town is saved with each house that is built or moved, because the player may leave at any time. It reaches
    // the disk together with the progress of his mission, so that no house is counted there and then lost.
    visit->Buildings.Added.Subscribe(engine.Get(),
                                     [this, &visit = *visit]
                                     {
                                         // Houses and wood go into one command, so that the record
                                         // gets both together.
                                         _services.SaveState.ModifyState(
                                             StoreBuilderModeDataCommand{visit.Buildings.Values(), visit.WoodAmount},
                                             SerializationTime::Never);
                                     });
    const auto report = [this, isInEditMode = ReadOnlyProperty<bool>(visit->IsInEditMode)]
    {
        // Asks at the time of the change and not when subscribing, since the visit may switch to
        // edit mode later. Changes of the count in edit mode do not advance the mission.
        if (!isInEditMode.Get())
        {
            _services.Missions.AdvanceMission(MissionTypeId{BUILD_BUILDING_MISSION_ID}, MissionProgress{1}, SaveLater);
        }
    };
    visit->Buildings.Count().OnChange(engine.Get(), report);
    if (hasJustEntered)
    {
        // Counts one building too many, so missions that ask for buildings end that much sooner.
        report();
    }
    co_await _services.Visuals.AddVisualsAndUpdateAppearance(engine->CharacterVisuals(), ct);
    if (hasJustEntered)
    {
        _services.Analytics.SendBuildingPhaseStarted(_record.LevelNumber(), visit->Buildings.Count(),
                                                     PendingBuildings(*visit));
    }
    // Comes after the subscriptions above, so that whatever the engine builds with this visit is
    // also saved and counted.
    engine->Setup(visit, _services.Sounds);
}

Task<> BuilderModeController::Stay(Ref<BuilderModeEngine> engine, std::shared_ptr<TownVisit> visit,
                                   Property<bool>& isInFocusMode, CancellationToken ct)
{
    const auto screen = std::make_shared<BuilderModeUIHandle>(visit, engine->Guide().CurrentSpeakLine(),
                                                              engine->Guide().SpeechBubbleAnchor());
    // Counted before the building phase starts, because building uses up the wood. The report at
    // the end of the phase needs the number from the start.
    const int buildingsToPlace = PendingBuildings(*visit);
    isInFocusMode.Set(true);
    // Subscribed before either phase is started below, so that no state of the phase is missed.
    // The callback borrows local variables of this function, so the subscription is declared after
    // them and is destroyed first.
    const auto states = engine->CurrentState.Subscribe(
        [&](BuilderModeState state)
        {
            if (state == BuilderModeState::FocussedBuildingOver)
            {
                isInFocusMode.Set(false);
            }
            else if (state == BuilderModeState::BuildPhaseCompleteCelebration)
            {
                screen->BuildingPhaseCompleteCelebration.Raise();
            }
            else if (state == BuilderModeState::BuildPhaseOver)
            {
                HandleBuildingPhaseOver(*visit, buildingsToPlace);
                // The callback cannot wait, so this runs beside the open screen. It takes its
                // arguments by value and does not depend on this function still running.
                RunPostBuildingPhase(engine, visit, ct).Forget();
            }
        });
    co_await _services.LoadingScreen.HideLoadingScreen(ct);

    const auto freeInput = _services.UIBlocker.AddUIBlock(UIBlockType::None);
    // A resumed edit phase skips the building phase and its celebration, so focus mode is ended
    // here and not by the state callback.
    if (visit->IsInEditMode.Get())
    {
        engine->StartEditingPhase();
        visit->ShowBuildUI.Set(false);
        isInFocusMode.Set(false);
    }
    else
    {
        engine->StartBuildingPhase();
    }
    co_await _services.UI.AwaitUI(screen, ct);
    _services.Analytics.SendEditPhaseCompleted(_record.LevelNumber(), visit->Buildings.Count());
    co_await _services.Interstitials.TryShowAdIfRulesAllow(ct);
}

void BuilderModeController::HandleBuildingPhaseOver(const TownVisit& visit, int buildingsToPlace)
{
    _services.Analytics.SendBuildingPhaseCompleted(NumberInSeason(), visit.Buildings.Count(), buildingsToPlace);
    // Recorded before `RunPostBuildingPhase` begins to wait, so the end of the building phase does
    // not depend on how long other screens stay open.
    _services.SaveState.ModifyState(CompleteBuildingModeCommand{});
    _services.Analytics.SendEditPhaseStarted(NumberInSeason(), visit.Buildings.Count());
}

// Starts the editing phase once no other screen, block or meta feature is in the way. It looks
// again every half second, since three separate sources must be quiet at the same moment.
Task<> BuilderModeController::RunPostBuildingPhase(Ref<BuilderModeEngine> engine, std::shared_ptr<TownVisit> visit,
                                                   CancellationToken ct)
{
    while (_services.UI.HasBlockingUIRoots().Get() ||
           _services.UIBlocker.CurrentBlockType().Get() != UIBlockType::None || _services.Meta.IsBusy().Get())
    {
        co_await Delay(0.5);
    }
    // The scene may have been unloaded during the wait, and the engine with it.
    if (engine)
    {
        engine->StartEditingPhase();
        visit->IsInEditMode.Set(true);
    }
}

// Pays first and shows the screen afterwards, so that the coins are not lost if the program ends
// while it is open. `_levelReward` keeps the amount for `OnWatchAd`, which the screen may call
// through `*this`.
Task<> BuilderModeController::ShowRewardScreen(const TownVisit& visit, CancellationToken ct)
{
    const auto block = _services.UIBlocker.AddUIBlock(UIBlockType::Blocked);
    const int townSize = visit.Buildings.Count();
    _levelReward = visit.Config.Reward(townSize);
    _services.Economy.GainLevelReward(_levelReward);
    // Remembered here because watching uses up the preloaded advertisement, and the closing report
    // must tell what was on offer at the start.
    const bool hadAd = _services.Ads.HasPreloadedRewardedAd();
    _services.Analytics.SendRewardUIOpen(NumberInSeason(), hadAd);
    const auto screen =
        std::make_shared<LevelRewardsUIHandle>(_levelReward, townSize, _services.Ads.HasPreloadedRewardedAd(), *this);
    co_await _services.UI.AwaitUI(screen, ct);
    // A screen that closes without a result is reported as neither watched nor failed.
    const LevelRewardsUIResult result = screen->Result().value_or(LevelRewardsUIResult::None);
    _services.Analytics.SendRewardUIClose(NumberInSeason(), hadAd, result == LevelRewardsUIResult::Watched,
                                          result == LevelRewardsUIResult::WatchError);
    _services.Economy.UpdateFromSaveState();
    co_await _services.Interstitials.TryShowAdIfRulesAllow(ct);
}

int BuilderModeController::NumberInSeason() const
{
    // The index starts at 0 and the reports at 1, so index 4 is reported as 5. The sum stops at
    // the largest number and does not overflow.
    return Utils::AddSaturated(_services.Level.CurrentLevelIndex(), 1);
}
}
