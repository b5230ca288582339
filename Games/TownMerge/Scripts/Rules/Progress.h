#pragma once

#include "Games/TownMerge/Scripts/SaveState/TownMergeSaveState.h"
#include "Games/TownMerge/Scripts/Scene/EnginePart.h"

#include <string>
#include <vector>

namespace Corvalenta::TownMerge
{
// The player's level and experience, the land that the level unlocks, and the items that the player has seen.
class Progress final : public EnginePart
{
public:
    void Fields(FieldVisitor& visit) override;
    void Restore(int playerLevel, int xpCount, Discoveries discoveredItems);

    int PlayerLevel() const { return _playerLevel; }
    int XpCount() const { return _xpCount; }
    int GetLevelXPRequirement() const;
    // Raises the level by at most one. Experience beyond that stays, and counts with the next gain.
    void AddXP(int amount);
    // Raises the level at once, and shows it after `delay` seconds.
    Task<> LevelUp(double delay);
    // Raises a player of level 0 to level 1, which the tutorial needs.
    void GrantFirstLevel();
    void UpdateXPUI() const;

    bool CanRaise(const TownMergeBlock& block) const;
    // Raises a sunken tile, shows what was hidden on it, and completes the wish of a settler who waited for this tile.
    void RaiseBlock(TownMergeBlock& tile);

    const Discoveries& DiscoveredItems() const { return _discoveredItems; }
    // Whether the player has seen this kind of item, at any level.
    bool HasDiscovered(const std::string& id) const;
    // Remembers that the player has seen this kind of item at this level. The first time, this may make a settler's
    // wish come true, and with `showAsNew` the player gets a notice.
    void CheckIfNewDiscovery(TownMergeBlock& block, bool showAsNew = true);

private:
    void Reveal(TownMergeBlock& block);

    std::vector<int> _levelXPRequirements; // by level; the last entry also counts for all higher levels
    int _playerLevel = 0;
    int _xpCount = 0;
    Discoveries _discoveredItems;
};
}
