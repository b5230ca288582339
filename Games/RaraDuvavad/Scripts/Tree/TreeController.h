/*
 * Declares the controller that links the trees of the current scene to the saved record, the
 * dropped logs and the rewards. The services and the record are references that must outlive it,
 * whereas the engine and the waypoint target belong to a scene and are replaced with it.
 * Everything that one blow needs for one tree travels through the private methods as a `Blow`.
 */
#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Games/RaraDuvavad/Scripts/Tree/ITreeController.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeId.h"

namespace Corvalenta::Application
{
class IHapticsController;
class IMissionSystemController;
class ISaveStateController;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
class IUniversalMetaController;
class IWaypointGuideController;
class IWaypointGuideTarget;
}

namespace Corvalenta::RaraDuvavad
{
class GameSounds;
class IPowerUpController;
class IWoodLogsController;
struct RaraDuvavadSaveState;
struct RaraDuvavadTreeSaveState;
class TreeBehaviour;
class TreeEngine;

class TreeController final : public Service, public ITreeController
{
public:
    TreeController(IWoodLogsController& woodLogs, Shared::ISceneEnginesController& sceneEngines,
                   Application::ISaveStateController& saveState, IPowerUpController& powerUps,
                   Shared::IWaypointGuideController& waypoints, Application::IHapticsController& haptics,
                   GameSounds& sounds, Shared::IUniversalMetaController& meta,
                   Application::IMissionSystemController& missions, CancellationToken lifetime);

    void SetupAfterSceneLoad() override;
    void SetupAfterLevelLoad(float strengthAtLevelStart) override;
    void ChopTreesInRange(Vector3 position, float strength, float strengthAtLevelStart) override;
    bool HasTreesInRange() const override;
    int GetCoinRewardForTreeTypeLog(TreeType type) override;
    const ReadOnlyProperty<int>& TotalPossibleLogCount() const override { return _totalPossibleLogCount; }

private:
    // Built for one tree and one stroke, and passed on by reference. It refers to the tree, so it
    // must not be kept beyond the call.
    struct Blow
    {
        TreeId Id;
        TreeBehaviour& Tree;
        Vector3 Origin;
        // The health of the untouched tree, not what is left of it; damage states are measured
        // against it.
        float InitialHealth;
    };

    void Restore(const RaraDuvavadTreeSaveState& saved, float strengthAtLevelStart);
    // Full health for a tree without a record, otherwise the saved rest, limited to the full
    // health.
    float HealthBefore(const Blow& blow) const;
    void ChopOrdinary(const Blow& blow, float strength);
    // A golden tree falls at the second blow, whatever the player's strength.
    void ChopGolden(const Blow& blow);
    // The common end of both kinds of tree, so golden ones also count for the mission.
    void Fell(TreeId id);

    IWoodLogsController& _woodLogs;
    Shared::ISceneEnginesController& _sceneEngines;
    Application::ISaveStateController& _saveState;
    IPowerUpController& _powerUps;
    Shared::IWaypointGuideController& _waypoints;
    Application::IHapticsController& _haptics;
    GameSounds& _sounds;
    Shared::IUniversalMetaController& _meta;
    Application::IMissionSystemController& _missions;
    CancellationToken _lifetime;
    // A live view: after each `ModifyState` it already holds the new values. Changes go through
    // commands only.
    const RaraDuvavadSaveState& _record;
    // Null until the first `SetupAfterSceneLoad`.
    Ref<TreeEngine> _engine;
    Ref<Shared::IWaypointGuideTarget> _firstTreesTarget;
    Property<int> _totalPossibleLogCount{0};
    // Recomputed from the record at each level load, and set by the first blow that hits a tree.
    Property<bool> _hasChoppedFirstTree{false};
};
}
