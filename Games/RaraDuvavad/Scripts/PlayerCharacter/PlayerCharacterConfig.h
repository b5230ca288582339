#pragma once

#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::RaraDuvavad
{
struct PlayerCharacterConfig
{
    // The upgrade level from which on the capacity counts as fully upgraded.
    int MaxCapacityLevelIndex = 0;
    // `StrengthValues` and `CapacityValues` hold one value for each upgrade level.
    std::vector<int> StrengthValues;
    std::vector<int> CapacityValues;
    // What each upgrade level beyond the lists of values adds.
    float StrengthIncreasePerLevel = 0;
    float CapacityIncreasePerLevel = 0;
    // `DefaultChoppingSpeed` and `PowerUpChoppingSpeed` are factors on the pace of the axe's animation.
    float DefaultChoppingSpeed = 1;
    float PowerUpChoppingSpeed = 5;
    // `DefaultMovementSpeed` and `PowerUpMovementSpeed` are in units per second.
    float DefaultMovementSpeed = 5;
    float PowerUpMovementSpeed = 10;
    float PowerUpStrengthMultiplier = 5;

    int StrengthAt(int index) const;
    int CapacityAt(int index) const;
    void Fields(FieldVisitor& visit);
};
}
