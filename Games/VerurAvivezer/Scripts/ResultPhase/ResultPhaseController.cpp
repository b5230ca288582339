/*
 * Runs the time between the end of a battle and the loading screen that follows it. `Run` either
 * goes straight to the loading screen or first opens the result screen, with the winning units
 * from `Winners` and an ad button that calls back into `OnWatchAd`. The battle result is shared by
 * reference, so a watched ad is also recorded for the caller of `Run`.
 */
#include "Games/VerurAvivezer/Scripts/ResultPhase/ResultPhaseController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Tasks/TaskScope.h"
#include "Engine/Time/Standstill.h"
#include "Games/VerurAvivezer/Scripts/Analytics/VerurAvivezerAnalyticsController.h"
#include "Games/VerurAvivezer/Scripts/EnemyAgeSelection/EnemyAgeSelectionController.h"
#include "Games/VerurAvivezer/Scripts/ResultPhase/ResultUI.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerCommands.h"
#include "Games/VerurAvivezer/Scripts/VerurAvivezerContext.h"

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

ResultPhaseController::ResultPhaseController(IAdsController& ads, EnemyAgeSelectionController& enemyAgeSelection,
                                             ILoadingScreenController& loadingScreen, ISaveStateController& saveState,
                                             IUIController& ui, ITargetFrameRateController& frameRates,
                                             VerurAvivezerAnalyticsController& analytics)
    : _ads(ads),
      _enemyAgeSelection(enemyAgeSelection),
      _loadingScreen(loadingScreen),
      _saveState(saveState),
      _ui(ui),
      _frameRates(frameRates),
      _analytics(analytics)
{
}

Task<> ResultPhaseController::Run(const VerurAvivezerConfig& config, BattleResult& result, CancellationToken ct)
{
    // The player may have opened the list of games while the stars of the battle were flying. He would miss how the
    // result opens, or get the cover of the next battle over the list.
    co_await Standstill::WaitForEnd();
    // With a setting of 2, the result screen is skipped while the count is 2 or less and appears
    // from 3 on. A forfeited battle skips it at any count.
    if (result.PlayerForfeitedBattle ||
        GetVerurAvivezerSaveState(_saveState).TotalBattlesCompletedCount <= config.UnlockResultScreenAfterTotalBattles)
    {
        co_await _loadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
        co_return;
    }
    _frameRates.ResetFrameRateTracking();
    // Ties the forgotten `ShowUI` task to this method, so that it does not outlive `Run`.
    const TaskScope showing(ct);
    const auto screen =
        MakeHandle<ResultUIHandle>({result, Winners(config, result), _ads.HasPreloadedRewardedAd(),
                                    [&](CancellationToken ad) { return OnWatchAd(config, result, std::move(ad)); }});
    _ui.ShowUI(screen, showing).Forget();
    // The loading screen is awaited between the two waits, so that it is already up when the
    // result screen has finished hiding.
    co_await screen->WaitUntilHide(ct);
    co_await _loadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
    co_await screen->WaitUntilHidden(ct);
    _frameRates.SendFrameRateTrackingReport(VerurAvivezerContext::Id(), "td_result_phase");
}

// After a victory these are the units the player owns in his age; after a defeat, all three of the
// selected enemy age. A victory with only the second unit bought gives the first and second. If
// the config has no such age, the list is empty. The pointers do not own the units.
std::vector<const TroopData*> ResultPhaseController::Winners(const VerurAvivezerConfig& config,
                                                             const BattleResult& result) const
{
    const VerurAvivezerSaveState& record = GetVerurAvivezerSaveState(_saveState);
    const bool isVictory = result.PlayerWonTheBattle;
    const AgeConfig* const age =
        config.TryGetAge(isVictory ? record.UnlockedPlayerAgeIndex : _enemyAgeSelection.CurrentSelectedAge().Get());
    std::vector<const TroopData*> winners;
    if (age)
    {
        const auto [first, second, third] = age->Units();
        winners.push_back(first);
        if (!isVictory || record.HasSecondUnit)
        {
            winners.push_back(second);
        }
        if (!isVictory || record.HasThirdUnit)
        {
            winners.push_back(third);
        }
    }
    return winners;
}

// Returns false, with coins and result untouched, if the ad does not succeed. Otherwise it adds
// the coins of the battle one more time: for 120 generated coins it adds 120, not 240.
Task<bool> ResultPhaseController::OnWatchAd(const VerurAvivezerConfig& config, BattleResult& result,
                                            CancellationToken ct)
{
    if (!co_await _ads.ShowPreloadedRewardedAd("td-battle-result", ct))
    {
        co_return false;
    }
    _saveState.ModifyState(AddGameCurrencySaveStateCommand{result.CoinsGenerated});
    result.HasWatchedDoubleCoinsAd = true;

    const AgeProgress player = AgeProgressOf(GetVerurAvivezerSaveState(_saveState));
    // The config may not know the age, in which case the ratio is taken against a cost of 0.
    const AgeConfig* const age = config.TryGetAge(player.AgeIndex);
    _analytics.SendWatchedDoubleRewardAd(player, _enemyAgeSelection.CurrentSelectedAge(), result.Winner(),
                                         RatioOf(result.CoinsGenerated, age ? age->EvolutionCost : 0));
    co_return true;
}
}
