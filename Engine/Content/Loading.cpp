/*
 * Loads templates and scenes and puts copies of them into the world. Each path first awaits
 * `LoadTree`, so a failed load throws before the world has changed. Scenes are then built by
 * `AddScene`, templates by `Clone`. Waking a copy can cancel the caller, so `AddWhenLoaded` and
 * `InstantiateWhenLoaded` test the token once more afterwards and take the copy away again.
 */
#include "Engine/Content/Loading.h"

#include "Engine/Content/Clone.h"
#include "Engine/Content/TreeCopier.h"
#include "Engine/Scene/World.h"
#include "Engine/Tasks/Completion.h"

namespace Corvalenta
{
namespace
{
Task<AssetHandle> LoadTree(AssetQuery query, CancellationToken token)
{
    const auto asset = co_await Assets::Current().Load<Node>(query);
    if (asset.HasFailed())
    {
        throw AssetError{asset};
    }
    // An asset can load without errors and still have no tree of nodes to copy.
    if (!asset.Root())
    {
        throw AssetError{"The asset '" + asset.Key() + "' is neither a template nor a scene."};
    }
    co_return asset;
}

// All roots are copied before any wakes: they may refer to each other.
Scene AddScene(const Node& roots, SceneRole role)
{
    std::string name = roots.Name();
    // "Town.scene" has 10 characters, loses the 6 of the ending and becomes "Town".
    if (name.ends_with(SceneKeyEnding))
    {
        name.resize(name.size() - SceneKeyEnding.size());
    }
    const Scene scene = Scene::Create(std::move(name));
    if (role == SceneRole::Active)
    {
        // This comes before the roots wake, so that new root nodes they create go into this scene.
        scene.MakeActive();
    }
    TreeCopier copier;
    for (const Node* root : roots.Children())
    {
        copier.CopyNode(*root, NodeBuilder::CreateAsleepRoot(root->Name(), scene));
    }
    // By now the copier knows the copies of all roots, so a reference from one root to another can
    // be led to the copy.
    copier.CopyFields();
    NodeBuilder::WakeScene(scene);
    World::Current().SceneLoaded.Raise(scene);
    return scene;
}

Task<Scene> AddWhenLoaded(std::string key, SceneRole role, CancellationToken token)
{
    const AssetHandle asset = co_await LoadTree(std::move(key), token);
    const Scene scene = AddScene(*asset.Root(), role);
    // While the scene woke, something in it may have ended the caller.
    if (token.IsCancelled())
    {
        // The throw ends this coroutine, so the unload goes on without anyone awaiting it.
        scene.Unload().Forget();
        throw Cancelled{};
    }
    co_return scene;
}

struct Replacements final : EngineSystem
{
    // The number of changes begun so far. It never goes down.
    int Count = 0;
};

Task<Scene> Replace(AssetHandle asset, CancellationToken token)
{
    int& count = Engine::Current().Get<Replacements>().Count;
    // If a second change begins while the first waits, `count` becomes 2. The first has 1 as its
    // `own`, gives up after its waits, and leaves it to the second to add a scene.
    const int own = ++count;
    // The tasks are collected first, so that the loop over the scenes is finished before the first
    // wait.
    std::vector<Task<>> ends;
    for (const Scene& scene : Scene::All())
    {
        if (scene != Scene::Persistent())
        {
            ends.push_back(scene.Unload());
        }
    }
    for (Task<>& end : ends)
    {
        co_await end;
    }
    if (own != count)
    {
        // Another change has begun meanwhile, and takes the place of this one.
        throw Cancelled{};
    }
    co_return AddScene(*asset.Root(), SceneRole::Active);
}

Task<Scene> ReplaceWhenLoaded(std::string key, CancellationToken token)
{
    const AssetHandle asset = co_await LoadTree(std::move(key), token);
    // The lambda has its own handle, so the change does not depend on the one in this coroutine.
    const SharedTask<Scene> change{[asset] { return Replace(asset, CancellationToken::ForCleanup()); }};
    co_return co_await change.Wait();
}
}

Loading<Scene> LoadScene(std::string key, SceneRole role)
{
    return Loading<Scene>{[key = std::move(key), role](CancellationToken token)
                          { return AddWhenLoaded(key, role, std::move(token)); }};
}

Loading<Scene> LoadSingle(std::string key)
{
    return Loading<Scene>{[key = std::move(key)](CancellationToken token)
                          { return ReplaceWhenLoaded(key, std::move(token)); }};
}

Task<Node&> Detail::InstantiateWhenLoaded(AssetQuery query, Ref<Node> parent, NodeTest fits, CancellationToken token)
{
    const AssetHandle asset = co_await LoadTree(std::move(query), token);
    // Tested before anything is copied. `InstantiateAs` relies on it when it dereferences the part
    // that it finds.
    if (!fits(*asset.Root()))
    {
        throw AssetError{"The template '" + asset.Key() + "' has another component than the one that was asked for."};
    }
    // The parent has been destroyed meanwhile.
    if (!parent && parent.State() != RefState::NeverSet)
    {
        // `NeverSet` is excluded above because it means that no parent was asked for.
        throw Cancelled{};
    }
    Node& node = Clone(*asset.Root(), parent.Get());
    asset.KeepFor(node);
    if (token.IsCancelled())
    {
        Destroy(node);
        throw Cancelled{};
    }
    co_return node;
}
}
