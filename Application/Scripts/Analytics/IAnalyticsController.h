#pragma once

#include "Application/Scripts/Analytics/AnalyticsEvent.h"

namespace Corvalenta::Application
{
// Where all features report to. Without the player's consent everything is dropped.
class IAnalyticsController
{
public:
    virtual void SendEvent(const AnalyticsEvent& event) = 0;
    virtual void SetUserProperty(const AnalyticsUserProperty& property) = 0;

protected:
    ~IAnalyticsController() = default;
};
}
