#pragma once

#include "Engine/Json/Json.h"

#include <string>
#include <vector>

namespace Corvalenta
{
struct DamagedRecord
{
    std::string Damage; // "Levels[2].Stars = -1"
    Json Record;
};

// For each value of the record, copies of the record in which hostile values stand for it. The elements of a list are
// alike, so its first and its last one stand for all.
std::vector<std::vector<DamagedRecord>> DamageEachValue(const Json& record);
}
