// Searches for components by class or interface. Included by Node.h; needs the component's definition where it is used.
#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
namespace Detail
{
template <class T>
T* CastComponent(Component* component)
{
    if constexpr (std::is_same_v<T, Component>)
    {
        return component;
    }
    else
    {
        return dynamic_cast<T*>(component);
    }
}

// Calls `visit` for the node and its descendants in document order until it returns false.
template <class Visit>
bool VisitSubtree(const Node& node, Search search, Visit&& visit)
{
    if (search == Search::Active && !node.IsActive())
    {
        return true;
    }
    if (!visit(node))
    {
        return false;
    }
    for (const Node* child : node.Children())
    {
        if (!VisitSubtree(*child, search, visit))
        {
            return false;
        }
    }
    return true;
}

template <class T>
void AddCompanions(Node& node)
{
    if constexpr (requires { typename T::Companions; })
    {
        [&]<class... Companion>(WithCompanions<Companion...>)
        { (node.GetOrAdd<Companion>(), ...); }(typename T::Companions{});
    }
}
}

template <class T>
T& Node::Add()
{
    return static_cast<T&>(Add(ComponentTypeOf<T>()));
}

template <class T>
T& Node::GetOrAdd()
{
    T* component = Get<T>();
    return component ? *component : Add<T>();
}

template <class T>
T* Node::Get() const
{
    for (Component* component : _components)
    {
        if (T* found = Detail::CastComponent<T>(component))
        {
            return found;
        }
    }
    return nullptr;
}

template <class T>
std::vector<T*> Node::GetAll() const
{
    std::vector<T*> found;
    for (Component* component : _components)
    {
        if (T* match = Detail::CastComponent<T>(component))
        {
            found.push_back(match);
        }
    }
    return found;
}

template <class T>
T* Node::GetBelow(Search search) const
{
    T* found = nullptr;
    Detail::VisitSubtree(*this, search,
                         [&found](const Node& node)
                         {
                             found = node.Get<T>();
                             return found == nullptr;
                         });
    return found;
}

template <class T>
std::vector<T*> Node::GetAllBelow(Search search) const
{
    std::vector<T*> found;
    Detail::VisitSubtree(*this, search,
                         [&found](const Node& node)
                         {
                             const auto here = node.GetAll<T>();
                             found.insert(found.end(), here.begin(), here.end());
                             return true;
                         });
    return found;
}

template <class T>
T* Node::GetAbove(Search search) const
{
    for (const Node* node = this; node; node = node->Parent())
    {
        if (search == Search::All || node->IsActive())
        {
            if (T* found = node->Get<T>())
            {
                return found;
            }
        }
    }
    return nullptr;
}
}
