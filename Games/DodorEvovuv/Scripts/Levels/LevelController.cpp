/*
 * Chooses the layout for the player's current level, loads it and builds it into the scene.
 * `LoadCurrentLevel` takes the index from the saved state, asks `LevelConfig` for the layout's
 * key, loads the asset and hands it to the `LevelEngine` at the scene's root. That engine creates
 * the segments and, if the level has a final run, sets it up. Failures on the way are thrown as
 * `AssetError`.
 */
#include "Games/DodorEvovuv/Scripts/Levels/LevelController.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Engine/Content/Loading.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Services/Container.h"
#include "Games/DodorEvovuv/Scripts/FinalRun/FinalBlockMonster.h"
#include "Games/DodorEvovuv/Scripts/FinalRun/FinalRun.h"
#include "Games/DodorEvovuv/Scripts/SaveState/DodorEvovuvSaveState.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Utils/Values/LevelScaling.h"

namespace Corvalenta::DodorEvovuv
{
namespace
{
// Players who are past the sequence would get another layout for their level if this number changed.
constexpr std::uint32_t RANDOM_LEVEL_SEED_FACTOR = 525;
}

FIELDS(LevelConfig, LevelSequence, EndLevelPool)
REGISTER(LevelConfig)

const AssetKey<LevelLayout>& LevelConfig::LayoutOf(int levelIndex) const
{
    // Indexes count from 0 and must not be negative. With five levels in the sequence, index 4 is
    // the last one taken from it, and index 5 goes to the pool.
    if (levelIndex < std::ssize(LevelSequence))
    {
        return LevelSequence[levelIndex];
    }
    if (!EndLevelPool.empty())
    {
        // Computed with unsigned numbers, whose overflow is defined.
        const auto seed = static_cast<int>(static_cast<std::uint32_t>(levelIndex) * RANDOM_LEVEL_SEED_FACTOR);
        return Utils::PickRandomDeterministically(EndLevelPool, seed);
    }
    // Also guards the modulo below, which would divide by zero if the sequence were empty.
    if (LevelSequence.empty())
    {
        throw AssetError{fmt::format("{} lists no level.", Key)};
    }
    LogWarning("{} has no end levels: level index {} repeats one of the sequence.", Key, levelIndex);
    // With five levels in the sequence, index 7 gives 7 % 5 = 2, the third level.
    return LevelSequence[levelIndex % std::ssize(LevelSequence)];
}

REGISTER(LevelEngine)

void LevelEngine::InstantiateLevelLayout(const Asset<LevelLayout>& layout, int levelIndex,
                                         std::shared_ptr<MonsterMemory> monsters)
{
    // The root is named after the last part of the key: "a/b/c" gives "c". Without a slash,
    // `rfind` returns `npos`, and adding 1 wraps to 0, so the whole key is used.
    const std::string_view key = layout.Key();
    Node& root = layout->Instantiate(key.substr(key.rfind('/') + 1), levelIndex);
    root.SetParent(&GetNode());
    // Only levels with an active `FinalRun` need this step. `Setup` comes first, because it passes
    // in the requirement and the monsters before `Generate` is called.
    if (auto* const finalRun = root.GetBelow<FinalRun>(Search::Active))
    {
        finalRun->Setup(layout->CharactersRequiredAtEnd, std::move(monsters));
        finalRun->Generate();
    }
}

LevelController::LevelController(Application::IAddressableResourcesProvider<LevelConfig>& levelsConfigProvider,
                                 Application::ISaveStateController& saveState,
                                 Shared::ISceneEnginesController& sceneEngines)
    : _levelsConfigProvider(levelsConfigProvider),
      _record(GetDodorEvovuvSaveState(saveState)),
      _sceneEngines(sceneEngines),
      _monsters(std::make_shared<MonsterMemory>())
{
}

int LevelController::CurrentLevelIndex() const
{
    return _record.DodorEvovuvData->LevelIndex;
}

Task<> LevelController::LoadCurrentLevel(CancellationToken ct)
{
    // Read once before the first wait, so the layout and the number passed to its segments belong
    // together even if the saved level changes during loading.
    const int index = CurrentLevelIndex();
    const LevelConfig* const config = co_await _levelsConfigProvider.Get(ct);
    if (!config)
    {
        throw AssetError{fmt::format("{}, or a layout that it lists, is missing.", LevelConfig::Key)};
    }
    // This refers to an entry in one of the config's lists, so the config has to stay alive until
    // the layout has been loaded.
    const AssetKey<LevelLayout>& key = config->LayoutOf(index);
    _currentLoadedLevelLayout = co_await key.Load();
    if (!_currentLoadedLevelLayout)
    {
        throw AssetError{fmt::format("The layout '{}' of level index {} cannot be loaded.", key.Key, index)};
    }
    _sceneEngines.RequireEngineAtSceneRoot<LevelEngine>().InstantiateLevelLayout(_currentLoadedLevelLayout, index,
                                                                                 _monsters);
}

void LevelInstaller::InstallBindings(Container& container) const
{
    Application::BindResources<LevelConfig>(container, LevelConfig::Key);
    container.Bind<LevelController, ILevelController>();
}
}
