#pragma once

#include "Application/Scripts/Analytics/AnalyticsEvent.h"

namespace Corvalenta::Application
{
// Takes the reports of all features. Without the player's consent to analytics they are dropped.
class IAnalyticsController
{
public:
    virtual void SendEvent(const AnalyticsEvent& event) = 0;
    virtual void SetUserProperty(const AnalyticsUserProperty& property) = 0;

protected:
    ~IAnalyticsController() = default;
};
}
