#pragma once

#include "Engine/Platform/HapticStrength.h"

#include <string>

namespace Corvalenta
{
// Services of the device and its operating system.
class IPlatform
{
public:
    virtual ~IPlatform() = default;

    virtual std::string ProductName() const = 0;
    virtual std::string VersionText() const = 0;
    // Two capital letters (ISO 3166), or empty where the system names no region.
    virtual std::string RegionCode() const = 0;
    // Whether the device has any network connection. That does not mean that a server can be reached.
    virtual bool IsNetworkReachable() const = 0;

    virtual void OpenUrl(const std::string& url) = 0;
    virtual void ShareText(const std::string& text) = 0;
    virtual void SetClipboardText(const std::string& text) = 0;
    virtual void Minimize() = 0;
    virtual void Vibrate(HapticStrength strength) = 0;
};
}
