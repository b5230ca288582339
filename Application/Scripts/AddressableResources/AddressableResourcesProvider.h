#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Engine/Content/Assets.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
enum class MissingResource
{
    IsLogged,
    IsExpected, // the feature knows what to do without it
};

// The first asset that has the key and the labels; not valid if there is none.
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

// For installers: `BindResources<IShopConfig>(container, "Application/ShopConfig");`.
template <class T>
void BindResources(Container& container, std::string key, MissingResource missing = MissingResource::IsLogged)
{
    auto& provider = container.BindValue(AddressableResourcesProvider<T>{std::move(key), missing});
    container.BindInstance<IAddressableResourcesProvider<T>>(provider);
}
}
