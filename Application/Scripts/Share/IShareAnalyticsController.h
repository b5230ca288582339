#pragma once

namespace Corvalenta::Application
{
class GameId;

class IShareAnalyticsController
{
public:
    // Not called at present: sharing is not reported.
    virtual void SharedUrlForGame(const GameId& gameId) = 0;

protected:
    ~IShareAnalyticsController() = default;
};
}
