#pragma once

#include "Engine/Core/Ref.h"

#include <cstdint>
#include <string_view>
#include <type_traits>

namespace Corvalenta
{
class Component;
class Node;

// The updates that a component class overrides. The engine never calls those that it does not, so that they cost
// nothing.
enum class ComponentHooks : std::uint8_t
{
    None = 0,
    FixedUpdate = 1,
    Update = 2,
    LateUpdate = 4,
};

// What the engine knows of a component class.
struct ComponentType
{
    std::string_view Name; // with its namespaces
    Component* (*Create)();
    std::uint8_t Hooks; // bits of `ComponentHooks`
    // Lower numbers are updated first, and equal ones in the order of creation. A class sets its number with `static
    // constexpr int UpdateOrder`; otherwise it is 0.
    int UpdateOrder;
    // Adds the components that this one needs beside it, unless the node has them. A class names them with `using
    // Companions = WithCompanions<A, B>`.
    void (*AddCompanions)(Node&);
};

template <class... T>
struct WithCompanions
{
};

namespace Detail
{
// `&T::OnUpdate` is a member of `Component`, unless `T` or one of its bases overrides the function.
template <class T>
constexpr std::uint8_t FindHooks()
{
    std::uint8_t hooks = 0;
    if constexpr (!requires { requires std::is_same_v<decltype(&T::OnFixedUpdate), void (Component::*)()>; })
    {
        hooks |= static_cast<std::uint8_t>(ComponentHooks::FixedUpdate);
    }
    if constexpr (!requires { requires std::is_same_v<decltype(&T::OnUpdate), void (Component::*)()>; })
    {
        hooks |= static_cast<std::uint8_t>(ComponentHooks::Update);
    }
    if constexpr (!requires { requires std::is_same_v<decltype(&T::OnLateUpdate), void (Component::*)()>; })
    {
        hooks |= static_cast<std::uint8_t>(ComponentHooks::LateUpdate);
    }
    return hooks;
}

template <class T>
constexpr int FindUpdateOrder()
{
    if constexpr (requires { T::UpdateOrder; })
    {
        return T::UpdateOrder;
    }
    else
    {
        return 0;
    }
}

template <class T>
void AddCompanions(Node& node);

template <class T>
Component* CreateComponent()
{
    return new T();
}
}

// The one description of a component class.
template <class T>
const ComponentType& ComponentTypeOf()
{
    static constexpr ComponentType type{
        .Name = Detail::TypeName<T>(),
        .Create = &Detail::CreateComponent<T>,
        .Hooks = Detail::FindHooks<T>(),
        .UpdateOrder = Detail::FindUpdateOrder<T>(),
        .AddCompanions = &Detail::AddCompanions<T>,
    };
    return type;
}
}
