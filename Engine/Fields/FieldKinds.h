/*
 * Describes C++ types to code that handles values through untyped pointers. `TypeOf` picks an
 * overload of `FieldTypeOf`, which returns one constant object per type; the general template
 * decides between enum, record, map and list by what the type offers. The kinds cast the `void*`
 * back to their own type and name the type of their elements through `Element`, so nested types
 * are resolved step by step. The casts are unchecked: a kind may only be given addresses of the
 * type it was made for.
 */
#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Fields/EnumType.h"
#include "Engine/Fields/FieldType.h"
#include "Engine/Fields/Polymorphic.h"
#include "Engine/Fields/TypeName.h"

#include <glm/fwd.hpp>
#include <optional>
#include <type_traits>

// Finds the `FieldType` of a C++ type, by overloads of `FieldTypeOf`. A module makes a type of its own known by
// declaring
//     const FieldType& FieldTypeOf(const GameId*);
// beside the type and in its namespace. Only the source that defines the function needs the headers of this folder.
namespace Corvalenta
{
// Declarations are enough here, since the overloads only take pointers to these types.
class Curve;
class DateTime;
class TimeSpan;
struct Bounds;
struct Color;
struct Grid;
struct Pose;
struct Rect;
template <class T>
class Lazy;
template <class T>
class Property;

// Plain functions win over templates when both match equally well. Without its overload,
// `std::string` would reach the general template and be taken for a list of characters, because it
// has a `value_type`.
const FieldType& FieldTypeOf(const bool*);
const FieldType& FieldTypeOf(const int8_t*);
const FieldType& FieldTypeOf(const uint8_t*);
const FieldType& FieldTypeOf(const int16_t*);
const FieldType& FieldTypeOf(const uint16_t*);
const FieldType& FieldTypeOf(const int32_t*);
const FieldType& FieldTypeOf(const uint32_t*);
const FieldType& FieldTypeOf(const int64_t*);
const FieldType& FieldTypeOf(const uint64_t*);
const FieldType& FieldTypeOf(const float*);
const FieldType& FieldTypeOf(const double*);
const FieldType& FieldTypeOf(const std::string*);
const FieldType& FieldTypeOf(const Json*);
const FieldType& FieldTypeOf(const DateTime*);
const FieldType& FieldTypeOf(const TimeSpan*);
const FieldType& FieldTypeOf(const Color*);
const FieldType& FieldTypeOf(const Curve*);
const FieldType& FieldTypeOf(const Rect*);
const FieldType& FieldTypeOf(const Bounds*);
const FieldType& FieldTypeOf(const Pose*);
const FieldType& FieldTypeOf(const Grid*);
const FieldType& FieldTypeOf(const glm::vec2*);
const FieldType& FieldTypeOf(const glm::vec3*);
const FieldType& FieldTypeOf(const glm::vec4*);
const FieldType& FieldTypeOf(const glm::ivec2*);
const FieldType& FieldTypeOf(const glm::ivec3*);
const FieldType& FieldTypeOf(const glm::quat*);

// Enums, classes with `Fields`, and every standard container.
template <class T>
const FieldType& FieldTypeOf(const T*);
// These win over the general template because they are more specialised. They must be declared
// before `TypeOf`: for a type such as `std::optional<int>`, argument-dependent lookup searches
// only `std`, so the call finds just what was declared above it.
template <class T>
const FieldType& FieldTypeOf(const Ref<T>*);
template <class T>
const FieldType& FieldTypeOf(const Property<T>*);
template <class T>
const FieldType& FieldTypeOf(const Lazy<T>*);
template <class T>
const FieldType& FieldTypeOf(const std::optional<T>*);
template <class T>
const FieldType& FieldTypeOf(const std::unique_ptr<T>*);
template <class T>
const FieldType& FieldTypeOf(const std::shared_ptr<T>*);

// Throws `JsonError` if `index` lies beyond the end of a list of fixed length.
void CheckIndex(size_t index, size_t length);

// The null pointer is never read; its type alone selects the overload. One declared beside a
// module's own type is found through that type's namespace, even if it is declared after this
// template.
template <class T>
const FieldType& TypeOf()
{
    return FieldTypeOf(static_cast<const T*>(nullptr));
}

// Keys of maps are texts in JSON; numbers and enums are written out.
std::string WriteKey(const FieldType& type, const void* key);
void ReadKey(const FieldType& type, void* key, std::string_view text);

// Serves containers that grow, such as vectors and sets, as well as arrays of fixed length. The
// presence of `clear()` tells them apart.
template <class List>
class ListKind final : public ListType
{
    using T = typename List::value_type;

public:
    const FieldType& Element() const override { return TypeOf<T>(); }

    void ForEach(const void* list, FunctionRef<void(const void*)> visit) const override
    {
        // For `std::vector<bool>`, which has no real `bool` elements, the reference binds to a
        // temporary one, so its address is valid only during the visit.
        for (const T& element : *static_cast<const List*>(list))
        {
            visit(&element);
        }
    }

    void Clear(void* list) const override
    {
        // An array keeps its length; its elements are set to their default value instead.
        if constexpr (requires(List& target) { target.clear(); })
        {
            static_cast<List*>(list)->clear();
        }
        else
        {
            *static_cast<List*>(list) = {};
        }
    }

    void Add(void* list, size_t index, FunctionRef<void(void*)> fill) const override
    {
        List& target = *static_cast<List*>(list);
        if constexpr (requires { target.clear(); })
        {
            // The element is filled before it goes in, because a set orders its elements by value
            // and does not let them change afterwards. If `fill` throws, the list is as it was. A
            // set drops a value that it already holds.
            T element{};
            fill(&element);
            target.insert(target.end(), std::move(element));
        }
        else
        {
            // Only here does `index` matter: an array of three takes the indices 0 to 2, and
            // `CheckIndex` throws for 3.
            CheckIndex(index, target.size());
            fill(&target[index]);
        }
    }

    bool CopyWhole(void* to, const void* from) const override
    {
        // Asks about the element, not the list, since a vector is not trivially copyable itself.
        // On false, `to` is untouched and the caller has to copy each element.
        if constexpr (std::is_trivially_copyable_v<T> || std::is_same_v<T, std::string>)
        {
            *static_cast<List*>(to) = *static_cast<const List*>(from);
            return true;
        }
        return false;
    }
};

template <class Map>
class MapKind final : public MapType
{
    using Key = typename Map::key_type;
    using T = typename Map::mapped_type;

public:
    const FieldType& Element() const override { return TypeOf<T>(); }

    void ForEach(const void* map, FunctionRef<void(const std::string&, const void*)> visit) const override
    {
        for (const auto& [key, element] : *static_cast<const Map*>(map))
        {
            // The key's text is a temporary, so a visitor that wants to keep it has to copy it.
            visit(WriteKey(TypeOf<Key>(), &key), &element);
        }
    }

    void Clear(void* map) const override { static_cast<Map*>(map)->clear(); }

    void Add(void* map, std::string_view text, FunctionRef<void(void*)> fill) const override
    {
        // The key starts with a default value because `ReadKey` writes it once before reading. A
        // text that cannot be read throws before the map is touched.
        Key key{};
        ReadKey(TypeOf<Key>(), &key, text);
        // `operator[]` creates a missing element and returns an existing one, so a repeated key
        // fills the same element again.
        fill(&(*static_cast<Map*>(map))[std::move(key)]);
    }
};

// `std::optional` and owning pointers.
template <class Holder, class T>
class HolderKind final : public HolderType
{
public:
    const FieldType& Element() const override { return TypeOf<T>(); }

    const void* Get(const void* holder) const override
    {
        const Holder& source = *static_cast<const Holder*>(holder);
        return source ? &*source : nullptr;
    }

    void Clear(void* holder) const override { static_cast<Holder*>(holder)->reset(); }

    void Set(void* holder, FunctionRef<void(void*)> fill) const override
    {
        Holder& target = *static_cast<Holder*>(holder);
        // Of the holders used here, only `std::optional` has `emplace()` without a key or a place;
        // it replaces the old value by a new one.
        if constexpr (requires { target.emplace(); })
        {
            fill(&target.emplace());
        }
        else
        {
            // Creates a new object instead of filling the old one, so other owners of a shared
            // object do not see it change.
            target = Holder{new T{}};
            fill(&*target);
        }
    }
};

template <class T>
class LazyKind final : public HolderType
{
public:
    const FieldType& Element() const override { return TypeOf<T>(); }

    const void* Get(const void* holder) const override
    {
        const auto& source = *static_cast<const Lazy<T>*>(holder);
        return source.Exists() ? &*source : nullptr;
    }

    void Clear(void* holder) const override { static_cast<Lazy<T>*>(holder)->Reset(); }

    void Set(void* holder, FunctionRef<void(void*)> fill) const override
    {
        // Resets first, so that `fill` does not start from what the holder contained before.
        Clear(holder);
        fill(&static_cast<Lazy<T>*>(holder)->Edit());
    }
};

// The field type of every `Property`. A property is never empty, and in JSON it looks like its value.
template <class T>
class PropertyKind final : public HolderType
{
public:
    constexpr PropertyKind() : HolderType(false) {}

    const FieldType& Element() const override { return TypeOf<T>(); }
    const void* Get(const void* holder) const override { return &static_cast<const Property<T>*>(holder)->Get(); }
    // With no empty state to return to, the property gets the default value of its type.
    void Clear(void* holder) const override { static_cast<Property<T>*>(holder)->Set(T{}); }

    void Set(void* holder, FunctionRef<void(void*)> fill) const override
    {
        auto& property = *static_cast<Property<T>*>(holder);
        // Works on a copy and hands it over in one step, so the property keeps its old value if
        // `fill` throws. Unlike in the other holders, `fill` starts from the present value, and
        // what it leaves alone is kept.
        T value = property.Get();
        fill(&value);
        property.Set(std::move(value));
    }
};

// The field type of every `Ref`. `Cast` gives the address of the base that the reference is for, or null if the object
// has no such base.
class RefType final : public ReferenceType
{
public:
    using Cast = void* (*)(Object* target);

    constexpr RefType(Cast cast, const char* description)
        : ReferenceType(Asset::None, Objects::Taken), _cast(cast), _description(description)
    {
    }

    Object* Target(const void* reference) const override;
    bool SetTarget(void* reference, Object* target) const override;
    void Copy(void* to, const void* from) const override;
    const char* TargetDescription() const override { return _description; }

private:
    Cast _cast;
    // Only the pointer is kept, so the text must live as long as this object.
    const char* _description;
};

// For a `Pointer` that owns a `T` derived from `Polymorphic`. The object's class may be any class
// derived from `T`, so the caller creates it and passes it in, instead of having a `T` made here.
template <class Pointer, class T>
class PolymorphicKind final : public PolymorphicType
{
public:
    const Polymorphic* Get(const void* pointer) const override { return static_cast<const Pointer*>(pointer)->get(); }

    bool Set(void* pointer, std::unique_ptr<Polymorphic> object) const override
    {
        // An object of another class gives null: the result is false, the pointer keeps what it
        // had, and the rejected object is destroyed with the parameter. A null `object` is
        // accepted and empties the pointer.
        T* const value = dynamic_cast<T*>(object.get());
        if (object && !value)
        {
            return false;
        }
        // Gives up ownership just before the pointer takes it over, so that the object has one
        // owner and is not deleted twice.
        object.release();
        static_cast<Pointer*>(pointer)->reset(value);
        return true;
    }
};

template <class T>
const FieldType& FieldTypeOf(const T*)
{
    // The order of the tests matters. A class with `Fields` is a record even if it also looks like
    // a container, and maps come before lists because they have a `value_type` too. A set has no
    // `mapped_type` and is treated as a list.
    if constexpr (std::is_enum_v<T>)
    {
        // `constinit` has the object built at compile time, so it is ready even while other static
        // objects are being initialised.
        static constinit const EnumType type{sizeof(T), std::is_signed_v<std::underlying_type_t<T>>, &EnumeratorsOf<T>};
        return type;
    }
    else if constexpr (requires(T& record, FieldVisitor& visit) { record.Fields(visit); })
    {
        static constinit const RecordType type{[](void* record, FieldVisitor& visit)
                                               { static_cast<T*>(record)->Fields(visit); }};
        return type;
    }
    else if constexpr (requires { typename T::mapped_type; })
    {
        static constinit const MapKind<T> type;
        return type;
    }
    else
    {
        static_assert(
            requires { typename T::value_type; },
            "A field's type needs `void Fields(FieldVisitor&)` or its own `FieldTypeOf`");
        static constinit const ListKind<T> type;
        return type;
    }
}

template <class T>
const FieldType& FieldTypeOf(const Ref<T>*)
{
    // `dynamic_cast` needs the complete class; this check turns a missing include into a readable
    // message.
    static_assert(sizeof(T) > 0, "Include the header of what a `Ref` field refers to");
    // The address of the `T` part may differ from that of the `Object`, so the cast's result has
    // to be used, not the original pointer.
    static constinit const RefType type{[](Object* target) -> void* { return dynamic_cast<T*>(target); },
                                        DescribeType<T>()};
    return type;
}

template <class T>
const FieldType& FieldTypeOf(const Property<T>*)
{
    static constinit const PropertyKind<T> type;
    return type;
}

template <class T>
const FieldType& FieldTypeOf(const Lazy<T>*)
{
    static constinit const LazyKind<T> type;
    return type;
}

template <class T>
const FieldType& FieldTypeOf(const std::optional<T>*)
{
    static constinit const HolderKind<std::optional<T>, T> type;
    return type;
}

template <class Pointer, class T>
const FieldType& FieldTypeOfPointer()
{
    // A plain `T` can be created on the spot, whereas a `Polymorphic` one must keep its actual
    // class. The test needs the complete `T` and also holds for `Polymorphic` itself.
    if constexpr (std::is_base_of_v<Polymorphic, T>)
    {
        static constinit const PolymorphicKind<Pointer, T> type;
        return type;
    }
    else
    {
        static constinit const HolderKind<Pointer, T> type;
        return type;
    }
}

template <class T>
const FieldType& FieldTypeOf(const std::unique_ptr<T>*)
{
    return FieldTypeOfPointer<std::unique_ptr<T>, T>();
}

// Each shared pointer is described on its own, so `FieldCopier` turns two pointers to one object
// into two separate objects.
template <class T>
const FieldType& FieldTypeOf(const std::shared_ptr<T>*)
{
    return FieldTypeOfPointer<std::shared_ptr<T>, T>();
}
}
