/*
 * Declares the service through which chest code reports claimed, opened and hidden chests to
 * analytics, so that event names stay in one place.
 */
#pragma once

#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAnalyticsController;

class ChestsAnalyticsController final : public Service
{
public:
    explicit ChestsAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendChestClaimed(int claimedChestNumber);
    void SendChestOpened(int openedChestNumber);
    void HiddenChestOpened();

private:
    IAnalyticsController& _analytics;
};
}
