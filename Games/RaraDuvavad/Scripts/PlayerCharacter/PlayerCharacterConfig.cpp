/*
 * Looks up strength and capacity by upgrade level, and extends the configured lists in a straight
 * line beyond their end.
 */
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/PlayerCharacterConfig.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/TypeTable.h"
#include "Engine/Math/Numbers.h"

namespace Corvalenta::RaraDuvavad
{
namespace
{
int ValueAt(int index, const std::vector<int>& values, float increase)
{
    if (index < std::ssize(values))
    {
        return values[index];
    }
    const auto last = static_cast<float>(values.empty() ? 0 : values.back());
    // With the values {10, 20} and an increase of 2.5, index 3 lies two levels past the end and
    // gives 20 + 2.5 * 2 = 25. An empty list counts from 0, so index 0 already gives one increase.
    return RoundToInt(last + increase * static_cast<float>(index - std::ssize(values) + 1));
}
}

FIELDS(PlayerCharacterConfig, MaxCapacityLevelIndex, StrengthValues, CapacityValues, StrengthIncreasePerLevel,
       CapacityIncreasePerLevel, DefaultChoppingSpeed, PowerUpChoppingSpeed, DefaultMovementSpeed, PowerUpMovementSpeed,
       PowerUpStrengthMultiplier)
REGISTER(PlayerCharacterConfig)

int PlayerCharacterConfig::StrengthAt(int index) const
{
    return ValueAt(index, StrengthValues, StrengthIncreasePerLevel);
}

int PlayerCharacterConfig::CapacityAt(int index) const
{
    return ValueAt(index, CapacityValues, CapacityIncreasePerLevel);
}
}
