/*
 * Answers questions about the computer from its environment variables and network interfaces, read
 * anew at each call, and hands requests to SDL. If an address or clipboard text is refused, that
 * is only logged, as callers get no result.
 */
#include "Engine/Platform/LocalPlatform.h"

#include "Engine/Core/Log.h"

#include <SDL.h>
#include <algorithm>
#include <cstdlib>
#include <ifaddrs.h>
#include <memory>
#include <net/if.h>

namespace Corvalenta
{
namespace
{
bool IsLetter(char c)
{
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}

bool IsSchemeCharacter(char c)
{
    return IsLetter(c) || (c >= '0' && c <= '9') || c == '+' || c == '-' || c == '.';
}

bool LeadsOutside(const ifaddrs& network)
{
    // An interface may come without an address.
    const int family = network.ifa_addr ? network.ifa_addr->sa_family : AF_UNSPEC;
    const bool isRunning = (network.ifa_flags & IFF_UP) && (network.ifa_flags & IFF_RUNNING);
    return isRunning && !(network.ifa_flags & IFF_LOOPBACK) && (family == AF_INET || family == AF_INET6);
}
}

std::string RegionOfLocale(std::string_view locale)
{
    // Without an underscore, `find` returns npos, and adding 1 wraps it to 0. For "de_DE.UTF-8"
    // the region starts at 3 and ends before the dot at 5.
    const size_t start = locale.find('_') + 1;
    const std::string_view region = start == 0 ? "" : locale.substr(start, locale.find_first_of(".@", start) - start);
    const bool isCode = region.size() == 2 && std::ranges::all_of(region, IsLetter);
    return std::string(isCode ? region : "");
}

bool HasUrlScheme(std::string_view url)
{
    // Without a colon the scheme is the whole text, so its size is not smaller and the text is
    // refused.
    const std::string_view scheme = url.substr(0, url.find(':'));
    return scheme.size() < url.size() && !scheme.empty() && IsLetter(scheme.front()) &&
           std::ranges::all_of(scheme, IsSchemeCharacter);
}

LocalPlatform::LocalPlatform(std::string productName, std::string versionText)
    : _productName(std::move(productName)), _versionText(std::move(versionText))
{
}

std::string LocalPlatform::RegionCode() const
{
    // The first variable that is not empty decides, even if it names no region: "C" in LC_ALL
    // hides "de_DE" in LANG.
    for (const char* variable : {"LC_ALL", "LC_ADDRESS", "LANG"})
    {
        if (const char* locale = std::getenv(variable); locale && *locale)
        {
            return RegionOfLocale(locale);
        }
    }
    return {};
}

bool LocalPlatform::IsNetworkReachable() const
{
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0)
    {
        // If the interfaces cannot be listed, the answer is yes, so that nobody is wrongly taken
        // to be offline.
        return true;
    }
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> networks(first, &freeifaddrs);
    for (const ifaddrs* network = first; network; network = network->ifa_next)
    {
        if (LeadsOutside(*network))
        {
            return true;
        }
    }
    return false;
}

void LocalPlatform::OpenUrl(const std::string& url)
{
    if (!HasUrlScheme(url))
    {
        LogError("\"{}\" is no address to open", url);
    }
    else if (SDL_OpenURL(url.c_str()) != 0)
    {
        LogWarning("{} cannot be opened: {}", url, SDL_GetError());
    }
}

void LocalPlatform::ShareText(const std::string& text)
{
    SetClipboardText(text);
    LogInfo("On the clipboard, to be shared: {}", text);
}

void LocalPlatform::SetClipboardText(const std::string& text)
{
    if (SDL_SetClipboardText(text.c_str()) != 0)
    {
        LogWarning("The clipboard takes no text: {}", SDL_GetError());
    }
}

void LocalPlatform::Minimize()
{
    // Whoever asks for this has just pressed a key or button of the game's window.
    if (SDL_Window* window = SDL_GetKeyboardFocus())
    {
        // Without a focused window, nothing happens.
        SDL_MinimizeWindow(window);
    }
}
}
