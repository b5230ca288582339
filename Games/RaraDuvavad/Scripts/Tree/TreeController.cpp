/*
 * Applies axe blows to the trees in range, records their health and hands out what they drop.
 * `SetupAfterSceneLoad` must run first, because it fetches the engine that nearly all other
 * methods use unchecked; `SetupAfterLevelLoad` then numbers the trees and replays the saved ones.
 * A blow reads the old health from the record, writes the new one back, and derives logs, effects
 * and felling from the difference. Ordinary and golden trees take separate paths that meet again
 * in `Fell`.
 */
#include "Games/RaraDuvavad/Scripts/Tree/TreeController.h"

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/MissionSystem/Mission.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Engine/Core/Log.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Reactive/Streams.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/IPowerUpController.h"
#include "Games/RaraDuvavad/Scripts/RaraDuvavadConstants.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadCommands.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"
#include "Games/RaraDuvavad/Scripts/Sounds/GameSounds.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeBehaviour.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeConfig.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeEngine.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/IWoodLogsController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"
#include "Utils/Values/BreadCrumb.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

TreeController::TreeController(IWoodLogsController& woodLogs, Shared::ISceneEnginesController& sceneEngines,
                               ISaveStateController& saveState, IPowerUpController& powerUps,
                               Shared::IWaypointGuideController& waypoints, IHapticsController& haptics,
                               GameSounds& sounds, Shared::IUniversalMetaController& meta,
                               IMissionSystemController& missions, CancellationToken lifetime)
    : _woodLogs(woodLogs),
      _sceneEngines(sceneEngines),
      _saveState(saveState),
      _powerUps(powerUps),
      _waypoints(waypoints),
      _haptics(haptics),
      _sounds(sounds),
      _meta(meta),
      _missions(missions),
      _lifetime(std::move(lifetime)),
      _record(GetRaraDuvavadSaveState(saveState))
{
}

void TreeController::SetupAfterSceneLoad()
{
    // Takes the target of the previous scene off the guide before the new scene's target replaces
    // it. On the first call there is none yet.
    _waypoints.RemoveWaypoint(std::exchange(_firstTreesTarget, nullptr));
    _engine = _sceneEngines.RequireEngineAtSceneRoot<TreeEngine>();
    // Forwards the count into the controller's own property, so that its subscribers need not
    // follow the change of engine from scene to scene.
    _engine->TotalPossibleLogCount().Subscribe(this, [this](int count) { _totalPossibleLogCount.Set(count); });
    _firstTreesTarget = _engine->FirstTreesTarget();
    _firstTreesTarget->Setup(NotLatest(_hasChoppedFirstTree));
    _waypoints.AddWaypoint(*_firstTreesTarget);
}

void TreeController::SetupAfterLevelLoad(float strengthAtLevelStart)
{
    // Must come before the loop: it assigns the ids by which `Restore` finds the trees.
    _engine->Setup();
    // A single saved tree is enough, since trees are saved only after a hit. The guide to the
    // first trees thus does not return when a level is resumed.
    _hasChoppedFirstTree.Set(_record.CompletedLevelCount > 0 || !_record.Trees->empty());
    for (const RaraDuvavadTreeSaveState& saved : *_record.Trees)
    {
        Restore(saved, strengthAtLevelStart);
    }
}

void TreeController::ChopTreesInRange(Vector3 position, float strength, float strengthAtLevelStart)
{
    // A copy, because a tree that falls is removed from the list.
    const std::vector<TreeId> ids = _engine->TreesInPlayerRange();
    // Not awaited: the sounds are spread over time, while the damage to all trees is applied at
    // once.
    _sounds.PlayWoodCutting(static_cast<int>(ids.size())).Forget();
    for (const TreeId id : ids)
    {
        if (TreeBehaviour* const tree = _engine->FindTree(id))
        {
            _hasChoppedFirstTree.Set(true);
            // The full health is not saved but computed anew. With a multiplier of 1 and a
            // level-start strength of 10 it is 50, even if the player has become stronger since.
            const Blow blow{id, *tree, position,
                            _engine->GetTreeConfig(tree->Kind()).InitialHealth(strengthAtLevelStart)};
            if (tree->IsGolden())
            {
                ChopGolden(blow);
            }
            else
            {
                ChopOrdinary(blow, strength);
            }
        }
    }
}

bool TreeController::HasTreesInRange() const
{
    return !_engine->TreesInPlayerRange().empty();
}

int TreeController::GetCoinRewardForTreeTypeLog(TreeType type)
{
    _sounds.Play(&SoundsConfig::CoinCollectingSound);
    _haptics.LightFeedback();
    // Without an engine the log is worth nothing, though the sound and the haptics have already
    // been triggered.
    return _engine ? _engine->GetTreeConfig(type).CoinsPerLog : 0;
}

void TreeController::Restore(const RaraDuvavadTreeSaveState& saved, float strengthAtLevelStart)
{
    const TreeId id{saved.TreeId};
    TreeBehaviour* const tree = _engine->FindTree(id);
    // A record may name a tree that this level does not have; it is skipped, logs included.
    if (!tree)
    {
        return;
    }
    const TreeConfig& config = _engine->GetTreeConfig(tree->Kind());
    if (saved.Logs)
    {
        if (saved.Logs->Amount > config.TotalLogs())
        {
            LogWarning("Tree {} cannot have dropped {} logs", id.Value, saved.Logs->Amount);
        }
        // Capped at what the tree can drop in total. With one log per state change and three per
        // kill that is 7, so a record of 9 spawns 7.
        _woodLogs.SpawnInitialLogs(id, {saved.Logs->TreeTypeIndex}, tree->GetNode().Position(),
                                   std::min(saved.Logs->Amount, config.TotalLogs()));
    }
    if (saved.RemainingHealth > 0)
    {
        tree->SetDamageState(
            TreeConfig::DamageState(saved.RemainingHealth, config.InitialHealth(strengthAtLevelStart)));
    }
    else
    {
        // Hides the tree without the animation, rewards and mission progress, which belong to the
        // blow that felled it.
        _engine->DestroyTreeImmediately(id);
    }
}

float TreeController::HealthBefore(const Blow& blow) const
{
    const RaraDuvavadTreeSaveState* const saved = _record.FindTree(blow.Id);
    // Only a damaged record can hold more than the initial health. Such a tree might never fall.
    return saved ? std::min(saved->RemainingHealth, blow.InitialHealth) : blow.InitialHealth;
}

void TreeController::ChopOrdinary(const Blow& blow, float strength)
{
    const TreeConfig& config = _engine->GetTreeConfig(blow.Tree.Kind());
    // Must be read before the command below, because the record always shows the current state.
    const float before = HealthBefore(blow);
    const float health = before - strength;
    _saveState.ModifyState(SetTreeHealthRaraDuvavadCommand{blow.Id, health});

    const int state = TreeConfig::DamageState(health, blow.InitialHealth);
    // With an initial health of 50, a blow of 30 leads from state 4 to state 1, as 20 / 50 * 5 -
    // 0.01 is 1.99. Three states are lost, and each one drops its logs, although the blow skipped
    // two of them.
    const int lostStates = std::max(TreeConfig::DamageState(before, blow.InitialHealth) - state, 0);
    int logs = config.LogsPerStateChange * lostStates;
    if (health <= 0)
    {
        // Felling ends in state 0, so all states have been paid by then. One blow from full health
        // gives 4 * 1 + 3 = 7 logs with the default values, the same as many small ones.
        logs += config.LogsPerKill;
        _meta.GainStarPassPoints(1, "wc_tree", &STARS_FROM_CHOPPING_SOURCE_KEY, _lifetime).Forget();
        _sounds.Play(&SoundsConfig::TreeFelledSound, ISoundsController::Source::FX2);
        _haptics.HeavyFeedback();
        Fell(blow.Id);
    }
    else
    {
        blow.Tree.PlayDamageAnimation(blow.Origin, lostStates > 0);
        blow.Tree.SetDamageState(state);
        _haptics.LightFeedback();
    }
    // The position is still right after `Fell`, because only the model is thrown away and the node
    // stays where it stood.
    _woodLogs.SpawnLogs(blow.Id, blow.Tree.Kind(), blow.Tree.GetNode().Position(), logs);
}

void TreeController::ChopGolden(const Blow& blow)
{
    _haptics.LightFeedback();
    // Half of the full health goes with each blow: 50, 25, 0. The halves add up exactly, so the
    // second blow does reach zero.
    const float health = HealthBefore(blow) - 0.5f * blow.InitialHealth;
    _saveState.ModifyState(SetTreeHealthRaraDuvavadCommand{blow.Id, health});
    if (health <= 0)
    {
        // The first channel plays the sound of the blow.
        _sounds.Play(&SoundsConfig::PowerUpSpawnSound, ISoundsController::Source::FX2);
        _powerUps.SpawnPowerUp(blow.Tree.PowerUp(), blow.Tree.GetNode().Position());
        Fell(blow.Id);
    }
    else
    {
        blow.Tree.PlayDamageAnimation(blow.Origin, /*stateChanged=*/true);
        // After the first blow this is 0.5 * 4, state 2, the middle of the five. `Restore` gets
        // the same state from `DamageState`, since 0.5 * 5 - 0.01 is 2.49.
        blow.Tree.SetDamageState(ToInt(health / blow.InitialHealth * (TreeConfig::StateCount - 1)));
    }
}

void TreeController::Fell(TreeId id)
{
    // Also takes the id out of the engine's range list, which is why the chopping loop works on a
    // copy.
    _engine->KillTree(id);
    _missions.AdvanceMission(MissionTypeId{CHOP_TREE_MISSION_ID}, MissionProgress{1}, SaveLater);
}
}
