/*
 * Builds the events that carry parameters and hands them to the analytics controller. The events
 * without parameters are sent directly from the header.
 */
#include "Games/Home/Scripts/Analytics/HomeAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"

namespace Corvalenta::Home
{
namespace Dimensions = Application::AnalyticsParameters::Dimensions;
namespace Metrics = Application::AnalyticsParameters::Metrics;

void HomeAnalyticsController::SendGridSectionUnlocked(const std::string& sectionId, int unlockNumber)
{
    _analytics.SendEvent({"h_section_unlocked", {Dimensions::Id(sectionId), Metrics::Count(unlockNumber)}});
}

void HomeAnalyticsController::SendOpenItemInventory(bool hasNotificationIcon)
{
    _analytics.SendEvent({"h_inventory_open", {Dimensions::Type(hasNotificationIcon ? "notification" : "organic")}});
}

// Placing and storing an item share this method and differ only in the event's name. An item
// without an id is reported as "no-item", so the event always carries an id.
void HomeAnalyticsController::SendItemEvent(const char* name, const Application::ItemId& itemId)
{
    _analytics.SendEvent({name, {Dimensions::Id(itemId.Value.value_or("no-item"))}});
}
}
