#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Games/VerurAvivezer/Scripts/Lane/ITroop.h"

#include <vector>

namespace Corvalenta::VerurAvivezer
{
class TroopBehaviour;

// One side's combatants: its base, then its units from the oldest on.
using Army = std::vector<Ref<ITroop>>;

enum class LookForTargetResult
{
    NoTarget,
    TargetOutOfRange,
    TargetInRange
};

// How units choose whom to fight: the candidate with the lowest score wins, and of equals the first.
struct Targeting
{
    // A unit looks this many times as far along the lane as it reaches, but at least the minimum.
    float TargetLockDownRangeMultiplier = 1.5f;
    float TargetLockDownDistanceMinimum = 1.5f;
    int MaximumProjectileTargeters = 3;
    int PenaltyForMaximumTargets = 1000;
    int PenaltyForBase = 10000;
    int PenaltyForOutOfRange = 11000;
    // Score for each unit of distance.
    int RangeMultiplier = 100;

    // Makes the best candidate the unit's target.
    LookForTargetResult LookForTarget(TroopBehaviour& unit, const Army& own, const Army& other) const;

    void Fields(FieldVisitor& visit);
};
}
