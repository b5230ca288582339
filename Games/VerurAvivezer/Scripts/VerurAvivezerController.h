/*
 * Declares the controller that leads the player through the rounds of the game. The shell calls
 * Run, which leads to RunInternal, and that calls RunCycle for each round. The phases are separate
 * services, and this class decides their order and carries the battle result between them.
 */
#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleResult.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"

#include <optional>

namespace Corvalenta::VerurAvivezer
{
// Declarations are enough here, since the class holds only references to these and passes the
// config by reference. The source file includes the full headers.
class BattlePhaseController;
class BattleSetupController;
class EnemyAgeSelectionController;
class MainMenuBattleCoverUIMediator;
class NotificationDotsController;
class PreparationPhaseController;
class ResultPhaseController;
struct VerurAvivezerConfig;

// Runs the game's loop of preparation, battle and result. Each round loads a new scene.
class VerurAvivezerController final : public Service, public Application::IGameController
{
public:
    VerurAvivezerController(BattleSetupController& battleSetup, BattlePhaseController& battlePhase,
                            EnemyAgeSelectionController& enemyAgeSelection, NotificationDotsController& dots,
                            PreparationPhaseController& preparationPhase, ResultPhaseController& resultPhase,
                            ISaveStateController& saveState, IScenesController& scenes, IUIController& ui,
                            IUniversalMetaController& universalMeta,
                            Application::IAddressableResourcesProvider<VerurAvivezerConfig>& config);

    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    Task<> RunInternal(CancellationToken ct);
    // `previous` is empty in the first round. It is a copy, while `config` and `cover` are
    // references that must live until the task is done. RunInternal ensures this by awaiting the
    // task while it holds both.
    Task<BattleResult> RunCycle(const VerurAvivezerConfig& config, std::optional<BattleResult> previous,
                                MainMenuBattleCoverUIMediator& cover, CancellationToken ct);

    // The services are not owned, so they must outlive this controller.
    BattleSetupController& _battleSetup;
    BattlePhaseController& _battlePhase;
    EnemyAgeSelectionController& _enemyAgeSelection;
    NotificationDotsController& _dots;
    PreparationPhaseController& _preparationPhase;
    ResultPhaseController& _resultPhase;
    ISaveStateController& _saveState;
    IScenesController& _scenes;
    IUIController& _ui;
    IUniversalMetaController& _universalMeta;
    Application::IAddressableResourcesProvider<VerurAvivezerConfig>& _config;

    // The focus mode of the meta screen: true during the battle and its result.
    Property<bool> _isBusy;
};
}
