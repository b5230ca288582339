/*
 * Holds the formulas that turn authored numbers into the raft's stats. Move speed follows a curve
 * over the levels, attack speed is constant, and a boost adds a fixed amount to either.
 */
#include "Games/RiviRuzozu/Scripts/Stats/RiviRuzozuConfig.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/EnumType.h"
#include "Engine/Fields/Fields.h"
#include "Games/RiviRuzozu/Scripts/Stats/AboveZero.h"

#include <limits>

namespace Corvalenta::RiviRuzozu
{
// `MoveSpeedMaxLevel` is a divisor in `GetStatValue` and the upper bound of the clamp in
// `RaftStats`, so it must not be 0 or less.
FIELDS(RiviRuzozuConfig, StarsFromCannons, StarsFromRescuing, StarsFromRaftBuilding, StarsFromPieceDestroying,
       StarsFromCannonDestroy, StarsFromRaftDestroy, As<AboveZero<int>>(MoveSpeedMaxLevel), MoveSpeedStartSpeed,
       MoveSpeedIncreasePerLevel, MoveSpeedBoost, MoveSpeedBoostDuration, As<AboveZero<float>>(AttackSpeed),
       AttackSpeedBoost, AttackSpeedBoostDuration)
REGISTER(RiviRuzozuConfig)

int RiviRuzozuConfig::GetUpgradeMaxLevel(UpgradeType type) const
{
    if (type == UpgradeType::MoveSpeed)
    {
        return MoveSpeedMaxLevel;
    }
    LogError("Getting upgrade MAX level {} failed, not implemented", EnumName(type));
    return std::numeric_limits<int>::max();
}

float RiviRuzozuConfig::GetStatValue(UpgradeType type, int level, bool isBoosted) const
{
    switch (type)
    {
    case UpgradeType::MoveSpeed:
    {
        // Each level adds less speed than the one before, but even the last one adds some.
        const float factor = static_cast<float>(MoveSpeedMaxLevel - level) / static_cast<float>(MoveSpeedMaxLevel) + 1;
        // With a maximum of 10 and an increase of 0.5, level 1 gains 0, level 2 gains 0.5 * 1.8 *
        // 1 = 0.9 and level 3 gains 0.5 * 1.7 * 2 = 1.7. Level 10 gains 0.5 * 1 * 9 = 4.5, which
        // is 0.5 for each of the 9 steps.
        const float gain = MoveSpeedIncreasePerLevel * factor * static_cast<float>(level - 1);
        return MoveSpeedStartSpeed + gain + (isBoosted ? MoveSpeedBoost : 0);
    }
    case UpgradeType::AttackSpeed:
        // The level plays no part here.
        return AttackSpeed + (isBoosted ? AttackSpeedBoost : 0);
    }
    LogError("Getting stat {} value failed, not implemented", EnumName(type));
    return 0;
}

float RiviRuzozuConfig::GetBoostValue(UpgradeType type) const
{
    switch (type)
    {
    case UpgradeType::MoveSpeed:
        return MoveSpeedBoost;
    case UpgradeType::AttackSpeed:
        return AttackSpeedBoost;
    }
    LogError("Getting boost stat {} value failed, not implemented", EnumName(type));
    return 0;
}
}
