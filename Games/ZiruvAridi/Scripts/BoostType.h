#pragma once

namespace Corvalenta::ZiruvAridi
{
enum class BoostType
{
    SpeedBoost = 0,
};

// The name for the use of a boost in advertisements, token payments and analytics.
constexpr const char* UseBoostName(BoostType type)
{
    switch (type)
    {
    case BoostType::SpeedBoost:
        return "ws_use_boost_speedboost";
    }
    return "ws_use_boost_unknown";
}
}
