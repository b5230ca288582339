#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleResult.h"
#include "Games/VerurAvivezer/Scripts/Config/AgeConfig.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"

#include <vector>

namespace Corvalenta::VerurAvivezer
{
class EnemyAgeSelectionController;
class VerurAvivezerAnalyticsController;
struct VerurAvivezerConfig;

// Shows the coins of a battle, and offers to double them for an advertisement.
class ResultPhaseController final : public Service
{
public:
    ResultPhaseController(IAdsController& ads, EnemyAgeSelectionController& enemyAgeSelection,
                          ILoadingScreenController& loadingScreen, ISaveStateController& saveState, IUIController& ui,
                          ITargetFrameRateController& frameRates, VerurAvivezerAnalyticsController& analytics);

    // Sets `HasWatchedDoubleCoinsAd` in `result` if the coins were doubled. The loading screen is still shown when the
    // task is done.
    Task<> Run(const VerurAvivezerConfig& config, BattleResult& result, CancellationToken ct);

private:
    std::vector<const TroopData*> Winners(const VerurAvivezerConfig& config, const BattleResult& result) const;
    Task<bool> OnWatchAd(const VerurAvivezerConfig& config, BattleResult& result, CancellationToken ct);

    IAdsController& _ads;
    EnemyAgeSelectionController& _enemyAgeSelection;
    ILoadingScreenController& _loadingScreen;
    ISaveStateController& _saveState;
    IUIController& _ui;
    ITargetFrameRateController& _frameRates;
    VerurAvivezerAnalyticsController& _analytics;
};
}
