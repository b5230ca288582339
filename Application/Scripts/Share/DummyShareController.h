#pragma once

#include "Application/Scripts/Share/ISharePlatformController.h"
#include "Engine/Core/Log.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
// For devices that cannot share. `ShareInstaller` does not bind it.
class DummyShareController final : public Service, public ISharePlatformController
{
public:
    Task<> Share(std::string sharedText, CancellationToken ct) override
    {
        LogInfo("Shared text: {}", sharedText);
        return {};
    }
};
}
