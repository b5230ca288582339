#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
// Handle of a loaded scene, which is a list of root nodes. Copies refer to the same scene.
class Scene
{
public:
    Scene() = default;

    // Adds an empty scene after the others. Only the persistent scene comes later in searches.
    static Scene Create(std::string name);
    // The scene that new root nodes are added to. If there is none, an empty one is made.
    static Scene Active();
    // A scene that stays when the others are replaced. Searches visit it last.
    static Scene Persistent();
    // All loaded scenes, in the order in which searches visit them.
    static std::vector<Scene> All();
    // Raised for each scene that was loaded from an asset, once its nodes are awake.
    static const Event<Scene>& Loaded();

    bool IsLoaded() const { return static_cast<bool>(_root); }
    const std::string& Name() const { return _root->Name(); }
    std::span<Node* const> Roots() const { return _root->Children(); }
    void MakeActive() const;
    // Makes the node a root of this scene.
    void Adopt(Node& node) const { node.SetParent(_root.Get()); }

    // Destroys all nodes of the scene. The task ends in the next frame, when they are gone, and cannot be cancelled.
    // The persistent scene stays.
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

// Components of all loaded scenes, in document order.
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

// The first component of that class on a root node of any scene. Nodes below the roots are not searched.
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
