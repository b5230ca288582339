/*
 * Hands the text to the platform and confirms it to the player with a toast. The returned task is
 * that of the toast.
 */
#pragma once

#include "Application/Scripts/Share/ISharePlatformController.h"
#include "Application/Scripts/Toasts/IToastsController.h"
#include "Engine/Platform/IPlatform.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class DeviceShareController final : public Service, public ISharePlatformController
{
public:
    DeviceShareController(IPlatform& platform, IToastsController& toasts) : _platform(platform), _toasts(toasts) {}

    Task<> Share(std::string sharedText, CancellationToken ct) override
    {
        /* Done before the toast is requested. `ct` goes to the toast alone and cannot take the
           text back. */
        _platform.ShareText(sharedText);
        return _toasts.ShowToast("Copied! Send it to a friend.", TimeSpan::FromSeconds(3), std::move(ct));
    }

private:
    IPlatform& _platform;
    IToastsController& _toasts;
};
}
