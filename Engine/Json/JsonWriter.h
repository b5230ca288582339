#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"

namespace Corvalenta
{
// Turns the fields of one record into the members of a JSON object.
class JsonWriter final : public FieldVisitor
{
public:
    static Json Write(const FieldType& type, const void* value, const JsonFormat& format);

private:
    explicit JsonWriter(const JsonFormat& format) : _format(format) {}

    void Visit(std::string_view name, Field field, FieldMark marks) override;
    Json TakeObject();

    JsonFormat _format;
    Json::Object _members;
    Json::Object _unknown;
};
}
