/*
 * Gives each analytics event of the home garden a method, so that callers need not know event
 * names or parameters. Every call goes straight on to the analytics controller. Nothing is
 * remembered between calls, so neither the order of the tutorial's steps nor a repeated event is
 * noticed here; callers must report each step at the right moment.
 */
#pragma once

#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/Items/ItemId.h"
#include "Engine/Services/Service.h"

#include <string>

namespace Corvalenta::Home
{
class HomeAnalyticsController final : public Service
{
public:
    explicit HomeAnalyticsController(Application::IAnalyticsController& analytics) : _analytics(analytics) {}

    // `unlockNumber` is how many sections are unlocked now, this one and the one that the player begins with included.
    void SendGridSectionUnlocked(const std::string& sectionId, int unlockNumber);

    // The flag separates players who opened the inventory while its icon was showing from those
    // who came unprompted.
    void SendOpenItemInventory(bool hasNotificationIcon);
    void SendCloseItemInventory() { _analytics.SendEvent({"h_inventory_close"}); }
    void SendPlaceItemFromInventory(const Application::ItemId& itemId) { SendItemEvent("h_inventory_place", itemId); }
    void SendStoreItemInInventory(const Application::ItemId& itemId) { SendItemEvent("h_inventory_store", itemId); }

    void ItemTutorialStarted() { _analytics.SendEvent({"h_item_tutorial_started"}); }
    void ItemTutorialWaitingForFirstHighlightClick() { _analytics.SendEvent({"h_item_tutorial_first_highlight"}); }
    void ItemTutorialWaitingForMovingOfItem() { _analytics.SendEvent({"h_item_tutorial_placement"}); }
    void ItemTutorialWaitingForSecondHighlight() { _analytics.SendEvent({"h_item_tutorial_second_highlight"}); }

private:
    void SendItemEvent(const char* name, const Application::ItemId& itemId);

    // Not owned: the controller must outlive this service.
    Application::IAnalyticsController& _analytics;
};
}
