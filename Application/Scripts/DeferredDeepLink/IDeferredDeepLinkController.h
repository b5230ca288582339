#pragma once

#include "Engine/Tasks/Task.h"
#include "Engine/Time/TimeSpan.h"

#include <string>

namespace Corvalenta::Application
{
class IDeferredDeepLinkController
{
public:
    // Asks the outside services for the link through which the player came. Does so only once per installation, and
    // saves the answer.
    virtual Task<> TryFetchDeferredDeepLink(TimeSpan timeOut, CancellationToken ct) = 0;
    virtual std::optional<std::string> GetFetchedDeepLink() const = 0;

protected:
    ~IDeferredDeepLinkController() = default;
};
}
