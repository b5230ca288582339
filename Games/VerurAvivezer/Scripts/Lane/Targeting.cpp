/*
 * Gives a unit the best of its enemies as its target. One pass over the other army skips the dead
 * and those too far away along the lane, scores the rest and keeps the lowest score. The unit's
 * own army matters only to shooters, who spread their aim over several targets.
 */
#include "Games/VerurAvivezer/Scripts/Lane/Targeting.h"

#include "Engine/Math/Vector.h"
#include "Games/VerurAvivezer/Scripts/Lane/TroopBehaviour.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::VerurAvivezer
{
FIELDS(Targeting, TargetLockDownRangeMultiplier, TargetLockDownDistanceMinimum, MaximumProjectileTargeters,
       PenaltyForMaximumTargets, PenaltyForBase, PenaltyForOutOfRange, RangeMultiplier)

namespace
{
struct TargetPair
{
    ITroop* Target = nullptr;
    float Value = 0; // the score
    float Range = 0; // the distance
};

// The targets of the other shooters of the same side. Empty if the unit itself does not shoot.
std::vector<const ITroop*> TargetsOfOtherShooters(const TroopBehaviour& unit, const Army& own)
{
    std::vector<const ITroop*> targets;
    if (unit.GetFighterType() != FighterType::Projectile)
    {
        return targets;
    }
    for (const Ref<ITroop>& fellow : own)
    {
        if (fellow.Get() != &unit && fellow->GetFighterType() == FighterType::Projectile)
        {
            // Null for a shooter without a target, which then matches no candidate.
            targets.push_back(static_cast<const TroopBehaviour&>(*fellow).Target());
        }
    }
    return targets;
}
}

LookForTargetResult Targeting::LookForTarget(TroopBehaviour& unit, const Army& own, const Army& other) const
{
    const float range = unit.Data().Range;
    const float window = std::max(TargetLockDownDistanceMinimum, range * TargetLockDownRangeMultiplier);
    const auto taken = TargetsOfOtherShooters(unit, own);
    TargetPair best;
    for (const Ref<ITroop>& candidate : other)
    {
        const Vector2 way = candidate->Position() - unit.Position();
        // The window looks only along x, while the range is compared with the full distance.
        if (candidate->IsDead() || std::abs(way.x) > window)
        {
            continue;
        }
        const float distance = glm::length(way);
        const bool isOverTargeted = unit.GetFighterType() == FighterType::Projectile &&
                                    std::ranges::count(taken, candidate.Get()) >= MaximumProjectileTargeters;
        // With the default values and a range of 1, a unit at 0.8 scores 80, a base at 0.5 scores
        // 10050 and a unit at 1.2 scores 11120. So units in range come first, then a base in
        // range, then units that must be approached.
        const int penalty = (distance > range ? PenaltyForOutOfRange : 0) + (candidate->IsBase() ? PenaltyForBase : 0) +
                            (isOverTargeted ? PenaltyForMaximumTargets : 0);
        const float score = distance * static_cast<float>(RangeMultiplier) + static_cast<float>(penalty);
        if (!best.Target || score < best.Value)
        {
            best = {candidate.Get(), score, distance};
        }
    }
    // The unit's earlier target is left as it was.
    if (!best.Target)
    {
        return LookForTargetResult::NoTarget;
    }
    unit.SetTarget(*best.Target);
    return best.Range <= range ? LookForTargetResult::TargetInRange : LookForTargetResult::TargetOutOfRange;
}
}
