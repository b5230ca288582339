/*
 * Copies an object by listing its fields twice. `Collector` appends the original's fields to
 * `_fields`, then `Receiver` visits the copy and fills each field from the entry at the same
 * place. `CopyValue` chooses by shape and comes back to itself or to `Copy` for nested values, so
 * `_fields` serves as a stack on which each `Copy` uses only its own section. References are
 * redirected through `CopyOf`.
 */
#include "Engine/Fields/FieldCopier.h"

#include "Engine/Fields/UnknownFields.h"

#include <stdexcept>

namespace Corvalenta
{
// An entry gives the type and address of a field, so the original must stay in place until the
// copy has been filled. Names and marks are dropped, because fields are matched by place.
class FieldCopier::Collector final : public FieldVisitor
{
public:
    explicit Collector(std::vector<Field>& fields) : _fields(fields) {}

    void List(std::string_view, std::initializer_list<Field> fields, KeySpelling) override
    {
        _fields.insert(_fields.end(), fields.begin(), fields.end());
    }

private:
    void Visit(std::string_view, Field field, FieldMark) override { _fields.push_back(field); }

    std::vector<Field>& _fields;
};

// Visits the copy: gives each field the value of the original's field at the same place of the list.
class FieldCopier::Receiver final : public FieldVisitor
{
public:
    // `_end` is fixed here. Nested copies append to `_fields` later, and their entries must not be
    // taken for fields of this object.
    Receiver(FieldCopier& copier, size_t first) : _copier(copier), _next(first), _end(copier._fields.size()) {}

    void List(std::string_view, std::initializer_list<Field> fields, KeySpelling) override
    {
        for (const Field& field : fields)
        {
            Receive(field);
        }
    }

private:
    void Visit(std::string_view, Field field, FieldMark) override { Receive(field); }

    void Receive(const Field& field)
    {
        // Types are compared by address, which works because each type has a single `FieldType`
        // object.
        if (_next == _end || &_copier._fields[_next].Type() != &field.Type())
        {
            throw std::logic_error{"A class lists other fields for one object than for another."};
        }
        // The original's address is fetched and `_next` moved on before the call starts, so it
        // does no harm that `_fields` may be reallocated during it.
        _copier.CopyValue(field.Type(), field.Address(), _copier._fields[_next++].Address());
    }

    FieldCopier& _copier;
    // A place in `_fields` rather than an iterator, which would become invalid when the vector
    // grows.
    size_t _next;
    size_t _end;
};

// If an object has three fields and one is a record of two, the inner call starts at 3, lets the
// vector grow to 5 and cuts it back to 3 for the outer one.
void FieldCopier::Copy(Lister from, Lister to)
{
    const size_t first = _fields.size();
    Collector originals{_fields};
    from(originals);
    Receiver copies{*this, first};
    to(copies);
    _fields.erase(_fields.begin() + static_cast<std::ptrdiff_t>(first), _fields.end());
}

void FieldCopier::CopyValue(const FieldType& type, void* to, const void* from)
{
    switch (type.GetShape())
    {
    case FieldType::Shape::Value:
        return static_cast<const ValueType&>(type).Copy(to, from);
    case FieldType::Shape::List:
        return CopyList(static_cast<const ListType&>(type), to, from);
    case FieldType::Shape::Map:
        return CopyMap(static_cast<const MapType&>(type), to, from);
    case FieldType::Shape::Record:
    {
        // `ListFields` takes a mutable object, hence the `const_cast`; the original is only read.
        const auto& record = static_cast<const RecordType&>(type);
        return Copy([&](FieldVisitor& visit) { record.ListFields(const_cast<void*>(from), visit); },
                    [&](FieldVisitor& visit) { record.ListFields(to, visit); });
    }
    case FieldType::Shape::Holder:
    {
        const auto& holder = static_cast<const HolderType&>(type);
        // An empty original empties the copy, so that no earlier value remains there.
        const void* const element = holder.Get(from);
        return element ? holder.Set(to, [&](void* copy) { CopyValue(holder.Element(), copy, element); })
                       : holder.Clear(to);
    }
    case FieldType::Shape::Polymorphic:
        return CopyPolymorphic(static_cast<const PolymorphicType&>(type), to, from);
    case FieldType::Shape::Reference:
        return CopyReference(static_cast<const ReferenceType&>(type), to, from);
    case FieldType::Shape::UnknownFields:
        *static_cast<UnknownFields*>(to) = *static_cast<const UnknownFields*>(from);
    }
}

void FieldCopier::CopyList(const ListType& type, void* to, const void* from)
{
    // Succeeds for simple elements with a single assignment. Otherwise each element passes through
    // `CopyValue`, and `index` tells a list of fixed length which place to fill.
    if (type.CopyWhole(to, from))
    {
        return;
    }
    const FieldType& elementType = type.Element();
    size_t index = 0;
    type.Clear(to);
    type.ForEach(from, [&](const void* element)
                 { type.Add(to, index++, [&](void* copy) { CopyValue(elementType, copy, element); }); });
}

void FieldCopier::CopyMap(const MapType& type, void* to, const void* from)
{
    const FieldType& elementType = type.Element();
    type.Clear(to);
    // Each key travels as text: `ForEach` writes it and `Add` reads it back.
    type.ForEach(from, [&](const std::string& key, const void* element)
                 { type.Add(to, key, [&](void* copy) { CopyValue(elementType, copy, element); }); });
}

void FieldCopier::CopyPolymorphic(const PolymorphicType& type, void* to, const void* from)
{
    std::unique_ptr<Polymorphic> copy;
    if (auto* const object = const_cast<Polymorphic*>(type.Get(from)))
    {
        // Looks up the object's actual class, which may derive from the one the pointer names, so
        // that the copy has the same class and lists the same fields.
        const RegisteredType* const objectType = RegisteredType::Find(typeid(*object));
        if (!objectType)
        {
            throw std::logic_error{std::string{"A type that is not registered cannot be copied: "} +
                                   typeid(*object).name()};
        }
        copy = objectType->NewValue();
        Copy([&](FieldVisitor& visit) { object->Fields(visit); }, [&](FieldVisitor& visit) { copy->Fields(visit); });
    }
    // For a null original, `copy` is still null here, and the target becomes null as well.
    type.Set(to, std::move(copy));
}

void FieldCopier::CopyReference(const ReferenceType& type, void* to, const void* from)
{
    Object* const target = type.Target(from);
    Object* const replacement = target ? CopyOf(target) : nullptr;
    // Holds also for a null target. The reference is then copied as a whole; only a target with
    // another counterpart is set anew.
    if (replacement == target)
    {
        type.Copy(to, from);
    }
    else
    {
        type.SetTarget(to, replacement);
    }
}
}
