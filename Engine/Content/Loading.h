#pragma once

#include "Engine/Content/AssetKey.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Waits.h"

#include <stdexcept>

// Functions that load something and put it into the world: `Shop& shop = co_await
// InstantiateAsync<Shop>("Town/Shop");`. If the load fails they throw `AssetError`. If the coroutine that awaits them
// is cancelled, the load ends too. Neither leaves anything behind.
namespace Corvalenta
{
class AssetError final : public std::runtime_error
{
public:
    explicit AssetError(const AssetHandle& asset) : std::runtime_error(asset.Error()) {}
    using std::runtime_error::runtime_error;
};

// A load that begins when it is awaited.
template <class T>
class [[nodiscard]] Loading
{
public:
    using Flow = std::function<Task<T>(CancellationToken token)>;

    explicit Loading(Flow flow) : _flow(std::move(flow)) {}
    Task<T> Run(CancellationToken token) const { return _flow(std::move(token)); }

private:
    Flow _flow;
};

enum class SceneRole
{
    Additional,
    Active, // new root nodes go there
};

// Adds a scene to those that are loaded.
Loading<Scene> LoadScene(std::string key, SceneRole role = SceneRole::Additional);

// Replaces all scenes but the persistent one. The key may be that of a loaded scene, which then begins anew. Once the
// old scenes end, cancelling the caller no longer stops the change, because the caller often belongs to one of them.
Loading<Scene> LoadSingle(std::string key);

// The keys of some scenes end like this. The name of the scene is the key without that ending.
inline constexpr std::string_view SceneKeyEnding = ".scene";

namespace Detail
{
using NodeTest = bool (*)(const Node& node);
Task<Node&> InstantiateWhenLoaded(AssetQuery query, Ref<Node> parent, NodeTest fits, CancellationToken token);

template <class T>
Task<T&> InstantiateAs(AssetQuery query, Ref<Node> parent, CancellationToken token)
{
    const NodeTest fits = [](const Node& node) { return FindPart<T>(node) != nullptr; };
    Node& node = co_await InstantiateWhenLoaded(std::move(query), parent, fits, token);
    co_return *FindPart<T>(node);
}
}

// A copy of a template, below `parent` or as a root of the active scene. T is a component of its outermost node or an
// interface of one. The asset stays loaded as long as the copy lives.
template <class T>
Loading<T&> InstantiateAsync(AssetQuery query, Node* parent = nullptr)
{
    return Loading<T&>{[=, parent = Ref<Node>{parent}](CancellationToken token)
                       { return Detail::InstantiateAs<T>(query, parent, std::move(token)); }};
}

template <class T>
Loading<T&> InstantiateAsync(const AssetKey<T>& key, Node* parent = nullptr)
{
    return InstantiateAsync<T>(AssetQuery{key.Key}, parent);
}

// Assets stay in memory until the engine ends, so this releases nothing. It only takes a frame, as a release would.
inline auto ReleaseUnused()
{
    return NextFrame();
}
}
