#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Time/DateTime.h"

#include <map>
#include <string>

namespace Corvalenta::Application
{
struct ApplicationSaveState;

// The saved record of the shop's daily offers. The keys of both maps are the offers' ids.
struct DailyShopRewardsSaveState
{
    UnknownFields Unknown;
    // Advertisements watched since the offer was last claimed.
    Lazy<std::map<std::string, int>> WatchCounts;
    // When each offer was last claimed, in local time.
    Lazy<std::map<std::string, DateTime>> LastClaims;

    void Fields(FieldVisitor& visit);
    static DailyShopRewardsSaveState& In(ApplicationSaveState& state);
};
}
