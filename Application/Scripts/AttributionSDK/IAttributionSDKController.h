#pragma once

#include "Application/Scripts/DeferredDeepLink/DeferredDeepLink.h"
#include "Engine/Tasks/Task.h"

#include <map>
#include <string>

namespace Corvalenta::Application
{
// Tells which campaign brought the player here, and reports events to the service that counts them.
class IAttributionSDKController
{
public:
    virtual void Setup() = 0;
    virtual Task<DeferredDeepLink> GetDeferredDeepLink(CancellationToken ct) = 0;
    virtual void SendEvent(std::string name, std::map<std::string, std::string> parameters) = 0;

protected:
    ~IAttributionSDKController() = default;
};
}
