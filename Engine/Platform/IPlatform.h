#pragma once

#include "Engine/Platform/HapticStrength.h"

#include <string>

namespace Corvalenta
{
// What the device and its system do for the game.
class IPlatform
{
public:
    virtual ~IPlatform() = default;

    virtual std::string ProductName() const = 0;
    virtual std::string VersionText() const = 0;
    // Two capital letters (ISO 3166), or empty where the system names no region.
    virtual std::string RegionCode() const = 0;
    // Whether there is any network; no promise that a server answers.
    virtual bool IsNetworkReachable() const = 0;

    virtual void OpenUrl(const std::string& url) = 0;
    virtual void ShareText(const std::string& text) = 0;
    virtual void SetClipboardText(const std::string& text) = 0;
    virtual std::string ClipboardText() const = 0;
    virtual void Minimize() = 0;
    virtual void Vibrate(HapticStrength strength) = 0;
};
}
