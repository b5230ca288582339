#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Engine/Content/Assets.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
enum class MissingResource
{
    IsLogged,
    IsExpected, // the feature works without the asset, so nothing is logged
};

// Loads the first asset that has the key and all labels. The handle is invalid if there is no such asset.
AssetHandle LoadResource(const std::string& key, const std::vector<std::string>& labels, MissingResource missing);

template <class T>
class AddressableResourcesProvider final : public IAddressableResourcesProvider<T>
{
public:
    explicit AddressableResourcesProvider(std::string key, MissingResource missing = MissingResource::IsLogged)
        : _key(std::move(key)), _missing(missing)
    {
    }

    Task<const T*> Get(std::vector<std::string> labels, CancellationToken ct) override
    {
        const Asset<T> resource{LoadResource(_key, labels, _missing)};
        co_return resource.IsValid() ? (co_await resource).Get() : nullptr;
    }

private:
    std::string _key;
    MissingResource _missing;
};

// Binds a feature's configuration in its installer: `BindResources<ShopConfig>(container, "Application/ShopConfig");`.
template <class T>
void BindResources(Container& container, std::string key, MissingResource missing = MissingResource::IsLogged)
{
    auto& provider = container.BindValue(AddressableResourcesProvider<T>{std::move(key), missing});
    container.BindInstance<IAddressableResourcesProvider<T>>(provider);
}
}
