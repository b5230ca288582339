#pragma once

#include <string>

namespace Corvalenta::TownMerge
{
// Each call is one event; the scene remembers which ones it sends only once.
class ITownMergeAnalyticsController
{
public:
    virtual void SendIntroPlacedTwoBlocks() = 0;
    virtual void SendIntroPlacedTenBlocks() = 0;
    virtual void SendIntroPlacedThirtyBlocks() = 0;
    virtual void SendFTUEShowedSwimmerDialog() = 0;
    virtual void SendFTUERaisedFirstNineLandPieces() = 0;
    virtual void SendFTUESummonedThreeItemContainers() = 0;
    virtual void SendFTUEDepositedItemsFromContainer() = 0;
    virtual void SendFTUEMergedTwoWoodIntoLevelTwo() = 0;
    virtual void SendRaisedFirstThreeNewLandPieces() = 0;
    virtual void SendCreateWoodenHouse() = 0;
    virtual void SendDiscoveredQuestStoneHouse() = 0;
    virtual void SendCompletedQuestStoneHouse() = 0;
    virtual void SendDiscoveredQuestOrangeHouse() = 0;
    virtual void SendCompletedQuestOrangeHouse() = 0;
    virtual void SendDiscoveredQuestFindHouse() = 0;
    virtual void SendCompletedQuestFindHouse() = 0;
    virtual void SendMovedHouseToWater() = 0;
    virtual void SendPlayerLevelUp(int newLevelNumber) = 0;
    virtual void SendHouseCreated(const std::string& houseType) = 0;

protected:
    ~ITownMergeAnalyticsController() = default;
};
}
