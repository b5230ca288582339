#pragma once

#include <optional>
#include <string>

namespace Corvalenta::Application
{
// The link that led to the installation, or why there is none.
struct DeferredDeepLink
{
    std::optional<std::string> Link;
    std::optional<std::string> Error;
};
}
