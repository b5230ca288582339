#pragma once

#include "Engine/Fields/FieldKinds.h"
#include "Engine/Fields/TypeTable.h"

#include <initializer_list>

// A class lists its fields once, and saving, loading, templates and cloning all follow from that list. Its header
// declares `void Fields(FieldVisitor& visit);` (a component `override`s it); one line in its source lists the members,
// private ones too, under their own names:
//     FIELDS(SlideRecord, Coins, Hats)
//     COMPONENT(PetFood, Component, _secondsToLive)
// `COMPONENT` also names the base class, whose fields come first, and makes the class known to JSON. A class listed by
// `FIELDS` is made known by `REGISTER(Type)`. An entry is named by its last word, so it can be marked (`Marks`), have a
// form of its own (`As`), or be part of a member:
//     FIELDS(GrowthRecord, AlwaysWritten(Coins), As<BoolListText>(Claimed))
//     COMPONENT(Cannon, Component, Optional(_smoke), _settings.Range)
// The function is written by hand only if it does more, or if a field is not called like its member:
//     visit("Key", _member);
namespace Corvalenta
{
enum class FieldMark : uint8_t
{
    None = 0,
    AlwaysWritten = 1, // also if it is zero: needed if the default in code is not
    Required = 2,      // reading fails without it
    CloneOnly = 4,     // current state, which is copied with a live node but unknown to JSON
    Optional = 8       // a reference that an asset may leave out, although no node has its name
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
    FieldMark Marks() const { return _marks; }
    Field With(FieldMark mark) const
    {
        Field marked = *this;
        marked._marks = _marks | mark;
        return marked;
    }

private:
    void* _address;
    const FieldType* _type;
    FieldMark _marks = FieldMark::None;
};

// `FieldMark`s as they are written in a list of fields. They can be nested.
namespace Marks
{
inline Field AlwaysWritten(Field field)
{
    return field.With(FieldMark::AlwaysWritten);
}
inline Field Required(Field field)
{
    return field.With(FieldMark::Required);
}
inline Field CloneOnly(Field field)
{
    return field.With(FieldMark::CloneOnly);
}
inline Field Optional(Field field)
{
    return field.With(FieldMark::Optional);
}
}

enum class KeySpelling : uint8_t
{
    AsMember,
    SmallInitial
};

// All fields of the engine's own types begin with a small letter in JSON, be they public or private members.
template <class T>
consteval KeySpelling KeySpellingOf()
{
    constexpr std::string_view engine = "Corvalenta::";
    const std::string_view name = Detail::TypeName<T>();
    return name.starts_with(engine) && !name.substr(engine.size()).contains(':') ? KeySpelling::SmallInitial
                                                                                 : KeySpelling::AsMember;
}

// Is called with the fields of an object one after another, in the order of the list. Reading, writing and copying are
// done by visitors.
class FieldVisitor
{
public:
    void operator()(std::string_view name, Field field) { Visit(name, field, field.Marks()); }

    // Is called with a whole list. `entries` is the text of the macro's arguments, from which the names are taken. A
    // visitor that needs no names overrides this, to save that time.
    virtual void List(std::string_view entries, std::initializer_list<Field> fields, KeySpelling spelling);

protected:
    ~FieldVisitor() = default;
    // `name` is valid during the call only.
    virtual void Visit(std::string_view name, Field field, FieldMark marks) = 0;
};
}

// Lists fields inside a `Fields` function that is written by hand, because it does more than that.
#define LIST_FIELDS(Type, ...)                                                                                         \
    using namespace ::Corvalenta::Marks;                                                                               \
    visit.List(#__VA_ARGS__, {__VA_ARGS__}, ::Corvalenta::KeySpellingOf<Type>())

#define FIELDS(Type, ...)                                                                                              \
    void Type::Fields(::Corvalenta::FieldVisitor& visit)                                                               \
    {                                                                                                                  \
        LIST_FIELDS(Type, __VA_ARGS__);                                                                                \
    }

// For a class that extends the fields of its base. JSON can name it only if it has a `REGISTER` too.
#define DERIVED_FIELDS(Type, Base, ...)                                                                                \
    void Type::Fields(::Corvalenta::FieldVisitor& visit)                                                               \
    {                                                                                                                  \
        Base::Fields(visit);                                                                                           \
        LIST_FIELDS(Type, __VA_ARGS__);                                                                                \
    }

#define COMPONENT(Type, Base, ...)                                                                                     \
    DERIVED_FIELDS(Type, Base, __VA_ARGS__)                                                                            \
    REGISTER(Type)
