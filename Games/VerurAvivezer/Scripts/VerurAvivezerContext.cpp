/*
 * Sets up the game's services and gives the game its id. The shell's container is passed to
 * InstallContextBindings, which hands it to one installer for the shared features, this game's
 * controllers and its configs. The controllers take each other as constructor parameters, so what
 * they ask for has to be bound in the container. The id also selects the game's saved record.
 */
#include "Games/VerurAvivezer/Scripts/VerurAvivezerContext.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Fields/Fields.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleAidsController.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleController.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleLootController.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattlePhaseController.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleSetupController.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleTutorialController.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/EnemyPlayerBattleController.h"
#include "Games/VerurAvivezer/Scripts/Cards/CardsController.h"
#include "Games/VerurAvivezer/Scripts/Cheats/VerurAvivezerCheatsInstaller.h"
#include "Games/VerurAvivezer/Scripts/EnemyAgeSelection/EnemyAgeSelectionController.h"
#include "Games/VerurAvivezer/Scripts/GameCurrency/GameCurrencyController.h"
#include "Games/VerurAvivezer/Scripts/NotificationDots/NotificationDotsController.h"
#include "Games/VerurAvivezer/Scripts/PreparationPhase/PreparationPhaseController.h"
#include "Games/VerurAvivezer/Scripts/PreparationPhase/PreparationTutorials.h"
#include "Games/VerurAvivezer/Scripts/PreparationPhase/ProgressionController.h"
#include "Games/VerurAvivezer/Scripts/ResultPhase/ResultPhaseController.h"
#include "Games/VerurAvivezer/Scripts/VerurAvivezerController.h"
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"
#include "Shared/Scripts/Scenes/ScenesInstaller.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

namespace
{
// Keeps the whole list of bindings in one place, local to this source file. A new service of this
// game that others take in their constructor needs a line here.
struct VerurAvivezerInstaller
{
    void InstallBindings(Container& container) const
    {
        container.Install<VerurAvivezerCheatsInstaller>();
        container.Install<Shared::UniversalMetaInstaller>();
        container.Install<Shared::ScenesInstaller>();
        container.Install<Shared::SceneEnginesInstaller>();

        container.Bind<CardsController>();
        container.Bind<GameCurrencyController>();
        container.Bind<VerurAvivezerAnalyticsController>();
        // Bound under the interface as well, so that code which knows only IGameController can
        // start the game through its Run.
        container.Bind<VerurAvivezerController, IGameController>();
        container.Bind<CurrentBattle>();
        container.Bind<BattleSetupController>();
        container.Bind<BattleController>();
        container.Bind<BattleAidsController>();
        container.Bind<BattleLootController>();
        container.Bind<BattleTutorialController>();
        container.Bind<BattlePhaseController>();
        container.Bind<EnemyAgeSelectionController>();
        container.Bind<EnemyPlayerBattleController>();
        container.Bind<NotificationDotsController>();
        container.Bind<PreparationPhaseController>();
        container.Bind<PreparationTutorials>();
        container.Bind<ProgressionController>();
        container.Bind<ResultPhaseController>();

        // Ties each config type to the address it is loaded from. VerurAvivezerController takes
        // the provider for VerurAvivezerConfig and awaits its Get, so the config is requested when
        // the game runs.
        BindResources<VerurAvivezerConfig>(container, "VerurAvivezer/Config");
        BindResources<BattleConfig>(container, "VerurAvivezer/BattleConfig");
        BindResources<GameCurrencyConfig>(container, "VerurAvivezer/GameCurrencyConfig");
        BindResources<WaveConfig>(container, "VerurAvivezer/WaveConfig");
    }
};
}

// ResultUIRoot lists its members in this macro, but this context has none of its own to list.
COMPONENT(VerurAvivezerContext, GameContext)

const GameId& VerurAvivezerContext::Id()
{
    // Built on the first call, which avoids depending on the order in which static objects of
    // different source files are set up. The reference stays valid because there is one object for
    // the whole run. GetVerurAvivezerSaveState looks up the record by this id, so another text
    // would no longer lead to the same record.
    static const GameId id("veruravivezer");
    return id;
}

void VerurAvivezerContext::InstallContextBindings(Container& container)
{
    container.Install<VerurAvivezerInstaller>();
}
}
