#pragma once

#include "Application/Scripts/DeferredDeepLink/DeferredDeepLink.h"
#include "Engine/Tasks/Task.h"

#include <map>
#include <string>

namespace Corvalenta::Application
{
// Reports the player's progress and paid advertisements to a social network.
class ISocialSDKController
{
public:
    virtual Task<> Init(CancellationToken ct) = 0;
    virtual Task<DeferredDeepLink> GetDeferredDeepLink(CancellationToken ct) = 0;
    virtual void SendEvent(std::string name, std::map<std::string, std::string> parameters = {}) = 0;
    virtual void SendPurchaseEvent(float value, std::string currency) = 0;
    virtual void SendAdPaidEvent(float value, std::string currency) = 0;

protected:
    ~ISocialSDKController() = default;
};
}
