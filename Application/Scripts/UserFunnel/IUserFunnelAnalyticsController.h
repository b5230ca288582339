#pragma once

namespace Corvalenta::Application
{
// The first steps of a new player. Each is reported once, and only if all those before it have been reported.
class IUserFunnelAnalyticsController
{
public:
    virtual void HandleStartGame() = 0;
    virtual void HandleMissionRoadFirstStep25Percent() = 0;
    virtual void HandleMissionRoadFirstStep50Percent() = 0;
    virtual void HandleMissionRoadFirstStep75Percent() = 0;
    virtual void HandleMissionRoadStepCompleted() = 0;

protected:
    ~IUserFunnelAnalyticsController() = default;
};
}
