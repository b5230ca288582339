#pragma once

#include "Engine/Fields/FunctionRef.h"

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

// What visitors know of the C++ type of a field. Every type takes one of the shapes below, so that a new type needs no
// change in any visitor and a new visitor none in any type. There is one constant object per C++ type, and one per
// converter that `As` gives a field.
namespace Corvalenta
{
class AssetHandle;
class FieldVisitor;
class Json;
class Object;
class Polymorphic;

// How values are written.
struct JsonFormat
{
    // Also zeros. Vectors are then written without the "magnitude" that saved vectors have otherwise.
    bool IsEveryMemberWritten = false;
    bool AreEnumsNamed = false;
};

class FieldType
{
public:
    enum class Shape : uint8_t
    {
        Value,
        List,
        Map,
        Record,
        Holder,
        Polymorphic,
        Reference,
        UnknownFields
    };

    Shape GetShape() const { return _shape; }

protected:
    constexpr explicit FieldType(Shape shape) : _shape(shape) {}
    ~FieldType() = default;

private:
    Shape _shape;
};

// Something without fields of its own: a number, a text, a vector, a date, ...
class ValueType : public FieldType
{
public:
    virtual Json Write(const void* value, const JsonFormat& format) const = 0;
    // Throws `JsonError` if the JSON means no such value.
    virtual void Read(void* value, const Json& json) const = 0;
    virtual void Copy(void* to, const void* from) const = 0;
    // Records leave zeros out. Texts are never zero, not even empty ones.
    virtual bool IsZero(const void* value) const = 0;

protected:
    constexpr ValueType() : FieldType(Shape::Value) {}
    ~ValueType() = default;
};

class ListType : public FieldType
{
public:
    virtual const FieldType& Element() const = 0;
    virtual void ForEach(const void* list, FunctionRef<void(const void* element)> visit) const = 0;
    virtual void Clear(void* list) const = 0;
    // Elements are added in order after `Clear`.
    virtual void Add(void* list, size_t index, FunctionRef<void(void* element)> fill) const = 0;
    // Copies the whole list at once if its elements are numbers, texts or the like. Otherwise returns false, and the
    // elements have to be copied one by one.
    virtual bool CopyWhole(void* to, const void* from) const = 0;

protected:
    constexpr ListType() : FieldType(Shape::List) {}
    ~ListType() = default;
};

// The type of a map. Its keys are texts here, whatever they are in C++.
class MapType : public FieldType
{
public:
    virtual const FieldType& Element() const = 0;
    virtual void ForEach(const void* map,
                         FunctionRef<void(const std::string& key, const void* element)> visit) const = 0;
    virtual void Clear(void* map) const = 0;
    virtual void Add(void* map, std::string_view key, FunctionRef<void(void* element)> fill) const = 0;

protected:
    constexpr MapType() : FieldType(Shape::Map) {}
    ~MapType() = default;
};

// A class with a field list of its own.
class RecordType final : public FieldType
{
public:
    using Lister = void (*)(void* record, FieldVisitor& visit);

    constexpr explicit RecordType(Lister list) : FieldType(Shape::Record), _list(list) {}
    void ListFields(void* record, FieldVisitor& visit) const { _list(record, visit); }

private:
    Lister _list;
};

// Something that holds one value, or none: an option, a property.
class HolderType : public FieldType
{
public:
    virtual const FieldType& Element() const = 0;
    // Null if there is none.
    virtual const void* Get(const void* holder) const = 0;
    virtual void Clear(void* holder) const = 0;
    virtual void Set(void* holder, FunctionRef<void(void* element)> fill) const = 0;
    bool CanBeEmpty() const { return _canBeEmpty; }

protected:
    constexpr explicit HolderType(bool canBeEmpty = true) : FieldType(Shape::Holder), _canBeEmpty(canBeEmpty) {}
    ~HolderType() = default;

private:
    bool _canBeEmpty;
};

// An owning pointer to a class that JSON names by "type".
class PolymorphicType : public FieldType
{
public:
    virtual const Polymorphic* Get(const void* pointer) const = 0;
    // Null empties the pointer. Returns false and changes nothing if the object is not of the pointer's class.
    virtual bool Set(void* pointer, std::unique_ptr<Polymorphic> object) const = 0;

protected:
    constexpr PolymorphicType() : FieldType(Shape::Polymorphic) {}
    ~PolymorphicType() = default;
};

// The type of a reference to something that lives elsewhere: a node or component of the same tree, or an asset.
class ReferenceType : public FieldType
{
public:
    enum class Asset : uint8_t
    {
        None,   // takes no asset
        Loaded, // its asset is loaded with the owner
        Named,  // its asset need only exist
    };
    // Whether it can refer to a node or component.
    enum class Objects : uint8_t
    {
        Refused,
        Taken,
    };

    Asset AssetUse() const { return _assetUse; }
    bool TakesObjects() const { return _objects == Objects::Taken; }
    virtual void Copy(void* to, const void* from) const = 0;

    // For references to objects: the object, or null if there is none or it has vanished.
    virtual Object* Target(const void* reference) const { return nullptr; }
    // Null empties every reference, also one to an asset. Returns false and changes nothing if the reference cannot be
    // to this object.
    virtual bool SetTarget(void* reference, Object* target) const = 0;

    // For references to assets. Returns false and changes nothing if the reference cannot be to this asset.
    virtual bool SetAsset(void* reference, const AssetHandle& asset) const { return false; }

    // For messages: the class that the reference is for, as the compiler's text for a template with that class as
    // argument.
    virtual const char* TargetDescription() const = 0;

protected:
    constexpr ReferenceType(Asset assetUse, Objects objects)
        : FieldType(Shape::Reference), _assetUse(assetUse), _objects(objects)
    {
    }
    ~ReferenceType() = default;

private:
    Asset _assetUse;
    Objects _objects;
};
}
