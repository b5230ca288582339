#pragma once

#include "Application/Scripts/Share/ISharePlatformController.h"
#include "Engine/Platform/IPlatform.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class DeviceShareController final : public Service, public ISharePlatformController
{
public:
    explicit DeviceShareController(IPlatform& platform) : _platform(platform) {}

    Task<> Share(std::string sharedText, CancellationToken ct) override
    {
        _platform.ShareText(sharedText);
        return {};
    }

private:
    IPlatform& _platform;
};
}
