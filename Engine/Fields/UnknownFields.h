#pragma once

#include <string>

namespace Corvalenta
{
class FieldType;

// A member of this type, listed like the others, keeps what the record's JSON holds beside the listed fields, for
// instance those of a later version. They are written again with the record.
struct UnknownFields
{
    std::string Object; // as JSON; empty if there were none

    bool operator==(const UnknownFields&) const = default;
};

const FieldType& FieldTypeOf(const UnknownFields*);
}
