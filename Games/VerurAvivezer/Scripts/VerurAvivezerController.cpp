/*
 * Runs the game from loading its config to leaving for another game. Run hands RunInternal to the
 * meta controller, RunInternal prepares what lasts for the whole stay, and RunCycle plays one
 * round with its own scene. The result of a round is passed into the next, where it affects the
 * selected enemy age and the preparation.
 */
#include "Games/VerurAvivezer/Scripts/VerurAvivezerController.h"

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Tasks/TaskScope.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattlePhaseController.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleSetupController.h"
#include "Games/VerurAvivezer/Scripts/EnemyAgeSelection/EnemyAgeSelectionController.h"
#include "Games/VerurAvivezer/Scripts/MainMenu/MainMenuUI.h"
#include "Games/VerurAvivezer/Scripts/PreparationPhase/PreparationPhaseController.h"
#include "Games/VerurAvivezer/Scripts/ResultPhase/ResultPhaseController.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerCommands.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Scene/ScopedValue.h"
#include "Utils/Scope.h"

#include <stdexcept>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

VerurAvivezerController::VerurAvivezerController(BattleSetupController& battleSetup, BattlePhaseController& battlePhase,
                                                 EnemyAgeSelectionController& enemyAgeSelection,
                                                 NotificationDotsController& dots,
                                                 PreparationPhaseController& preparationPhase,
                                                 ResultPhaseController& resultPhase, ISaveStateController& saveState,
                                                 IScenesController& scenes, IUIController& ui,
                                                 IUniversalMetaController& universalMeta,
                                                 IAddressableResourcesProvider<VerurAvivezerConfig>& config)
    : _battleSetup(battleSetup),
      _battlePhase(battlePhase),
      _enemyAgeSelection(enemyAgeSelection),
      _dots(dots),
      _preparationPhase(preparationPhase),
      _resultPhase(resultPhase),
      _saveState(saveState),
      _scenes(scenes),
      _ui(ui),
      _universalMeta(universalMeta),
      _config(config)
{
}

Task<GameId> VerurAvivezerController::Run(CancellationToken ct)
{
    // The loop gets the token `run` from the meta controller, not `ct` directly. The returned id
    // is that of the game to go to next.
    return _universalMeta.RunUntilNextGame([this](CancellationToken run) { return RunInternal(std::move(run)); },
                                           std::move(ct));
}

Task<> VerurAvivezerController::RunInternal(CancellationToken ct)
{
    const VerurAvivezerConfig* const config = co_await _config.Get(ct);
    if (!config || config->Ages.empty())
    {
        throw std::runtime_error("VerurAvivezerController: No game config found.");
    }
    // This refers to the live record, so Setup below reads the enemy age after the repair. Setup
    // must stay after it, or it could receive an age that the config does not have.
    const VerurAvivezerSaveState& record = GetVerurAvivezerSaveState(_saveState);
    _saveState.ModifyState(RepairSaveStateCommand{config->LastAgeIndex()});
    _enemyAgeSelection.Setup(record.UnlockedEnemyAgeIndex);

    // Declared before `run`, so it is destroyed after it and still exists when the scope ends.
    MainMenuBattleCoverUIMediator cover;
    const TaskScope run(ct);
    _dots.Setup(*config, run);
    const auto coverScreen = MakeHandle<MainMenuBattleCoverUIHandle>({cover});
    // The task is not awaited, so the screen can stay open during the loop. The next line waits
    // just until it is shown.
    _ui.ShowUI(coverScreen, run).Forget();
    co_await coverScreen->WaitUntilShown(ct);
    co_await _universalMeta.OpenUniversalMetaUI(_isBusy, run);

    std::optional<BattleResult> previous;
    while (!ct.IsCancelled())
    {
        // Must come before RunCycle, which loads the battle for the age selected at that moment.
        // In the first round `previous` is empty and the selection from Setup stands.
        if (previous && previous->PlayerWonTheBattle)
        {
            // If there is a next age, this win or an earlier one has unlocked it.
            _enemyAgeSelection.TrySelectNextAge(*config);
        }
        previous = co_await RunCycle(*config, previous, cover, ct);
    }
}

Task<BattleResult> VerurAvivezerController::RunCycle(const VerurAvivezerConfig& config,
                                                     std::optional<BattleResult> previous,
                                                     MainMenuBattleCoverUIMediator& cover, CancellationToken ct)
{
    const auto scene = co_await _scenes.LoadScene("VerurAvivezer.scene", ct);
    // Read again in each round, because EvolvePlayerAgeSaveStateCommand raises it.
    const int playerAgeIndex = GetVerurAvivezerSaveState(_saveState).UnlockedPlayerAgeIndex;
    Utils::Scope setup =
        co_await _battleSetup.LoadBattleSetup(config, playerAgeIndex, _enemyAgeSelection.CurrentSelectedAge(), ct);
    co_await _preparationPhase.Run(config, previous, cover, ct);

    // Set only now, so that preparation does not count as busy.
    Utils::Scope busy = Utils::ScopedValue(_isBusy, true);
    BattleResult result = co_await _battlePhase.Run(config, ct);
    // Takes `result` by reference and may mark the coins as doubled, so the next round sees that
    // too.
    co_await _resultPhase.Run(config, result, ct);
    // Ends things in the reverse order of their creation. Without the explicit calls, both scopes
    // would last until the function returns, after the scene is gone. The scene needs a call of
    // its own because a destructor cannot await.
    busy.End();
    setup.End();
    co_await scene->DisposeAsync();
    co_return result;
}
}
