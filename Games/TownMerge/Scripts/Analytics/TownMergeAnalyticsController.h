/*
 * Ties each TownMerge milestone to the name of its analytics event. Milestones without a value are
 * one-liners that hand their name to `Send`; those with a value build their event in the source
 * file. No state is kept about what was sent, so a second call sends a second event.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Games/TownMerge/Scripts/Analytics/ITownMergeAnalyticsController.h"

namespace Corvalenta::Application
{
/* A forward declaration is enough here, since the class only stores a reference. */
class IAnalyticsController;
}

namespace Corvalenta::TownMerge
{
class TownMergeAnalyticsController final : public Service, public ITownMergeAnalyticsController
{
public:
    /* The controller is not owned and has to outlive this service. */
    explicit TownMergeAnalyticsController(Application::IAnalyticsController& analytics) : _analytics(analytics) {}

    /* The event names don't always follow the method names: `SendFTUERaisedFirstNineLandPieces`
       sends "tm_ftue_raised_first_9_pieces". Renaming a method therefore must not change its
       string. */
    void SendIntroPlacedTwoBlocks() override { Send("tm_intro_placed_two_blocks"); }
    void SendIntroPlacedTenBlocks() override { Send("tm_intro_placed_ten_blocks"); }
    void SendIntroPlacedThirtyBlocks() override { Send("tm_intro_placed_thirty_blocks"); }
    void SendFTUEShowedSwimmerDialog() override { Send("tm_ftue_showed_swimmer_dialog"); }
    void SendFTUERaisedFirstNineLandPieces() override { Send("tm_ftue_raised_first_9_pieces"); }
    void SendFTUESummonedThreeItemContainers() override { Send("tm_ftue_summoned_3_containers"); }
    void SendFTUEDepositedItemsFromContainer() override { Send("tm_ftue_deposited_from_container"); }
    void SendFTUEMergedTwoWoodIntoLevelTwo() override { Send("tm_ftue_merged_wood_into_level_2"); }
    void SendRaisedFirstThreeNewLandPieces() override { Send("tm_raised_first_3_new_pieces"); }
    void SendCreateWoodenHouse() override { Send("tm_create_wooden_house"); }
    void SendDiscoveredQuestStoneHouse() override { Send("tm_discovered_quest_stone_house"); }
    void SendCompletedQuestStoneHouse() override { Send("tm_completed_quest_stone_house"); }
    void SendDiscoveredQuestOrangeHouse() override { Send("tm_discovered_quest_orange_house"); }
    void SendCompletedQuestOrangeHouse() override { Send("tm_completed_quest_orange_house"); }
    void SendDiscoveredQuestFindHouse() override { Send("tm_discovered_quest_find_house"); }
    void SendCompletedQuestFindHouse() override { Send("tm_completed_quest_find_house"); }
    void SendMovedHouseToWater() override { Send("tm_moved_house_to_water"); }
    void SendPlayerLevelUp(int newLevelNumber) override;
    void SendHouseCreated(const std::string& houseType) override;

private:
    void Send(const char* name);

    Application::IAnalyticsController& _analytics;
};
}
