#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/TimeData.h"
#include "Games/ZiviVevuzer/Scripts/Resources/ResourceType.h"

#include <optional>
#include <span>

namespace Corvalenta::Shared
{
class TownHouse;
}

namespace Corvalenta::ZiviVevuzer
{
class BlockProduction;
class ZiviVevuzerBlock;
class ZiviVevuzerBuildingUI;
class ZiviVevuzerEngine;

using BlockTemplate = Template<ZiviVevuzerBlock>;

enum class BlockType
{
    Housing = 0,              // lets more villagers live in town
    Generator = 1,            // has a `BlockProduction`
    HarvestableContainer = 2, // a palm, rock or field, with an `IdleBuildlerHarvestable`
    Other = 3
};

// A kind of building that the player must have before another one can be bought or upgraded.
struct RequiredBuilding
{
    BlockTemplate Block;
    int Level = 0;
    int Amount = 1;

    void Fields(FieldVisitor& visit);
};

// The looks of a kind of block at one level, and what it costs to reach the next level.
struct LevelDetails
{
    ResourceList RequiredResources;
    std::vector<RequiredBuilding> RequiredBuildings;
    TimeData UpgradeTime;
    Ref<Node> LevelModel; // if empty, the previous level's model stays

    void Fields(FieldVisitor& visit);
};

// Anything that stands on a cell of the town. The template describes the kind.
class ZiviVevuzerBlock final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // The name that the player sees. It is also the key of the kind in the saved state.
    const std::string& BlockName() const { return _blockName; }
    const std::string& Description() const { return _description; }
    bool Is(BlockType type) const { return _blockType == type; }
    // The price of the first copy. `IZiviVevuzerEngine::GetBuildingCost` has that of the next one.
    const ResourceList& BuildingCost() const { return _buildingCost; }
    const std::vector<LevelDetails>& UpgradeCostsPerLevel() const { return _levelDetails; }
    int MaxLevel() const { return static_cast<int>(_levelDetails.size()); }
    // The buildings that must stand before this kind can be bought; the first upgrade requires the same ones.
    std::span<const RequiredBuilding> RequiredBuildingsToPurchase() const;
    int RequiredTownHallLevelToUnlock() const { return _requiredTownHallLevelToUnlock; }
    // Null if the block is no generator.
    BlockProduction* Production() const;

    void Setup(ZiviVevuzerEngine& engine, bool useBuildTime = false);
    // False while the block is being built or upgraded.
    bool Ready() const { return !_isBeingBuilt && !_upgradeVisual; }
    // Starts the upgrade from `level` to the next one. All copies of a kind are upgraded together: the one with
    // `showUI` runs the timer, and then the engine completes all of them.
    void StartUpgrade(int level, bool showUI);
    void CompleteUpgrade();
    // Ends the timer within a second.
    void SkipTimer() { _remainingTime = 0; }

    void AssingUI(ZiviVevuzerBuildingUI& buildingUI);
    // The panel that floats over the block. Null until `WaitForBuildingUI` or `ShowUpgradeNotification` has asked the
    // open screen for it.
    ZiviVevuzerBuildingUI* BuildingUI() const;
    Task<> WaitForBuildingUI(CancellationToken ct = {});
    void ShowUpgradeNotification(bool show);

    // So far, no block of the game jumps.
    void Move(Vector3 position, bool jump = false);
    void Dragged();
    void Dropped();
    void AlignBlockToGrid();
    // Gives `_model`, if it is set, a random angle and size.
    void SetRandomRotPos();
    // Also updates the size of a generator's store.
    void SetLevelVisual(int level);
    // The model that the block shows at this level, which may come from an earlier level. Null if it has none up to
    // there.
    Ref<Node> LevelModelAt(int level) const;
    // Lets the block swell or shrink for a moment. It always ends at its full size, even if several of these overlap.
    void Punch(Vector3 strength, double seconds, int vibration, float elasticity = 1);
    // The movement with which the block answers a tap, or a villager who hops in.
    void Squash() { Punch({0.2f, -0.3f, 0.2f}, 0.5, 1); }
    Node& Model();
    Vector3 GetEffectPoint() const;

    bool CanBeBuildOn = true;      // other blocks can stand on this one
    bool CanHaveBlockBelow = true; // this block can be built on others; any block can be dragged there
    Template<Node> IconModel;
    Ref<Shared::TownHouse> House;

    Vector3Int Coordinates{0};
    // True for a palm, rock or field after its last harvest. It keeps its cell only until its animation has ended, and
    // is no longer saved.
    bool IsUsedUp = false;

private:
    Task<> Build();
    Task<> CountUpgrade(int level);
    Task<> RunTimer(int totalSeconds);
    void SetColliderEnabled(bool isEnabled) const;

    std::string _blockName;
    std::string _description;
    BlockType _blockType = BlockType::Housing;
    ResourceList _buildingCost;
    std::vector<LevelDetails> _levelDetails;
    int _requiredTownHallLevelToUnlock = 0;
    TimeData _buildTime;
    bool _noPlacementTween = false;  // appears in its cell instead of sliding there
    Ref<Node> _model;                // if not set, the first child is used
    Vector2 _randomRotationRange{0}; // degrees
    Vector2 _randomScaleRange{1};
    Ref<Node> _effectPoint; // if not set, effects appear in the middle of the block

    Ref<ZiviVevuzerEngine> _engine;
    Ref<ZiviVevuzerBuildingUI> _buildingUI;
    Ref<Node> _upgradeVisual;
    std::optional<bool> _loggedNotification; // what the log said last, because it names only changes
    int _remainingTime = 0;                  // seconds
    bool _isBeingBuilt = false;
};
}
