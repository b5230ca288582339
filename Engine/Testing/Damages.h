#pragma once

#include "Engine/Json/Json.h"

#include <string>
#include <vector>

namespace Corvalenta
{
struct DamagedRecord
{
    std::string Damage; // "record.Levels[2].Stars = -1"
    Json Record;
};

// For each value of the record, returns copies of the record in which that value is replaced by hostile ones. Of a
// list, only the first and the last element are damaged, because all elements are alike.
std::vector<std::vector<DamagedRecord>> DamageEachValue(const Json& record);
}
