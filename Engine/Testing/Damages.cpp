#include "Engine/Testing/Damages.h"

#include <fmt/format.h>
#include <limits>

namespace Corvalenta
{
namespace
{
// Mostly values of the same kind. A value of another kind makes the whole file unreadable, and never reaches the game.
std::vector<Json> HostileValuesFor(const Json& value)
{
    using Limits = std::numeric_limits<int>;
    if (value.IsNumber())
    {
        const bool isWhole = value.ToText().find_first_of(".eE") == std::string::npos;
        return isWhole ? std::vector<Json>{-1, 1000, Limits::max(), Limits::min()} : std::vector<Json>{-1, 3e38, -3e38};
    }
    if (value.IsText())
    {
        return {"", "../?", "9999-12-31T23:59:59Z"};
    }
    if (value.IsList())
    {
        Json::List twice = value.AsList();
        twice.insert(twice.end(), value.AsList().begin(), value.AsList().end());
        return {Json::List{}, std::move(twice), nullptr};
    }
    if (value.IsObject())
    {
        return {Json::Object{}, nullptr};
    }
    return {Json(value != Json(true))}; // false for true, and true for everything else
}

// `value` is a part of `record`. Each copy is taken while a hostile value stands there, and the original comes back at
// the end.
void AddDamages(const Json& record, Json& value, const std::string& path, std::vector<std::vector<DamagedRecord>>& all)
{
    const Json original = value;
    auto& damaged = all.emplace_back();
    for (const Json& hostile : HostileValuesFor(original))
    {
        value = hostile;
        damaged.push_back({fmt::format("{} = {:.40}", path, hostile.ToText()), record});
    }
    value = original;
    if (value.IsObject())
    {
        for (Json::Member& member : value.AsObject())
        {
            AddDamages(record, member.Value, path + "." + member.Key, all);
        }
    }
    const size_t count = value.IsList() ? value.AsList().size() : 0;
    for (size_t i = 0; i < count; ++i)
    {
        if (i == 0 || i == count - 1)
        {
            AddDamages(record, value.AsList()[i], fmt::format("{}[{}]", path, i), all);
        }
    }
}
}

std::vector<std::vector<DamagedRecord>> DamageEachValue(const Json& record)
{
    std::vector<std::vector<DamagedRecord>> all;
    Json copy = record;
    AddDamages(copy, copy, "record", all);
    return all;
}
}
