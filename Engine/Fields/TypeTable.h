#pragma once

#include "Engine/Fields/Polymorphic.h"
#include "Engine/Fields/TypeName.h"
#include "Engine/Scene/ComponentType.h"

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>

namespace Corvalenta
{
// Makes a `Polymorphic` of a class that does not derive from it, since values from JSON are held as such. A plain class
// becomes a member of the box. One with virtual functions becomes a base, so that `dynamic_cast` finds its interfaces.
template <class T>
class Boxed final : public Polymorphic
{
public:
    void Fields(FieldVisitor& visit) override { Value.Fields(visit); }

    T Value{};
};

template <class T>
    requires std::is_polymorphic_v<T>
class Boxed<T> final : public Polymorphic, public T
{
    static_assert(!std::is_final_v<T>, "A final class that JSON names must derive from Polymorphic");

public:
    void Fields(FieldVisitor& visit) override { T::Fields(visit); }
};

// The `T` in a value that was made from JSON, or null if the value is of another class.
template <class T>
T* Unbox(Polymorphic* value)
{
    if constexpr (std::is_polymorphic_v<T>)
    {
        return dynamic_cast<T*>(value);
    }
    else
    {
        auto* const box = dynamic_cast<Boxed<T>*>(value);
        return box ? &box->Value : nullptr;
    }
}

// A class that JSON may name. `REGISTER` makes a static object of this for each class; together these form the table
// that `Find` searches.
class RegisteredType
{
public:
    using ValueFactory = std::unique_ptr<Polymorphic> (*)();

    // `description` is the compiler's text for a template with the class as argument.
    RegisteredType(const std::type_info& info, const char* description, const ComponentType* component,
                   ValueFactory value);
    RegisteredType(const RegisteredType&) = delete;

    // Finds a class by its name, which may be qualified as far as needed: "Block", "SandBox::Block". If several classes
    // share the name, the one in the first of the `floors` counts. Classes outside of the `floors` are not found;
    // without `floors` all are. Throws `JsonError` if there is no such class, or still more than one.
    static const RegisteredType& Find(std::string_view name, std::span<const std::string> floors = {});
    // Null if the class is not registered.
    static const RegisteredType* Find(const std::type_info& info);

    std::string_view Name() const { return ShortName(_description); }
    std::string_view QualifiedName() const { return Corvalenta::QualifiedName(_description); }
    // Null if the class is no component, or abstract.
    const ComponentType* AsComponent() const { return _component; }
    // Null if the class is a component, or abstract.
    std::unique_ptr<Polymorphic> NewValue() const { return _value ? _value() : nullptr; }

private:
    bool IsNamed(std::string_view name) const;
    bool IsIn(std::string_view floor) const;

    const std::type_info& _info;
    const char* _description;
    const ComponentType* _component;
    ValueFactory _value;
    const RegisteredType* _previous; // the one that was constructed before, or null
};

template <class T>
const ComponentType* RegisteredComponent()
{
    if constexpr (std::is_base_of_v<Component, T> && !std::is_abstract_v<T>)
    {
        return &ComponentTypeOf<T>();
    }
    return nullptr;
}

template <class T>
constexpr RegisteredType::ValueFactory ValueFactoryOf()
{
    if constexpr (std::is_base_of_v<Component, T> || std::is_abstract_v<T>)
    {
        return nullptr;
    }
    else if constexpr (std::is_base_of_v<Polymorphic, T>)
    {
        return []() -> std::unique_ptr<Polymorphic> { return std::make_unique<T>(); };
    }
    else
    {
        return []() -> std::unique_ptr<Polymorphic> { return std::make_unique<Boxed<T>>(); };
    }
}
}

#define REGISTER(Type) REGISTER_AS(Type, __LINE__)
#define REGISTER_AS(Type, line) REGISTER_NAMED(Type, line)
#define REGISTER_NAMED(Type, line)                                                                                     \
    static const ::Corvalenta::RegisteredType registeredType##line{typeid(Type), ::Corvalenta::DescribeType<Type>(),   \
                                                                   ::Corvalenta::RegisteredComponent<Type>(),          \
                                                                   ::Corvalenta::ValueFactoryOf<Type>()};
