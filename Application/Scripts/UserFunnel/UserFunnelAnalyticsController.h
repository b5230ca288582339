/*
 * Gives each moment of the funnel its own method and leads them all to one private method that
 * decides whether the moment counts now. The handlers keep no state of their own. Callers may
 * therefore call them as often as they like, since progress is read from the save state each time.
 */
#pragma once

#include "Application/Scripts/UserFunnel/IUserFunnelAnalyticsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAnalyticsController;
class IAttributionEventsController;
class ISaveStateController;
class ISocialSDKController;

class UserFunnelAnalyticsController final : public Service, public IUserFunnelAnalyticsController
{
public:
    // Names a kind of step, not a position in the funnel. The two agree up to 4, but positions 5
    // to 13 also belong to `MissionRoadStepComplete`, so the value can't serve as an index.
    enum class Step
    {
        StartGame = 0,
        MissionRoadFirstStep25 = 1,
        MissionRoadFirstStep50 = 2,
        MissionRoadFirstStep75 = 3,
        MissionRoadStepComplete = 4
    };

    UserFunnelAnalyticsController(IAttributionEventsController& attribution, ISocialSDKController& social,
                                  IAnalyticsController& analytics, ISaveStateController& saveState)
        : _attribution(attribution), _social(social), _analytics(analytics), _saveState(saveState)
    {
    }

    void HandleStartGame() override { SendFunnelStep(Step::StartGame); }
    void HandleMissionRoadFirstStep25Percent() override { SendFunnelStep(Step::MissionRoadFirstStep25); }
    void HandleMissionRoadFirstStep50Percent() override { SendFunnelStep(Step::MissionRoadFirstStep50); }
    void HandleMissionRoadFirstStep75Percent() override { SendFunnelStep(Step::MissionRoadFirstStep75); }
    // Takes no step number: which of the ten events is sent depends only on the saved count.
    void HandleMissionRoadStepCompleted() override { SendFunnelStep(Step::MissionRoadStepComplete); }

private:
    // Reports a step. Does nothing unless it is the next one in order.
    void SendFunnelStep(Step step);

    // These services are referenced, not owned, and must outlive this object.
    IAttributionEventsController& _attribution;
    ISocialSDKController& _social;
    IAnalyticsController& _analytics;
    ISaveStateController& _saveState;
};
}
