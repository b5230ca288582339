/*
 * Declares the service that minimizes the program, so that its callers need not know the platform.
 */
#pragma once

#include "Application/Scripts/ApplicationQuitting/IApplicationQuittingController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta
{
class IPlatform;
}

namespace Corvalenta::Application
{
class ApplicationQuittingController final : public Service, public IApplicationQuittingController
{
public:
    explicit ApplicationQuittingController(IPlatform& platform) : _platform(platform) {}

    void MinimizeApp() override;

private:
    /* Not owned; it must outlive this service. */
    IPlatform& _platform;
};
}
