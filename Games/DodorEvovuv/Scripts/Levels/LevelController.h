/*
 * Declares how a level index becomes a level in the scene. `LevelConfig` maps the index to a
 * layout, `LevelController` loads that layout, and `LevelEngine` becomes the parent of what is
 * built from it. `LevelInstaller` binds the config's resources and the controller, which is
 * offered as `ILevelController`.
 */
#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Engine/Content/AssetKey.h"
#include "Engine/Services/Service.h"
#include "Games/DodorEvovuv/Scripts/Levels/ILevelController.h"
#include "Games/DodorEvovuv/Scripts/Levels/LevelLayout.h"

#include <memory>

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
class ISaveStateController;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
}

namespace Corvalenta::DodorEvovuv
{
struct DodorEvovuvSaveState;
struct MonsterMemory;

struct LevelConfig
{
    static constexpr const char* Key = "DodorEvovuv/LevelsConfig";

    std::vector<AssetKey<LevelLayout>> LevelSequence;
    std::vector<AssetKey<LevelLayout>> EndLevelPool; // for all levels after the sequence

    void Fields(FieldVisitor& visit);

    // Always returns the same layout for an index. Throws if both lists are empty.
    const AssetKey<LevelLayout>& LayoutOf(int levelIndex) const;
};

// The parent of the level in the scene. Belongs on a root node of the scene.
class LevelEngine final : public Component
{
public:
    // Adds a level beneath this node and does not remove an earlier one. `levelIndex` counts from
    // 0.
    void InstantiateLevelLayout(const Asset<LevelLayout>& layout, int levelIndex,
                                std::shared_ptr<MonsterMemory> monsters);
};

class LevelController final : public Service, public ILevelController
{
public:
    LevelController(Application::IAddressableResourcesProvider<LevelConfig>& levelsConfigProvider,
                    Application::ISaveStateController& saveState, Shared::ISceneEnginesController& sceneEngines);

    int CurrentLevelIndex() const override;
    Task<> LoadCurrentLevel(CancellationToken ct) override;

private:
    Application::IAddressableResourcesProvider<LevelConfig>& _levelsConfigProvider;
    // A reference, not a copy, so `CurrentLevelIndex` follows changes in the saved state.
    const DodorEvovuvSaveState& _record;
    Shared::ISceneEnginesController& _sceneEngines;

    // Holds on to the layout after loading has finished, until the next load replaces it.
    Asset<LevelLayout> _currentLoadedLevelLayout;
    // Created once with the controller and shared with the final run of each level it loads.
    std::shared_ptr<MonsterMemory> _monsters;
};

struct LevelInstaller
{
    void InstallBindings(Container& container) const;
};
}
