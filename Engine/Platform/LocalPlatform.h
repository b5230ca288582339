#pragma once

#include "Engine/Platform/IPlatform.h"

namespace Corvalenta
{
// The desktop the game runs on.
class LocalPlatform final : public IPlatform
{
public:
    LocalPlatform(std::string productName, std::string versionText);

    std::string ProductName() const override { return _productName; }
    std::string VersionText() const override { return _versionText; }
    std::string RegionCode() const override;
    bool IsNetworkReachable() const override;

    void OpenUrl(const std::string& url) override;
    // Desktops have no common place to share to: the text is put on the clipboard.
    void ShareText(const std::string& text) override;
    void SetClipboardText(const std::string& text) override;
    std::string ClipboardText() const override;
    void Minimize() override;
    void Vibrate(HapticStrength) override {}

private:
    std::string _productName;
    std::string _versionText;
};

// The region of a locale's name: "DE" for "de_DE.UTF-8", empty for "C".
std::string RegionOfLocale(std::string_view locale);

// Whether a text begins with a scheme, as in "https:" or "mailto:". Anything else could be taken for an option
// or a file by the program that opens addresses.
bool HasUrlScheme(std::string_view url);
}
