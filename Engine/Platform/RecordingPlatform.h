#pragma once

#include "Engine/Platform/IPlatform.h"

#include <vector>

namespace Corvalenta
{
// A platform for tests. It returns the values that a test has set, and records what the game asked for without doing
// it.
class RecordingPlatform final : public IPlatform
{
public:
    std::string Product = "Product";
    std::string Version = "1.0.0";
    std::string Region = "US";
    bool IsReachable = true;
    std::string Clipboard;
    // Everything that the game asked for, in order, such as "OpenUrl https://..." or "Vibrate Light".
    std::vector<std::string> Calls;

    std::string ProductName() const override { return Product; }
    std::string VersionText() const override { return Version; }
    std::string RegionCode() const override { return Region; }
    bool IsNetworkReachable() const override { return IsReachable; }

    void OpenUrl(const std::string& url) override { Calls.push_back("OpenUrl " + url); }
    void ShareText(const std::string& text) override { Calls.push_back("ShareText " + text); }
    void SetClipboardText(const std::string& text) override;
    void Minimize() override { Calls.push_back("Minimize"); }
    void Vibrate(HapticStrength strength) override;
};
}
