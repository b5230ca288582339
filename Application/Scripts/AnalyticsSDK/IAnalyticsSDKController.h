#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
struct AnalyticsEvent;
struct AnalyticsUserProperty;

// Sends events and properties of the player to the outside service.
class IAnalyticsSDKController
{
public:
    virtual Task<> Setup(CancellationToken ct) = 0;
    virtual void SendEvent(const AnalyticsEvent& event) = 0;
    virtual void SetUserProperty(const AnalyticsUserProperty& property) = 0;

protected:
    ~IAnalyticsSDKController() = default;
};
}
