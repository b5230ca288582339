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
    // Sends all that match, or only one, until the target will be full. Those that fly land also if it is cancelled.
    // `actor` is the worker, where he does it.
    Task<> MergeIntoBlock(Ref<TownMergeBlock> targetBlock, bool mergeSingle, Ref<Animator> actor, CancellationToken ct);
    // The board begins no touch meanwhile, whoever merges.
    bool IsMerging() const { return _merging; }
    // The first item that can be seen and has a partner that can, or null.
    TownMergeBlock* GetMergeableBlock() const;
    void BlockLeveledUp(TownMergeBlock& block, int xpReward);

    bool IsAdBubbleAllowed = true;

private:
    void Send(TownMergeBlock& candidate, TownMergeBlock& target);
    void Land(TownMergeBlock& candidate, const Ref<TownMergeBlock>& target, int amount);
    void OfferAdBubble(const TownMergeBlock& block);

    bool _merging = false;
    bool _FTUEMergedTwoWoodIntoLevelTwoSent = false;
};
}
