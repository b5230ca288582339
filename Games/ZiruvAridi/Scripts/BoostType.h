#pragma once

namespace Corvalenta::ZiruvAridi
{
enum class BoostType
{
    SpeedBoost = 0,
};

// What advertisements, token payments and reports call the use of a boost.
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
