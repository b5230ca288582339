#pragma once

#include "Engine/Content/Assets.h"
#include "Engine/Tasks/Task.h"
#include "Utils/Options/Contains.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
// Waits until each configuration has loaded or failed, and returns those that have loaded, in their order.
template <class T>
Task<std::vector<Asset<T>>> ThoseThatLoad(std::vector<Asset<T>> configs, CancellationToken ct)
{
    for (const Asset<T>& config : configs)
    {
        co_await config;
    }
    std::erase_if(configs, [](const Asset<T>& config) { return !config; });
    co_return configs;
}

// All configurations that carry one label. The key of each is its id. Each is loaded once and then kept, even if it is
// broken.
template <class T>
class LabelledConfigs
{
public:
    explicit LabelledConfigs(std::string label) : _label(std::move(label)) {}

    bool Contains(const std::string& id) const { return Utils::Contains(Ids(), id); }

    // The result is empty if the id is unknown (which is not logged), if its configuration is broken, and if the wait
    // is cancelled.
    Task<Asset<T>> Get(const std::optional<std::string>& id, CancellationToken ct)
    {
        return AwaitQuietly(id ? Load(*id) : Asset<T>{}, std::move(ct));
    }

    // Leaves out broken configurations.
    Task<std::vector<Asset<T>>> GetAll(CancellationToken ct)
    {
        std::vector<Asset<T>> configs;
        for (const std::string& id : Ids())
        {
            configs.push_back(Load(id));
        }
        return ThoseThatLoad(std::move(configs), std::move(ct));
    }

private:
    std::vector<std::string> Ids() const { return Assets::Current().FindKeys(_label); }

    const Asset<T>& Load(const std::string& id)
    {
        const auto [entry, isFirst] = _configs.try_emplace(id);
        if (isFirst && Contains(id))
        {
            entry->second = Assets::Current().Load<T>({_label, id});
        }
        return entry->second;
    }

    static Task<Asset<T>> AwaitQuietly(Asset<T> config, CancellationToken ct)
    {
        try
        {
            co_return co_await config;
        }
        catch (const Cancelled&)
        {
            co_return Asset<T>{};
        }
    }

    std::string _label;
    std::map<std::string, Asset<T>> _configs;
};
}
