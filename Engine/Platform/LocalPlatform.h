#pragma once

#include "Engine/Platform/IPlatform.h"

namespace Corvalenta
{
// The desktop computer on which the game runs.
class LocalPlatform final : public IPlatform
{
public:
    LocalPlatform(std::string productName, std::string versionText);

    std::string ProductName() const override { return _productName; }
    std::string VersionText() const override { return _versionText; }
    std::string RegionCode() const override;
    bool IsNetworkReachable() const override;

    void OpenUrl(const std::string& url) override;
    // Puts the text on the clipboard, because desktops have no common way of sharing.
    void ShareText(const std::string& text) override;
    void SetClipboardText(const std::string& text) override;
    void Minimize() override;
    void Vibrate(HapticStrength) override {}

private:
    std::string _productName;
    std::string _versionText;
};

// The region of a locale's name: "DE" for "de_DE.UTF-8", empty for "C".
std::string RegionOfLocale(std::string_view locale);

// Whether a text begins with a scheme, such as "https:" or "mailto:". `OpenUrl` refuses all others, because the program
// that opens addresses could take them for an option or a file.
bool HasUrlScheme(std::string_view url);
}
