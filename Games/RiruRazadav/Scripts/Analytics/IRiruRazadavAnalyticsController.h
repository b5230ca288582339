#pragma once

#include "Games/RiruRazadav/Scripts/Config/RiruRazadavGameSettings.h"

namespace Corvalenta::RiruRazadav
{
// How many pieces of land and how many storeys the island has.
struct BlockCounts
{
    int Ground = 0;
    int Building = 0;
};

// Levels are counted from 1, the tasks of a level from 0. `coins` are the game's own.
class IRiruRazadavAnalyticsController
{
public:
    virtual void SendLevelStarted(int levelNumber) = 0;
    virtual void SendTaskComplete(int levelNumber, int taskID, RiruRazadavLevelData::TaskType taskType,
                                  BlockCounts blocks, int coins) = 0;
    virtual void SendLevelWon(int levelNumber, BlockCounts blocks, int coins) = 0;

protected:
    ~IRiruRazadavAnalyticsController() = default;
};
}
