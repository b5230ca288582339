#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"
#include "Engine/Scene/Scene.h"

#include <array>

namespace Corvalenta
{
// The nodes of one engine and the calls that its components get. Used by the frame loop; everybody else works with
// nodes and scenes.
class World
{
public:
    World();
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    static World& Current();

    void RunFixedUpdates() { RunUpdates(ComponentHooks::FixedUpdate, &Component::OnFixedUpdate); }
    void RunStarts();
    void RunUpdates() { RunUpdates(ComponentHooks::Update, &Component::OnUpdate); }
    void RunLateUpdates() { RunUpdates(ComponentHooks::LateUpdate, &Component::OnLateUpdate); }
    // Ends everything that was destroyed in this frame: cancels its tokens, makes its last calls and frees its memory.
    void RunDestruction();

    Event<Scene> SceneLoaded;

    void Destroy(Node& node);
    void Destroy(Component& component);
    void DestroyEverything();

    // For leak tests: the number of living nodes without templates, but with the hidden one that each scene has.
    int NodeCount() const;
    // Changes whenever nodes or components come or go, and when nodes are shown, hidden or reordered. `SetEnabled` of a
    // component does not change it.
    std::uint64_t TreeVersion() const { return _treeVersion; }

private:
    friend class Component;
    friend class Node;
    friend class NodeBuilder;
    friend class Scene;

    struct UpdateList
    {
        std::vector<Component*> Components; // by update order, then creation
        std::vector<Component*> Added;
    };

    void RunUpdates(ComponentHooks which, void (Component::*update)());
    void AddToUpdateLists(Component& component);
    void Enable(Component& component);
    void Disable(Component& component);
    // Brings the subtree's activity up to date and makes the life-cycle calls that follow from it.
    void UpdateActivity(Node& node);
    // Calls `OnCreated` on the components that never had it, then `OnEnabled` on all that are switched on and
    // not enabled yet, as far as their nodes are active.
    void Show(std::vector<Component*> components);
    void End(Node& node, std::vector<Object*>& ended);
    void End(Component& component, std::vector<Object*>& ended);
    Node& AddScene(std::string name);

    std::vector<Node*> _scenes;
    Node* _active = nullptr;
    Node* _persistent = nullptr;
    Node* _templates = nullptr;
    std::array<UpdateList, 3> _updates; // one for each bit of `ComponentHooks`
    std::vector<Component*> _toStart;
    std::vector<Node*> _destroyedNodes;
    std::vector<Component*> _destroyedComponents;
    int _nodeCount = 0;
    std::uint64_t _treeVersion = 0;
};
}
