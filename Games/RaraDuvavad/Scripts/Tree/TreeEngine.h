#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeConfig.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeId.h"

#include <vector>

namespace Corvalenta::Shared
{
class WaypointGuideTarget;
}

namespace Corvalenta::RaraDuvavad
{
class TreeBehaviour;

// Knows the trees of the level, and which of them the player can reach.
class TreeEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Must be called once the level is loaded.
    void Setup();
    // Null if the level has no such tree.
    TreeBehaviour* FindTree(TreeId id) const;
    const TreeConfig& GetTreeConfig(TreeType type) const { return type.In(_treeConfigList); }
    void KillTree(TreeId id);
    void DestroyTreeImmediately(TreeId id);

    // Sorted by the time at which the player came near them.
    const std::vector<TreeId>& TreesInPlayerRange() const { return _treesInPlayerRange; }
    // The number of logs in the whole level, those of felled trees included.
    const ReadOnlyProperty<int>& TotalPossibleLogCount() const { return _totalPossibleLogCount; }
    Shared::WaypointGuideTarget& FirstTreesTarget() const { return *_firstTreesTarget; }

private:
    std::vector<TreeConfig> _treeConfigList; // by type
    Ref<Shared::WaypointGuideTarget> _firstTreesTarget;
    std::vector<Ref<TreeBehaviour>> _trees;
    std::vector<TreeId> _treesInPlayerRange;
    Property<int> _totalPossibleLogCount{0};
};
}
