#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Games/VerurAvivezer/Scripts/Lane/ITroop.h"

#include <vector>

namespace Corvalenta::VerurAvivezer
{
class TroopBehaviour;

// All of one side: the base first, then the units, the oldest first.
using Army = std::vector<Ref<ITroop>>;

enum class LookForTargetResult
{
    NoTarget,
    TargetOutOfRange,
    TargetInRange
};

// Decides which enemy a unit attacks: the one with the lowest score. If scores are equal, the first one. A score is the
// enemy's distance times `RangeMultiplier`, plus the penalties that apply. A negative penalty attracts units.
struct Targeting
{
    // A unit looks for targets along the lane up to its range times this multiplier, but at least up to the minimum.
    float TargetLockDownRangeMultiplier = 1.5f;
    float TargetLockDownDistanceMinimum = 1.5f;
    // A shooter avoids a target at which this many other shooters of his side aim.
    int MaximumProjectileTargeters = 3;
    int PenaltyForMaximumTargets = 1000;
    int PenaltyForBase = 10000;
    int PenaltyForOutOfRange = 11000;
    int RangeMultiplier = 100;

    // Sets the unit's target to the best candidate, if there is one.
    LookForTargetResult LookForTarget(TroopBehaviour& unit, const Army& own, const Army& other) const;

    void Fields(FieldVisitor& visit);
};
}
