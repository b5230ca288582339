#pragma once

#include "Engine/Fields/FieldKinds.h"
#include "Engine/Fields/TypeTable.h"

#include <initializer_list>

// A class lists its fields once, and saving, loading, templates and cloning all follow from that list. Its header
// declares `void Fields(FieldVisitor& visit);` (a component `override`s it); one line in its source lists the members,
// private ones too, under their own names:
//     FIELDS(SlideRecord, Coins, Hats)
//     COMPONENT(PetFood, Component, _secondsToLive)
// The second also names the base whose list it extends, and makes the component known to JSON. A class with marked
// fields writes the function by hand, followed by REGISTER(Type) if JSON names the type:
//     void GrowthRecord::Fields(FieldVisitor& visit)
//     {
//         visit("Coins", Coins, FieldMark::AlwaysWritten);
//         visit("Claimed", As<BoolListText>(Claimed));
//     }
namespace Corvalenta
{
enum class FieldMark : uint8_t
{
    None = 0,
    AlwaysWritten = 1, // also zero, where the default in code is another number
    Required = 2,      // reading fails without it
    CloneOnly = 4,     // current state: copied with a live node, unknown to JSON
    EnumsByName = 8,   // enums in it are written by name
    Optional = 16      // a reference that an asset may leave out, although no node has its name
};

constexpr FieldMark operator|(FieldMark a, FieldMark b)
{
    return static_cast<FieldMark>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool Has(FieldMark marks, FieldMark mark)
{
    return (static_cast<int>(marks) & static_cast<int>(mark)) != 0;
}

// A member of some object and what is known of its type.
class Field
{
public:
    template <class T>
        requires(!std::is_same_v<T, Field>)
    Field(T& member) : _address(std::addressof(member)), _type(&TypeOf<T>())
    {
    }
    Field(void* address, const FieldType& type) : _address(address), _type(&type) {}

    void* Address() const { return _address; }
    const FieldType& Type() const { return *_type; }

private:
    void* _address;
    const FieldType* _type;
};

// Gets the fields of an object one after another, in the order of the list, and does with them what it is for.
class FieldVisitor
{
public:
    void operator()(std::string_view name, Field field, FieldMark marks = FieldMark::None)
    {
        Visit(name, field, marks);
    }

    // `names` is what stands in the macro. Who needs no names saves the time to take them apart.
    virtual void List(std::string_view names, std::initializer_list<Field> fields);

protected:
    ~FieldVisitor() = default;
    virtual void Visit(std::string_view name, Field field, FieldMark marks) = 0;
};
}

#define FIELDS(Type, ...)                                                                                              \
    void Type::Fields(::Corvalenta::FieldVisitor& visit)                                                               \
    {                                                                                                                  \
        visit.List(#__VA_ARGS__, {__VA_ARGS__});                                                                       \
    }

#define COMPONENT(Type, Base, ...)                                                                                     \
    void Type::Fields(::Corvalenta::FieldVisitor& visit)                                                               \
    {                                                                                                                  \
        Base::Fields(visit);                                                                                           \
        visit.List(#__VA_ARGS__, {__VA_ARGS__});                                                                       \
    }                                                                                                                  \
    REGISTER(Type)
