/*
 * Turns the number of completed levels into a level of the collection, loads it and measures the
 * player's progress in it. `Setup` must fetch the collection first; until then the index stays at
 * 0 and both questions about the season and the strength answer false. `LoadCurrentLevel` then
 * finds the scene's engine and gives it the level's config. Progress combines the logs of the
 * trees with the sold logs of the economy.
 */
#include "Games/RaraDuvavad/Scripts/Level/LevelController.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Core/Log.h"
#include "Engine/Reactive/Streams.h"
#include "Games/RaraDuvavad/Scripts/Economy/IEconomyController.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"
#include "Games/RaraDuvavad/Scripts/Tree/ITreeController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

LevelController::LevelController(ISaveStateController& saveState, Shared::ISceneEnginesController& sceneEngines,
                                 IAddressableResourcesProvider<LevelCollectionConfig>& provider, ITreeController& trees,
                                 IEconomyController& economy)
    : _saveState(saveState),
      _sceneEngines(sceneEngines),
      _provider(provider),
      _trees(trees),
      _economy(economy),
      _record(GetRaraDuvavadSaveState(saveState))
{
}

Task<> LevelController::Setup(CancellationToken ct)
{
    _collection = co_await _provider.Get(ct);
    if (_collection && _collection->Levels.empty())
    {
        LogError("RaraDuvavad/LevelCollectionConfig has no levels");
    }
    UpdateIndex();
}

Task<> LevelController::LoadCurrentLevel(CancellationToken ct)
{
    _engine = _sceneEngines.RequireEngineAtSceneRoot<LevelEngine>();
    // The record may have counted another level since `Setup`. The index must be fresh before it
    // selects the level below.
    UpdateIndex();
    if (!_collection || _collection->Levels.empty())
    {
        co_return;
    }
    _rewardsEveryLevels = _engine->RewardsEveryXLevels();
    _level = co_await _collection->Levels[_currentLevelIndex.Get()].Load();
    if (_level)
    {
        co_await _engine->LoadLevel(*_level, ct);
    }
}

// Needs an earlier `LoadCurrentLevel`, which sets `_engine`.
void LevelController::UnloadCurrentLevel()
{
    _level.Release();
    _engine->UnloadCurrentLevel();
}

bool LevelController::IsCurrentLevelLastInSeason() const
{
    // Asks the record, not `_currentLevelIndex`. As soon as the finished level is counted there,
    // the answer is about the next one.
    return _collection && _collection->EndsSeason(_record.CompletedLevelCount);
}

bool LevelController::IsCurrentLevelLastBeforeReferenceStrengthUpdate() const
{
    return _collection && _collection->UpdatesReferenceStrength(_record.CompletedLevelCount);
}

Stream<float> LevelController::LevelProgress() const
{
    // The two values only trigger the calculation, which reads them again. The function captures
    // `this`, so the stream must not outlive the controller.
    return CombineLatest([this](int, int) { return CurrentLevelProgress(); }, _trees.TotalPossibleLogCount(),
                         _economy.CurrentLevelSoldLogs());
}

float LevelController::CurrentLevelProgress() const
{
    const int total = _trees.TotalPossibleLogCount();
    // With 50 logs and a factor of 0.9, 45 are needed: 45 sold logs give 1, and all 50 give about
    // 1.11.
    const float needed = (_level ? _level->CompletionFactor : 1) * static_cast<float>(total);
    // Without any logs, the progress is 0 instead of a division by zero.
    return total < 1 ? 0 : static_cast<float>(_economy.CurrentLevelSoldLogs().Get()) / needed;
}

void LevelController::UpdateIndex()
{
    if (_collection)
    {
        _currentLevelIndex.Set(_collection->IndexAfter(_record.CompletedLevelCount));
    }
}
}
