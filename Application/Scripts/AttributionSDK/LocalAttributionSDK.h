#pragma once

#include "Application/Scripts/AttributionSDK/IAttributionSDK.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class ServiceLog;

// Stands in for the outside service: writes events to a log file that the player can read, and reports that the
// installation came from no campaign.
class LocalAttributionSDK final : public Service, public IAttributionSDK
{
public:
    explicit LocalAttributionSDK(ServiceLog& log) : _log(log) {}

    void Initialize(const std::string& developerKey, IAttributionListener& listener) override { _listener = &listener; }
    void SubscribeForDeepLinks() override {}
    void Start() override;
    void SendEvent(std::string name, std::map<std::string, std::string> parameters) override;

private:
    ServiceLog& _log;
    IAttributionListener* _listener = nullptr;
    bool _isStarted = false;
};
}
