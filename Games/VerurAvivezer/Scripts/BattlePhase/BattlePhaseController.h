/*
 * Declares the service that carries a battle from its start to the saved result. `Initialize` sets
 * up pausing, and `Run` then handles one battle per call, with `MakeParameters` before the fight
 * and `SaveResult` after it.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleState.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"

namespace Corvalenta::VerurAvivezer
{
class BattleController;
class BattleTutorialController;
class CardsController;
class CurrentBattle;
class VerurAvivezerAnalyticsController;
struct VerurAvivezerConfig;

// Starts a battle with the values that follow from the player's progress, pauses it while the player cannot play, and
// saves its result.
class BattlePhaseController final : public Service, public IInitializable
{
public:
    BattlePhaseController(CurrentBattle& battle, IAdsController& ads, VerurAvivezerAnalyticsController& analytics,
                          BattleController& battleController, BattleTutorialController& tutorials,
                          CardsController& cards, IUniversalMetaController& universalMeta,
                          IApplicationPauseController& applicationPause, ISaveStateController& saveState,
                          IUIController& ui, ITargetFrameRateController& frameRates);

    void Initialize() override;
    // Both ages must be set in `CurrentBattle` before the call, which `LoadBattleSetup` does. A
    // forfeited battle returns without saving.
    Task<BattleResult> Run(const VerurAvivezerConfig& config, CancellationToken ct);

private:
    BattleParameters MakeParameters(const VerurAvivezerConfig& config) const;
    // `winner` must not be `Nobody`, which would be stored as a defeat.
    Task<BattleResult> SaveResult(const VerurAvivezerConfig& config, Side winner, CancellationToken ct);

    // None of these objects is owned here, so they must outlive this one.
    CurrentBattle& _battle;
    IAdsController& _ads;
    VerurAvivezerAnalyticsController& _analytics;
    BattleController& _battleController;
    BattleTutorialController& _tutorials;
    CardsController& _cards;
    IUniversalMetaController& _universalMeta;
    IApplicationPauseController& _applicationPause;
    ISaveStateController& _saveState;
    IUIController& _ui;
    ITargetFrameRateController& _frameRates;
};
}
