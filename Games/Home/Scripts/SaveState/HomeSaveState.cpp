/*
 * Answers questions about Home's saved record and copes with damaged entries: cells are limited,
 * negative sums count as zero, and items without a valid guid are not found. Lookups by guid go
 * through `FindItem`, so of several items with the same guid the first one counts.
 */
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"

#include <algorithm>

namespace Corvalenta::Home
{
FIELDS(GridItemSaveState, Unknown, ItemId, Guid, Position, RotationIndex)
FIELDS(GridSaveState, Unknown, GridItems, UnlockedSectionIds, SpentSoftCurrencyPerSection)
FIELDS(HomeSaveState, Unknown, GridSaveState)

const Application::GameId& HomeGameId()
{
    static const Application::GameId id("home");
    return id;
}

GridPosition GridItemSaveState::Cell() const
{
    // Limits the cells of a damaged file: far beyond any plot, but small enough that sums cannot overflow.
    constexpr int farthest = 1000;
    // A saved {5000, 3, -7} comes out as {1000, 0, -7}, because the height is always dropped.
    const GridPosition saved = Position.value_or(GridPosition{});
    return {std::clamp(saved.X, -farthest, farthest), 0, std::clamp(saved.Z, -farthest, farthest)};
}

const GridItemSaveState* GridSaveState::FindItem(const Utils::ShortGuid& guid) const
{
    const auto item = std::ranges::find(*GridItems, guid.ToString(), &GridItemSaveState::Guid);
    // An invalid guid finds nothing, even if a damaged item happens to have the same text.
    return guid.IsValid() && item != GridItems->end() ? &*item : nullptr;
}

bool GridSaveState::IsItemA(const Utils::ShortGuid& guid, std::string_view itemId) const
{
    const GridItemSaveState* const item = FindItem(guid);
    return item && item->ItemId == itemId;
}

std::vector<Utils::ShortGuid> GridSaveState::GuidsOf(std::string_view itemId) const
{
    std::vector<Utils::ShortGuid> guids;
    for (const GridItemSaveState& item : *GridItems)
    {
        // Comparing addresses skips items without a valid guid and those that repeat an earlier
        // one. A chest that shares the guid of an earlier portal is not listed, since its guid
        // leads to the portal.
        if (item.ItemId == itemId && FindItem(item.GetGuid()) == &item)
        {
            guids.push_back(item.GetGuid());
        }
    }
    return guids;
}

int GridSaveState::SpentOn(const std::string& sectionId) const
{
    const auto spent = SpentSoftCurrencyPerSection->find(sectionId);
    return spent != SpentSoftCurrencyPerSection->end() ? std::max(spent->second, 0) : 0;
}

GridSaveState& GridSaveState::In(HomeSaveState& state)
{
    return state.GridSaveState.Edit();
}

const HomeSaveState& GetHomeSaveState(Application::ISaveStateController& saveState)
{
    return saveState.GetCurrentState<HomeSaveState>(HomeGameId());
}

const GridSaveState& GetSavedGrid(Application::ISaveStateController& saveState)
{
    return *GetHomeSaveState(saveState).GridSaveState;
}
}
