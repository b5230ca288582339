/*
 * Turns `Scene` handles into changes of the current `World`, where a scene is one root node listed
 * in `_scenes`. The active and persistent scenes are made when first asked for. `Unload` announces
 * the end, takes the root off the list and destroys it, then waits a frame for the world's
 * destruction phase.
 */
#include "Engine/Scene/Scene.h"

#include "Engine/Engine.h"
#include "Engine/Scene/SceneEnding.h"
#include "Engine/Scene/World.h"
#include "Engine/Tasks/Waits.h"

#include <algorithm>

namespace Corvalenta
{
namespace
{
struct SceneEnds final : EngineSystem
{
    Event<Scene> Ending;
};
}

const Event<Scene>& SceneEnding()
{
    return Engine::Current().Get<SceneEnds>().Ending;
}

Scene Scene::Create(std::string name)
{
    return Scene(&World::Current().AddScene(std::move(name)));
}

Scene Scene::Active()
{
    World& world = World::Current();
    if (!world._active)
    {
        world._active = &world.AddScene("Scene");
    }
    return Scene(world._active);
}

Scene Scene::Persistent()
{
    World& world = World::Current();
    if (!world._persistent)
    {
        Node& scene = world.AddScene("Persistent");
        // Set only after `AddScene`, which inserts before the last scene once `_persistent` is
        // set. Here it is still null, so the scene goes to the end.
        world._persistent = &scene;
    }
    return Scene(world._persistent);
}

std::vector<Scene> Scene::All()
{
    std::vector<Scene> scenes;
    for (Node* root : World::Current()._scenes)
    {
        scenes.push_back(Scene(root));
    }
    return scenes;
}

const Event<Scene>& Scene::Loaded()
{
    return World::Current().SceneLoaded;
}

void Scene::MakeActive() const
{
    World::Current()._active = &*_root;
}

Task<> Scene::Unload() const
{
    World& world = World::Current();
    Node* root = _root.Get();
    if (root && root != world._persistent)
    {
        SceneEnding().Raise(*this);
        std::erase(world._scenes, root);
        if (world._active == root)
        {
            const auto other =
                std::ranges::find_if(world._scenes, [&](Node* scene) { return scene != world._persistent; });
            // With only the persistent scene left this is null, and the next `Active` makes a new
            // scene.
            world._active = other != world._scenes.end() ? *other : nullptr;
        }
        Destroy(*root);
    }
    return WaitForDestruction(CancellationToken::ForCleanup());
}

Task<> Scene::WaitForDestruction(CancellationToken token)
{
    co_await NextFrame();
}
}
