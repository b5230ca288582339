#pragma once

#include <string>

namespace Corvalenta::TownMerge
{
// Each call sends one analytics event. Events that may be sent only once are counted by the scene, not here. "FTUE" is
// the tutorial, the first-time user experience.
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
