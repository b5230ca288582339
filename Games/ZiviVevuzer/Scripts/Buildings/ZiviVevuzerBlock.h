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
    Housing = 0,
    Generator = 1, // has a `BlockProduction`
    HarvestableContainer = 2,
    Other = 3
};

struct RequiredBuilding
{
    BlockTemplate Block;
    int Level = 0;
    int Amount = 1;

    void Fields(FieldVisitor& visit);
};

// What a kind looks like at one level, and what it takes to reach the next.
struct LevelDetails
{
    ResourceList RequiredResources;
    std::vector<RequiredBuilding> RequiredBuildings;
    TimeData UpgradeTime;
    Ref<Node> LevelModel; // empty: that of the level before

    void Fields(FieldVisitor& visit);
};

// Whatever stands on a cell of the town. Its template describes the kind; a copy runs its own timers.
class ZiviVevuzerBlock final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Shown to the player, and the kind's key in the record.
    const std::string& BlockName() const { return _blockName; }
    const std::string& Description() const { return _description; }
    bool Is(BlockType type) const { return _blockType == type; }
    // Of the first copy.
    const ResourceList& BuildingCost() const { return _buildingCost; }
    const std::vector<LevelDetails>& UpgradeCostsPerLevel() const { return _levelDetails; }
    int MaxLevel() const { return static_cast<int>(_levelDetails.size()); }
    // The same as for the first upgrade.
    std::span<const RequiredBuilding> RequiredBuildingsToPurchase() const;
    int RequiredTownHallLevelToUnlock() const { return _requiredTownHallLevelToUnlock; }
    // Null unless it is a generator.
    BlockProduction* Production() const;

    void Setup(ZiviVevuzerEngine& engine, bool useBuildTime);
    // Neither being built nor upgraded.
    bool Ready() const { return _isReady; }
    // From `level` to the next. Only the copy that shows the timer counts down; it tells the engine, which completes
    // all.
    void StartUpgrade(int level, bool showUI);
    void CompleteUpgrade();
    // The timer ends with its present second.
    void SkipTimer() { _remainingTime = 0; }

    void AssingUI(ZiviVevuzerBuildingUI& buildingUI);
    // Null until somebody has waited for it.
    ZiviVevuzerBuildingUI* BuildingUI() const;
    Task<> WaitForBuildingUI(CancellationToken ct = {});
    void ShowUpgradeNotification(bool show);

    void Move(Vector3 position, bool jump);
    void Dragged();
    void Dropped();
    void AlignBlockToGrid();
    void SetRandomRotPos();
    void SetLevelVisual(int level);
    // What that level adds to the kind's looks; null where it is nothing.
    Ref<Node> LevelModelAt(int level) const;
    // Always comes to rest at its full size, however many overlap.
    void Punch(Vector3 strength, double seconds, int vibration, float elasticity = 1);
    // What it does when it is tapped, or a villager hops in.
    void Squash() { Punch({0.2f, -0.3f, 0.2f}, 0.5, 1); }
    Node& Model();
    Vector3 GetEffectPoint() const;

    bool CanBeBuildOn = true;
    bool CanHaveBlockBelow = true;
    Template<Node> IconModel;
    Ref<Shared::TownHouse> House;

    Vector3Int Coordinates{0};
    // It has been paid out, and holds its cell only until it has flown away.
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
    bool _noPlacementTween = false;
    Ref<Node> _model; // left out, its first child
    Vector2 _randomRotationRange{0};
    Vector2 _randomScaleRange{1};
    Ref<Node> _effectPoint;

    Ref<ZiviVevuzerEngine> _engine;
    Ref<ZiviVevuzerBuildingUI> _buildingUI;
    Ref<Node> _upgradeVisual;
    std::optional<bool> _loggedNotification;
    int _remainingTime = 0; // seconds
    bool _isReady = false;
};
}
