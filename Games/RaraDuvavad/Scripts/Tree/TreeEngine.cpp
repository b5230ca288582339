/*
 * Numbers the active trees of the level and keeps the list of those in the player's range. `Setup`
 * subscribes to each tree, whose events then maintain the list; felling a tree removes it there
 * directly.
 */
#include "Games/RaraDuvavad/Scripts/Tree/TreeEngine.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Scene.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeBehaviour.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"

namespace Corvalenta::RaraDuvavad
{
COMPONENT(TreeEngine, Component, _treeConfigList, _firstTreesTarget)

void TreeEngine::Setup()
{
    _trees.clear();
    _treesInPlayerRange.clear();
    int logCount = 0;
    for (TreeBehaviour* tree : FindAllInScenes<TreeBehaviour>(Search::Active))
    {
        // The id is the position in the search result. Saved trees are matched by it, so the
        // search must yield the same order at every load.
        const TreeId id{static_cast<int>(_trees.size())};
        _trees.emplace_back(tree);
        tree->Setup();
        tree->PlayerEntered.Subscribe(this, [this, id] { _treesInPlayerRange.push_back(id); });
        tree->PlayerLeft.Subscribe(this, [this, id] { std::erase(_treesInPlayerRange, id); });
        // Golden trees leave a power-up instead of logs and add nothing.
        logCount += tree->IsGolden() ? 0 : GetTreeConfig(tree->Kind()).TotalLogs();
    }
    _totalPossibleLogCount.Set(logCount);
}

TreeBehaviour* TreeEngine::FindTree(TreeId id) const
{
    // Ids can come from a saved record, so both ends are checked.
    return id.Value >= 0 && id.Value < std::ssize(_trees) ? _trees[id.Value].Get() : nullptr;
}

void TreeEngine::KillTree(TreeId id)
{
    if (TreeBehaviour* const tree = FindTree(id))
    {
        tree->Kill();
        // A killed tree no longer raises `PlayerLeft`, so its id would otherwise stay in range
        // forever.
        std::erase(_treesInPlayerRange, id);
    }
}

void TreeEngine::DestroyTreeImmediately(TreeId id)
{
    if (const TreeBehaviour* const tree = FindTree(id))
    {
        tree->GetNode().SetActive(false);
        std::erase(_treesInPlayerRange, id);
    }
}
}
