#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::RaraDuvavad
{
struct LevelRewards;

// Chooses and loads the level, and knows how far the player has come in it.
class ILevelController
{
public:
    // Must be called when the game starts, even if that is in the town: the index and the two questions below are wrong
    // before.
    virtual Task<> Setup(CancellationToken ct) = 0;
    virtual Task<> LoadCurrentLevel(CancellationToken ct) = 0;
    virtual void UnloadCurrentLevel() = 0;
    virtual bool IsCurrentLevelLastInSeason() const = 0;
    // True if the trees' health, which follows the player's strength only every few levels, is raised after this level.
    virtual bool IsCurrentLevelLastBeforeReferenceStrengthUpdate() const = 0;
    // The share of the needed logs that has been sold: 1 when the road out opens, and more beyond that.
    virtual Stream<float> LevelProgress() const = 0;
    virtual float CurrentLevelProgress() const = 0;
    // Counts from 0 within the season.
    virtual const ReadOnlyProperty<int>& CurrentLevelIndex() const = 0;
    // Nothing in the game calls `GetLevelRewards` and `RewardsEveryXLevels`, because the town decides what is paid. The
    // rewards are null while no level is loaded.
    virtual const LevelRewards* GetLevelRewards() const = 0;
    virtual int RewardsEveryXLevels() const = 0;

protected:
    ~ILevelController() = default;
};
}
