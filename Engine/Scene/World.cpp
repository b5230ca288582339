#include "Engine/Scene/World.h"

#include "Engine/Core/Log.h"

#include <algorithm>
#include <bit>

namespace Corvalenta
{
namespace
{
constexpr int DefaultLayer = 0;

bool IsUpdatedBefore(const Component* a, const Component* b)
{
    const int orderA = a->Type().UpdateOrder;
    const int orderB = b->Type().UpdateOrder;
    return orderA != orderB ? orderA < orderB : a->CreationNumber() < b->CreationNumber();
}

void CallSafely(Component& component, void (Component::*call)(), std::string_view name)
{
    try
    {
        (component.*call)();
    }
    catch (...)
    {
        LogException(std::current_exception(), fmt::format("{} of {}", name, component.Describe()));
    }
}

template <class Visit>
void VisitAll(Node& node, const Visit& visit)
{
    visit(node);
    for (Node* child : node.Children())
    {
        VisitAll(*child, visit);
    }
}
}

World::World() = default;

World::~World()
{
    DestroyEverything();
}

Node& World::AddScene(std::string name)
{
    Node* scene = new Node(std::move(name), DefaultLayer);
    scene->_isScene = true;
    scene->_isActive = true;
    // The persistent scene stays the last one.
    _scenes.insert(_persistent ? _scenes.end() - 1 : _scenes.end(), scene);
    return *scene;
}

int World::NodeCount() const
{
    int templateCount = 0;
    if (_templates)
    {
        VisitAll(*_templates, [&](Node&) { ++templateCount; });
    }
    return _nodeCount - templateCount;
}

// ---- Activity ----

void World::UpdateActivity(Node& root)
{
    ++_treeVersion;
    std::vector<Component*> hidden;
    std::vector<Component*> shown;
    const auto update = [&](const auto& self, Node& node, bool isParentActive) -> void
    {
        const bool isActive = isParentActive && node._isSelfActive && !node._isAsleep;
        const bool wasActive = std::exchange(node._isActive, isActive);
        if (!isActive && !wasActive)
        {
            return;
        }
        if (!wasActive)
        {
            node.ShowAtOnce(); // drawn where it is now, and not on its way from where it was hidden
        }
        auto& changed = isActive ? shown : hidden;
        changed.insert(changed.end(), node._components.begin(), node._components.end());
        for (Node* child : node._children)
        {
            self(self, *child, isActive);
        }
    };
    update(update, root, root._isScene || (root._parent && root._parent->_isActive));

    // Whatever these calls destroy keeps its memory until `RunDestruction`, so the lists stay valid.
    for (Component* component : hidden)
    {
        if (component->_node->_isActive)
        {
            continue; // shown again by one of these calls
        }
        if (component->_activity)
        {
            const auto activity = std::move(component->_activity);
            activity->Cancel();
        }
        Disable(*component);
    }
    Show(std::move(shown));
}

void World::Show(std::vector<Component*> components)
{
    // These calls may activate further nodes and come back here. A component that an outer call has listed is left to
    // that one, so that no component is enabled inside its own `OnCreated`.
    std::erase_if(components, [](Component* component) { return std::exchange(component->_isBeingShown, true); });
    const auto isDue = [](const Component* component)
    { return component->_state == Component::State::New && component->_node->_isActive && !component->IsDestroyed(); };
    // One `OnCreated` may hide a component before its turn, and a later one show it again: then it has another turn.
    while (std::ranges::any_of(components, isDue))
    {
        for (Component* component : components)
        {
            if (isDue(component))
            {
                component->_state = Component::State::Created;
                CallSafely(*component, &Component::OnCreated, "OnCreated");
            }
        }
    }
    // A component that is hidden by now, and has had no `OnCreated`, is left to the call that shows it. That call may
    // come from an `OnEnabled` below.
    for (Component* component : components)
    {
        component->_isBeingShown = component->_state != Component::State::New;
    }
    for (Component* component : components)
    {
        component->_isBeingShown = false;
        if (component->_state == Component::State::Created && component->_isSelfEnabled && component->_node->_isActive)
        {
            Enable(*component);
        }
    }
}

void World::Enable(Component& component)
{
    if (component.IsDestroyed())
    {
        return;
    }
    component._state = Component::State::Enabled;
    if (component._hasStarted)
    {
        AddToUpdateLists(component);
    }
    else
    {
        _toStart.push_back(&component);
    }
    CallSafely(component, &Component::OnEnabled, "OnEnabled");
}

void World::Disable(Component& component)
{
    if (component.IsActive())
    {
        component._state = Component::State::Created;
        CallSafely(component, &Component::OnDisabled, "OnDisabled");
    }
}

// ---- Updates ----

void World::AddToUpdateLists(Component& component)
{
    const std::uint8_t missing = component._type->Hooks & ~component._lists;
    for (std::size_t i = 0; i < _updates.size(); ++i)
    {
        if (missing & (1u << i))
        {
            _updates[i].Added.push_back(&component);
        }
    }
    component._lists |= missing;
}

void World::RunStarts()
{
    std::vector<Component*> starting = std::move(_toStart);
    _toStart.clear();
    std::ranges::stable_sort(starting, IsUpdatedBefore);
    for (Component* component : starting)
    {
        // A component that was hidden again meanwhile is listed anew when it is next shown. A component that is listed
        // twice starts only once.
        if (component->IsActive() && !component->_hasStarted)
        {
            component->_hasStarted = true;
            CallSafely(*component, &Component::OnStart, "OnStart");
            AddToUpdateLists(*component);
        }
    }
}

void World::RunUpdates(ComponentHooks which, void (Component::*update)())
{
    const auto bit = static_cast<std::uint8_t>(which);
    UpdateList& list = _updates[static_cast<std::size_t>(std::countr_zero(bit))];
    if (!list.Added.empty())
    {
        std::ranges::sort(list.Added, IsUpdatedBefore);
        const auto middle = static_cast<std::ptrdiff_t>(list.Components.size());
        list.Components.insert(list.Components.end(), list.Added.begin(), list.Added.end());
        std::ranges::inplace_merge(list.Components, list.Components.begin() + middle, IsUpdatedBefore);
        list.Added.clear();
    }

    // Components that are hidden or gone leave the list; nobody else changes it meanwhile.
    std::size_t kept = 0;
    std::size_t next = 0;
    const std::size_t end = list.Components.size();
    Component** const components = list.Components.data();
    while (next < end)
    {
        try
        {
            while (next < end)
            {
                Component* component = components[next++];
                if (component->IsActive())
                {
                    components[kept++] = component;
                    (component->*update)();
                }
                else
                {
                    component->_lists &= static_cast<std::uint8_t>(~bit);
                }
            }
        }
        catch (...)
        {
            LogException(std::current_exception(), fmt::format("an update of {}", components[next - 1]->Describe()));
        }
    }
    list.Components.resize(kept);
}

// ---- Destruction ----

void World::Destroy(Node& node)
{
    if (node.IsDestroyed())
    {
        return;
    }
    ++_treeVersion;
    const auto markSubtree = [](const auto& self, Node& subtree) -> void
    {
        subtree.MarkDestroyed();
        for (Component* component : subtree._components)
        {
            component->MarkDestroyed();
        }
        for (Node* child : subtree._children)
        {
            self(self, *child);
        }
    };
    markSubtree(markSubtree, node);
    VisitAll(node,
             [](Node& subtree)
             {
                 for (Component* component : subtree._components)
                 {
                     component->OnVanished();
                 }
             });
    node.Unlink();
    _destroyedNodes.push_back(&node);
}

void World::Destroy(Component& component)
{
    if (!component.IsDestroyed())
    {
        ++_treeVersion;
        component.MarkDestroyed();
        component.OnVanished();
        std::erase(component._node->_components, &component);
        _destroyedComponents.push_back(&component);
    }
}

void Destroy(Node& node)
{
    World::Current().Destroy(node);
}

void Destroy(Component& component)
{
    World::Current().Destroy(component);
}

void World::End(Component& component, std::vector<Object*>& ended)
{
    component.CancelLife();
    if (component._activity)
    {
        component._activity->Cancel();
    }
    if (component._state == Component::State::Enabled)
    {
        component._state = Component::State::Created;
        CallSafely(component, &Component::OnDisabled, "OnDisabled");
    }
    if (component._state == Component::State::Created)
    {
        CallSafely(component, &Component::OnDestroyed, "OnDestroyed");
    }
    ended.push_back(&component);
}

void World::End(Node& node, std::vector<Object*>& ended)
{
    for (Node* child : std::vector(node._children))
    {
        End(*child, ended);
    }
    for (Component* component : std::vector(node._components))
    {
        End(*component, ended);
    }
    node.CancelLife();
    ended.push_back(&node);
}

void World::RunDestruction()
{
    std::vector<Object*> ended;
    // What these last calls destroy ends in the same phase.
    while (!_destroyedNodes.empty() || !_destroyedComponents.empty())
    {
        const std::size_t first = ended.size();
        for (Component* component : std::exchange(_destroyedComponents, {}))
        {
            End(*component, ended);
        }
        for (Node* node : std::exchange(_destroyedNodes, {}))
        {
            End(*node, ended);
        }
        // Attachments end after all flows: a tween that ends with its target resumes whoever awaits it, and that must
        // not be a flow of a destroyed object.
        for (std::size_t i = first; i < ended.size(); ++i)
        {
            ended[i]->EndAttachments();
        }
    }
    if (ended.empty())
    {
        return;
    }

    const auto isGone = [](const Component* component) { return component->IsDestroyed(); };
    std::erase_if(_toStart, isGone);
    for (UpdateList& list : _updates)
    {
        std::erase_if(list.Components, isGone);
        std::erase_if(list.Added, isGone);
    }
    // A coroutine that is still ending may keep the memory of a node for longer than that of its relatives, so the
    // links between them are cut.
    for (Object* object : ended)
    {
        if (Node* node = dynamic_cast<Node*>(object))
        {
            node->_parent = nullptr;
            node->_children.clear();
            node->_components.clear();
        }
    }
    for (Object* object : ended)
    {
        object->ReleaseMemory();
    }
}

void World::DestroyEverything()
{
    for (Node* scene : std::exchange(_scenes, {}))
    {
        Destroy(*scene);
    }
    if (Node* templates = std::exchange(_templates, nullptr))
    {
        Destroy(*templates);
    }
    _active = nullptr;
    _persistent = nullptr;
    RunDestruction();
}

// ---- Building ----

Node& NodeBuilder::Templates()
{
    World& world = World::Current();
    if (!world._templates)
    {
        world._templates = new Node("Templates", DefaultLayer);
        world._templates->_isScene = true;
        world._templates->_isAsleep = true;
    }
    return *world._templates;
}

namespace
{
void RequireLife(const Node& node)
{
    if (node.IsDestroyed())
    {
        throw std::logic_error(fmt::format("{} is destroyed: nothing can be added to it.", node.Describe()));
    }
}
}

Node& NodeBuilder::CreateAsleep(std::string name, Node* parent)
{
    if (!parent)
    {
        return CreateAsleepRoot(std::move(name), Scene::Active());
    }
    RequireLife(*parent);
    Node* node = new Node(std::move(name), parent->_layer);
    node->_isAsleep = true;
    node->Link(*parent);
    return *node;
}

Node& NodeBuilder::CreateAsleepRoot(std::string name, const Scene& scene)
{
    return CreateAsleep(std::move(name), &*scene._root);
}

Component& NodeBuilder::AddAsleep(Node& node, const ComponentType& type)
{
    RequireLife(node);
    type.AddCompanions(node);
    Component* component = type.Create();
    component->_type = &type;
    component->_node = &node;
    node.Pin();
    node._components.push_back(component);
    return *component;
}

void NodeBuilder::WakeScene(const Scene& scene)
{
    Wake(*scene._root);
}

void NodeBuilder::Wake(Node& root)
{
    VisitAll(root, [](Node& node) { node._isAsleep = false; });
    World::Current().UpdateActivity(root);
}
}
