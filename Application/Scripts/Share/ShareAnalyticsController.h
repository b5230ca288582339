/*
 * Reports a shared game as one analytics event, whose only parameter is the game's id. The event
 * goes straight to the general analytics controller, and nothing is stored here.
 */
#pragma once

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/Share/IShareAnalyticsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class ShareAnalyticsController final : public Service, public IShareAnalyticsController
{
public:
    explicit ShareAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SharedUrlForGame(const GameId& gameId) override
    {
        _analytics.SendEvent({"a_share_game", {AnalyticsParameters::Dimensions::GameId(gameId)}});
    }

private:
    /* Kept as a reference, so the analytics controller must outlive this service. */
    IAnalyticsController& _analytics;
};
}
