#pragma once

#include <string>

namespace Corvalenta
{
class FieldType;

// As a member of a record, listed like the others: keeps what the record's JSON holds beside the listed fields, for
// instance those of a later version, and gives it back when the record is written.
struct UnknownFields
{
    std::string Object; // as JSON; empty if there were none

    bool operator==(const UnknownFields&) const = default;
};

const FieldType& FieldTypeOf(const UnknownFields*);
}
