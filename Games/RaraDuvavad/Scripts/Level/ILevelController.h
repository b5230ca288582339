#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::RaraDuvavad
{
struct LevelRewards;

// Chooses and loads the level, and says how far the player has come in it.
class ILevelController
{
public:
    // When the game starts, which may be in the town: from then on the index and the two questions are right.
    virtual Task<> Setup(CancellationToken ct) = 0;
    virtual Task<> LoadCurrentLevel(CancellationToken ct) = 0;
    virtual void UnloadCurrentLevel() = 0;
    virtual bool IsCurrentLevelLastInSeason() const = 0;
    virtual bool IsCurrentLevelLastBeforeReferenceStrengthUpdate() const = 0;
    // 1 when enough has been sold, and more beyond that.
    virtual Stream<float> LevelProgress() const = 0;
    virtual float CurrentLevelProgress() const = 0;
    // Within the season, from 0.
    virtual const ReadOnlyProperty<int>& CurrentLevelIndex() const = 0;
    // What the designer has noted; the coins that are really paid come from the town. Null while no level is loaded.
    virtual const LevelRewards* GetLevelRewards() const = 0;
    virtual int RewardsEveryXLevels() const = 0;

protected:
    ~ILevelController() = default;
};
}
