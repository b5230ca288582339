#pragma once

namespace Corvalenta::Application
{
class GameId;

// Counts events since the application was installed. Each call returns the new count.
class IStatsController
{
public:
    virtual int IncreaseEnteredGameCount(const GameId& gameId) = 0;
    virtual int IncreaseClaimedChestsCount() = 0;
    virtual int IncreaseOpenedChestsCount() = 0;

protected:
    ~IStatsController() = default;
};
}
