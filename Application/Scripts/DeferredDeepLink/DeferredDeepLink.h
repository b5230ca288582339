#pragma once

#include <optional>
#include <string>

namespace Corvalenta::Application
{
// The link through which the player came to install the application, or the reason why there is none.
struct DeferredDeepLink
{
    std::optional<std::string> Link;
    std::optional<std::string> Error;
};
}
