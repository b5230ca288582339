/*
 * Lists the record's fields for the visitor, and reaches the record for changes through `Edit`,
 * which it also calls on both maps first.
 */
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(DailyShopRewardsSaveState, Unknown, WatchCounts, LastClaims)

DailyShopRewardsSaveState& DailyShopRewardsSaveState::In(ApplicationSaveState& state)
{
    auto& record = state.DailyShopRewardsSaveState.Edit();
    record.WatchCounts.Edit();
    record.LastClaims.Edit();
    return record;
}
}
