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
// Drops crates into their slots on the water, and spreads their items over the land.
class Crates final : public EnginePart
{
public:
    void Fields(FieldVisitor& visit) override;

    void FindSlotCoordinates();
    void ShowContainerSlots(bool show);
    bool IsSlot(Vector3Int cell) const;
    const BlockTemplate* FindCrateTemplate(const std::string& id) const { return FindTemplate(_crateTemplates, id); }

    // Drops a crate into a free slot; its material is one that the player has discovered, or a basic one. A premium
    // crate costs coins only if it finds a slot.
    void CreateContainer(bool premiumContainer);
    // Drops a crate with any material onto the free tile nearest to the middle of the first land. Nothing in the game
    // calls this.
    void CreateContainerOnGround();
    // Takes items out one by one, until the crate is empty or the land is full. `actor` is the worker's animator if he
    // empties the crate, otherwise null.
    Task<> DepositContainerContent(Ref<TownMergeBlock> container, Ref<Animator> actor, CancellationToken ct);

private:
    std::optional<Vector3Int> GetFreeContainerSlotCoordinates() const;
    std::vector<const BlockTemplate*> AvailableCrates() const;
    void Deposit(TownMergeBlock& container, const TownMergeBlock& tile);
    void Discard(TownMergeBlock& container);
    Task<> Splash(Vector3 position);

    std::vector<Ref<Node>> _containerSlots;
    std::vector<BlockTemplate> _crateTemplates;
    std::vector<std::string> _preUnlockedContainerContentIds; // the basic materials
    std::vector<Vector3Int> _containerSlotCoordinates;
    int _containerCreatedCount = 0;
    bool _FTUEDepositedItemsFromContainer = false; // whether this event of the tutorial was sent
};
}
