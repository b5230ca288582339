#pragma once

namespace Corvalenta::Application
{
class GameId;

class IShareAnalyticsController
{
public:
    virtual void SharedUrlForGame(const GameId& gameId) = 0;

protected:
    ~IShareAnalyticsController() = default;
};
}
