/*
 * Declares the sender of the mission events. It keeps no record of what it has sent, so a second
 * call sends a second event, and it is up to the caller to report a moment once. The analytics
 * controller is held by reference and must outlive it.
 */
#pragma once

#include "Application/Scripts/MissionSystem/RerollPrice.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
class IAnalyticsController;
class IMissionState;

// Reports the four moments in the life of a mission.
class MissionSystemAnalyticsController final : public Service
{
public:
    explicit MissionSystemAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendMissionRolled(const IMissionState& mission, const Utils::BreadCrumb& source);
    void SendMissionCompleted(const IMissionState& mission);
    void SendMissionRewardClaimed(const IMissionState& mission, const Utils::BreadCrumb& source);
    void SendMissionDiscarded(const IMissionState& mission, RerollPrice priceType);

private:
    IAnalyticsController& _analytics;
};
}
