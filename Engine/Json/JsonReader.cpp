/*
 * Fills C++ values from Json, guided by descriptions of their types. `Read` chooses by the shape
 * of a type and calls itself for the elements of lists, maps and holders; records and polymorphic
 * objects go through `ReadFields`, where a visitor matches members to fields by name. `_path`
 * grows and shrinks along with this descent. When an exception breaks it off, the steps are not
 * taken back, so `Place` can still name the spot that failed.
 */
#include "Engine/Json/JsonReader.h"

#include "Engine/Fields/UnknownFields.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta
{
// Reads each field from the member that has its name.
class JsonReader::MemberReader final : public FieldVisitor
{
public:
    MemberReader(JsonReader& reader, const Json::Object& members, std::string_view claimedKey)
        : _reader(reader), _members(members), _isClaimed(members.size())
    {
        // This key belongs to no field but has been used already, like "type" of a polymorphic
        // object, and must not count as unknown.
        Claim(claimedKey);
    }

    // Has to run after all fields were visited, since any of them may still claim a member or turn
    // out to be the place for unknown ones. With such a place the leftovers are kept there as one
    // JSON object in text form; without it each key is reported through `OnUnknown`.
    void HandleUnclaimed()
    {
        Json::Object unclaimed;
        for (size_t i = 0; i < _members.size(); ++i)
        {
            if (_isClaimed[i])
            {
                continue;
            }
            if (_unknown)
            {
                unclaimed.push_back(_members[i]);
            }
            else
            {
                _reader.OnUnknown(_members[i].Key);
            }
        }
        if (!unclaimed.empty())
        {
            _unknown->Object = Json{std::move(unclaimed)}.ToText();
        }
    }

private:
    void Visit(std::string_view name, Field field, FieldMark marks) override
    {
        // Skipped before claiming, so a member with this name is treated as unknown.
        if (Has(marks, FieldMark::CloneOnly))
        {
            return;
        }
        // Only the address is noted here. The object visited must therefore live until
        // `HandleUnclaimed` has run.
        if (field.Type().GetShape() == FieldType::Shape::UnknownFields)
        {
            _unknown = static_cast<UnknownFields*>(field.Address());
            return;
        }
        const Json* const json = Claim(name);
        // The step is added even if the member is absent, so that the error for a missing required
        // field names that field.
        _reader._path.push_back({name});
        _reader.ReadMember(name, field, marks, json);
        _reader._path.pop_back();
    }

    // Of several members with one key the last one counts.
    const Json* Claim(std::string_view name)
    {
        const Json* found = nullptr;
        for (size_t i = 0; i < _members.size(); ++i)
        {
            if (_reader.IsKeyOf(_members[i].Key, name))
            {
                // All duplicates are marked, including those whose value is not used; otherwise
                // they would be reported as unknown.
                _isClaimed[i] = true;
                found = &_members[i].Value;
            }
        }
        return found;
    }

    JsonReader& _reader;
    const Json::Object& _members;
    // Runs parallel to `_members`, one flag for each.
    std::vector<bool> _isClaimed;
    UnknownFields* _unknown = nullptr;
};

void JsonReader::ReadFields(const Json& object, FieldLister listFields, std::string_view claimedKey)
{
    MemberReader members{*this, object.AsObject(), claimedKey};
    listFields(members);
    members.HandleUnclaimed();
}

void JsonReader::Read(const FieldType& type, void* value, const Json& json)
{
    const FieldType::Shape shape = type.GetShape();
    // This comes before the skipping of nulls: for a holder that can be empty, null is a value of
    // its own and clears it.
    if (json.IsNull() && shape == FieldType::Shape::Holder && static_cast<const HolderType&>(type).CanBeEmpty())
    {
        return static_cast<const HolderType&>(type).Clear(value);
    }
    // For these two shapes null goes on to their own functions. For the rest it either leaves the
    // value as it is or, if nulls are not skipped, reaches the switch, where a list, for example,
    // throws "expected a list, found null".
    const bool meansNone = shape == FieldType::Shape::Polymorphic || shape == FieldType::Shape::Reference;
    if (json.IsNull() && !meansNone && IsNullSkipped())
    {
        return;
    }

    switch (shape)
    {
    case FieldType::Shape::Value:
        return static_cast<const ValueType&>(type).Read(value, json);
    case FieldType::Shape::List:
        return ReadList(static_cast<const ListType&>(type), value, json.AsList());
    case FieldType::Shape::Map:
        return ReadMap(static_cast<const MapType&>(type), value, json.AsObject());
    case FieldType::Shape::Record:
        return ReadFields(json,
                          [&](FieldVisitor& visit) { static_cast<const RecordType&>(type).ListFields(value, visit); });
    case FieldType::Shape::Holder:
    {
        const auto& holder = static_cast<const HolderType&>(type);
        // A holder has no form of its own in JSON: the same `json` is read once more, now as the
        // element.
        return holder.Set(value, [&](void* element) { Read(holder.Element(), element, json); });
    }
    case FieldType::Shape::Polymorphic:
        return ReadPolymorphic(static_cast<const PolymorphicType&>(type), value, json);
    case FieldType::Shape::Reference:
        return ReadReference(type, value, json);
    // `MemberReader::Visit` handles these fields itself, because their content comes from several
    // members and not from one value.
    case FieldType::Shape::UnknownFields:
        break;
    }
}

void JsonReader::ReadList(const ListType& type, void* list, const Json::List& elements)
{
    // The JSON replaces the old elements and is not merged with them. If an element throws, those
    // read before it remain in the list.
    type.Clear(list);
    for (size_t i = 0; i < elements.size(); ++i)
    {
        _path.push_back({.Index = i, .IsEntry = true});
        type.Add(list, i, [&](void* element) { Read(type.Element(), element, elements[i]); });
        _path.pop_back();
    }
}

void JsonReader::ReadMap(const MapType& type, void* map, const Json::Object& members)
{
    type.Clear(map);
    for (const auto& [key, value] : members)
    {
        _path.push_back({.Key = key, .IsEntry = true});
        type.Add(map, key, [&](void* element) { Read(type.Element(), element, value); });
        _path.pop_back();
    }
}

void JsonReader::ReadPolymorphic(const PolymorphicType& type, void* pointer, const Json& json)
{
    std::unique_ptr<Polymorphic> object;
    if (!json.IsNull())
    {
        // Throws if `json` is no object. With several "type" members the last one counts.
        const Json* const name = json.Find("type");
        if (!name)
        {
            throw JsonError{"the member \"type\" is missing"};
        }
        object = RegisteredType::Find(name->AsText(), TypeFloors()).NewValue();
        if (!object)
        {
            throw JsonError{fmt::format("'{}' cannot be made from JSON", name->AsText())};
        }
        // The object is filled before it is handed over, so if a field throws, `pointer` has not
        // been touched and the new object is destroyed.
        ReadFields(json, [&](FieldVisitor& visit) { object->Fields(visit); }, "type");
    }
    // For null, `object` is still empty here, and the pointer is set to nothing.
    if (!type.Set(pointer, std::move(object)))
    {
        // The name comes from the JSON again, since `object` has been moved from.
        throw JsonError{fmt::format("a '{}' does not belong here", json.Find("type")->AsText())};
    }
}

// An absent member that is not required leaves the field with the value it had.
void JsonReader::ReadMember(std::string_view, Field field, FieldMark marks, const Json* json)
{
    if (json)
    {
        Read(field.Type(), field.Address(), *json);
    }
    else if (Has(marks, FieldMark::Required))
    {
        throw JsonError{"it is missing"};
    }
}

// True anywhere below a list element or a map entry, also for a field of a record inside it,
// because the whole path is searched.
bool JsonReader::IsInList() const
{
    return std::ranges::any_of(_path, [](const Step& step) { return step.IsEntry; });
}

// Refuses every reference, even null, which `Read` passes on to here.
void JsonReader::ReadReference(const FieldType&, void*, const Json&)
{
    throw JsonError{"objects of a scene cannot be referred to here"};
}

std::string JsonReader::Place() const
{
    std::string place;
    for (const Step& step : _path)
    {
        // Steps of a list have no key, and a default `string_view` has null data. Testing for an
        // empty key instead would mistake a map entry with the key "" for an index.
        if (!step.Key.data())
        {
            place += fmt::format("[{}]", step.Index);
        }
        else
        {
            // The steps Items, index 2 and Name give "Items[2].Name"; the first key gets no point
            // in front.
            place += fmt::format("{}{}", place.empty() ? "" : ".", step.Key);
        }
    }
    return place;
}
}
