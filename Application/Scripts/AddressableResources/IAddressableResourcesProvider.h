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
    // Loads the asset that has the provider's key and all of `labels`. Returns null if there is none or if it is
    // broken. The asset stays valid until the program ends.
    virtual Task<const T*> Get(std::vector<std::string> labels, CancellationToken ct) = 0;
    Task<const T*> Get(CancellationToken ct) { return Get({}, std::move(ct)); }

protected:
    ~IAddressableResourcesProvider() = default;
};
}
