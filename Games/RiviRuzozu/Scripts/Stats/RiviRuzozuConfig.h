#pragma once

#include "Games/RiviRuzozu/Scripts/Stats/UpgradeType.h"

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::RiviRuzozu
{
// What earns stars, and the numbers behind the two stats of the player's raft. Durations are in seconds.
struct RiviRuzozuConfig
{
    // Each event whose value is `true` earns one star. Only `StarsFromRaftDestroy` is a number of stars.
    bool StarsFromCannons = false;
    bool StarsFromRescuing = false;
    bool StarsFromRaftBuilding = false;
    bool StarsFromPieceDestroying = false;
    bool StarsFromCannonDestroy = false;
    int StarsFromRaftDestroy = 0;

    int MoveSpeedMaxLevel = 1;
    float MoveSpeedStartSpeed = 0;
    float MoveSpeedIncreasePerLevel = 0;
    float MoveSpeedBoost = 0;
    float MoveSpeedBoostDuration = 0;
    float AttackSpeed = 1; // shots per second
    float AttackSpeedBoost = 0;
    float AttackSpeedBoostDuration = 0;

    void Fields(FieldVisitor& visit);

    int GetUpgradeMaxLevel(UpgradeType type) const;
    float GetStatValue(UpgradeType type, int level, bool isBoosted) const;
    float GetBoostValue(UpgradeType type) const;
};
}
