#pragma once

#include "Application/Scripts/DeferredDeepLink/DeferredDeepLink.h"
#include "Engine/Tasks/Task.h"

#include <map>
#include <string>

namespace Corvalenta::Application
{
// Reports the player's progress to a social network, and what advertisements have earned.
class ISocialSDKController
{
public:
    virtual Task<> Init(CancellationToken ct) = 0;
    // Returns the link through which the player came to install the application.
    virtual Task<DeferredDeepLink> GetDeferredDeepLink(CancellationToken ct) = 0;
    virtual void SendEvent(std::string name, std::map<std::string, std::string> parameters = {}) = 0;
    // `value` is an amount of money, and `currency` a code such as "USD". No feature reports purchases at present.
    virtual void SendPurchaseEvent(float value, std::string currency) = 0;
    virtual void SendAdPaidEvent(float value, std::string currency) = 0;

protected:
    ~ISocialSDKController() = default;
};
}
