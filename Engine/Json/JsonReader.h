#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"

namespace Corvalenta
{
// Reads values of every field type from JSON. Errors are thrown as `JsonError`, and `Place` then tells where. This
// class reads saved records, in which null and unknown members are no errors. Assets are read by the stricter
// `AssetReader`.
class JsonReader
{
public:
    virtual ~JsonReader() = default;

    void Read(const FieldType& type, void* value, const Json& json);

    // For messages, the place that is being read: "Blocks[0].Name" for the 7 in {"Blocks": [{"Name": 7}]}.
    std::string Place() const;

protected:
    using FieldLister = FunctionRef<void(FieldVisitor& visit)>;

    // Reads the fields that `listFields` lists. `claimedKey` is a member that is no field but belongs there, such as
    // "type".
    void ReadFields(const Json& object, FieldLister listFields, std::string_view claimedKey = {});

    // `json` is null for a field that its object does not mention.
    virtual void ReadMember(std::string_view name, Field field, FieldMark marks, const Json* json);
    // Called for a member that is no field, if the record has no `UnknownFields` to keep it.
    virtual void OnUnknown(std::string_view) {}
    virtual void ReadReference(const FieldType& type, void* reference, const Json& json);
    // Whether null leaves a value that cannot be empty as it is. Otherwise only fields that can be empty take null.
    virtual bool IsNullSkipped() const { return true; }
    virtual bool IsKeyOf(std::string_view key, std::string_view name) const { return key == name; }
    // The floors whose classes a "type" may name: see `RegisteredType::Find`.
    virtual std::span<const std::string> TypeFloors() const { return {}; }

    // For readers that go on after an error: `ReturnTo` a depth that was noted before makes `Place` right again.
    size_t Depth() const { return _path.size(); }
    void ReturnTo(size_t depth) { _path.resize(depth); }
    // Whether what is being read is part of a new entry of some list or map.
    bool IsInList() const;

private:
    class MemberReader;

    struct Step
    {
        std::string_view Key{}; // without data for an entry of a list
        size_t Index = 0;
        bool IsEntry = false; // of a list or map
    };

    void ReadList(const ListType& type, void* list, const Json::List& elements);
    void ReadMap(const MapType& type, void* map, const Json::Object& members);
    void ReadPolymorphic(const PolymorphicType& type, void* pointer, const Json& json);

    std::vector<Step> _path;
};
}
