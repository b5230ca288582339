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
    bool StarsFromCannons = false; // when the player has built a cannon
    bool StarsFromRescuing = false;
    bool StarsFromRaftBuilding = false;    // when the player has built a piece
    bool StarsFromPieceDestroying = false; // when an enemy has lost a piece
    bool StarsFromCannonDestroy = false;   // when an enemy has lost a cannon
    int StarsFromRaftDestroy = 0;          // when an enemy has sunk

    int MoveSpeedMaxLevel = 1;
    float MoveSpeedStartSpeed = 0;       // units per second
    float MoveSpeedIncreasePerLevel = 0; // the average up to the highest level; the first levels add more
    float MoveSpeedBoost = 0;            // is added while the boost runs
    float MoveSpeedBoostDuration = 0;
    float AttackSpeed = 1;      // shots per second
    float AttackSpeedBoost = 0; // is added while the boost runs
    float AttackSpeedBoostDuration = 0;

    void Fields(FieldVisitor& visit);

    int GetUpgradeMaxLevel(UpgradeType type) const;
    float GetStatValue(UpgradeType type, int level, bool isBoosted) const;
    // The game does not use this.
    float GetBoostValue(UpgradeType type) const;
};
}
