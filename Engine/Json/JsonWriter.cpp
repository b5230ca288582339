/*
 * Converts values to JSON by walking their `FieldType`. `Write` chooses the conversion by shape
 * and calls itself for elements, while records and polymorphic objects list their fields to a
 * `JsonWriter` made for that one object, whose `Visit` collects the members. `TakeObject` moves
 * them out, so it has to be the last call on a writer. The format is handed down unchanged to
 * nested values.
 */
#include "Engine/Json/JsonWriter.h"

#include "Engine/Fields/UnknownFields.h"

#include <iterator>

namespace Corvalenta
{
namespace
{
// Looks through holders that cannot be empty at the value inside. Lists, maps, records and holders
// that can be empty never count as zero here.
bool IsZero(const FieldType& type, const void* value)
{
    if (type.GetShape() == FieldType::Shape::Value)
    {
        return static_cast<const ValueType&>(type).IsZero(value);
    }
    if (type.GetShape() == FieldType::Shape::Holder && !static_cast<const HolderType&>(type).CanBeEmpty())
    {
        const auto& holder = static_cast<const HolderType&>(type);
        return IsZero(holder.Element(), holder.Get(value));
    }
    return false;
}

Json WriteList(const ListType& type, const void* list, const JsonFormat& format)
{
    Json::List elements;
    type.ForEach(list,
                 [&](const void* element) { elements.push_back(JsonWriter::Write(type.Element(), element, format)); });
    return elements;
}

Json WriteMap(const MapType& type, const void* map, const JsonFormat& format)
{
    Json::Object members;
    type.ForEach(map, [&](const std::string& key, const void* element)
                 { members.push_back({key, JsonWriter::Write(type.Element(), element, format)}); });
    return members;
}
}

Json JsonWriter::Write(const FieldType& type, const void* value, const JsonFormat& format)
{
    JsonWriter record{format};
    switch (type.GetShape())
    {
    case FieldType::Shape::Value:
        return static_cast<const ValueType&>(type).Write(value, format);
    case FieldType::Shape::List:
        return WriteList(static_cast<const ListType&>(type), value, format);
    case FieldType::Shape::Map:
        return WriteMap(static_cast<const MapType&>(type), value, format);
    case FieldType::Shape::Record:
        // Listing changes nothing, but the same function also serves reading.
        static_cast<const RecordType&>(type).ListFields(const_cast<void*>(value), record);
        return record.TakeObject();
    case FieldType::Shape::Holder:
    {
        const auto& holder = static_cast<const HolderType&>(type);
        const void* const element = holder.Get(value);
        // An empty holder becomes null, which `Visit` leaves out unless the member is always
        // written.
        return element ? Write(holder.Element(), element, format) : Json{};
    }
    case FieldType::Shape::Polymorphic:
    {
        const Polymorphic* const object = static_cast<const PolymorphicType&>(type).Get(value);
        if (!object)
        {
            return {};
        }
        // Null had to be ruled out first, since `typeid` of a dereferenced null pointer throws
        // `std::bad_typeid` instead of `JsonError`.
        const RegisteredType* const objectType = RegisteredType::Find(typeid(*object));
        if (!objectType)
        {
            throw JsonError{std::string{"a type that is not registered cannot be written: "} + typeid(*object).name()};
        }
        // Added before the fields are listed, so that "type" is the object's first member.
        record._members.push_back({"type", objectType->Name()});
        const_cast<Polymorphic*>(object)->Fields(record);
        return record.TakeObject();
    }
    case FieldType::Shape::Reference:
    case FieldType::Shape::UnknownFields:
        break;
    }
    throw JsonError{"references to objects of a scene cannot be written"};
}

void JsonWriter::Visit(std::string_view name, Field field, FieldMark marks)
{
    // Tested first, so that not even a format that writes every member brings these fields in.
    if (Has(marks, FieldMark::CloneOnly))
    {
        return;
    }
    if (field.Type().GetShape() == FieldType::Shape::UnknownFields)
    {
        // The kept members are held apart until `TakeObject`, so they follow the known ones
        // wherever this field stands in the list. An empty text is not parsed.
        if (const std::string& object = static_cast<const UnknownFields*>(field.Address())->Object; !object.empty())
        {
            _unknown = Json::Parse(object).AsObject();
        }
        return;
    }

    const bool isAlwaysWritten = _format.IsEveryMemberWritten || Has(marks, FieldMark::AlwaysWritten);
    // Zeros are dropped before they are converted. An empty holder shows only afterwards, as null,
    // hence the second test below.
    if (!isAlwaysWritten && IsZero(field.Type(), field.Address()))
    {
        return;
    }
    Json json = Write(field.Type(), field.Address(), _format);
    if (isAlwaysWritten || !json.IsNull())
    {
        _members.push_back({std::string{name}, std::move(json)});
    }
}

Json JsonWriter::TakeObject()
{
    _members.insert(_members.end(), std::make_move_iterator(_unknown.begin()), std::make_move_iterator(_unknown.end()));
    return std::move(_members);
}
}
