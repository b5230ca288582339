/*
 * Declares the service through which the game spawns logs, watches how many lie loose and widens
 * their reach. It owns no logs itself: they belong to the scene's engine, which it holds by a Ref
 * from the moment the scene is loaded.
 */
#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeId.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/IWoodLogsController.h"

#include <vector>

namespace Corvalenta::Application
{
class IHapticsController;
class ISaveStateController;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
}

namespace Corvalenta::RaraDuvavad
{
class GameSounds;
class WoodLogCollectionStack;
class WoodLogsEngine;

class WoodLogsController final : public Service, public IWoodLogsController
{
public:
    WoodLogsController(Shared::ISceneEnginesController& sceneEngines, Application::ISaveStateController& saveState,
                       Application::IHapticsController& haptics, GameSounds& sounds);

    const ReadOnlyProperty<int>& SpawnedLogsCount() const override { return _spawnedLogsCount; }
    void SetupAfterSceneLoad() override;
    void SetupAfterLevelLoad() override;
    void SpawnInitialLogsIntoStack(const std::vector<int>& treeTypeIndexes, WoodLogCollectionStack& stack) override;
    void SpawnInitialLogs(TreeId id, TreeType type, Vector3 origin, int amount) override;
    void SpawnLogs(TreeId id, TreeType type, Vector3 origin, int amount) override;
    void SetToInfiniteCollectionRadius() override;

private:
    void OnLogCollected(TreeId id, TreeType type);

    Shared::ISceneEnginesController& _sceneEngines;
    Application::ISaveStateController& _saveState;
    Application::IHapticsController& _haptics;
    GameSounds& _sounds;
    /* Empty until SetupAfterSceneLoad has run. The methods that spawn or clean use it without a
       test, so they need a loaded scene. */
    Ref<WoodLogsEngine> _engine;
    /* Counts loose logs only. Those put straight into the stack never enter the engine's list. */
    Property<int> _spawnedLogsCount{0};
};
}
