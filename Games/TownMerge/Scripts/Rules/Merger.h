#pragma once

#include "Games/TownMerge/Scripts/Scene/EnginePart.h"

namespace Corvalenta
{
class Animator;
}

namespace Corvalenta::TownMerge
{
// Lets items of one kind and level fly into each other, and pays for their level-ups.
class Merger final : public EnginePart
{
public:
    // Sends matching items into the target until it has enough for its next level, or only one with `mergeSingle`.
    // Items that are flying already still land if the task is cancelled. `actor` is the worker's animator if he merges,
    // otherwise null.
    Task<> MergeIntoBlock(Ref<TownMergeBlock> targetBlock, bool mergeSingle, Ref<Animator> actor, CancellationToken ct);
    // While this is true, whether the player or the worker merges, the board ignores new touches.
    bool IsMerging() const { return _merging; }
    // The first visible item that another visible one can be merged into, or null.
    TownMergeBlock* GetMergeableBlock() const;
    // Called by each item that has just reached a new level.
    void BlockLeveledUp(TownMergeBlock& block, int xpReward);

    bool IsAdBubbleAllowed = true; // false during the tutorial

private:
    void Send(TownMergeBlock& candidate, TownMergeBlock& target);
    void Land(TownMergeBlock& candidate, const Ref<TownMergeBlock>& target, int amount);
    void OfferAdBubble(const TownMergeBlock& block);

    bool _merging = false;
    bool _FTUEMergedTwoWoodIntoLevelTwoSent = false; // an analytics event of the tutorial
};
}
