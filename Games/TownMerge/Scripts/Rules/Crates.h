#pragma once

#include "Games/TownMerge/Scripts/Board/Board.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta
{
class Animator;
}

namespace Corvalenta::TownMerge
{
// Brings crates into their slots, and their items onto the land.
class Crates final : public EnginePart
{
public:
    void Fields(FieldVisitor& visit) override;

    void FindSlotCoordinates();
    void ShowContainerSlots(bool show);
    bool IsSlot(Vector3Int cell) const;
    const BlockTemplate* FindCrateTemplate(const std::string& id) const { return FindTemplate(_crateTemplates, id); }

    // One of a kind that the player knows. A premium one is paid only if it comes.
    void CreateContainer(bool premiumContainer);
    // One of any kind, onto the land next to the middle.
    void CreateContainerOnGround();
    // Item by item, until it is empty or the land is full. `actor` is the worker, where he does it.
    Task<> DepositContainerContent(Ref<TownMergeBlock> container, Ref<Animator> actor, CancellationToken ct);

private:
    std::optional<Vector3Int> GetFreeContainerSlotCoordinates() const;
    std::vector<const BlockTemplate*> AvailableCrates() const;
    void Deposit(TownMergeBlock& container, const TownMergeBlock& tile);
    void Discard(TownMergeBlock& container);
    Task<> Splash(Vector3 position);

    std::vector<Ref<Node>> _containerSlots;
    std::vector<BlockTemplate> _crateTemplates;
    std::vector<std::string> _preUnlockedContainerContentIds;
    std::vector<Vector3Int> _containerSlotCoordinates;
    int _containerCreatedCount = 0;
    bool _FTUEDepositedItemsFromContainer = false;
};
}
