/*
 * Keeps the player's level, experience and discoveries, and passes changes on to the screen, the
 * quests and the save. Experience comes in through AddXP, which starts LevelUp once the
 * requirement of the current level is met. Land takes another path: CanRaise is the test,
 * RaiseBlock does the work without testing again, and Reveal brings up the block above the tile
 * and reports it to CheckIfNewDiscovery.
 */
#include "Games/TownMerge/Scripts/Rules/Progress.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/TownMerge/Scripts/Analytics/ITownMergeAnalyticsController.h"
#include "Games/TownMerge/Scripts/Board/Board.h"
#include "Games/TownMerge/Scripts/Characters/Quests.h"
#include "Games/TownMerge/Scripts/Characters/TownMergeCharacter.h"
#include "Games/TownMerge/Scripts/SaveState/BoardSaver.h"
#include "Games/TownMerge/Scripts/Scene/Effects.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"
#include "Games/TownMerge/Scripts/UI/TownMergeGameUIRoot.h"
#include "Utils/Options/Contains.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>

namespace Corvalenta::TownMerge
{
COMPONENT(Progress, Component, _levelXPRequirements, _playerLevel)

void Progress::Restore(int playerLevel, int xpCount, Discoveries discoveredItems)
{
    _playerLevel = playerLevel;
    _xpCount = xpCount;
    _discoveredItems = std::move(discoveredItems);
}

int Progress::GetLevelXPRequirement() const
{
    // With requirements of 10, 25 and 60, level 1 needs 25 and level 5 needs 60. An empty list or
    // an entry below 1 gives 1. The level must not be negative, as it is used as an index;
    // BoardSaver clamps loaded levels to 0.
    const int last = static_cast<int>(_levelXPRequirements.size()) - 1;
    return last < 0 ? 1 : std::max(_levelXPRequirements[std::min(_playerLevel, last)], 1);
}

void Progress::AddXP(int amount)
{
    _xpCount = Utils::AddSaturated(_xpCount, amount);
    UpdateXPUI();
    if (_xpCount >= GetLevelXPRequirement())
    {
        LevelUp(0.5).Forget();
    }
    GetEngine().GetSaver().SaveSoon();
}

Task<> Progress::LevelUp(double delay)
{
    // The requirement depends on the level, so it is subtracted before the level rises: 12 points
    // with a requirement of 10 leave 2. Both numbers change before the delay, so a save during it
    // already holds the new level.
    _xpCount = std::max(_xpCount - GetLevelXPRequirement(), 0);
    _playerLevel = Utils::AddSaturated(_playerLevel, 1);
    // Another level-up may raise _playerLevel during the delay, but this one still reports its own
    // level.
    const int reached = _playerLevel;
    co_await Delay(delay);
    GetBoard().UpdateBlockVisuals();
    GetUI().ShowLevelUpNotification();
    UpdateXPUI();
    Services().Analytics.SendPlayerLevelUp(reached);
}

void Progress::GrantFirstLevel()
{
    // Never lowers a higher level, and leaves the experience as it is, unlike LevelUp.
    _playerLevel = std::max(_playerLevel, 1);
    UpdateXPUI();
    GetBoard().UpdateBlockVisuals();
}

void Progress::UpdateXPUI() const
{
    GetUI().UpdateXPUI(_playerLevel, _xpCount, GetLevelXPRequirement());
}

bool Progress::CanRaise(const TownMergeBlock& block) const
{
    return block.Ground && block.Sunken && _playerLevel >= block.UnlockLevel;
}

void Progress::RaiseBlock(TownMergeBlock& tile)
{
    tile.Sunken = false;
    tile.UpdateVisuals();
    Play(Effect::LandRaised, tile.GetNode().Position());
    GetEngine().GetQuests().CheckIfBlockIsTargetBlock(tile);
    if (TownMergeBlock* const hidden = GetBoard().GetBlock(Above(tile.Coordinates)))
    {
        Reveal(*hidden);
    }
}

void Progress::Reveal(TownMergeBlock& block)
{
    block.GetNode().SetActive(true);
    CheckIfNewDiscovery(block);
    const Vector3 place = GetBoard().PositionOf(block.Coordinates);
    MoveTo(block.GetNode(), place, 0.3).From(place - Axis::Up).Eased(Ease::OutBounce);
    if (block.Character)
    {
        GetEngine().GetQuests().ShowCharacterDialogue(*block.Character, /*lookAtCamera=*/true,
                                                      /*useCloseupCamera=*/true, /*delay=*/0.5);
    }
}

bool Progress::HasDiscovered(const std::string& id) const
{
    return std::ranges::any_of(_discoveredItems, [&id](const auto& discovery) { return discovery.contains(id); });
}

void Progress::CheckIfNewDiscovery(TownMergeBlock& block, bool showAsNew)
{
    // A discovery is a map with a single entry, and comparing covers both ID and level, so the
    // same item at levels 1 and 2 makes two discoveries.
    const Discoveries::value_type discovery{{block.ID, block.Level}};
    if (GetEngine().GetTapToBuild() || block.Ground || block.IsCrate() || block.Character ||
        Utils::Contains(_discoveredItems, discovery))
    {
        return;
    }
    // Recorded before the prompt and the quest checks, so a nested call for the same item would
    // end at the test above.
    _discoveredItems.push_back(discovery);
    if (showAsNew)
    {
        GetUI().ShowNewItemDiscoveredPrompt(block);
    }
    GetEngine().GetQuests().CheckIfBlockIsCharacterTargetHouseBlock(block);
    GetEngine().GetQuests().CheckIfHouseAmountGoalFulfileld();
}
}
