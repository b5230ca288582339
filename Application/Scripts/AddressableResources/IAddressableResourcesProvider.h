#pragma once

#include "Engine/Tasks/Task.h"

#include <string>
#include <vector>

namespace Corvalenta::Application
{
// Gives a feature its configuration: `if (const IShopConfig* config = co_await _config.Get(ct))`.
template <class T>
class IAddressableResourcesProvider
{
public:
    // The labels choose among several with the provider's key. Null if there is none or it is broken, which has been
    // logged. It stays loaded until the program ends.
    virtual Task<const T*> Get(std::vector<std::string> labels, CancellationToken ct) = 0;
    Task<const T*> Get(CancellationToken ct) { return Get({}, std::move(ct)); }

protected:
    ~IAddressableResourcesProvider() = default;
};
}
