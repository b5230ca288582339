#pragma once

#include "Games/TownMerge/Scripts/SaveState/TownMergeSaveState.h"
#include "Games/TownMerge/Scripts/Scene/EnginePart.h"

#include <string>
#include <vector>

namespace Corvalenta::TownMerge
{
// The player's level and experience, the land that they unlock, and the items that he has seen.
class Progress final : public EnginePart
{
public:
    void Fields(FieldVisitor& visit) override;
    void Restore(int playerLevel, int xpCount, Discoveries discoveredItems);

    int PlayerLevel() const { return _playerLevel; }
    int XpCount() const { return _xpCount; }
    int GetLevelXPRequirement() const;
    // Gives one level at most; what is left over counts with the next gain.
    void AddXP(int amount);
    // The level rises at once, and is shown after the delay.
    Task<> LevelUp(double delay);
    // For the tutorial: level 1, unless he has more.
    void GrantFirstLevel();
    void UpdateXPUI() const;

    bool CanRaise(const TownMergeBlock& block) const;
    // Shows what was hidden on it, and tells the characters.
    void RaiseBlock(TownMergeBlock& tile);

    const Discoveries& DiscoveredItems() const { return _discoveredItems; }
    // At any level.
    bool HasDiscovered(const std::string& id) const;
    void CheckIfNewDiscovery(TownMergeBlock& block, bool showAsNew);

private:
    void Reveal(TownMergeBlock& block);

    std::vector<int> _levelXPRequirements; // by level; the last one holds from there on
    int _playerLevel = 0;
    int _xpCount = 0;
    Discoveries _discoveredItems;
};
}
