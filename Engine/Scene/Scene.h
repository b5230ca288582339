#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
// A loaded list of root nodes. A handle: copies mean the same scene.
class Scene
{
public:
    Scene() = default;

    // An empty scene, added behind the others.
    static Scene Create(std::string name);
    // Where new root nodes go.
    static Scene Active();
    // Survives scene changes; always the last one in searches.
    static Scene Persistent();
    // In load order.
    static std::vector<Scene> All();
    // Raised for each scene that was loaded from an asset, once its nodes are awake.
    static const Event<Scene>& Loaded();

    bool IsLoaded() const { return static_cast<bool>(_root); }
    const std::string& Name() const { return _root->Name(); }
    std::span<Node* const> Roots() const { return _root->Children(); }
    void MakeActive() const;
    // Makes the node a root of this scene.
    void Adopt(Node& node) const { node.SetParent(_root.Get()); }

    // Destroys all nodes; goes on after the frame's last phase. Cannot be cancelled.
    Task<> Unload() const;

    bool operator==(const Scene&) const = default;

private:
    friend class Node;
    friend class NodeBuilder;
    friend class World;

    explicit Scene(Node* root) : _root(root) {}

    static Task<> WaitForDestruction(CancellationToken token);

    Ref<Node> _root;
};

// In all loaded scenes, in document order.
template <class T>
std::vector<T*> FindAllInScenes(Search search)
{
    std::vector<T*> found;
    for (const Scene& scene : Scene::All())
    {
        for (const Node* root : scene.Roots())
        {
            const auto here = root->GetAllBelow<T>(search);
            found.insert(found.end(), here.begin(), here.end());
        }
    }
    return found;
}

template <class T>
T* FindInScenes(Search search)
{
    for (const Scene& scene : Scene::All())
    {
        for (const Node* root : scene.Roots())
        {
            if (T* found = root->GetBelow<T>(search))
            {
                return found;
            }
        }
    }
    return nullptr;
}

// On root nodes only; the first one wins.
template <class T>
T* FindInSceneRoots(Search search)
{
    for (const Scene& scene : Scene::All())
    {
        for (const Node* root : scene.Roots())
        {
            if (search == Search::All || root->IsActive())
            {
                if (T* found = root->Get<T>())
                {
                    return found;
                }
            }
        }
    }
    return nullptr;
}
}
