#pragma once

#include "Engine/Tasks/Task.h"
#include "Engine/Time/TimeSpan.h"

#include <string>

namespace Corvalenta::Application
{
class IDeferredDeepLinkController
{
public:
    // Asks the outside services once per installation, and keeps the answer.
    virtual Task<> TryFetchDeferredDeepLink(TimeSpan timeOut, CancellationToken ct) = 0;
    virtual std::optional<std::string> GetFetchedDeepLink() const = 0;

protected:
    ~IDeferredDeepLinkController() = default;
};
}
