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

// Both maps are by the offers' ids.
struct DailyShopRewardsSaveState
{
    UnknownFields Unknown;
    // Advertisements watched since the offer was last claimed.
    Lazy<std::map<std::string, int>> WatchCounts;
    // In local time.
    Lazy<std::map<std::string, DateTime>> LastClaims;

    void Fields(FieldVisitor& visit);
    static DailyShopRewardsSaveState& In(ApplicationSaveState& state);
};
}
