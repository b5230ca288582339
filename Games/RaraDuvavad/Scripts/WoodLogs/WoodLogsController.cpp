/*
 * Passes requests for logs from the rest of the game down to the engine in the scene, and turns
 * each collected log into haptic feedback, a sound and a change of the saved state.
 * SetupAfterSceneLoad has to run first, because it finds the engine that spawning and cleaning
 * use. Logs that are restored from a record are only created, while new ones are also recorded.
 */
#include "Games/RaraDuvavad/Scripts/WoodLogs/WoodLogsController.h"

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadCommands.h"
#include "Games/RaraDuvavad/Scripts/Sounds/GameSounds.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/WoodLogCollectionStack.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/WoodLogsEngine.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

WoodLogsController::WoodLogsController(Shared::ISceneEnginesController& sceneEngines, ISaveStateController& saveState,
                                       IHapticsController& haptics, GameSounds& sounds)
    : _sceneEngines(sceneEngines), _saveState(saveState), _haptics(haptics), _sounds(sounds)
{
}

void WoodLogsController::SetupAfterSceneLoad()
{
    _engine = _sceneEngines.RequireEngineAtSceneRoot<WoodLogsEngine>();
    _engine->LogCollected.Subscribe(this, &WoodLogsController::OnLogCollected);
    // Passes the engine's count on through a property of the controller's own, so that listeners
    // depend on the controller alone.
    _engine->LogsCount().Subscribe(this, [this](int count) { _spawnedLogsCount.Set(count); });
}

void WoodLogsController::SetupAfterLevelLoad()
{
    _engine->Clean();
}

void WoodLogsController::SpawnInitialLogsIntoStack(const std::vector<int>& treeTypeIndexes,
                                                   WoodLogCollectionStack& stack)
{
    for (const int index : treeTypeIndexes)
    {
        _engine->SpawnInitialLogIntoStack({index}, stack);
    }
}

void WoodLogsController::SpawnInitialLogs(TreeId id, TreeType type, Vector3 origin, int amount)
{
    for (int log = 0; log < amount; ++log)
    {
        _engine->SpawnInitialLogFromPosition(id, type, origin);
    }
}

void WoodLogsController::SpawnLogs(TreeId id, TreeType type, Vector3 origin, int amount)
{
    for (int log = 0; log < amount; ++log)
    {
        _engine->SpawnLogFromPosition(id, type, origin);
        // One command goes out for each log, so an amount of 7 changes the state seven times. The
        // initial logs send none.
        _saveState.ModifyState(SpawnLogRaraDuvavadCommand{id, type});
    }
}

void WoodLogsController::SetToInfiniteCollectionRadius()
{
    // The magnet is paid for by an advertisement, which may last longer than the level.
    if (_engine)
    {
        _engine->SetLogsToInfiniteCollectionRadius();
    }
}

void WoodLogsController::OnLogCollected(TreeId id, TreeType type)
{
    _haptics.LightFeedback();
    _sounds.Play(&SoundsConfig::WoodLogCollectingSound);
    // A magnet can bring in many logs at nearly the same time. Each one changes the state, but
    // this command passes SerializationTime::Never, unlike the one for a spawned log.
    _saveState.ModifyState(CollectLogRaraDuvavadCommand{id, type}, SerializationTime::Never);
}
}
