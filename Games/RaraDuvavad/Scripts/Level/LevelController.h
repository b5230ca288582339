/*
 * Declares the controller that selects and loads levels, together with the state that it builds up
 * in two steps. `Setup` fills `_collection` and the index; `LoadCurrentLevel` fills `_engine`,
 * `_level` and the interval of rewards. Between these steps the getters return their defaults, so
 * callers get an answer at any time, though not yet a meaningful one.
 */
#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Engine/Content/Asset.h"
#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/RaraDuvavad/Scripts/Level/ILevelController.h"
#include "Games/RaraDuvavad/Scripts/Level/LevelEngine.h"

#include <limits>

namespace Corvalenta::Application
{
class ISaveStateController;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
}

namespace Corvalenta::RaraDuvavad
{
class IEconomyController;
class ITreeController;
struct RaraDuvavadSaveState;

class LevelController final : public Service, public ILevelController
{
public:
    LevelController(Application::ISaveStateController& saveState, Shared::ISceneEnginesController& sceneEngines,
                    Application::IAddressableResourcesProvider<LevelCollectionConfig>& provider, ITreeController& trees,
                    IEconomyController& economy);

    Task<> Setup(CancellationToken ct) override;
    Task<> LoadCurrentLevel(CancellationToken ct) override;
    void UnloadCurrentLevel() override;
    bool IsCurrentLevelLastInSeason() const override;
    bool IsCurrentLevelLastBeforeReferenceStrengthUpdate() const override;
    Stream<float> LevelProgress() const override;
    float CurrentLevelProgress() const override;
    const ReadOnlyProperty<int>& CurrentLevelIndex() const override { return _currentLevelIndex; }
    // Points into the loaded config, so the pointer must not be kept after the level is unloaded
    // or another one is loaded.
    const LevelRewards* GetLevelRewards() const override { return _level ? &_level->Rewards : nullptr; }
    int RewardsEveryXLevels() const override { return _rewardsEveryLevels; }

private:
    // Does nothing without a collection, so the index keeps its last value.
    void UpdateIndex();

    Application::ISaveStateController& _saveState;
    Shared::ISceneEnginesController& _sceneEngines;
    Application::IAddressableResourcesProvider<LevelCollectionConfig>& _provider;
    ITreeController& _trees;
    IEconomyController& _economy;
    const RaraDuvavadSaveState& _record;
    // Not owned; the provider hands it out. Null until `Setup` has finished.
    const LevelCollectionConfig* _collection = nullptr;
    // Holding this keeps the level's config available for the completion factor and the rewards.
    Asset<LevelConfig> _level;
    // Fetched again with each load, because it belongs to the scene.
    Ref<LevelEngine> _engine;
    int _rewardsEveryLevels = std::numeric_limits<int>::max(); // never, until a level is loaded
    Property<int> _currentLevelIndex{0};
};
}
